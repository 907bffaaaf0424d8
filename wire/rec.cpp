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

const Type* Find(std::string_view name) {
    const auto found = std::ranges::lower_bound(All(), name, {}, &Type::name);
    return found != All().end() && (*found)->name == name ? *found : nullptr;
}

}  // namespace rec
