// Gold or a chest that lies on the field until it is picked up.
#pragma once
#include "Component.h"
#include "Enum.h"
#include "items.h"

class XwBattleDroppingItem : public Component {
public:
    XW_ENUM(DroppingType, E_NONE, E_GOLD, E_ITEM, E_CARD, E_MAX);
    static Ref<XwBattleDroppingItem> Create(int type, const ItemMsg& info, int amount, const Ref<Object>& parent = {});
    void DoPickUp(bool needFlying = true);

    // Unused: never called, but part of the game's design.
    void DoDisappearAnim();  // without being picked up

protected:
    void Created() override;

private:
    void Hide(bool hide, bool hideDroppingItem);
    void TakeAway();

    int m_droppingType = DroppingType::E_GOLD, m_amount = 0;
    ItemMsg m_itemInfo;
    bool isClearing = false;
    Ref<Object> m_dropEff, m_takeEff, m_shadow;
    XW_TEMPLATE(XwBattleDroppingItem, Component, m_dropEff, m_takeEff, m_shadow)
};
