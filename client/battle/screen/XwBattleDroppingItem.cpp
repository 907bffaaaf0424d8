/*
 * Lets a reward drop onto the field and lie there until it is taken, by a direct call of DoPickUp
 * or by the broadcast that clears the field. TakeAway then plays the farewell and destroys the
 * object after a second. During that second isClearing is set, which keeps the reward from being
 * given twice.
 */
#include "XwBattleDroppingItem.h"

#include "Engine.h"
#include "KitClips.h"
#include "KitQuad.h"
#include "Messenger.h"
#include "Template.h"
#include "XwDroppingItemPickUpWindow.h"

XW_COMPONENT(XwBattleDroppingItem)

Ref<XwBattleDroppingItem> XwBattleDroppingItem::Create(int type, const ItemMsg& info, int amount,
                                                       const Ref<Object>& parent) {
    const Ref<Object> made =
        Make(type == DroppingType::E_GOLD ? "Prefabs/Item/Models/Gold" : "Prefabs/Item/Models/Chest", parent);
    const auto drop = made ? made->Get<XwBattleDroppingItem>() : Ref<XwBattleDroppingItem>();
    // Without the model or its component, the caller gets an empty reference.
    if (!drop) return {};
    drop->m_droppingType = type;
    drop->m_itemInfo = info;
    drop->m_amount = amount;
    return drop;
}

void XwBattleDroppingItem::Created() {
    Messenger::AddListener(XwMacro::CST_BATTLE_CLEAR_DROPPING_ITEM, this, &XwBattleDroppingItem::DoPickUp);
    Messenger::AddListener(XwMacro::CST_HIDE_BATTLE_UI, this, &XwBattleDroppingItem::Hide);
    Messenger::AddListener(XwMacro::CST_HIDE_BATTLE_UI_AND_MAP, this, &XwBattleDroppingItem::Hide);
    Play(GetObject(), "Drop");
}

void XwBattleDroppingItem::TakeAway() {
    constexpr float TIME = 1;
    isClearing = true;
    Play(GetObject(), "Get");  // it rises and fades
    SetActive(m_takeEff, true);
    SetActive(m_shadow, false);
    Destroy(GetObject(), TIME);
}

void XwBattleDroppingItem::DoPickUp(bool needFlying) {
    if (isClearing) return;
    TakeAway();
    const bool isGold = m_droppingType == DroppingType::E_GOLD;
    // Gold is announced at once, and so is an item that doesn't fly. For a flying item nothing is
    // announced here, and the pick-up window below is told that it flies.
    if (isGold || !needFlying) Messenger::Broadcast(XwMacro::CST_BATTLE_REWARD_ITEM, m_droppingType, m_amount);
    if (!isGold) XwDroppingItemPickUpWindow::Create(m_itemInfo, GetObject(), needFlying);
}

void XwBattleDroppingItem::DoDisappearAnim() {
    if (!isClearing) TakeAway();
}

void XwBattleDroppingItem::Hide(bool hide, bool hideDroppingItem) {
    // The messages that hide the battle screen leave the drop visible unless their second flag
    // asks for it too. The quads are then made transparent, while the object itself stays active.
    if (!hideDroppingItem) return;
    for (const auto& quad : GetObject().GetAllBelow<KitQuad>(true)) quad->SetColor({1, 1, 1, hide ? 0.0f : 1.0f});
    SetActive(m_dropEff, !hide);
}
