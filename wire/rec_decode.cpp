#include <cstring>
#include <span>

#include "Utf.h"
#include "rec_strict.h"
#include "rec_table.h"

namespace rec {
namespace {

constexpr int MAX_DEPTH = 64;
constexpr size_t MAX_MEMORY = size_t(128) << 20;  // of everything that is decoded from one body
constexpr size_t MAX_TEXT = 100'000;              // bytes; longer texts from the network are cut off

enum Wire { VARINT = 0, FIXED64 = 1, BYTES = 2, GROUP = 3, FIXED32 = 5 };

class Decoder {
public:
    // Strings never need more memory than the body, so its size is added here. After that, only what needs more memory
    // than its encoding is counted.
    Decoder(std::string_view body, size_t mostRows, bool isStrict)
        : m_body(body),
          m_memory(body.size()),
          m_mostRows(mostRows),
          m_maxText(std::max(mostRows, MAX_TEXT)),
          m_isStrict(isStrict) {}

    void Root(const Type& type, void* record) {
        Record(type, static_cast<char*>(record), m_body.data(), m_body.data() + m_body.size(), 1);
    }

private:
    struct Number {  // returned in registers; an out parameter would force the position into memory
        uint64_t value;
        const char* next;
    };

    void Record(const Type& type, char* record, const char* p, const char* end, int depth) {
        m_type = &type;
        while (p < end) {
            m_field = type.fields;  // for errors: no field yet
            const auto [tag, value] = Varint(p, end);
            const Field& field = type.fields[tag >> 3 <= type.last ? tag >> 3 : 0];
            char* at = record + field.offset;
            m_field = &field;
            p = value;
            if (tag != field.tag) {
                p = field.kind == Kind::None ? Unknown(type, record, tag, p, end, depth)
                                             : OtherWire(field, at, Wire(tag & 7), p, end);
                continue;
            }
            if (field.kind == Kind::Int32) {  // the most frequent kind; a separate branch is predicted better
                p = Int32(As<int32_t>(at), p, end);
                continue;
            }
            switch (field.kind) {
                case Kind::Enum: p = Enum(field, at, p, end); break;
                case Kind::Int64:
                case Kind::UInt64: p = Int64(As<uint64_t>(at), p, end); break;
                case Kind::Bool: p = Bool(As<bool>(at), p, end); break;
                case Kind::Float: p = Fixed(As<float>(at), p, end); break;
                case Kind::Text: As<Text>(at).clear(); [[fallthrough]];
                case Kind::String: p = String(As<std::string>(at), p, end); break;
                case Kind::Record: p = SubRecord(field, at, p, end, depth); break;
                case Kind::Int32List:
                    p = Each<int32_t>(at, tag, p, end, [&](int32_t& v, const char* q) { return Int32(v, q, end); });
                    break;
                case Kind::Int64List:
                    p = Each<int64_t>(at, tag, p, end, [&](int64_t& v, const char* q) { return Int64(v, q, end); });
                    break;
                case Kind::FloatList:
                    p = Each<float>(at, tag, p, end, [&](float& v, const char* q) { return Fixed(v, q, end); });
                    break;
                case Kind::StringList:
                    p = Each<std::string>(at, tag, p, end,
                                          [&](std::string& v, const char* q) { return String(v, q, end); });
                    break;
                case Kind::RecordList: p = Records(field, at, tag, p, end, depth); break;
                default: Fail(p, "bad field number");  // number 0
            }
            m_type = &type;
        }
        if (type.hasLevels) LimitLevels(type, record);
    }

    // A modified server or client could otherwise keep the receiver busy that goes through all levels up to this one.
    static void LimitLevels(const Type& type, char* record) {
        for (const Field& field : std::span(type.fields, type.last + 1))
            if (field.isLevel) {
                auto& level = As<int32_t>(record + field.offset);
                level = std::clamp(level, 0, MAX_LEVEL);
            }
    }

    // ---- values: each function takes the position and returns the position after the value

    Number Varint(const char* p, const char* end) {
        if (p < end && uint8_t(*p) < 0x80) return {uint8_t(*p), p + 1};
        if (end - p >= 2 && uint8_t(p[1]) < 0x80) return {uint64_t((p[0] & 0x7F) | p[1] << 7), p + 2};
        return LongVarint(p, end);
    }

    [[gnu::noinline]] Number LongVarint(const char* start, const char* end) {
        uint64_t value = 0;
        const char* p = start;
        for (int shift = 0; shift < 70; shift += 7) {
            if (p == end) Fail(start, "cut off inside a number");
            const uint64_t byte = uint8_t(*p++);
            if (shift == 63 && byte > 1) break;
            value |= (byte & 0x7F) << shift;
            if (byte < 0x80) return {value, p};
        }
        Fail(start, "number too long");
    }

    const char* Int32(int32_t& out, const char* p, const char* end) {
        const auto [value, next] = Varint(p, end);
        // Negative numbers are encoded with 64 bits, in ten bytes.
        const bool fits = next - p <= 5 ? value >> 32 == 0 : next - p == 10 && value >> 31 == 0x1FFFFFFFF;
        if (!fits) Fail(p, "number beyond 32 bits");
        out = int32_t(value);
        return next;
    }

    template <class T>
    const char* Int64(T& out, const char* p, const char* end) {
        const auto [value, next] = Varint(p, end);
        out = T(value);
        return next;
    }

    const char* Enum(const Field& field, char* at, const char* p, const char* end) {
        int32_t value;
        const char* next = Int32(value, p, end);
        SetEnum(field, at, value, p);
        return next;
    }

    void SetEnum(const Field& field, char* at, int32_t value, const char* p) {
        if (uint32_t(value) >= field.values) Fail(p, "unknown value of an enumeration");
        std::memcpy(at, &value, sizeof value);
    }

    const char* Bool(bool& out, const char* p, const char* end) {
        const auto [value, next] = Varint(p, end);
        if (value > 1) Fail(p, "neither true nor false");
        out = value;
        return next;
    }

    template <class T>
    const char* Fixed(T& out, const char* p, const char* end) {
        if (size_t(end - p) < sizeof out) Fail(p, "cut off inside a number");
        std::memcpy(&out, p, sizeof out);
        return p + sizeof out;
    }

    // Reads the length of what begins at `next`, and checks that it doesn't exceed the body.
    Number Length(const char* p, const char* end) {
        const Number length = Varint(p, end);
        if (length.value > size_t(end - length.next)) Fail(p, "length beyond the body");
        return length;
    }

    const char* String(std::string& out, const char* p, const char* end) {
        const auto [length, text] = Length(p, end);
        const std::string_view bytes(text, std::min(length, m_maxText));
        if (Utf::Valid(bytes)) {
            out.assign(bytes);
        } else {
            CountMemory(text, 2 * length);
            out = Utf::Repaired(bytes);
        }
        return text + length;
    }

    const char* SubRecord(const Field& field, char* at, const char* p, const char* end, int depth) {
        const auto [length, body] = Length(p, end);
        if (depth >= MAX_DEPTH) Fail(p, "nested too deeply");
        if (!Peek<void*>(at)) CountMemory(p, field.record->size);
        Record(*field.record, static_cast<char*>(field.record->make(at)), body, body + length, depth + 1);
        return body + length;
    }

    // ---- lists: consecutive fields with the same header are read together

    // Returns true and skips the header if it is the same as before.
    static bool Again(uint64_t tag, const char*& p, const char* end) {
        if (tag < 0x80) {
            if (p >= end || uint8_t(*p) != tag) return false;
            ++p;
            return true;
        }
        if (end - p < 2 || uint8_t(p[0]) != uint8_t(tag | 0x80) || uint8_t(p[1]) != tag >> 7) return false;
        p += 2;
        return true;
    }

    template <class T, class Read>
    const char* Each(char* at, uint64_t tag, const char* p, const char* end, Read read) {
        constexpr size_t IN_SMALLEST_BLOCK = 24 / sizeof(T);
        auto& list = As<std::vector<T>>(at);
        if (list.capacity() < IN_SMALLEST_BLOCK) list.reserve(IN_SMALLEST_BLOCK);
        const size_t before = list.size();
        do {
            CountMemory(p, sizeof(T));
            p = read(list.emplace_back(), p);
        } while (Again(tag, p, end));
        CountRows(p, before, list.size() - before);
        return p;
    }

    const char* Records(const Field& field, char* at, uint64_t tag, const char* p, const char* end, int depth) {
        if (depth >= MAX_DEPTH) Fail(p, "nested too deeply");
        const Type& type = *field.record;
        size_t count = 0;
        const char* q = p;
        do {
            const auto [length, body] = Length(q, end);
            q = body + length;
            ++count;
        } while (Again(tag, q, end));
        CountMemory(p, count * type.size);
        const auto [first, last] = ElementsOf(at);
        CountRows(p, size_t(last - first) / type.size, count);
        char* record = static_cast<char*>(type.extend(at, count));
        while (true) {
            const auto [length, body] = Length(p, end);
            Record(type, record, body, body + length, depth + 1);
            p = body + length;
            if (--count == 0) return p;
            Again(tag, p, end);
            record += type.size;
        }
    }

    // ---- rare cases

    // Numbers may also be encoded with 4 or 8 bytes, and lists of numbers may be packed.
    [[gnu::noinline]] const char* OtherWire(const Field& field, char* at, Wire wire, const char* p, const char* end) {
        const bool list =
            field.kind == Kind::Int32List || field.kind == Kind::Int64List || field.kind == Kind::FloatList;
        const bool real = field.kind == Kind::Float || field.kind == Kind::FloatList;
        if (wire == BYTES && list) return Packed(field, at, p, end);
        if ((field.tag & 7) == BYTES || field.kind == Kind::Bool || !(wire == FIXED64 || (wire == FIXED32 && !real)))
            Fail(p, "wrong wire type for this field");
        if (real) {
            double value;
            const char* next = Fixed(value, p, end);
            Put(list, at, float(value), p);
            return next;
        }
        int64_t value;
        int32_t narrow;
        const char* next = wire == FIXED64 ? Fixed(value, p, end) : Fixed(narrow, p, end);
        if (wire == FIXED32) value = field.kind == Kind::UInt64 ? int64_t(uint32_t(narrow)) : narrow;
        if (field.kind == Kind::Int64 || field.kind == Kind::UInt64 || field.kind == Kind::Int64List) {
            Put(list, at, value, p);
            return next;
        }
        if (value != int32_t(value)) Fail(p, "number beyond 32 bits");
        if (field.kind == Kind::Enum) SetEnum(field, at, int32_t(value), p);
        else Put(list, at, int32_t(value), p);
        return next;
    }

    template <class T>
    T& Append(char* at, const char* p) {
        auto& list = As<std::vector<T>>(at);
        CountMemory(p, sizeof(int64_t));
        CountRows(p, list.size(), 1);
        return list.emplace_back();
    }
    template <class T>
    void Put(bool list, char* at, T value, const char* p) {
        (list ? Append<T>(at, p) : As<T>(at)) = value;
    }

    const char* Packed(const Field& field, char* at, const char* p, const char* end) {
        const auto [length, block] = Length(p, end);
        const char* stop = block + length;
        for (p = block; p < stop;) {
            if (field.kind == Kind::Int32List) p = Int32(Append<int32_t>(at, p), p, stop);
            else if (field.kind == Kind::Int64List) p = Int64(Append<int64_t>(at, p), p, stop);
            else p = Fixed(Append<float>(at, p), p, stop);
        }
        return p;
    }

    // Keeps an unknown field unchanged, except that its header and a number are stored in their shortest form.
    [[gnu::noinline]] const char* Unknown(const Type& type, char* record, uint64_t tag, const char* p, const char* end,
                                          int depth) {
        if (tag >> 3 == 0 || tag >> 3 > 0x1FFFFFFF) Fail(p, "bad field number");
        const char* next = Skip(tag, p, end, depth);
        if (m_isStrict) return next;
        auto& unknown = As<Maybe<std::string>>(record + type.unknown);
        if (!unknown) CountMemory(p, sizeof(std::string));
        std::string& kept = unknown.make();
        AppendVarint(kept, tag);
        if ((tag & 7) == VARINT) AppendVarint(kept, Varint(p, end).value);
        else kept.append(p, next);
        return next;
    }

    static void AppendVarint(std::string& out, uint64_t value) {
        for (; value >= 0x80; value >>= 7) out += char(value | 0x80);
        out += char(value);
    }

    const char* Skip(uint64_t tag, const char* p, const char* end, int depth) {
        uint64_t wide;
        uint32_t narrow;
        switch (tag & 7) {
            case VARINT: return Varint(p, end).next;
            case FIXED64: return Fixed(wide, p, end);
            case FIXED32: return Fixed(narrow, p, end);
            case BYTES: {
                const auto [length, body] = Length(p, end);
                return body + length;
            }
            case GROUP:
                if (depth >= MAX_DEPTH) Fail(p, "nested too deeply");
                while (true) {
                    const auto [inner, next] = Varint(p, end);
                    if (inner == tag + 1) return next;  // end of the group
                    if (inner >> 3 == 0) Fail(p, "bad field number");
                    p = Skip(inner, next, end, depth + 1);
                }
        }
        Fail(p, "bad wire type");
    }

    void CountMemory(const char* p, size_t memory) {
        m_memory += memory;
        if (m_memory > MAX_MEMORY) Fail(p, "needs too much memory");
    }
    void CountRows(const char* p, size_t before, size_t added) {  // before: in the same list
        m_rows += added;
        if ((m_isStrict ? m_rows : before + added) > m_mostRows) Fail(p, "too many rows");
    }

    [[noreturn, gnu::cold, gnu::noinline]] void Fail(const char* p, const char* why) {
        throw Error(ShortName(*m_type) + (m_field->name ? std::string(".") + m_field->name : "") + " at " +
                    std::to_string(p - m_body.data()) + ": " + why);
    }

    std::string_view m_body;
    size_t m_memory, m_rows = 0;         // m_rows: of all lists
    const size_t m_mostRows, m_maxText;  // NO_LIMIT applies to both
    const bool m_isStrict;
    const Type* m_type = nullptr;
    const Field* m_field = nullptr;
};

}  // namespace

void Decode(const Type& type, void* record, std::string_view bytes, size_t maxRows) {
    Decoder(bytes, maxRows, false).Root(type, record);
}
void DecodeStrictly(const Type& type, void* record, std::string_view bytes, size_t maxRows) {
    Decoder(bytes, maxRows, true).Root(type, record);
}

}  // namespace rec
