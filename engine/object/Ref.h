// References to objects and components. A Ref is null once its target is destroyed. Using a null Ref throws EmptyRef.
#pragma once
#include <cstddef>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

class Component;
class Object;

// Shared by all Refs to a target, to know whether it still exists. Main thread only.
class LifeFlag {
public:
    bool alive = true;
    void Hold() { ++m_holders; }
    void Drop() {
        if (--m_holders == 0) delete this;
    }

private:
    int m_holders = 0;
};

// Base of everything that a Ref can point to.
class RefTarget {
public:
    RefTarget() = default;
    RefTarget(const RefTarget&) = delete;
    RefTarget& operator=(const RefTarget&) = delete;
    bool IsAlive() const { return !m_dead; }
    LifeFlag* GetLife() const {
        if (!m_life) {
            (m_life = new LifeFlag)->Hold();
            m_life->alive = !m_dead;
        }
        return m_life;
    }

protected:
    ~RefTarget() {
        Die();
        if (m_life) m_life->Drop();
    }
    void Die() {
        m_dead = true;
        if (m_life) m_life->alive = false;
    }

private:
    mutable LifeFlag* m_life = nullptr;
    bool m_dead = false;
};

struct EmptyRef : std::logic_error {
    using logic_error::logic_error;
};
[[noreturn]] void ThrowEmptyRef(const std::type_info& type);
std::string NameOf(const std::type_info& type);  // as in the source
Object* ObjectOf(const Component* component);

template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) { Set(target, target ? target->GetLife() : nullptr); }
    Ref(T& target) : Ref(&target) {}
    Ref(const Ref& o) { Set(o.m_target, o.m_life); }
    Ref(Ref&& o) noexcept : m_target(o.m_target), m_life(o.m_life) {
        o.m_target = nullptr;
        o.m_life = nullptr;
    }
    template <class U>
        requires(!std::is_same_v<T, U> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& o) : Ref(static_cast<T*>(o.get())) {}
    // A component converts to a reference to its object.
    template <class U>
        requires(std::is_same_v<T, Object> && std::is_base_of_v<Component, U>)
    Ref(const Ref<U>& o) : Ref(ObjectOf(o.get())) {}
    template <class U>
        requires(std::is_same_v<T, Object> && std::is_base_of_v<Component, U>)
    Ref(U* o) : Ref(ObjectOf(o)) {}
    template <class U>
        requires(std::is_same_v<T, Object> && std::is_base_of_v<Component, U>)
    Ref(U& o) : Ref(ObjectOf(&o)) {}
    ~Ref() {
        if (m_life) m_life->Drop();
    }
    Ref& operator=(Ref o) noexcept {
        std::swap(m_target, o.m_target);
        std::swap(m_life, o.m_life);
        return *this;
    }

    T* get() const { return m_life && m_life->alive ? m_target : nullptr; }
    explicit operator bool() const { return m_life && m_life->alive; }
    T& operator*() const {
        if (!*this) ThrowEmptyRef(typeid(T));
        return *m_target;
    }
    T* operator->() const { return &**this; }
    template <class U>
    bool operator==(const Ref<U>& o) const {
        return get() == o.get();
    }
    bool operator==(const T* o) const { return get() == o; }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    void Set(T* target, LifeFlag* life) {
        m_target = target;
        if ((m_life = life)) m_life->Hold();
    }

    T* m_target = nullptr;
    LifeFlag* m_life = nullptr;
};

// A list of references. An invalid index throws.
template <class T>
class Refs : public std::vector<Ref<T>> {
public:
    using std::vector<Ref<T>>::vector;
    Ref<T>& operator[](size_t i) { return this->at(i); }
    const Ref<T>& operator[](size_t i) const { return this->at(i); }
    Ref<T> First() const { return this->empty() ? Ref<T>() : this->front(); }
};
