// After a battle: the moves that creatures can learn now, one creature after the other.
#pragma once
#include <vector>

#include "CardPtr.h"

class XwCharacterLevelUpUnlockSkill {
public:
    struct CharacterInfo {
        CardPtr m_cardInfo;
        int m_oldLv;  // before the battle
    };
    static void CheckAndDoReplaceSkill(const std::vector<CharacterInfo>& creatures);
};
