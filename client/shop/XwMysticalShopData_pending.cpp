#include "XwMysticalShopData.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwMysticalShopData::GetMysticalRemainTime(int) { PENDING(); }
