#include "CodeInputWindow.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void CodeInputWindow::CreateCodeInputWindow(Callback<int, const std::string&>, int) { PENDING(); }
