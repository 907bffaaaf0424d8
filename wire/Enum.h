// Enumerations whose values are also stored in int fields: the names are scoped, but the values convert to int.
//
//     XW_ENUM(XwBattleActionType, NONE, USE_SKILL, DO_NOTHING = 999);    // in a header or inside a class
//     if (action.type == XwBattleActionType::USE_SKILL) ...              // action.type is an int
//     Log::Info(EnumName(XwBattleActionType(action.type)));              // "USE_SKILL"
//
// For values that are never stored as int, use a plain enum class.
#pragma once
#include <string>
#include <unordered_map>

#define XW_ENUM(TYPE, ...)                                                   \
    struct TYPE##_ {                                                         \
        enum Type : int { __VA_ARGS__ };                                     \
        friend constexpr const char* EnumList(Type) { return #__VA_ARGS__; } \
    };                                                                       \
    using TYPE = TYPE##_::Type

using EnumNames = std::unordered_map<int, std::string>;
EnumNames ReadEnumNames(const char* list);

// The first name of a value, or "" if it has none.
template <class E>
const char* EnumName(E value) {
    static const EnumNames names = ReadEnumNames(EnumList(E()));
    const auto found = names.find(value);
    return found == names.end() ? "" : found->second.c_str();
}
