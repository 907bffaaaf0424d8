#include "XwUIEquipmentPanel.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEquipmentSlot.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "equipment.h"
#include "items.h"

XW_COMPONENT(XwUIEquipmentPanel)

using Panel = XwUIEquipmentPanel;
using State = XwCharacterEquipmentSlot::State;

void Panel::Create(const XwCharacterEquipmentSlot& slot) {
    const Ref<Object> made = Make("CommonWindows/UIEquipmentPanel");
    if (!made) return;
    const auto panel = made->Get<Panel>();
    panel->m_currShowSlot->isInvisible = true;
    panel->m_currShowSlot->Show(slot.GetCard(), slot.m_slotIndex);
    panel->Show();
}

void Panel::Created() {
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Panel::Show);  // one has been made
    OnReply(ProtocolId::E_EQUIP_1411, &Panel::OnEquiped);
}

void Panel::Show() {
    m_currShowSlot->Show(m_currShowSlot->GetCard(), m_currShowSlot->m_slotIndex);
    const int itemId = m_currShowSlot->GetItemSerId();
    const auto* item = XwItemDataMgr::GetLocalItemInfo(itemId);
    if (!item) return;
    const State state = m_currShowSlot->GetState();
    m_nameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(itemId));
    m_amountLabel->SetText(Text("BACKPACK_LEFT_AMOUNT", XwItemDataMgr::GetBackpackItemAmount(itemId)));
    m_propertyLabel->SetText(item->m_equipmentProperty ? XwItemDataMgr::GetEquipmentProperty(
                                                             *item->m_equipmentProperty, m_currShowSlot->GetImproveLv())
                                                       : "");
    m_descLabel->SetText(item->m_desc);
    const bool isYoung = m_currShowSlot->GetCard()->level < item->m_requireLv;
    m_requireLabel->SetText(Text(isYoung ? "REQUIRE_LV_2" : "REQUIRE_LV_1", item->m_requireLv));
    const bool isOwned = state == State::E_CAN_EQUIP || state == State::E_TOO_YOUNG;
    SetActive(m_equipBtn, isOwned);
    SetActive(m_getBtn, !isOwned && state != State::E_EQUIPED);
}

void Panel::OnEquip() {
    if (m_currShowSlot->GetState() == State::E_TOO_YOUNG)
        return XwPopupWindow::ShowPopupWindow(Text("CHARACTER_EQUIP_ERROR_1"));
    const Card& card = *m_currShowSlot->GetCard();
    m_power = XwCharacterDataMgr::GetPetPowerNum(card);
    HttpMgr::HttpCmdWaitingRequest(
        PutOnEquipmentCS{.cardId = card.id, .medicineItemId = m_currShowSlot->GetItemSerId()});
}
void Panel::OnEquiped() {
    const CardPtr card = m_currShowSlot->GetCard();
    Messenger::Broadcast(XwMacro::CST_CHARACTER_UPDATE_RED_POINT);
    XwCombatPowerUpdateWindow::Create(m_power, XwCharacterDataMgr::GetPetPowerNum(*card));
    CloseWindow();
}

void Panel::OnGet() { XwGainAndComposeWindow::Create(m_currShowSlot->GetItemSerId(), GainAndComposeType::ThroughType); }
void Panel::CloseWindow() { Destroy(GetObject()); }
