// Converts values to JSON and back: numbers, texts, records (in Base64), containers of these, and structs that list
// their members:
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
#include <string>
#include <string_view>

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
concept Number = std::is_arithmetic_v<T> || std::is_enum_v<T>;
template <class T>
concept Textual = std::is_base_of_v<std::string, T>;
template <class T>
concept Pair = requires(T& value) { value.first, value.second; };

class JsonWriter {
public:
    template <class T>
    void Add(const T& value);
    std::string json;

private:
    void AddText(std::string_view text);
};

class JsonReader {
public:
    explicit JsonReader(std::string_view json) : m_rest(json) {}
    template <class T>
    void Read(T& value);  // throws if it isn't readable

private:
    template <class T>
    void ReadMember(std::string_view name, T& owner);
    void SkipSpaces();
    bool Take(char sign);     // false if another one is next
    void Require(char sign);  // throws then
    std::string TakeText();
    std::string_view TakeNumber();
    void Skip();  // a value of any type
    std::string_view m_rest;
};

// Removes and returns the first name of a list like "level, flour".
std::string_view TakeName(std::string_view& names);

template <class T>
void JsonWriter::Add(const T& value) {
    if constexpr (Textual<T>) AddText(value);
    else if constexpr (Number<T>) {
        char digits[32];
        const auto number = [&] {
            if constexpr (std::is_floating_point_v<T>) return value;
            else return int64_t(value);
        }();
        json.append(digits, std::to_chars(digits, std::end(digits), number).ptr);
    } else if constexpr (rec::Record<T>) (json += '"').append(Digest::ToBase64(rec::Encode(value))) += '"';
    else {
        const size_t start = json.size();
        if constexpr (Listed<T>)
            const_cast<T&>(value).Each([this](std::string_view names, const auto&... members) {
                (((json += ",\"").append(TakeName(names)) += "\":", Add(members)), ...);
            });
        else if constexpr (Pair<T>) {
            (json += ',', Add(value.first));
            (json += ',', Add(value.second));
        } else
            for (const auto& item : value) (json += ',', Add(item));
        constexpr bool IS_OBJECT = Listed<T>;
        if (json.size() == start) json += ' ';
        json[start] = IS_OBJECT ? '{' : '[';
        json += IS_OBJECT ? '}' : ']';
    }
}

template <class T>
void JsonReader::Read(T& value) {
    if constexpr (Textual<T>) value = TakeText();
    else if constexpr (std::is_enum_v<T> || std::is_same_v<T, bool>) {
        int64_t number = 0;
        Read(number);
        value = T(number);
    } else if constexpr (Number<T>) {
        const std::string_view digits = TakeNumber();
        std::from_chars(digits.data(), digits.data() + digits.size(), value);
    } else if constexpr (rec::Record<T>) value = rec::Decode<T>(Digest::FromBase64(TakeText()).value());
    else if constexpr (Listed<T>) {
        Require('{');
        while (!Take('}')) {
            const std::string name = TakeText();
            Require(':');
            ReadMember(name, value);
            Take(',');
        }
    } else if constexpr (Pair<T>) {
        Require('[');
        Read(value.first);
        Require(',');
        Read(value.second);
        Require(']');
    } else {
        value.clear();
        Require('[');
        while (!Take(']')) {
            if constexpr (requires { typename T::mapped_type; }) {
                std::pair<typename T::key_type, typename T::mapped_type> item{};
                Read(item);
                value.insert(std::move(item));
            } else {
                typename T::value_type item{};
                Read(item);
                value.insert(value.end(), std::move(item));
            }
            Take(',');
        }
    }
}

template <class T>
void JsonReader::ReadMember(std::string_view name, T& owner) {
    if constexpr (requires { T::RENAMED; })
        for (const auto& [former, present] : T::RENAMED)
            if (name == former) name = present;
    bool isKnown = false;
    owner.Each([&](std::string_view names, auto&... members) {
        ((TakeName(names) == name ? (Read(members), isKnown = true) : false), ...);
    });
    if (!isKnown) Skip();
}

// A record is stored in its own encoding, everything else as JSON.
template <class T>
std::string Serialize(const T& value) {
    if constexpr (rec::Record<T>) return rec::Encode(value);
    else {
        JsonWriter writer;
        writer.Add(value);
        return std::move(writer.json);
    }
}
template <class T>
void Deserialize(std::string_view bytes, T& value) {
    if constexpr (rec::Record<T>) value = rec::Decode<T>(bytes);
    else JsonReader(bytes).Read(value);
}
