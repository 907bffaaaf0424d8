// A function to call later: a method of an object, or a function. Calling it does nothing if it is empty or if its
// component was destroyed.
//     Callback<int> chosen(this, &XwShop::OnChosen);     // equal to any other with the same object and method
//     Callback<> bought(this, [=] { Buy(id); });         // not called after the component was destroyed
// The method or function may also take no arguments at all.
#pragma once
#include <memory>
#include <type_traits>
#include <typeinfo>

#include "Type.h"

// The part of a callback that doesn't depend on its arguments, for storing callbacks of all types in one list.
class AnyCallback {
public:
    explicit operator bool() const { return m_call; }
    bool operator==(const AnyCallback& o) const {
        return m_call == o.m_call && m_target == o.m_target && m_method == o.m_method;
    }
    bool IsGone() const { return m_owned && !m_owner; }
    std::string GetName() const;  // name of its class, for the log

private:
    template <class...>
    friend class Callback;

    template <class O>
    void SetOwner(O* owner) {
        m_type = &typeid(O);
        if constexpr (std::is_base_of_v<RefTarget, O>) {
            m_owner = owner;
            m_owned = true;
        }
    }

    void (*m_call)() = nullptr;  // actually a Callback<...>::Call
    void* m_target = nullptr;    // the object or the function
    MethodKey m_method;
    std::shared_ptr<void> m_function;
    Ref<RefTarget> m_owner;
    bool m_owned = false;
    const std::type_info* m_type = nullptr;
};

// Whether a value converts without narrowing.
template <class From, class To>
concept Fits = std::is_convertible_v<From, To> && (std::is_class_v<std::remove_cvref_t<To>> ||
                                                   requires(From (*give)()) { std::remove_cvref_t<To>{give()}; });

template <class... Args>
class Callback : public AnyCallback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class O, class R, class C, class... P>
        requires std::is_base_of_v<C, O>
    Callback(O* object, R (C::*method)(P...)) {
        static_assert(Takes<P...>(), "the method's parameters don't match the callback's arguments");
        if (!object) return;
        m_target = static_cast<C*>(object);
        m_method = method;
        SetOwner(object);
        SetCall([](const AnyCallback& self, Args... args) {
            C& target = *static_cast<C*>(self.m_target);
            const auto method = self.m_method.As<R (C::*)(P...)>();
            if constexpr (sizeof...(P) == 0) (target.*method)();
            else (target.*method)(std::forward<Args>(args)...);
        });
    }

    template <class F>
        requires(!std::is_same_v<F, Callback> && (std::is_invocable_v<F&, Args...> || std::is_invocable_v<F&>))
    Callback(F function) {
        if constexpr (std::is_pointer_v<F> || requires { function.operator bool(); })
            if (!function) return;
        if constexpr (!std::is_base_of_v<AnyCallback, F> && requires { Accepts(&F::operator()); })
            static_assert(Accepts(decltype (&F::operator())()),
                          "the function's parameters don't match the callback's arguments");
        m_type = &typeid(F);
        if constexpr (std::is_pointer_v<F>) {
            m_target = reinterpret_cast<void*>(function);
            SetCall([](const AnyCallback& self, Args... args) {
                Run(reinterpret_cast<F>(self.m_target), std::forward<Args>(args)...);
            });
        } else {
            m_function = std::make_shared<F>(std::move(function));
            m_target = m_function.get();
            if constexpr (std::is_base_of_v<AnyCallback, F>) {  // a Callback<>, wrapped into one with arguments
                const F& other = *static_cast<F*>(m_target);
                m_owner = other.m_owner;
                m_owned = other.m_owned;
                m_type = other.m_type;
            }
            SetCall([](const AnyCallback& self, Args... args) {
                const auto alive = self.m_function;  // the call may destroy the owner of this callback
                Run(*static_cast<F*>(alive.get()), std::forward<Args>(args)...);
            });
        }
    }
    template <class O, class F>
        requires(!std::is_member_function_pointer_v<F>)
    Callback(O* owner, F function) : Callback(std::move(function)) {
        SetOwner(owner);
    }

    void operator()(Args... args) const { Send(*this, std::forward<Args>(args)...); }

    // `callback` must have been created as a Callback<Args...>.
    static void Send(const AnyCallback& callback, Args... args) {
        if (callback && !callback.IsGone())
            reinterpret_cast<Call>(callback.m_call)(callback, std::forward<Args>(args)...);
    }

    template <class... P>
    static constexpr bool Takes() {
        if constexpr (sizeof...(P) == 0) return true;
        else if constexpr (sizeof...(P) != sizeof...(Args)) return false;
        else return (Fits<Args, P> && ...);
    }

private:
    template <class R, class F, class... P>
    static constexpr bool Accepts(R (F::*)(P...) const) {
        return Takes<P...>();
    }

    using Call = void (*)(const AnyCallback&, Args...);
    void SetCall(Call call) { m_call = reinterpret_cast<void (*)()>(call); }

    template <class F>
    static void Run(F&& function, Args... args) {
        if constexpr (std::is_invocable_v<F, Args...>) function(std::forward<Args>(args)...);
        else function();
    }
};

template <class O, class R, class C, class... P>
Callback(O*, R (C::*)(P...)) -> Callback<P...>;
