// Converts values to JSON and back: numbers, texts (which must be UTF-8), records (in Base64), containers of these, and
// structs that list their members:
//
//     struct Mill {
//         int level = 1;
//         std::vector<ItemMsg> flour;
//         MEMBERS(level, flour)
//     };
//
// Members are stored with their names, so they can be added, removed and reordered freely; those that are missing keep
// their defaults. After renaming a member, add a line with the name that is in saved games:
//
//         FORMER_NAMES({"stage", "level"})  // `stage` is called `level` now
#pragma once
#include <charconv>
#include <cmath>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "Digest.h"
#include "rec.h"

#define MEMBERS(...)                      \
    template <class V>                    \
    void Each(V&& visit) {                \
        visit(#__VA_ARGS__, __VA_ARGS__); \
    }
#define FORMER_NAMES(...) static constexpr std::pair<std::string_view, std::string_view> RENAMED[] = {__VA_ARGS__};

struct MemberVisitor {  // what Each calls, for the concept below
    template <class... M>
    void operator()(std::string_view names, M&... members) const;
};
template <class T>
concept Listed = requires(T& value, const MemberVisitor& visitor) { value.Each(visitor); };
template <class T>
concept Number = std::is_enum_v<T> || std::is_convertible_v<T, int64_t>;  // also ids
template <class T>
concept Textual = std::is_base_of_v<std::string, T>;
template <class T>
concept Pair = requires(T& value) { value.first, value.second; };

// What we use of the JSON library, whose header takes long to compile. The functions that read throw if the value has
// another type.
namespace Json {
using Value = nlohmann::json;
std::string Quote(std::string_view text);
std::shared_ptr<const Value> Parse(std::string_view json);
std::string GetText(const Value& value);
int64_t GetInteger(const Value& value);
double GetNumber(const Value& value);
std::vector<const Value*> GetItems(const Value& array);
const Value* Find(const Value& object, std::string_view name);  // null if there is none

// Removes and returns the first name of a list like "level, flour".
std::string_view TakeName(std::string_view& names);

template <class T>
void Write(const T& value, std::string& json) {
    if constexpr (Textual<T>) json += Quote(value);
    else if constexpr (rec::Record<T>) (json += '"').append(Digest::ToBase64(rec::Encode(value))) += '"';
    else if constexpr (std::is_floating_point_v<T>) {
        char digits[32];
        json.append(digits, std::to_chars(digits, std::end(digits), std::isfinite(value) ? value : 0).ptr);
    } else if constexpr (Number<T>) json += std::to_string(int64_t(value));
    else {
        const char* comma = "";
        const auto add = [&](const auto& item) {
            json += std::exchange(comma, ",");
            Write(item, json);
        };
        json += Listed<T> ? '{' : '[';
        if constexpr (Listed<T>)
            const_cast<T&>(value).Each([&](std::string_view names, const auto&... members) {
                (((json += std::exchange(comma, ",")) += '"', (json += TakeName(names)) += "\":", Write(members, json)),
                 ...);
            });
        else if constexpr (Pair<T>) {
            add(value.first);
            add(value.second);
        } else
            for (const auto& item : value) add(item);
        json += Listed<T> ? '}' : ']';
    }
}

template <class T>
const Value* FindMember(const Value& object, std::string_view name) {
    const Value* found = Find(object, name);
    if constexpr (requires { T::RENAMED; })
        for (const auto& [former, present] : T::RENAMED)
            if (!found && name == present) found = Find(object, former);
    return found;
}

template <class T>
void Read(const Value& json, T& value) {
    if constexpr (Textual<T>) value = GetText(json);
    else if constexpr (rec::Record<T>) value = rec::Decode<T>(Digest::FromBase64(GetText(json)).value(), rec::NO_LIMIT);
    else if constexpr (std::is_floating_point_v<T>) value = T(GetNumber(json));
    else if constexpr (Number<T>) value = T(GetInteger(json));
    else if constexpr (Listed<T>)
        value.Each([&](std::string_view names, auto&... members) {
            const auto read = [&](auto& member) {
                if (const auto found = FindMember<T>(json, TakeName(names))) Read(*found, member);
            };
            (read(members), ...);
        });
    else if constexpr (Pair<T>) {
        const auto items = GetItems(json);
        Read(*items.at(0), value.first);
        Read(*items.at(1), value.second);
    } else {
        value.clear();
        for (const Value* saved : GetItems(json)) {
            if constexpr (requires { typename T::mapped_type; }) {
                std::pair<typename T::key_type, typename T::mapped_type> item{};
                Read(*saved, item);
                value.insert(std::move(item));
            } else {
                typename T::value_type item{};
                Read(*saved, item);
                value.insert(value.end(), std::move(item));
            }
        }
    }
}

}  // namespace Json

// A record is stored in its own encoding, everything else as JSON.
template <class T>
std::string Serialize(const T& value) {
    if constexpr (rec::Record<T>) return rec::Encode(value);
    else {
        std::string json;
        Json::Write(value, json);
        return json;
    }
}
template <class T>
void Deserialize(std::string_view bytes, T& value) {
    if constexpr (rec::Record<T>) value = rec::Decode<T>(bytes, rec::NO_LIMIT);
    else Json::Read(*Json::Parse(bytes), value);
}
