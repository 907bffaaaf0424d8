#include "XwNoticeWindowData.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwNoticeWindowData::SetNoticeList(const rec::List<Advertisement>&) { PENDING(); }
