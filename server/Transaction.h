// Undoes the changes of a request that fails. Functions that return mutable data to handlers have to take a snapshot
// first:
//     Transaction::Snapshot(player.items);
// This is a no-op outside of requests (in tests, at the start).
#pragma once
#include <functional>
#include <set>
#include <vector>

class Transaction {
public:
    Transaction() : m_outer(std::exchange(s_present, this)) {}
    ~Transaction() { s_present = m_outer; }
    Transaction(const Transaction&) = delete;

    // Copies the value at the first call in a request. Its address has to stay valid until the request has ended.
    template <class T>
    static void Snapshot(T& value) {
        if (s_present && s_present->m_kept.insert(&value).second)
            s_present->m_steps.push_back([&value, old = value] { value = old; });
    }
    static void OnRollback(std::function<void()> step) {
        if (s_present) s_present->m_steps.push_back(std::move(step));
    }
    void Rollback() {
        for (; !m_steps.empty(); m_steps.pop_back()) m_steps.back()();
        m_kept.clear();
    }
    static void Commit() {  // keeps the changes so far
        if (!s_present) return;
        s_present->m_steps.clear();
        s_present->m_kept.clear();
    }

private:
    static inline thread_local Transaction* s_present = nullptr;
    Transaction* m_outer;
    std::set<const void*> m_kept;
    std::vector<std::function<void()>> m_steps;
};
