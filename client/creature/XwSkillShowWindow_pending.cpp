#include "Pending.h"
#include "XwSkillShowWindow.h"

// clang-format off
[[gnu::weak]] void XwSkillShowWindow::ShowSkill(int) { PENDING(); }
