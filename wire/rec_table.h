// The tables that describe records for the codec, defined in generated sources. To inspect records, use rec_walk.h.
#pragma once
#include <algorithm>
#include <array>
#include <cstddef>
#include <cstdint>
#include <cstring>

#include "rec.h"

namespace rec {

enum class Kind : uint8_t {
    None,
    Int32,
    Enum,
    Int64,
    UInt64,
    Bool,
    Float,
    String,
    Text,
    Record,
    Int32List,
    Int64List,
    FloatList,
    StringList,
    RecordList
};

constexpr int32_t MAX_LEVEL = 10'000;  // far above all levels and grades in the game

struct Field {  // row i of a table describes the field number i; unused numbers have Kind::None
    const char* name = nullptr;
    const Type* record = nullptr;
    uint16_t offset = 0;
    uint16_t tag = 0;  // header of each value: field number * 8 + wire type
    Kind kind = Kind::None;
    uint8_t values = 0;    // of an enumeration: its number of values, which start at 0
    bool always = false;   // a number that is encoded even if it is 0
    bool isLevel = false;  // a level or grade in a message; the decoder limits it to 0...MAX_LEVEL
};

// The encoder has its own table. Most fields are 0, and it has to skip these in very few instructions: `probe` is the
// offset of 4 bytes that are 0 if there is nothing to write.
enum Look : uint8_t { UNLESS_ZERO, CHECK_VALUE, ALWAYS };
struct Step {
    uint16_t probe = 0;
    Look look = UNLESS_ZERO;  // CHECK_VALUE if 4 bytes aren't enough to decide
    Kind kind = Kind::None;
    uint16_t offset = 0;
    uint16_t tag = 0;
};

// The offset of unknownFields, which is always the last member.
template <class T>
constexpr uint16_t UNKNOWN = sizeof(T) - sizeof(Maybe<std::string>);

constexpr Step StepOf(const Field& field, uint16_t unknown) {
    Step step{field.offset, field.always ? ALWAYS : UNLESS_ZERO, field.kind, field.offset, field.tag};
    constexpr uint16_t MIDDLE = 2;  // of a pointer, because either half may be 0
    switch (field.kind) {
        case Kind::Int32:
        case Kind::Enum:
        case Kind::Bool:
        case Kind::Float: break;
        case Kind::Int64:
        case Kind::UInt64:
        case Kind::Text: step.look = std::max(step.look, CHECK_VALUE); break;
        case Kind::String:
#ifdef __GLIBCXX__
            step.probe += sizeof(char*);  // the length of the string
#else
            step.look = CHECK_VALUE;
#endif
            break;
        case Kind::None: step.probe = unknown + MIDDLE; break;
        default: step.probe += MIDDLE;
    }
    return step;
}

template <size_t N>
constexpr std::array<Step, N> StepsOf(const Field (&fields)[N], uint16_t unknown) {
    std::array<Step, N> steps;
    for (size_t i = 0; i < N; ++i) steps[i] = StepOf(fields[i], unknown);
    steps[0].look = ALWAYS;  // the encoder stops here
    return steps;
}
template <class T, const auto& fields>
constexpr auto STEPS = StepsOf(fields, UNKNOWN<T>);

struct Type {
    const char* name;  // with its namespace: "protocol.Card"
    const Field* fields;
    const Step* steps;
    uint16_t last;     // the highest field number
    uint16_t unknown;  // offset of unknownFields
    uint32_t size;
    bool hasLevels;
    void* (*create)();
    void (*destroy)(void* record);
    void* (*extend)(void* list, size_t count);  // appends new records to a List and returns the first of them
    void* (*make)(void* maybe);                 // Maybe::make
};

std::string ShortName(const Type& type);  // without its namespace, for errors

template <class T>
List<T>::List(const List& other) : std::vector<T>(other) {}
template <class T>
List<T>& List<T>::operator=(const List& other) {
    return *this = List(other);
}
template <class T>
List<T>::~List() {}

template <class T>
Maybe<T>::Maybe(const Maybe& other) : m_value(other.m_value ? new T(*other.m_value) : nullptr) {}
template <class T>
T& Maybe<T>::make() {
    if (!m_value) m_value = new T();
    return *m_value;
}
template <class T>
void Maybe<T>::Destroy() {
    delete m_value;
}

// ---- members, read by their address

template <class T>
const T& As(const void* member) {
    return *static_cast<const T*>(member);
}
template <class T>
T& As(void* member) {
    return *static_cast<T*>(member);
}
template <class T>
T Peek(const void* member) {  // reads the bytes, whatever type the member has
    T value;
    std::memcpy(&value, member, sizeof value);
    return value;
}
struct Elements {
    const char *begin, *end;
};
// The elements of a list of records. Every std::vector begins with these two pointers.
inline Elements ElementsOf(const void* list) { return Peek<Elements>(list); }

// ---- used by the generated sources

// How a record type is used inside others. Functions that aren't needed aren't compiled, because they take most of the
// time for building the tables.
enum Use { ALONE = 0, LISTED = 1, SINGLE = 2 };

template <class T, int use, const auto& fields>
constexpr Type Describe(const char* name) {
    Type type{.name = name,
              .fields = fields,
              .steps = STEPS<T, fields>.data(),
              .last = std::size(fields) - 1,
              .unknown = UNKNOWN<T>,
              .size = sizeof(T),
              .hasLevels = std::ranges::any_of(fields, &Field::isLevel)};
    type.create = []() -> void* { return new T(); };
    type.destroy = [](void* record) { delete static_cast<T*>(record); };
    if constexpr (use & LISTED) {
        type.extend = [](void* list, size_t count) -> void* {
            auto& items = *static_cast<List<T>*>(list);
            const size_t before = items.size();
            items.resize(before + count);
            return items.data() + before;
        };
    }
    if constexpr (use & SINGLE) type.make = [](void* maybe) -> void* { return &static_cast<Maybe<T>*>(maybe)->make(); };
    return type;
}

}  // namespace rec
