// Uses the item that the player has chosen from the bag during a battle. A bell may catch the wild creature, which the
// server decides. Medicine is used on a creature of the player's choice. Other items make the player's creature
// perform the item's own move.
#pragma once
#include "Component.h"
#include "XwUIItemBaseItem.h"

class XwUIBattleUsingItemSlot;

class XwBattleItemMgr : public Component {
protected:
    void Created() override;

private:
    void PreUsingItem(XwUIBattleUsingItemSlot& slot);
    void PreUsingPetball();
    void DoUsingPetball() { StartRoutine(&XwBattleItemMgr::UsingPetball); }
    Routine UsingPetball();
    void OnAnswer(const CatchPetSC& reply);
    void OnRefused();
    void DoUseSafariProp();

    XwUIItemBaseItem m_item;  // the item in use
    int m_currUsePetBallId = 0;
    XW_TEMPLATE(XwBattleItemMgr, Component)
};
