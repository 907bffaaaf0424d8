#include "XwGameUtils.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwGameUtils::CreateGameRandom(int64_t) { PENDING(); }
[[gnu::weak]] void XwGameUtils::ReplacePetball(const Ref<Object>&, const std::string&) { PENDING(); }
