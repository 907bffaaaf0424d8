#include <bit>
#include <cstring>
#include <memory>

#include "rec_table.h"

namespace rec {
namespace {

[[noreturn, gnu::cold, gnu::noinline]] void Refuse(const Type& type, const Field& field) {
    throw Error(ShortName(type) + "." + field.name + ": unknown value of an enumeration");
}

// Writes from the end to the beginning. This way each length is known when it has to be written, and nothing has to be
// moved or measured twice. Functions take a pointer to the first written byte and return the new one: it isn't a
// member, so that it stays in a register.
class Encoder {
public:
    Encoder() : m_buffer(std::move(s_spare)), m_begin(m_buffer.get()), m_end(m_begin + (m_begin ? s_size : 0)) {}
    ~Encoder() {
        if (m_end - m_begin > MAX_SPARE_SIZE) return;
        s_spare = std::move(m_buffer);
        s_size = m_end - m_begin;
    }

    std::string Root(const Type& type, const void* record) {
        const char* p = Record(type, static_cast<const char*>(record), m_end);
        std::string bytes;
        bytes.reserve(m_end - p);
        // Copies in pieces: for one large block, an unlucky alignment can make this several times slower.
        for (size_t piece; p < m_end; p += piece) bytes.append(p, piece = std::min<size_t>(m_end - p, 4096));
        return bytes;
    }

private:
    static constexpr ptrdiff_t MAX_SPARE_SIZE = 1 << 20;
    static constexpr size_t HEADER_AND_NUMBER = 12;  // at most 2 + 10 bytes

    char* Record(const Type& type, const char* record, char* p) {
        if (auto unknown = Peek<const std::string*>(record + type.unknown)) p = Bytes(*unknown, p);
        // Room for all numbers and the header of this record, so that it isn't checked for each of them.
        const size_t room = (type.last + 1) * HEADER_AND_NUMBER;
        p = Reserve(room, p);
        const Step* step = type.steps + type.last + 1;
        while (true) {
            const auto filled = [&](const Step& s) { return (Peek<uint32_t>(record + s.probe) | s.look) != 0; };
            while (!filled(*--step) && !filled(*--step) && !filled(*--step) && !filled(*--step)) {}
            const char* at = record + step->offset;
            if (step->kind == Kind::Int32) {  // the most frequent kind; a separate branch is predicted better
                p = Header(step->tag, Number(int64_t(Peek<int32_t>(at)), p));
                continue;
            }
            uint64_t number;
            switch (step->kind) {
                case Kind::None:
                    if (step == type.steps) return p;
                    continue;
                case Kind::Enum:
                    number = Peek<uint32_t>(at);
                    if (const Field& field = type.fields[step - type.steps]; number >= field.values)
                        Refuse(type, field);
                    break;
                case Kind::Int64:
                case Kind::UInt64: number = Peek<uint64_t>(at); break;
                case Kind::Bool: number = As<bool>(at); break;
                case Kind::Float:
                    if (As<float>(at) != 0 || step->look == ALWAYS) p = Header(step->tag, Float(As<float>(at), p));
                    continue;
                case Kind::String:
                    if (As<std::string>(at).empty()) continue;
                    p = Header(step->tag, Text(As<std::string>(at), p));
                    p = Reserve(room, p);
                    continue;
                case Kind::Text:
                    if (As<rec::Text>(at).absent()) continue;
                    p = Header(step->tag, Text(As<std::string>(at), p));
                    p = Reserve(room, p);
                    continue;
                case Kind::Record:
                    p = SubRecord(*type.fields[step - type.steps].record, Peek<const char*>(at), step->tag, p);
                    p = Reserve(room, p);
                    continue;
                default: p = Reserve(room, List(type.fields[step - type.steps], at, p)); continue;
            }
            if (number || step->look == ALWAYS) p = Header(step->tag, Number(number, p));
        }
    }

    char* SubRecord(const Type& type, const char* record, uint32_t tag, char* p) {
        const size_t behind = m_end - p;
        p = Record(type, record, p);
        return Header(tag, Number(m_end - p - behind, p));
    }

    [[gnu::noinline]] char* List(const Field& field, const char* at, char* p) {
        switch (field.kind) {
            case Kind::Int32List:
                return Each<int32_t>(field, at, p, [](int32_t value, char* q) { return Number(int64_t(value), q); });
            case Kind::Int64List:
                return Each<int64_t>(field, at, p, [](int64_t value, char* q) { return Number(value, q); });
            case Kind::FloatList: return Each<float>(field, at, p, Float);
            case Kind::StringList:
                return Each<std::string>(field, at, p,
                                         [this](const std::string& text, char* q) { return Text(text, q); });
            default: break;
        }
        const auto [begin, end] = ElementsOf(at);
        for (const char* record = end; record != begin;)
            p = SubRecord(*field.record, record -= field.record->size, field.tag, p);
        return p;
    }

    template <class T, class Write>
    char* Each(const Field& field, const char* at, char* p, Write write) {
        const auto& list = As<std::vector<T>>(at);
        for (auto value = list.rbegin(); value != list.rend(); ++value)
            p = Header(field.tag, write(*value, Reserve(HEADER_AND_NUMBER, p)));
        return p;
    }

    char* Text(const std::string& text, char* p) {
        p = Bytes(text, p);
        return Number(text.size(), p);
    }

    char* Bytes(const std::string& bytes, char* p) {
        p = Reserve(bytes.size() + HEADER_AND_NUMBER, p) - bytes.size();
        std::memcpy(p, bytes.data(), bytes.size());
        return p;
    }

    // ---- these write into room that was already reserved

    static char* Float(float value, char* p) {
        p -= sizeof value;
        std::memcpy(p, &value, sizeof value);
        return p;
    }

    static char* Header(uint32_t tag, char* p) {
        if (tag >= 0x80) {
            *--p = char(tag >> 7);
            tag |= 0x80;
        }
        *--p = char(tag);
        return p;
    }

    [[gnu::always_inline]] static char* Number(uint64_t value, char* p) {
        if (value >= 0x80) {
            if (value >= 0x200000) return LongNumber(value, p);
            if (value >= 0x4000) {
                *--p = char(value >> 14);
                *--p = char(value >> 7 | 0x80);
            } else *--p = char(value >> 7);
            value |= 0x80;
        }
        *--p = char(value);
        return p;
    }

    [[gnu::noinline]] static char* LongNumber(uint64_t value, char* p) {
        char* out = p -= (std::bit_width(value) + 6) / 7;
        for (; value >= 0x80; value >>= 7) *out++ = char(value | 0x80);
        *out = char(value);
        return p;
    }

    char* Reserve(size_t bytes, char* p) { return size_t(p - m_begin) < bytes ? Grow(bytes, p) : p; }

    [[gnu::noinline]] char* Grow(size_t bytes, char* p) {
        const size_t used = m_end - p, size = 2 * (used + bytes) + 4096;
        std::unique_ptr<char[]> buffer(new char[size]);
        if (used) std::memcpy(buffer.get() + size - used, p, used);
        m_buffer = std::move(buffer);
        m_begin = m_buffer.get();
        m_end = m_begin + size;
        return m_end - used;
    }

    // The memory of the last record, which the thread uses again for the next one.
    inline static thread_local std::unique_ptr<char[]> s_spare;
    inline static thread_local size_t s_size = 0;

    std::unique_ptr<char[]> m_buffer;
    char *m_begin, *m_end;
};

}  // namespace

std::string Encode(const Type& type, const void* record) { return Encoder().Root(type, record); }

// Records are equal if their encodings are.
bool Equal(const Type& type, const void* a, const void* b) { return Encode(type, a) == Encode(type, b); }

}  // namespace rec
