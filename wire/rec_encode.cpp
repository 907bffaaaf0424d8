#include <bit>
#include <cstring>
#include <memory>

#include "rec_table.h"

namespace rec {
namespace {

template <class T>
const T& As(const void* member) {
    return *static_cast<const T*>(member);
}

template <class T>
T Peek(const void* member) {
    T value;
    std::memcpy(&value, member, sizeof value);
    return value;
}

// Writes from the end to the beginning: each length is known when its turn comes, and nothing is moved or measured twice.
class Encoder {
public:
    ~Encoder() {
        if (m_size > LARGEST_KEPT) m_buffer.reset(), m_size = 0;
    }

    std::string Root(const Type& type, const void* record) {
        Record(type, static_cast<const char*>(record));
        return std::string(m_p, End());
    }

private:
    static constexpr size_t LARGEST_KEPT = 1 << 20;
    static constexpr size_t HEADER_AND_NUMBER = 16;  // at most 2 and 10 bytes

    void Record(const Type& type, const char* record) {
        if (auto unknown = Peek<const std::string*>(record + type.unknown)) Bytes(*unknown);
        for (const Field* field = type.fields + type.last; field > type.fields; --field) {
            const char* at = record + field->offset;
            const uint32_t tag = uint32_t(field - type.fields) << 3 | field->wire;
            switch (field->kind) {
                case Kind::None: break;
                case Kind::Int32:
                    if (int32_t value = As<int32_t>(at); value || field->always) Number(int64_t(value), tag);
                    break;
                case Kind::Enum: Enum(type, *field, at, tag); break;
                case Kind::Int64:
                case Kind::UInt64:
                    if (uint64_t value = Peek<uint64_t>(at); value || field->always) Number(value, tag);
                    break;
                case Kind::Bool:
                    if (bool value = As<bool>(at); value || field->always) Number(value, tag);
                    break;
                case Kind::Float:
                    if (float value = As<float>(at); value != 0 || field->always) Float(value, tag);
                    break;
                case Kind::String:
                    if (auto& text = As<std::string>(at); !text.empty()) String(text, tag);
                    break;
                case Kind::Text:
                    if (auto& text = As<Text>(at); !text.absent()) String(text, tag);
                    break;
                case Kind::Record:
                    if (auto sub = Peek<const char*>(at)) SubRecord(*field->record, sub, tag);
                    break;
                case Kind::Int32List:
                    Backwards<int32_t>(at, [&](int32_t value) { Number(int64_t(value), tag); });
                    break;
                case Kind::Int64List:
                    Backwards<int64_t>(at, [&](int64_t value) { Number(value, tag); });
                    break;
                case Kind::FloatList:
                    Backwards<float>(at, [&](float value) { Float(value, tag); });
                    break;
                case Kind::StringList:
                    Backwards<std::string>(at, [&](const std::string& text) { String(text, tag); });
                    break;
                case Kind::RecordList: {
                    // Every std::vector begins with its first element and its end.
                    const auto [begin, end] = Peek<std::array<const char*, 2>>(at);
                    for (const char* sub = end; sub != begin;) SubRecord(*field->record, sub -= field->record->size, tag);
                    break;
                }
            }
        }
    }

    template <class T, class Write>
    static void Backwards(const char* at, Write write) {
        const auto& list = As<std::vector<T>>(at);
        for (auto value = list.rbegin(); value != list.rend(); ++value) write(*value);
    }

    void SubRecord(const Type& type, const char* record, uint32_t tag) {
        const size_t behind = End() - m_p;
        Record(type, record);
        Number(End() - m_p - behind, tag);
    }

    void Enum(const Type& type, const Field& field, const char* at, uint32_t tag) {
        const auto value = Peek<int32_t>(at);
        if (uint32_t(value) >= field.values)
            throw Error(std::string(type.name) + "." + field.name + ": unknown value " + std::to_string(value));
        if (value || field.always) Number(value, tag);
    }

    void String(const std::string& text, uint32_t tag) {
        Bytes(text);
        Number(text.size(), tag);
    }

    void Bytes(const std::string& bytes) {
        Need(bytes.size());
        m_p -= bytes.size();
        std::memcpy(m_p, bytes.data(), bytes.size());
    }

    void Float(float value, uint32_t tag) {
        Need(HEADER_AND_NUMBER);
        m_p -= sizeof value;
        std::memcpy(m_p, &value, sizeof value);
        Small(tag);
    }

    void Number(uint64_t value, uint32_t tag) {
        Need(HEADER_AND_NUMBER);
        if (value < 0x80) *--m_p = char(value);
        else Varint(value);
        Small(tag);
    }

    void Small(uint32_t tag) {
        if (tag >= 0x80) *--m_p = char(tag >> 7), tag |= 0x80;
        *--m_p = char(tag);
    }

    void Varint(uint64_t value) {
        char* p = m_p -= (std::bit_width(value) + 6) / 7;
        for (; value >= 0x80; value >>= 7) *p++ = char(value | 0x80);
        *p = char(value);
    }

    void Need(size_t bytes) {
        if (size_t(m_p - m_buffer.get()) < bytes) Grow(bytes);
    }

    [[gnu::noinline]] void Grow(size_t bytes) {
        const size_t used = End() - m_p, size = 2 * (used + bytes) + 4096;
        std::unique_ptr<char[]> buffer(new char[size]);
        if (used) std::memcpy(buffer.get() + size - used, m_p, used);
        m_buffer = std::move(buffer);
        m_size = size;
        m_p = End() - used;
    }

    char* End() const { return m_buffer.get() + m_size; }

    // The next record of the thread begins with the memory of the last one.
    inline static thread_local std::unique_ptr<char[]> m_buffer;
    inline static thread_local size_t m_size = 0;
    char* m_p = End();
};

}  // namespace

std::string Encode(const Type& type, const void* record) { return Encoder().Root(type, record); }

// Equal is what gives the same bytes.
bool Equal(const Type& type, const void* a, const void* b) { return Encode(type, a) == Encode(type, b); }

}  // namespace rec
