/*
 * Walk turns a record into a series of named values by following its type's field table, and the
 * rest builds on that. ToText passes its string to Append, which prints what Walk reports and
 * calls itself for sub-records, indenting two more spaces each time. Find looks up a type by name,
 * and Any creates a record of such a type and decodes bytes into it.
 */
#include "rec_walk.h"

#include <algorithm>
#include <charconv>

#include "rec_table.h"

namespace rec {
namespace {

// to_chars writes no terminating null, so the string is built from the start and the returned end
// pointer. Floats get the shortest digits that read back as the same value, such as 0.1.
template <class T>
std::string Digits(T value) {
    char digits[32];
    return std::string(digits, std::to_chars(digits, std::end(digits), value).ptr);
}

std::string Quoted(const std::string& text) {
    static const char HEX[] = "0123456789abcdef";
    std::string quoted = "\"";
    // The unsigned type keeps bytes from 0x80 up positive, so they fail the control character test
    // and UTF-8 passes through unchanged. A tab, 0x09, becomes \x09.
    for (unsigned char c : text) {
        if (c == '\n') quoted += "\\n";
        else if (c == '"' || c == '\\') (quoted += '\\') += char(c);
        else if (c < ' ' || c == 0x7F) ((quoted += "\\x") += HEX[c >> 4]) += HEX[c & 15];
        else quoted += char(c);
    }
    return quoted + '"';
}

void Append(std::string& out, View record, const std::string& indent) {
    Walk(record, [&](const Value& value) {
        out += indent + value.name;
        if (value.record) {
            out += " {\n";
            Append(out, *value.record, indent + "  ");
            out += indent + "}\n";
        } else {
            const bool text = value.kind == Kind::String || value.kind == Kind::Text || value.kind == Kind::StringList;
            out += ": " + (text ? Quoted(value.text) : value.text) + "\n";
        }
    });
    // Walk doesn't report unknown fields, so their size is printed here, after the known fields of
    // the same record.
    const void* unknownFields = static_cast<const char*>(record.record) + record.type.unknown;
    if (auto& unknown = As<Maybe<std::string>>(unknownFields))
        out += indent + "# " + Digits(unknown->size()) + " bytes of unknown fields\n";
}

}  // namespace

const Type* Find(std::string_view name) {
    // The binary search relies on All() being sorted by name. It yields the first name not less
    // than the wanted one, which may be a different name, hence the comparison below.
    const auto found = std::ranges::lower_bound(All(), name, {}, &Type::name);
    return found != All().end() && (*found)->name == name ? *found : nullptr;
}

// The record must exist before Decode fills it. If Decode throws, m_record is already constructed
// and destroys the record.
Any::Any(const Type& type, std::string_view bytes) : m_type(type), m_record(type.create(), type.destroy) {
    Decode(type, m_record.get(), bytes);
}

std::string Encode(View record) { return Encode(record.type, record.record); }

void Walk(View view, const std::function<void(const Value&)>& visit) {
    // Entry 0 of the table is skipped, and last is an index, not a count: with last = 3, entries
    // 1, 2 and 3 are read.
    for (const Field* field = view.type.fields + 1; field <= view.type.fields + view.type.last; ++field) {
        const char* at = static_cast<const char*>(view.record) + field->offset;
        const auto number = [&](auto value) {
            if (value != 0 || field->always) visit({field->name, field->kind, Digits(value), nullptr});
        };
        // List items are visited even when zero or empty, as dropping one would change the list's
        // length.
        const auto each = [&](const auto& list, auto text) {
            for (const auto& item : list) visit({field->name, field->kind, text(item), nullptr});
        };
        const auto record = [&](const char* value) {
            // This View lives only during the call, so a visitor must not keep the pointer.
            const View sub(*field->record, value);
            visit({field->name, field->kind, "", &sub});
        };
        switch (field->kind) {
            case Kind::None: break;
            case Kind::Enum:
            case Kind::Int32: number(Peek<int32_t>(at)); break;
            case Kind::Int64: number(As<int64_t>(at)); break;
            case Kind::UInt64: number(As<uint64_t>(at)); break;
            case Kind::Float: number(As<float>(at)); break;
            case Kind::Bool:
                if (As<bool>(at) || field->always)
                    visit({field->name, field->kind, As<bool>(at) ? "true" : "false", nullptr});
                break;
            case Kind::String:
                if (!As<std::string>(at).empty()) visit({field->name, field->kind, As<std::string>(at), nullptr});
                break;
            case Kind::Text:
                // Unlike a String, a Text that is empty but not absent is still visited.
                if (!As<Text>(at).absent()) visit({field->name, field->kind, As<Text>(at), nullptr});
                break;
            case Kind::Record:
                if (auto value = Peek<const char*>(at)) record(value);
                break;
            case Kind::Int32List: each(As<std::vector<int32_t>>(at), Digits<int32_t>); break;
            case Kind::Int64List: each(As<std::vector<int64_t>>(at), Digits<int64_t>); break;
            case Kind::FloatList: each(As<std::vector<float>>(at), Digits<float>); break;
            case Kind::StringList:
                each(As<std::vector<std::string>>(at), [](const std::string& text) { return text; });
                break;
            case Kind::RecordList:
                // The element type is known only at run time, so the pointer advances by the
                // record size in bytes.
                for (auto [value, end] = ElementsOf(at); value != end; value += field->record->size) record(value);
                break;
        }
    }
}

std::string ToText(View record) {
    std::string text;
    Append(text, record, "");
    return text;
}

}  // namespace rec
