// Serializes values for the server's save file: numbers, texts, records, containers of these, and structs that list
// their members with Each. Members that are missing in a file keep their defaults, so new members need no migration if
// they are added at the end.
#pragma once
#include <charconv>
#include <string>
#include <string_view>

#include "rec.h"

// Writes values one after the other, each preceded by its length.
class Serializer {
public:
    template <class... T>
    void operator()(const T&... values);
    void Add(std::string_view piece) { (bytes += std::to_string(piece.size()) += ':') += piece; }
    std::string bytes;
};
class Deserializer {
public:
    explicit Deserializer(std::string_view bytes) : m_rest(bytes) {}
    template <class... T>
    void operator()(T&... values);
    bool Next(std::string_view& piece);  // false at the end; throws if the bytes are damaged

private:
    std::string_view m_rest;
};

template <class T>
concept Listed = requires(T& value, Serializer& serializer) { value.Each(serializer); };
template <class T>
concept Number = std::is_arithmetic_v<T> || std::is_enum_v<T>;
template <class T>
concept Textual = std::is_base_of_v<std::string, T>;
template <class T>
concept Pair = requires(T& value) { value.first, value.second; };

template <class T>
struct ItemOf {
    using Type = T;
};
template <class K, class V>
struct ItemOf<std::pair<const K, V>> {
    using Type = std::pair<K, V>;
};  // of a map
template <class T>
using Item = typename ItemOf<T>::Type;

template <class T>
std::string Serialize(const T& value) {
    if constexpr (Textual<T>) return value;
    else if constexpr (std::is_floating_point_v<T>) return std::to_string(value);
    else if constexpr (Number<T>) return std::to_string(int64_t(value));
    else if constexpr (rec::Record<T>) return rec::Encode(value);
    else {
        Serializer serializer;
        if constexpr (Listed<T>) const_cast<T&>(value).Each(serializer);
        else if constexpr (Pair<T>) serializer(value.first, value.second);
        else
            for (const auto& item : value) serializer(item);
        return serializer.bytes;
    }
}

template <class T>
void Deserialize(std::string_view bytes, T& value) {
    if constexpr (Textual<T>) value = std::string(bytes);
    else if constexpr (std::is_enum_v<T> || std::is_same_v<T, bool>) {
        int64_t number = 0;
        Deserialize(bytes, number);
        value = T(number);
    } else if constexpr (Number<T>) std::from_chars(bytes.data(), bytes.data() + bytes.size(), value);
    else if constexpr (rec::Record<T>) value = rec::Decode<T>(bytes);
    else {
        Deserializer deserializer(bytes);
        if constexpr (Listed<T>) value.Each(deserializer);
        else if constexpr (Pair<T>) deserializer(value.first, value.second);
        else {
            value.clear();
            for (std::string_view piece; deserializer.Next(piece);) {
                Item<typename T::value_type> item{};
                Deserialize(piece, item);
                value.insert(value.end(), std::move(item));
            }
        }
    }
}

template <class... T>
void Serializer::operator()(const T&... values) {
    (Add(Serialize(values)), ...);
}
template <class... T>
void Deserializer::operator()(T&... values) {
    std::string_view piece;
    ((Next(piece) ? Deserialize(piece, values) : void()), ...);
}
