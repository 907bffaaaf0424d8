// Inspects records of any type: for tools, for the output of tests, and for files that contain several types.
#pragma once
#include <functional>
#include <memory>
#include <span>

#include "rec.h"

namespace rec {

// Finds a type by name, such as "protocol.Card" or "LocalDataProto.XwLocalItemInfo". Returns null if there is none.
const Type* Find(std::string_view name);
std::span<const Type* const> All();  // sorted by name

// A reference to a record of any type. Records convert to it implicitly: rec::ToText(card).
struct View {
    const Type& type;
    const void* record;
    View(const Type& type, const void* record) : type(type), record(record) {}
    template <Record T>
    View(const T& record) : type(T::TYPE), record(&record) {}
};

// Owns a record of any type: rec::Any any(*rec::Find(name), bytes);
class Any {
public:
    explicit Any(const Type& type, std::string_view bytes = {});
    operator View() const { return View(m_type, m_record.get()); }

private:
    const Type& m_type;
    std::unique_ptr<void, void (*)(void*)> m_record;
};
std::string Encode(View record);

enum class Kind : uint8_t;  // of a field, see rec_table.h
struct Value {
    const char* name;
    Kind kind;
    std::string text;    // digits of a number, or a string unchanged; empty for a sub-record
    const View* record;  // only for a sub-record, else null
};
// Visits everything that Encode would write, in the same order. The elements of a list are visited one by one, all with
// the name of the list.
void Walk(View record, const std::function<void(const Value&)>& visit);

// Formats a record as protobuf text, with one field per line and indented sub-records.
std::string ToText(View record);

}  // namespace rec
