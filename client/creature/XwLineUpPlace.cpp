#include "XwLineUpPlace.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "XwCharacterDataMgr.h"
#include "XwChooseEquipmentWindow.h"
#include "XwEquipmentTakeSlot.h"
#include "XwUICharacterSlots.h"

XW_COMPONENT(XwLineUpPlace)

void XwLineUpPlace::Show(const CardPtr& card, Extra extra, Callback<const CardPtr&> clicked) {
    m_card = card;
    m_clicked = std::move(clicked);
    if (card) m_slot->Create(card);
    else m_slot->ShowEmpty();
    m_slot->HideNameLabel(true);
    m_slot->m_OnClickCallback = {this, [this](const CardPtr&, XwUICharacterBaseSlot&) {
                                     if (m_card) m_clicked(m_card);
                                 }};
    SetActive(m_blood, card && extra == HEALTH);
    SetActive(m_fight, card && extra == POWER);
    SetActive(m_fruit, card && extra == NOTHING);
    if (!card) return;
    if (extra == HEALTH)
        m_blood->SetValue(float(card->hp) / float(std::max(1, XwCharacterDataMgr::GetCharacterAbility(*card).m_hp)));
    if (extra == POWER) {
        m_fight->SetText(std::to_string(XwCharacterDataMgr::GetPetPowerNum(*card)));
        KitBox::On(m_slot).onPress = [this](Object&, bool down) {  // its talents are shown while it is pressed
            if (down) Messenger::Broadcast(XwMacro::CAST_GOGAME_SEND_TASK_TEAM, m_card ? m_card->id : CreatureId());
            else Messenger::Broadcast(XwMacro::CAST_GOGAME_SEND_TASK_TEAM_CLOSE, true);
        };
    }
    if (m_fruit && extra == NOTHING) m_fruit->SetInfo(card, XwChooseEquipmentWindow::FRUIT);
}

void XwLineUpPlace::Check(bool isChosen) { m_slot->ActiveCheckSpr(isChosen); }
