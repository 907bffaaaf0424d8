#include "XwInscenseWin.h"

#include "Pending.h"

// clang-format off
XW_COMPONENT(XwInscenseWin)
[[gnu::weak]] void XwInscenseWin::Create(const rec::List<GrassInfo>&) { PENDING(); }
