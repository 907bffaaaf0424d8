#include "XwZCrystalPanel.h"

#include <cmath>
#include <map>

#include "Log.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwWherePanel.h"
#include "XwZCrystalCompoundSmeltPanel.h"
#include "item_tables.h"
#include "set_dew.h"

XW_COMPONENT(XwZCrystalPanel)
XW_COMPONENT(XwZCrystalItem)
XW_COMPONENT(XwHaveZCrystalItem)

using Panel = XwZCrystalPanel;

static constexpr int COLOURS = 3, PLACES_PER_TRAY = 5, STATS = 6;

static auto SumUp(const std::vector<int>& itemIds) {
    std::map<std::tuple<int, int, int>, float> sums;  // by m_attrEnum (the stat), m_type and m_attribute
    for (const int id : itemIds) {
        const auto item = XwItemDataMgr::GetLocalItemInfo(id);
        if (!item || !item->m_ZCrystalEffInfo) Log::Error(Format("Item {0} isn't set dew", id));
        else
            for (const auto* row : XwItemDataMgr::GetlocalFeatherEffInfoList(*item->m_ZCrystalEffInfo))
                sums[{row->m_attrEnum, row->m_type, row->m_attribute}] += row->m_value;
    }
    return sums;
}

void Panel::Create(int crystalId) {
    const Ref<Object> made = Make("Windows/ZCrystalPanel");
    const auto crystal = XwItemDataMgr::GetLocalItemInfo(crystalId);
    if (made && crystal && crystal->m_ZCrystalEffInfo)
        made->Get<Panel>()->m_tabs.at(size_t(crystal->m_ZCrystalEffInfo->m_ZCrystalType) - 1)->SetStartsOn(true);
}
void Panel::CloseWindow() { Destroy(GetObject()); }

void Panel::Created() {
    Messenger::AddListener(XwMacro::CloseBack_Compound, this, &Panel::CloseWindow);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Panel::Refresh);
    OnReply(ZCrystalPutOnCS::MESSAGE, &Panel::OnPutOn);
    OnReply(ZCrystalUnloadCS::MESSAGE, &Panel::OnTakenOff);
    m_oldFight = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    std::vector<std::pair<int, int>> places;
    for (int colour = 1; colour <= COLOURS; ++colour)
        for (int position = 1; position <= PLACES_PER_TRAY; ++position) places.emplace_back(colour, position);
    m_trays->Fill<XwZCrystalItem>("Characters/ZCrystalPlace", places, [](XwZCrystalItem& item, const auto& place) {
        item.Show(place.first, place.second);
    });
    Refresh();
}

void Panel::Refresh() {
    for (const auto& item : m_trays->GetObject().GetOfChildren<XwZCrystalItem>()) item->Show();
    const std::string sum = Describe(GetPlaced());
    m_property->SetText(sum.empty() ? Text("ZCRYSTAL_NO_EFFECT") : sum);
    SetHaveZCrystalType(m_zCrystalType);
}
void Panel::OnPutOn() { OnChanged("ZCRYSTAL_PUT_ON"); }
void Panel::TakeOff(int colour, int position) {
    m_emptied = {colour, position};
    HttpMgr::HttpCmdWaitingRequest(ZCrystalUnloadCS{.type = colour, .index = position});
}
void Panel::OnTakenOff() {
    // Other servers send the trays again only after something was put on.
    for (ZCrystalListInfo& tray : XwPlayer::Instance->m_zCrystalInfoList.zCrystalLists)
        for (ZCrystalInfo& place : tray.crystals)
            if (std::pair(int(tray.type), int(place.index)) == m_emptied) place.itemId = 0;
    OnChanged("ZCRYSTAL_TAKEN_OFF");
}
void Panel::OnChanged(const char* text) {
    Refresh();
    XwPopupWindow::ShowPopupWindow(Text(text));
    const int now = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE), old = std::exchange(m_oldFight, now);
    if (now != old) XwCombatPowerUpdateWindow::Create(old, now);
}

// ---- Effects

std::vector<int> Panel::GetPlaced() {
    std::vector<int> ids;
    for (const ZCrystalInfo* crystal : XwPlayer::Instance->GetAllZCrystalInfo())
        if (crystal->itemId > 0) ids.push_back(crystal->itemId);
    return ids;
}
std::string Panel::Describe(const std::vector<int>& itemIds) {
    std::string text;
    for (const auto& [key, sum] : SumUp(itemIds)) {
        const auto& [stat, kind, attribute] = key;
        if (stat < 1 || stat > STATS) continue;
        const bool isFlat = kind == 1;
        (text += text.empty() ? "" : "\n") +=
            Text("PERSON_" + std::to_string(stat)) +
            Format(isFlat ? "+{0}" : "+{0}%", std::round(sum * (isFlat ? 10 : 1000)) / 10);
    }
    return text;
}

// ---- The player's set dew

void Panel::OnTab() {
    const auto tab = std::ranges::find(m_tabs, KitToggle::GetChanging());
    if (tab == m_tabs.end()) return;
    SetHaveZCrystalType(1 + int(tab - m_tabs.begin()));
    m_scroll->ResetPosition();
}
void Panel::SetHaveZCrystalType(int colour) {
    m_zCrystalType = colour;
    std::vector<const XwLocalItemInfo*> owned;
    for (const ItemPtr& stack : XwItemDataMgr::GetItemByType(XwItem::ItemType::E_ZCRYSTAL_ITEM)) {
        const auto item = XwItemDataMgr::GetLocalItemInfo(stack->itemId);
        if (stack->itemCount > 0 && item->m_ZCrystalEffInfo->m_ZCrystalType == colour) owned.push_back(&*item);
    }
    std::ranges::stable_sort(owned, {}, [](const XwLocalItemInfo* item) {
        return std::pair(-item->m_ZCrystalEffInfo->m_ZCrystalLv, item->m_ZCrystalEffInfo->m_effectId);
    });
    m_haveZCrystalItemNode->Fill<XwHaveZCrystalItem>("Characters/ZCrystal", owned,
                                                     [](auto& row, const auto* item) { row.Show(item->m_id); });
    SetActive(m_dropZCrystalNode, owned.empty());
    const auto kinds = XwItemDataMgr::GetLocalItemByType(int(XwItem::ItemType::E_ZCRYSTAL_ITEM));
    const auto first = std::ranges::find_if(kinds, [=](const XwLocalItemInfo* item) {
        return item->m_ZCrystalEffInfo && item->m_ZCrystalEffInfo->m_ZCrystalType == colour;
    });
    if (owned.empty() && first != kinds.end()) m_dropZCrystalNode->SetWherePanel((*first)->m_id);
}

int Panel::GetFreeZCrystalSlotPos(int colour) const {
    for (const auto& item : m_trays->GetObject().GetOfChildren<XwZCrystalItem>())
        if (item->IsAt(colour) && item->GetState() == XwZCrystalItem::E_NONEINSET) return item->GetPosition();
    return -1;
}
void Panel::PutOn(int itemId) {
    const int colour = XwItemDataMgr::GetLocalItemInfo(itemId)->m_ZCrystalEffInfo->m_ZCrystalType,
              position = GetFreeZCrystalSlotPos(colour);
    if (position < 1) return XwPopupWindow::ShowPopupWindow(Text("ZCRYSTAL_TRAY_FULL"));
    HttpMgr::HttpCmdWaitingRequest(ZCrystalPutOnCS{.itemId = itemId, .type = colour, .index = position});
}

void Panel::OnMortar() { XwZCrystalCompoundSmeltPanel::Create(); }

// ---- A place

void XwZCrystalItem::Show(int colour, int position) {
    m_currCrystalType = colour;
    m_currCrystalPos = position;
    Show();
}
void XwZCrystalItem::Show() {
    const int colour = m_currCrystalType;
    const auto crystal = XwPlayer::Instance->GetZCrystalInfoBtyID(colour, m_currCrystalPos);
    const bool isNext = XwCharacterDataMgr::GetNextLockZCrystalPos(colour) == m_currCrystalPos;
    Clear();
    if (!XwCharacterDataMgr::IsZCrystalSlotUnLock(colour, m_currCrystalPos)) m_stateType = isNext ? E_NEXTLOCK : E_LOCK;
    else if (crystal && crystal->itemId > 0) {
        m_stateType = E_INSETZCrystal;
        Create(crystal->itemId);
    } else m_stateType = E_NONEINSET;
    SetMaskSprite(m_stateType == E_LOCK ? "lock" : "");
    m_nextLockNeedLv->SetText(
        m_stateType == E_NEXTLOCK ? Text("LEVEL", XwCharacterDataMgr::GetNextLockZCrystalNeedLv(colour)) : "");
}
void XwZCrystalItem::ClickHandler() {
    if (m_stateType <= E_LOCK) XwPopupWindow::ShowPopupWindow(Text("ZCRYSTAL_TRAY_TOO_SMALL"));
    if (m_stateType == E_INSETZCrystal)
        XwCommon::Ask(Text("ZCRYSTAL_OFF", XwItemDataMgr::GetItemName(GetItemSerId())),
                      {this, &XwZCrystalItem::TakeOff});
}
void XwZCrystalItem::TakeOff() { GetObject().GetAbove<Panel>()->TakeOff(m_currCrystalType, m_currCrystalPos); }

// ---- A kind

void XwHaveZCrystalItem::Show(int itemId) {
    m_currZCrystalItemId = itemId;
    m_slot->Create(itemId);
    if (GetObject().GetAbove<Panel>())  // in the mortar, a tap shows where to get more
        m_slot->m_OnClickCallback = Callback<XwUIItemBaseSlot&>(this, [this](auto&) { OnClick(); });
    m_ZCrystalNameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(itemId));
    m_property->SetText(Panel::Describe({itemId}));
    m_haveZCrystalNum->SetText(Text("ZCRYSTAL_OWNED", XwItemDataMgr::GetBackpackItemAmount(itemId)));
}
void XwHaveZCrystalItem::OnClick() { GetObject().GetAbove<Panel>()->PutOn(m_currZCrystalItemId); }

UI_ROUTE(OPENUI_MORTAR, crystalId) {
    XwZCrystalPanel::Create(int(crystalId));
    XwZCrystalCompoundSmeltPanel::Create(int(crystalId));
}
