// The tables that describe records to the codec. Generated sources define them; see rec_walk.h for looking into records.
#pragma once
#include <cstddef>
#include <cstdint>

#include "rec.h"

namespace rec {

enum class Kind : uint8_t { None, Int32, Enum, Int64, UInt64, Bool, Float, String, Text, Record,
                            Int32List, Int64List, FloatList, StringList, RecordList };

struct Field {  // row i of a table describes the field with number i; gaps are of Kind::None
    const char* name = nullptr;
    uint16_t offset = 0;
    Kind kind = Kind::None;
    uint8_t wire = 0;        // the wire type of one value
    bool always = false;     // a number that is written even when it is 0
    uint8_t values = 0;      // of an enumeration; it counts from 0
    const Type* record = nullptr;
};

struct Type {
    const char* name;  // with its namespace: "protocol.Card"
    const Field* fields;
    uint16_t last;     // the highest field number
    uint16_t unknown;  // offset of unknownFields
    uint32_t size;
    void* (*create)();
    void (*destroy)(void* record);
    void* (*extend)(void* list, size_t count);  // appends new records to a List and returns the first of them
    void* (*make)(void* maybe);                 // Maybe::make
};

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

// Where records of a type stand inside others. What isn't needed isn't compiled: this is what building the tables costs.
enum Use { ALONE = 0, LISTED = 1, SINGLE = 2 };

template <class T, int use, size_t N>
constexpr Type Describe(const char* name, const Field (&fields)[N], size_t unknown) {
    Type type{.name = name, .fields = fields, .last = N - 1, .unknown = uint16_t(unknown), .size = sizeof(T)};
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
