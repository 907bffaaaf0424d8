#include "XwItemAttrShowPanel.h"

#include "OpenUIStyle.h"
#include "TrainerEquipment.h"
#include "WindowKit.h"
#include "XwAmountWindow.h"
#include "XwDynamicChestViewWindow.h"
#include "XwForcePropGainWindow.h"
#include "XwFunctionOpen.h"
#include "XwGainAndComposeWindow.h"
#include "XwGlobalConst.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwWherePanel.h"
#include "backpack.h"
#include "item_tables.h"

XW_COMPONENT(XwItemAttrShowPanel)

namespace {

using Row = XwLocalItemInfo;
using Kind = XwItem::ItemType;
using enum OpenUIStyle;

void Open(const ItemPtr& item) { XwItemAttrShowPanel::UseChestListen(item->itemId); }
void OpenSacks(const ItemPtr&) {  // sacks of rice are only useful once training is unlocked
    using Function = XwFunctionOpen;
    if (Function::Instance->IsCheckFunctionOpen(Function::E_System_EffortValue, true)) XwForcePropGainWindow::Create();
}
void Compose(const ItemPtr& item) {
    const Row& row = *XwItemDataMgr::GetLocalItemInfo(item->itemId);
    if (row.m_type == Kind::E_CHARACTER_PIECE && !row.m_compoundItemList.empty())
        XwUIDataMgr::OpenUI(OPENUI_ELF_TUJIAN, row.m_compoundItemList[0]);
    else XwGainAndComposeWindow::Create(row.m_id, GainAndComposeType::ComposeItem);
}
template <OpenUIStyle PLACE>
void GoTo(const ItemPtr& item) {
    XwUIDataMgr::OpenUI(PLACE, item->id ? item->id : item->itemId);
}
// Opens a page of the research window and closes the bag, unless the page isn't open to the player yet.
template <OpenUIStyle PAGE>
void Research(const ItemPtr& item) {
    GoTo<PAGE>(item);
    if (XwUISystem::Instance->IsOpen(XwGlobalConst::UI_NAME_RESEARCH))
        XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_BACKPACK);
}

void Sell(const ItemMsg& item, int amount) {
    const int mount = XwPlayer::Instance->m_mountPetId;
    if (!item.id && mount && XwItemDataMgr::GetLocalItemInfo(item.itemId)->m_iconName == mount)
        return XwPopupWindow::ShowPopupWindow(Text("FUNCOLLECT_MOUNT_RIDE"));
    SellItemCS sale;
    if (item.id) sale.itemPids = {item.id};
    else {
        sale.itemId = item.itemId;
        sale.itemCount = amount;
    }
    HttpMgr::HttpCmdWaitingRequest(sale);
}

// Text and action of the main button for an item; empty if the button is hidden.
struct MainAction {
    const char* text = nullptr;
    void (*act)(const ItemPtr& item) = nullptr;
};
MainAction GetMainAction(const Row& item) {
    switch (item.m_type) {
        case Kind::E_CHEST:
        case Kind::E_CONSUMABLE_ITEM:
        case Kind::E_DYNAMIC_CHEST: return {"OPEN", &Open};
        case Kind::E_EFFORT_VALUE: return {"OPEN", &OpenSacks};
        case Kind::E_EXP_POTION:
        case Kind::E_BATTLE_EXPEND: return {"BACKPACK_USE", &GoTo<OPENUI_USE_ITEM>};
        case Kind::E_FRUIT:
        case Kind::E_BATTLE_EQUIPMENT: return {"BACKPACK_WEAR", &GoTo<OPENUI_USE_ITEM>};
        case Kind::E_Forge_Drawing: return {"BACKPACK_FORGE", &Research<OPENUI_RESEARCH_SMITH>};
        case Kind::E_TOP_GRADE_EXP: return {"BACKPACK_CLIMB", &Research<OPENUI_SECRET>};
        case Kind::E_PLAYER_EQUIPMENT: return {"BACKPACK_DRESS", &Research<OPENUI_ROLE_EQUIP>};
    }
    const auto recipe = XwItemDataMgr::GetEquipmentForgingInfo(item.m_id);
    if (item.m_isPiece || (recipe && !recipe->m_matItemList.empty())) return {"COMPOUND_SPACE", &Compose};
    return {};
}

}  // namespace

void XwItemAttrShowPanel::Created() { SelectTap1Click(); }

void XwItemAttrShowPanel::ShowItemAttr(const ItemPtr& item) {
    const int itemId = item ? item->itemId : 0;
    const bool isOther = std::exchange(m_shownItem, itemId) != itemId;
    m_item = item;
    SetActive(GetObject(), bool(item));
    if (!item) return;
    const Row& row = *XwItemDataMgr::GetLocalItemInfo(item->itemId);
    m_itemAmountLabel->SetText(Text("AMOUNT_EX", item->itemCount));
    if (!isOther) return;
    XwCommon::ShowItem(m_icon, row.m_id);
    m_nextNameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(row.m_id));
    const std::string gives = row.m_equipmentProperty ? XwItemDataMgr::GetEquipmentProperty(*row.m_equipmentProperty, 0)
                                                      : TrainerEquipment::GetDescription(row.m_id);
    m_itemDescLabel->SetText(gives + (gives.empty() ? "" : "\n") + row.m_desc);
    m_descScroll->ResetPosition();
    m_itemPriceLabel->SetText(std::to_string(row.m_sellPrice));
    XwCommon::ShowItem(m_priceIcon, row.m_sellPriceType);
    SetActive(m_priceSet, row.m_sellPrice > 0);
    SetActive(m_sellBtn, row.m_sellPrice > 0);
    const MainAction use = GetMainAction(row);
    SetActive(m_useBtn, bool(use.act));
    if (use.act) m_useBtn->GetBelow<KitLabel>(true)->SetText(Text(use.text));
    SetActive(m_ResolveButton, row.m_type == Kind::E_BATTLE_EQUIPMENT);
    SelectTap1Click();
}

void XwItemAttrShowPanel::UseChestListen(int itemId) {
    if (XwItemDataMgr::GetItemType(itemId) == Kind::E_DYNAMIC_CHEST) return XwDynamicChestViewWindow::Create(itemId);
    HttpMgr::HttpCmdWaitingRequest(OpenItemMsgCS{.itemId = itemId});
}

void XwItemAttrShowPanel::UsingItem() {
    const MainAction use = GetMainAction(*XwItemDataMgr::GetLocalItemInfo(m_item->itemId));
    if (use.act) use.act(m_item);  // null if a server has changed the item, and showing the new one has failed
}
void XwItemAttrShowPanel::OnClickResolveButton() { Research<OPENUI_RESEARCH_SMITH>(m_item); }

void XwItemAttrShowPanel::GoSellPanel() {
    const Row& row = *XwItemDataMgr::GetLocalItemInfo(m_item->itemId);
    XwAmountWindow::Create({.title = Text("BACKPACK_SELL"),
                            .itemId = row.m_id,
                            .most = m_item->itemCount,
                            .price = row.m_sellPrice,
                            .priceItem = row.m_sellPriceType,
                            .isSale = true},
                           {this, [item = m_item](int amount) { Sell(*item, amount); }});
}

void XwItemAttrShowPanel::ShowItemListen() {
    if (XwItemDataMgr::GetLocalItemInfo(m_item->itemId)->m_qulity < XwItem::Quality::E_ORANGE)
        return XwPopupWindow::ShowPopupWindow(Text("BACKPACK_SHARE_TOO_PLAIN"));
    XwUIDataMgr::OpenUI(OPENUI_SHOW_ITEM, m_item->itemId);
}

void XwItemAttrShowPanel::SelectTap1Click() {
    SetActive(InfoObj, true);
    SetActive(WherePanel, false);
}
void XwItemAttrShowPanel::SelectTap2Click() {
    if (IsActive(WherePanel)) return SelectTap1Click();
    SetActive(InfoObj, false);
    SetActive(WherePanel, true);
    WherePanel->SetWherePanel(m_item->itemId);
}
