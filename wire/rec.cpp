#include "rec.h"

#include <algorithm>

#include "rec_table.h"
#include "rec_walk.h"

namespace rec {

template class List<int32_t>;
template class List<int64_t>;
template class List<float>;
template class List<std::string>;
template class Maybe<std::string>;

void ThrowAbsent() { throw std::logic_error("an absent sub-record was used"); }

// Field 1 as a varint.
std::string EncodeValue(int32_t value) {
    std::string bytes = "\x08";
    uint64_t rest = uint64_t(int64_t(value));
    for (; rest > 127; rest >>= 7) bytes += char(rest | 128);
    return bytes += char(rest);
}

int32_t DecodeValue(std::string_view bytes) {
    uint64_t value = 0;
    for (size_t i = 1; i < bytes.size() && i <= 10; ++i) {
        value |= uint64_t(bytes[i] & 127) << (7 * (i - 1));
        if (!(bytes[i] & 128) && bytes[0] == 8 && i + 1 == bytes.size()) return int32_t(value);
    }
    throw Error("a bare number was expected");
}

const Type* Find(std::string_view name) {
    const auto found = std::ranges::lower_bound(All(), name, {}, &Type::name);
    return found != All().end() && (*found)->name == name ? *found : nullptr;
}

}  // namespace rec
