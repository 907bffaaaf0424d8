#include "Pending.h"
#include "XwCharacterLevelUpUnlockSkill.h"
#include "XwCharacterLevelUpWindow.h"

// clang-format off
[[gnu::weak]] void XwCharacterLevelUpUnlockSkill::CheckAndDoReplaceSkill(const std::vector<CharacterInfo>&) { PENDING(); }
[[gnu::weak]] Ref<Object> XwCharacterLevelUpWindow::Create(const Card&) { return PENDING(); }
