#include "XwUIEquipmentPanel.h"

#include "OwnChanges.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEquipmentSlot.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "equipment.h"
#include "equipment_tables.h"
#include "item_tables.h"
#include "named_currencies.h"

XW_COMPONENT(XwUIEquipmentPanel)

using Panel = XwUIEquipmentPanel;
using State = XwCharacterEquipmentSlot::State;

namespace {

constexpr int PLACES = 6;

// Adds what it takes to forge the piece. Returns false if it can't be forged at all.
bool AddPrice(int itemId, std::map<int, int>& all) {
    const auto recipe = XwItemDataMgr::GetEquipmentForgingInfo(itemId);
    if (!recipe || recipe->m_matItemList.empty()) return false;
    all[Named::GOLD] += recipe->m_forgingNeedGold;
    all[Named::ORE] += recipe->m_forgingNeedOrc;
    for (const auto& material : recipe->m_matItemList) all[material.m_id] += material.m_amount;
    return true;
}
// Whether the piece can be forged in addition to the pieces whose materials are in `taken`. If so, adds its materials.
bool CanMake(int itemId, std::map<int, int>& taken) {
    std::map<int, int> all = taken;
    if (!AddPrice(itemId, all)) return false;
    for (const auto& [id, count] : all)
        if (count > XwItemDataMgr::GetBackpackItemAmount(id)) return false;
    taken = all;
    return true;
}

// Returns an item id for each place: a piece that the creature doesn't wear yet, but could at its level; otherwise 0.
// With `inBag` only pieces that the player owns, otherwise only those that can be forged.
std::vector<int> FindMissing(const Card& card, bool inBag) {
    std::vector<int> missing;
    std::map<int, int> used, taken;  // several places may require the same piece
    for (int place = 1; place <= PLACES; ++place) {
        const int itemId = XwCharacterDataMgr::GetRequiredPiece(card, place);
        const auto item = XwItemDataMgr::GetLocalItemInfo(itemId);
        const bool fits = item && !XwCharacterDataMgr::GetWornPiece(card, place) && card.level >= item->m_requireLv;
        const bool isOwned = fits && ++used[itemId] <= XwItemDataMgr::GetBackpackItemAmount(itemId);
        missing.push_back(fits && isOwned == inBag && (inBag || CanMake(itemId, taken)) ? itemId : 0);
    }
    return missing;
}
int GetPrice(const Card& card) {  // gold for all missing pieces that can be forged
    int price = 0;
    for (const int itemId : FindMissing(card, false))
        if (itemId) price += XwItemDataMgr::GetEquipmentForgingInfo(itemId)->m_forgingNeedGold;
    return price;
}
std::string ListLacking(int itemId) {  // the materials that the player lacks to forge this piece, with their amounts
    std::map<int, int> all;
    AddPrice(itemId, all);
    std::string lacking;
    for (const auto& [id, count] : all)
        if (const int left = count - XwItemDataMgr::GetBackpackItemAmount(id); left > 0)
            lacking += (lacking.empty() ? "" : "、") + XwItemDataMgr::GetItemName(id) + std::to_string(left);
    return lacking;
}
int CountMissing(const Card& card, bool inBag) { return PLACES - int(std::ranges::count(FindMissing(card, inBag), 0)); }

}  // namespace

void Panel::Create(const XwCharacterEquipmentSlot& slot) {
    const Ref<Object> made = Make("CommonWindows/UIEquipmentPanel");
    if (!made) return;
    const auto panel = made->Get<Panel>();
    panel->m_currShowSlot->isInvisible = true;
    panel->m_currShowSlot->Show(slot.GetCard(), slot.m_slotIndex);
    panel->Show();
}

void Panel::Created() {
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Panel::Show);  // a piece was forged
    OnReply(PutOnEquipmentCS::MESSAGE, &Panel::OnEquiped);
    OnReply(PutOnEquipmentsCS::MESSAGE, &Panel::OnEquiped);
    OnReply(StartForgingCS::MESSAGE, &Panel::MakeNext, &Panel::OnRefused);
}

void Panel::Show() {
    m_currShowSlot->Show(m_currShowSlot->GetCard(), m_currShowSlot->m_slotIndex);
    const int itemId = m_currShowSlot->GetItemSerId();
    const auto item = XwItemDataMgr::GetLocalItemInfo(itemId);
    if (!item) return;
    const State state = m_currShowSlot->GetState();
    m_nameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(itemId));
    m_amountLabel->SetText(Text("BACKPACK_LEFT_AMOUNT", XwItemDataMgr::GetBackpackItemAmount(itemId)));
    m_propertyLabel->SetText(item->m_equipmentProperty ? XwItemDataMgr::GetEquipmentProperty(
                                                             *item->m_equipmentProperty, m_currShowSlot->GetImproveLv())
                                                       : "");
    m_descLabel->SetText(item->m_desc);
    const bool isYoung = m_currShowSlot->GetCard()->level < item->m_requireLv;
    m_requireLabel->SetText(Text(isYoung ? "EQUIP_FROM_LEVEL" : "USABLE_FROM_LEVEL", item->m_requireLv));
    const bool isOwned = state == State::E_CAN_EQUIP || state == State::E_TOO_YOUNG;
    SetActive(m_equipBtn, isOwned);
    SetActive(m_getBtn, !isOwned && state != State::E_EQUIPED);
    const int toMake = CountMissing(*m_currShowSlot->GetCard(), false);
    SetActive(m_equipAllBtn, toMake + CountMissing(*m_currShowSlot->GetCard(), true) > (isOwned ? 1 : 0));
    m_equipAllBtn->GetBelow<KitLabel>(true)->SetText(Text(toMake ? "EQUIP_MAKE_ALL" : "EQUIP_ALL"));
    const std::string lacking = isOwned || state == State::E_EQUIPED ? "" : ListLacking(itemId);
    m_priceLabel->SetText(toMake            ? Text("EQUIP_MAKE_ALL_PRICE", GetPrice(*m_currShowSlot->GetCard()), toMake)
                          : lacking.empty() ? ""
                                            : Text("EQUIP_LACKS", lacking));
}

void Panel::OnEquip() {
    if (m_currShowSlot->GetState() == State::E_TOO_YOUNG)
        return XwPopupWindow::ShowPopupWindow(Text("EQUIP_TOO_YOUNG"));
    const Card& card = *m_currShowSlot->GetCard();
    const int itemId = m_currShowSlot->GetItemSerId();
    const ItemPtr piece = XwItemDataMgr::GetPbItemInfo(itemId);
    Card dressed = card;
    dressed.equipments.push_back({.itemId = itemId, .pos = m_currShowSlot->m_slotIndex});
    m_power = XwCharacterDataMgr::GetPetPowerNum(card);
    // Some servers give each piece an id of its own.
    RequestDressing(
        PutOnEquipmentCS{.cardId = card.id, .medicineItemId = itemId, .equipmentItemPid = piece ? piece->id : 0},
        dressed);
}
void Panel::OnEquipAll() {
    m_power = XwCharacterDataMgr::GetPetPowerNum(*m_currShowSlot->GetCard());
    m_isMakingAll = true;
    m_toMake = FindMissing(*m_currShowSlot->GetCard(), false);
    std::erase(m_toMake, 0);
    MakeNext();
}
void Panel::MakeNext() {
    if (!m_isMakingAll) return;
    if (!m_toMake.empty()) {
        const StartForgingCS next{.itemId = m_toMake.front()};
        m_toMake.erase(m_toMake.begin());
        return HttpMgr::HttpCmdWaitingRequest(next);
    }
    m_isMakingAll = false;
    PutOnAll(*m_currShowSlot->GetCard());
}
void Panel::OnRefused() {
    m_isMakingAll = false;  // otherwise, forging a single piece later would continue with all others
}
bool Panel::PutOnAll(const Card& card) {
    std::string info;
    Card dressed = card;
    for (int place = 0; const int itemId : FindMissing(card, true)) {
        info += (info.empty() ? "" : ",") + std::to_string(itemId);
        ++place;
        if (itemId) dressed.equipments.push_back({.itemId = itemId, .pos = place});
    }
    if (dressed.equipments.size() == card.equipments.size()) return false;
    RequestDressing(PutOnEquipmentsCS{.cardId = card.id, .info = info}, dressed);
    return true;
}
void Panel::OnEquiped() {
    const CardPtr card = m_currShowSlot->GetCard();
    Messenger::Broadcast(XwMacro::CST_CHARACTER_UPDATE_RED_POINT);
    XwCombatPowerUpdateWindow::Create(m_power, XwCharacterDataMgr::GetPetPowerNum(*card));
    CloseWindow();
}

void Panel::OnGet() { XwGainAndComposeWindow::Create(m_currShowSlot->GetItemSerId(), GainAndComposeType::ThroughType); }
void Panel::CloseWindow() { Destroy(GetObject()); }
