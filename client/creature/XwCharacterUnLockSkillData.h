// Moves that a creature could learn since it has risen, while it already knows as many as it can.
#pragma once
#include "XwSingleton.h"
#include "creature.h"

class XwCharacterUnLockSkillData : public XwSingleton<XwCharacterUnLockSkillData> {
public:
    // Since it had that level. If there are any, its red dot is lit, here and on the server.
    static bool IsUnLockSkill(int oldCardLv, Card& card);

    Card m_updateCardInfo;  // as the server told it last while the window about new moves is open
};
