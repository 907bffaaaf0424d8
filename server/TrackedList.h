// A list that notices when it may be changed. The first access in a request that isn't const copies it for the
// Transaction, and compares it with the saved one afterwards, so read long lists by std::as_const.
#pragma once
#include "Transaction.h"
#include "rec.h"

template <class T>
class TrackedList {
public:
    using value_type = T;
    TrackedList() = default;
    TrackedList(rec::List<T> items) : m_items(std::move(items)) {}
    TrackedList(std::initializer_list<T> items) : m_items(items) {}
    // Copies have to be of type rec::List: the Transaction would write to a local TrackedList after its end.
    TrackedList(const TrackedList&) = delete;
    TrackedList& operator=(const TrackedList& other) {
        Own() = other.m_items;
        return *this;
    }
    operator const rec::List<T>&() const { return m_items; }

    auto begin() { return Own().begin(); }
    auto end() { return Own().end(); }
    auto begin() const { return m_items.begin(); }
    auto end() const { return m_items.end(); }
    size_t size() const { return m_items.size(); }
    bool empty() const { return m_items.empty(); }
    T& operator[](size_t i) { return Own()[i]; }
    const T& operator[](size_t i) const { return m_items[i]; }
    T& at(size_t i) { return Own()[i]; }
    T& front() { return Own().front(); }
    T& back() { return Own().back(); }

    void push_back(T item) { Own().push_back(std::move(item)); }
    T& emplace_back(const T& item) { return Own().emplace_back(item); }
    auto insert(typename rec::List<T>::const_iterator where, T item) { return Own().insert(where, std::move(item)); }
    void pop_back() { Own().pop_back(); }
    void clear() { Own().clear(); }

    auto erase(typename rec::List<T>::const_iterator item) { return Own().erase(item); }
    bool operator==(const TrackedList& other) const { return m_items == other.m_items; }

    rec::List<T>& Own() {
        Transaction::Snapshot(m_items);
        isTouched = true;
        return m_items;
    }
    bool isTouched = true;  // may have changed since it was saved

private:
    rec::List<T> m_items;
};
