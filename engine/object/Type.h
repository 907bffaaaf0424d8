// Reflection for components. Members that are listed in XW_TEMPLATE can be set by templates, are copied with the
// object, and are found by name.
//
//     class XwMailbox : public Component {
//         ...
//         Ref<KitLabel> m_num;
//         XW_TEMPLATE(XwMailbox, Component, m_num, OnClickGetButton)      // at the end of the class
//     };
//     XW_COMPONENT(XwMailbox)                                             // in the source file
#pragma once
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "Maths.h"
#include "Ref.h"

class Component;
class Object;
class Painter;

using Copies = std::unordered_map<const RefTarget*, RefTarget*>;  // originals and their copies

// Operations for members of one C++ type.
struct ValueType {
    bool (*parse)(void* field, const std::string& text) = nullptr;
    void (*copy)(void* to, const void* from, const Copies& copies) = nullptr;
    // Sets a reference to the target or to its component. `slot` is the index in a list; -1 appends. Returns false if
    // the target has no such component. Null for types that aren't references.
    bool (*bind)(void* field, Object& target, int slot) = nullptr;
    bool (*isSet)(const void* field) = nullptr;  // only for references
    bool list = false;                           // a list of references
};

struct Member {
    std::string name;
    const ValueType* type;
    std::ptrdiff_t offset;
    void* In(Component& c) const { return reinterpret_cast<char*>(&c) + offset; }
};

// The bytes of a member function pointer, which identifies delayed calls, routines and handlers.
struct MethodKey {
    std::uintptr_t words[2] = {};
    MethodKey() = default;
    template <class M>
        requires std::is_member_function_pointer_v<M>
    MethodKey(M method) {
        static_assert(sizeof method <= sizeof words);
        std::memcpy(words, &method, sizeof method);
    }
    template <class M>
    M As() const {
        M method;
        std::memcpy(&method, words, sizeof method);
        return method;
    }
    bool operator==(const MethodKey& o) const { return words[0] == o.words[0] && words[1] == o.words[1]; }
};

struct Method {
    std::string name;
    MethodKey key;
    void (*call)(Component& self, const MethodKey& key, Object& sender);
    void operator()(Component& self, Object& sender) const { call(self, key, sender); }
};

// The name of a method in a template, as in click="OnClose". It must be listed in XW_TEMPLATE, and belongs to the
// object or its nearest ancestor that has it.
struct MethodName {
    std::string name;
    bool operator==(const MethodName&) const = default;
};

// Properties of a class. The hooks that it overrides are found automatically; the others are declared in its `TRAITS`.
enum ClassFlag : uint8_t {
    HOOK_UPDATE = 1,
    HOOK_LATE_UPDATE = 2,
    HOOK_DRAW = 4,
    IS_WIDGET = 8,
    IS_PANEL = 16,
    IS_BOX = 32,
    IS_ROOT = 64
};

struct Type {
    std::string name;
    const Type* base = nullptr;
    Component* (*make)() = nullptr;  // null for abstract classes
    uint8_t hooks = 0;
    std::vector<Member> members;  // including inherited ones
    std::vector<Method> methods;

    bool Is(const Type& other) const {
        for (const Type* t = this; t; t = t->base)
            if (t == &other) return true;
        return false;
    }
    const Member* FindMember(std::string_view name) const;
    const Method* FindMethod(std::string_view name) const;
    static const Type* Find(std::string_view name);
    static const std::vector<const Type*>& All();
    static void Add(const Type& type);
};

// ---- Parsing of member values. The numbers of a vector are separated by blanks or commas. ----
bool FromText(const std::string& text, int& value);
bool FromText(const std::string& text, int64_t& value);
bool FromText(const std::string& text, float& value);
bool FromText(const std::string& text, bool& value);
bool FromText(const std::string& text, std::string& value);
bool FromText(const std::string& text, MethodName& value);
bool FromText(const std::string& text, Vec2& value);
bool FromText(const std::string& text, Vec3& value);
bool FromText(const std::string& text, Color& value);  // rrggbb or rrggbbaa
bool FromText(const std::string& text, Rect& value);
bool FromText(const std::string& text, Size& value);
std::vector<std::string> SplitText(const std::string& text, const char* separators = ", ");
template <class E>
    requires std::is_enum_v<E>
bool FromText(const std::string& text, E& value) {
    int number = 0;
    if (!FromText(text, number)) return false;
    value = E(number);
    return true;
}
template <class T>
bool FromText(const std::string& text, std::vector<T>& value) {
    value.clear();
    for (const std::string& word : SplitText(text, ",")) {
        T item{};
        if (!FromText(word, item)) return false;
        value.push_back(item);
    }
    return true;
}

template <class T>
bool ParseValue(void* field, const std::string& text) {
    if constexpr (requires(T& value) { FromText(text, value); }) return FromText(text, *static_cast<T*>(field));
    else return false;  // is copied, but can't be set in templates
}
template <class T>
struct ValueOps {
    static constexpr ValueType type{.parse = ParseValue<T>, .copy = [](void* to, const void* from, const Copies&) {
                                        *static_cast<T*>(to) = *static_cast<const T*>(from);
                                    }};
};

RefTarget* CopyOf(const RefTarget* original, const Copies& copies);  // the copy, or the original if there is none
Component* FindComponent(Object& object, const Type& type);

template <class T>
Ref<T> CopyRef(const Ref<T>& from, const Copies& copies) {
    T* target = from.get();
    return target ? static_cast<T*>(CopyOf(target, copies)) : nullptr;
}
template <class T>
Ref<T> RefOn(Object& target) {
    if constexpr (std::is_same_v<T, Object>) return &target;
    else return static_cast<T*>(FindComponent(target, T::Own()));
}

template <class T>
struct ValueOps<Ref<T>> {
    static constexpr ValueType type{
        .copy =
            [](void* to, const void* from, const Copies& copies) {
                *static_cast<Ref<T>*>(to) = CopyRef(*static_cast<const Ref<T>*>(from), copies);
            },
        .bind = [](void* field, Object& target, int) { return bool(*static_cast<Ref<T>*>(field) = RefOn<T>(target)); },
        .isSet = [](const void* field) { return bool(*static_cast<const Ref<T>*>(field)); }};
};
template <class T>
struct ValueOps<Refs<T>> {
    static constexpr ValueType type{
        .copy =
            [](void* to, const void* from, const Copies& copies) {
                auto& list = *static_cast<Refs<T>*>(to);
                list.clear();
                for (const Ref<T>& r : *static_cast<const Refs<T>*>(from)) list.push_back(CopyRef(r, copies));
            },
        .bind =
            [](void* field, Object& target, int slot) {
                auto& list = *static_cast<Refs<T>*>(field);
                const size_t at = slot < 0 ? list.size() : size_t(slot);
                if (at >= list.size()) list.resize(at + 1);
                return bool(list[at] = RefOn<T>(target));
            },
        .isSet = [](const void* field) { return !static_cast<const Refs<T>*>(field)->empty(); },
        .list = true};
};

// ---- Registration ----
int FindId(const Object& object);  // of the object or its nearest ancestor that has one; throws if there is none

struct MemberLister {
    Type& type;
    template <class S, class T>
        requires(!std::is_function_v<T>)
    void operator()(const char* name, T S::*member) {
        std::ptrdiff_t offset;  // the value of a data member pointer
        static_assert(sizeof member == sizeof offset);
        std::memcpy(&offset, &member, sizeof offset);
        type.members.push_back({name, &ValueOps<T>::type, offset});
    }
    template <class S, class R>
    void operator()(const char* name, R (S::*method)()) {
        type.methods.push_back({name, method, [](Component& self, const MethodKey& key, Object&) {
                                    (static_cast<S&>(self).*key.As<R (S::*)()>())();
                                }});
    }
    template <class S, class R>
    void operator()(const char* name, R (S::*method)(Object&)) {
        type.methods.push_back({name, method, [](Component& self, const MethodKey& key, Object& sender) {
                                    (static_cast<S&>(self).*key.As<R (S::*)(Object&)>())(sender);
                                }});
    }
    template <class S, class R>
    void operator()(const char* name, R (S::*method)(int)) {
        type.methods.push_back({name, method, [](Component& self, const MethodKey& key, Object& sender) {
                                    (static_cast<S&>(self).*key.As<R (S::*)(int)>())(FindId(sender));
                                }});
    }
};

template <class S>
struct TypeMaker {
    // A hook is overridden if its pointer isn't a member pointer of Component.
    template <class Hook, class Plain>
    static constexpr bool Overridden = !std::is_same_v<Hook, Plain>;
    static const Type& Make() {
        static const Type& type = Build();
        return type;
    }

private:
    static Component* New() {
        if constexpr (std::is_abstract_v<S>) return nullptr;
        else return new S;
    }
    static const Type& Build() {
        auto* t = new Type{.name = S::TypeName(), .base = S::BaseType()};
        if (!std::is_abstract_v<S>) t->make = New;
        if (Overridden<decltype(&S::Update), void (Component::*)()>) t->hooks |= HOOK_UPDATE;
        if (Overridden<decltype(&S::LateUpdate), void (Component::*)()>) t->hooks |= HOOK_LATE_UPDATE;
        if (Overridden<decltype(&S::Draw), void (Component::*)(Painter&)>) t->hooks |= HOOK_DRAW;
        t->hooks |= S::TRAITS;
        MemberLister lister{*t};
        S::Members(lister);
        Type::Add(*t);
        return *t;
    }
};

#define XW_PARENS ()
#define XW_EXPAND(...) XW_EXPAND3(XW_EXPAND3(XW_EXPAND3(XW_EXPAND3(__VA_ARGS__))))
#define XW_EXPAND3(...) XW_EXPAND2(XW_EXPAND2(XW_EXPAND2(XW_EXPAND2(__VA_ARGS__))))
#define XW_EXPAND2(...) XW_EXPAND1(XW_EXPAND1(XW_EXPAND1(XW_EXPAND1(__VA_ARGS__))))
#define XW_EXPAND1(...) XW_EXPAND0(XW_EXPAND0(XW_EXPAND0(XW_EXPAND0(__VA_ARGS__))))
#define XW_EXPAND0(...) __VA_ARGS__
#define XW_EACH(S, ...) __VA_OPT__(XW_EXPAND(XW_ONE(S, __VA_ARGS__)))
#define XW_ONE(S, m, ...) \
    v(#m, &S::m);         \
    __VA_OPT__(XW_NEXT XW_PARENS(S, __VA_ARGS__))
#define XW_NEXT() XW_ONE

#define XW_TEMPLATE(S, Base, ...)                          \
    template <class>                                       \
    friend struct ::TypeMaker;                             \
                                                           \
public:                                                    \
    using Self = S;                                        \
    static const Type& Own();                              \
    static const char* TypeName() { return #S; }           \
    static const Type* BaseType() { return &Base::Own(); } \
    const Type& GetType() const override { return Own(); } \
    template <class V>                                     \
    static void Members([[maybe_unused]] V& v) {           \
        Base::Members(v);                                  \
        XW_EACH(S, __VA_ARGS__)                            \
    }

#define XW_COMPONENT(S)                                   \
    const Type& S::Own() { return TypeMaker<S>::Make(); } \
    [[maybe_unused]] static const Type& registered##S = S::Own();
