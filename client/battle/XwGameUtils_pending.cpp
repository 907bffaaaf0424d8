#include "Pending.h"
#include "XwGameUtils.h"

// clang-format off
[[gnu::weak]] void XwGameUtils::ReplacePetball(const Ref<Object>&, const std::string&) { PENDING(); }
