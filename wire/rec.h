// Records are structs that are sent between client and server or stored in config files. They are defined in schema/.
// The build generates a header for each file there, such as "mail.h" for schema/messages/mail.proto:
//
//     std::string bytes = rec::Encode(LoginCS{.account = name, .srvId = 3});
//     auto reply = rec::Decode<GetCardsSC>(bytes);
//
// Numbers, bools and strings are plain members. A list is a rec::List, which is a std::vector, and a sub-record is a
// rec::Maybe. Fields that aren't in the schema are kept in `unknownFields` and encoded again.
#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace rec {

struct Type;  // describes a record for the codec, see rec_table.h
template <class T>
concept Record = requires { &T::TYPE; };
// A record that is always sent with the same message id, T::MESSAGE. The id is in the comment above the record in the
// schema, so code that sends or receives the record doesn't have to name it.
template <class T>
concept Message = Record<T> && requires { T::MESSAGE; };
std::string NameOf(const Type& type);  // "protocol.Card"

// Its text names the record, the field and the position: "Card.skills at 1234: length beyond the body".
struct Error : std::runtime_error {
    using runtime_error::runtime_error;
};

// Maximum length of each list in a record from the network. Longer ones are rejected, because some code compares each
// element with all others. The longest are the patches of a player with a full shed, up to 12,000. Files and saved
// games are decoded with NO_LIMIT.
constexpr size_t MAX_ROWS = 20'000, NO_LIMIT = SIZE_MAX;

template <Record T>
std::string Encode(const T& record);
template <Record T>
T Decode(std::string_view bytes, size_t maxRows = MAX_ROWS);
// Appends to lists, merges sub-records, and replaces everything else. If it throws, the record is unchanged.
template <Record T>
void Merge(T& record, std::string_view bytes);

// An optional sub-record. Copies are deep. Accessing a missing one throws.
template <class T>
class Maybe {
public:
    Maybe() = default;
    Maybe(T value) : m_value(new T(std::move(value))) {}
    Maybe(const Maybe& other);
    Maybe(Maybe&& other) noexcept : m_value(std::exchange(other.m_value, nullptr)) {}
    Maybe& operator=(Maybe other) noexcept {
        std::swap(m_value, other.m_value);
        return *this;
    }
    ~Maybe() {
        if (m_value) Destroy();
    }
    explicit operator bool() const { return m_value; }
    T& operator*() { return *Present(); }
    const T& operator*() const { return *Present(); }
    T* operator->() { return Present(); }
    const T* operator->() const { return Present(); }
    T& make();  // returns the sub-record, and creates it if it is missing
    void reset() { *this = Maybe(); }

private:
    T* Present() const;
    void Destroy();
    T* m_value = nullptr;
};

// A std::vector that throws when a missing element is accessed, because a server or a file may send fewer than
// expected. Its copy operations and destructor are compiled with the tables, not in every source that includes a
// record.
template <class T>
class List : public std::vector<T> {
public:
    using std::vector<T>::vector;
    List() = default;
    List(std::vector<T> items) noexcept : std::vector<T>(std::move(items)) {}
    List(const List& other);
    List(List&& other) noexcept : std::vector<T>(std::move(other)) {}
    List& operator=(const List& other);
    List& operator=(List&& other) noexcept {
        this->swap(other);
        return *this;
    }
    ~List();
    T& operator[](size_t i) { return this->at(i); }
    const T& operator[](size_t i) const { return this->at(i); }
    T& front() { return this->at(0); }
    const T& front() const { return this->at(0); }
    T& back() { return this->at(this->size() - 1); }
    const T& back() const { return this->at(this->size() - 1); }
};

// An optional string. It is absent until it is set, which reads as empty. A string that was set is encoded even if it
// is empty.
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

// ---- the codec, for the templates below

[[noreturn]] void ThrowAbsent();
std::string Encode(const Type& type, const void* record);
// If it throws, the record is partly filled.
void Decode(const Type& type, void* record, std::string_view bytes, size_t maxRows = MAX_ROWS);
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
T Decode(std::string_view bytes, size_t maxRows) {
    T record;
    Decode(T::TYPE, &record, bytes, maxRows);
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
