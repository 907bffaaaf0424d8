// The player's creatures in the command bar, and how many of them can still fight.
#pragma once
#include "XwBattlePlayerEntity.h"
#include "XwUICharacterBattleSlot.h"

class KitGrid;

class XwBattleVnListPanel : public Component {
public:
    void InitVnList(XwBattlePlayerEntity& side, int battleIndex);  // ignores all sides except the player's
    void UpdateState(int64_t serId, int state);                    // XwBattleSlotState
    void SetClickState(int state, const XwUIItemBaseItem& itemInfo);

private:
    void ShowNumber();

    Ref<KitGrid> m_gridCS;
    Ref<KitLabel> m_petNumber;
    Refs<XwUICharacterBattleSlot> m_slotsList;
    XW_TEMPLATE(XwBattleVnListPanel, Component, m_gridCS, m_petNumber)
};
