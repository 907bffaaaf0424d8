#include "rec.h"

#include "rec_table.h"

namespace rec {

template class List<int32_t>;
template class List<int64_t>;
template class List<float>;
template class List<std::string>;
template class Maybe<std::string>;

std::string NameOf(const Type& type) { return type.name; }

std::string ShortName(const Type& type) {
    const std::string name = NameOf(type);
    return name.substr(name.find('.') + 1);
}

void ThrowAbsent() { throw std::logic_error("an absent sub-record was used"); }

// A single number is encoded like a record with one field that is always written.
struct Bare {
    int32_t value = 0;
    Maybe<std::string> unknownFields;
    static const Type TYPE;
};
static constexpr Field BARE[] = {
    {}, {.name = "value", .offset = offsetof(Bare, value), .tag = 8, .kind = Kind::Int32, .always = true}};
constinit const Type Bare::TYPE = Describe<Bare, ALONE, BARE>("bare");

std::string EncodeValue(int32_t value) { return Encode(Bare{value}); }
int32_t DecodeValue(std::string_view bytes) { return Decode<Bare>(bytes).value; }

}  // namespace rec
