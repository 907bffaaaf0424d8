// Looks into records whose type is known at run time only: for tools, for tests that print, for files of mixed records.
#pragma once
#include <functional>
#include <span>

#include "rec.h"

namespace rec {

// By name: "protocol.Card", "LocalDataProto.XwLocalItemInfo"; null when there is no such record.
const Type* Find(std::string_view name);
std::span<const Type* const> All();  // sorted by name

}  // namespace rec
