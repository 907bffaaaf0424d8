#include "Pending.h"
#include "XwGetCharacterWindow.h"

// clang-format off
[[gnu::weak]] void XwGetCharacterWindow::Create(const Card&, const std::string&, Callback<> closed) { PENDING(); closed(); }
