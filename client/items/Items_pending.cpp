#include "Pending.h"
#include "XwBoxShow.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemShortcutShowWindow.h"
#include "XwPetShow.h"

// clang-format off
[[gnu::weak]] void XwItemShortcutShowWindow::Create(int, const Ref<Object>&) { PENDING(); }
[[gnu::weak]] void XwItemShortcutShowWindow::Close() { PENDING(); }
[[gnu::weak]] void XwGainAndComposeWindow::Create(int, GainAndComposeType) { PENDING(); }
[[gnu::weak]] bool XwGainAndComposeWindow::IsOpen() { return PENDING(); }
[[gnu::weak]] void XwBoxShow::Create(int) { PENDING(); }
[[gnu::weak]] void XwPetShow::Create(int) { PENDING(); }
