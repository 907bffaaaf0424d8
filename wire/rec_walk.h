// Looks into records of any type: for tools, for tests that print, for files of mixed records.
#pragma once
#include <functional>
#include <memory>
#include <span>

#include "rec.h"

namespace rec {

// By name: "protocol.Card", "LocalDataProto.XwLocalItemInfo"; null when there is no such record.
const Type* Find(std::string_view name);
std::span<const Type* const> All();  // sorted by name

// A record whose type the compiler doesn't know. Every record turns into one by itself: rec::ToText(card).
struct View {
    const Type& type;
    const void* record;
    View(const Type& type, const void* record) : type(type), record(record) {}
    template <Record T>
    View(const T& record) : type(T::TYPE), record(&record) {}
};

// One that lives here: rec::Any any(*rec::Find(name), bytes);
class Any {
public:
    explicit Any(const Type& type, std::string_view bytes = {});
    operator View() const { return View(m_type, m_record.get()); }

private:
    const Type& m_type;
    std::unique_ptr<void, void (*)(void*)> m_record;
};
std::string Encode(View record);

enum class Kind : uint8_t;  // of a field: rec_table.h
struct Value {
    const char* name;
    Kind kind;
    std::string text;    // a number as digits, a text as it is; of a sub-record none
    const View* record;  // a sub-record, else null
};
// What Encode would write, in the same order. A list gives its elements one after the other, all under its name.
void Walk(View record, const std::function<void(const Value&)>& visit);

// As protobuf text: a field a line, sub-records indented.
std::string ToText(View record);

}  // namespace rec
