#include "Pending.h"
#include "XwPetShow.h"

// clang-format off
[[gnu::weak]] void XwPetShow::Create(int) { PENDING(); }
