// Records travel between client and server and lie in config files. schema/ says what they hold; for each of its files
// the build makes a header of structs, schema/messages/mail.proto becomes "mail.h":
//
//     std::string bytes = rec::Encode(LoginCS{.account = name, .srvId = 3});
//     auto reply = rec::Decode<GetCardsSC>(bytes);
//
// Numbers, bools and texts are plain members. A list is a rec::List, which is a std::vector; a sub-record is a
// rec::Maybe. Fields that the schema doesn't know are kept in `unknownFields` and written back.
#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace rec {

struct Type;  // what the codec knows of a record: rec_table.h
template <class T>
concept Record = requires { &T::TYPE; };
// A record that travels under one number, T::MESSAGE: the comment above it in the schema tells it. Whoever sends or
// hears it needn't name the number.
template <class T>
concept Message = Record<T> && requires { T::MESSAGE; };
std::string NameOf(const Type& type);  // "protocol.Card"

// Says which record, which field and where: "Card.skills at 1234: length beyond the body".
struct Error : std::runtime_error {
    using runtime_error::runtime_error;
};

template <Record T>
std::string Encode(const T& record);
template <Record T>
T Decode(std::string_view bytes);
// Lists grow, sub-records merge, everything else is replaced. After an error the record is as it was.
template <Record T>
void Merge(T& record, std::string_view bytes);

// Some bodies are one bare number or bool instead of a record.
std::string EncodeValue(int32_t value);
int32_t DecodeValue(std::string_view bytes);

// A sub-record, or none. Copies are deep; using none throws.
template <class T>
class Maybe {
public:
    Maybe() = default;
    Maybe(T value) : m_value(new T(std::move(value))) {}
    Maybe(const Maybe& other);
    Maybe(Maybe&& other) noexcept : m_value(std::exchange(other.m_value, nullptr)) {}
    Maybe& operator=(Maybe other) noexcept { return std::swap(m_value, other.m_value), *this; }
    ~Maybe() {
        if (m_value) Destroy();
    }
    explicit operator bool() const { return m_value; }
    T& operator*() { return *Present(); }
    const T& operator*() const { return *Present(); }
    T* operator->() { return Present(); }
    const T* operator->() const { return Present(); }
    T& make();  // the present one, or a new one
    void reset() { *this = Maybe(); }

private:
    T* Present() const;
    void Destroy();
    T* m_value = nullptr;
};

// A std::vector whose elements throw when they aren't there: a peer or a file may have fewer than it should. Its
// copying and destroying are compiled with the tables, not in every source that includes a record.
template <class T>
class List : public std::vector<T> {
public:
    using std::vector<T>::vector;
    List() = default;
    List(std::vector<T> items) noexcept : std::vector<T>(std::move(items)) {}
    List(const List& other);
    List(List&& other) noexcept : std::vector<T>(std::move(other)) {}
    List& operator=(const List& other);
    List& operator=(List&& other) noexcept { return this->swap(other), *this; }
    ~List();
    T& operator[](size_t i) { return this->at(i); }
    const T& operator[](size_t i) const { return this->at(i); }
    T& front() { return this->at(0); }
    const T& front() const { return this->at(0); }
    T& back() { return this->at(this->size() - 1); }
    const T& back() const { return this->at(this->size() - 1); }
};

// A text that a record writes whenever it is there, also when it is empty. Until it is set it is absent, which reads as
// empty.
class Text : public std::string {
public:
    Text() = default;
    Text(const char* text) : std::string(text), m_set(true) {}
    Text(std::string text) noexcept : std::string(std::move(text)), m_set(true) {}
    Text(std::string_view text) : std::string(text), m_set(true) {}
    bool absent() const { return !m_set && empty(); }
    void clear() { *this = ""; }
    void reset() { *this = Text(); }

private:
    bool m_set = false;
};

// ---- how the templates reach the codec

[[noreturn]] void ThrowAbsent();
std::string Encode(const Type& type, const void* record);
constexpr size_t MOST_ROWS = 100'000;  // of a list that others send: whoever hears it may compare each with all others
void Decode(const Type& type, void* record, std::string_view bytes,  // an error leaves a record half filled
            size_t mostRows = MOST_ROWS);
bool Equal(const Type& type, const void* a, const void* b);

template <class T>
T* Maybe<T>::Present() const {
    if (!m_value) ThrowAbsent();
    return m_value;
}
template <Record T>
std::string Encode(const T& record) {
    return Encode(T::TYPE, &record);
}
template <Record T>
T Decode(std::string_view bytes) {
    T record;
    Decode(T::TYPE, &record, bytes);
    return record;
}
template <Record T>
void Merge(T& record, std::string_view bytes) {
    T merged = record;
    Decode(T::TYPE, &merged, bytes);
    record = std::move(merged);
}
template <Record T>
bool operator==(const T& a, const T& b) {
    return Equal(T::TYPE, &a, &b);
}

}  // namespace rec
