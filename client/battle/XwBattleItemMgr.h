// What the player takes out of his bag in a battle. A bell calls the wild creature, and the server knows whether it
// comes; a remedy goes to whom he chooses; a thing of the reserve makes his creature act in its own way.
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

    XwUIItemBaseItem m_item;  // the one he uses
    int m_currUsePetBallId = 0;
    XW_TEMPLATE(XwBattleItemMgr, Component)
};
