#include "Pending.h"
#include "XwSystemSettingWindow.h"

// clang-format off
[[gnu::weak]] void XwSystemSettingWindow::CreateCharacterPanel() { PENDING(); }
[[gnu::weak]] void XwSystemSettingWindow::CreateMountPanel() { PENDING(); }
[[gnu::weak]] void XwSystemSettingWindow::CreateBadgerPanel() { PENDING(); }
[[gnu::weak]] void XwSystemSettingWindow::Create() { PENDING(); }
[[gnu::weak]] void XwSystemSettingWindow::CreateSettingPanel() { PENDING(); }
