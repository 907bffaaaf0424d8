#include "rec.h"

#include "Ids.h"
#include "rec_table.h"

namespace rec {

template class List<int32_t>;
template class List<int64_t>;
template class List<float>;
template class List<SpeciesId>;
template class List<CreatureId>;
template class List<PlayerId>;
template class List<std::string>;
template class Maybe<std::string>;

std::string NameOf(const Type& type) { return type.name; }

std::string ShortName(const Type& type) {
    const std::string name = NameOf(type);
    return name.substr(name.find('.') + 1);
}

void ThrowAbsent() { throw std::logic_error("an absent sub-record was used"); }

}  // namespace rec
