#include "Pending.h"
#include "XwBigQueryWindow.h"

// clang-format off
using Name = const std::string&;
[[gnu::weak]] void XwQueryWindow::ShowQueryWindow(Name, Name, Name, Name, Callback<>, Callback<>, bool) { PENDING(); }
[[gnu::weak]] void XwQueryWindow::ShowQueryWindow(Name, Name, Name, Name, Name, Callback<>, Callback<>, Callback<bool>, bool, bool) { PENDING(); }
[[gnu::weak]] void XwQueryWindow::HideWindowProc() { PENDING(); }
[[gnu::weak]] void XwQueryWindow::ResetContentPos() { PENDING(); }
[[gnu::weak]] void XwBigQueryWindow::ShowQueryWindow(Name, Name, Name, Name, Callback<>, Callback<>, bool) { PENDING(); }
[[gnu::weak]] void XwBigQueryWindow::HideWindowProc() { PENDING(); }
[[gnu::weak]] void XwBigQueryWindow::SetContentCenterAlign() { PENDING(); }
[[gnu::weak]] void XwBigQueryWindow::SetContentLeftAlign() { PENDING(); }
