#include "XwChestPanel.h"

#include "WindowKit.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemAttrShowPanel.h"
#include "XwItemDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "item_tables.h"

XW_COMPONENT(XwChestPanel)
XW_COMPONENT(XwChestPanelItem)

static std::vector<ItemPtr> GetChestsWith(int itemId) {
    std::vector<ItemPtr> chests;
    if (const auto item = XwItemDataMgr::GetLocalItemInfo(itemId))
        for (const int chest : item->m_droppingAreaList)
            if (const ItemPtr owned = XwItemDataMgr::GetPbItemInfo(chest)) chests.push_back(owned);
    return chests;
}

// Shows where to get a chest that contains the item. No-op if none of them has a source.
static void ShowWayToChests(int itemId) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(itemId);
    for (const int chest : item ? item->m_droppingAreaList : rec::List<int32_t>())
        if (const auto row = XwItemDataMgr::GetLocalItemInfo(chest); row && !row->m_droppingLevelList.empty())
            return XwGainAndComposeWindow::Create(chest, GainAndComposeType::GainItem);
}

void XwChestPanel::ShowChestsWith(int itemId) {
    if (GetChestsWith(itemId).empty()) {
        XwPopupWindow::ShowPopupWindow(Text("BACKPACK_CHEST_NULL"));
        return ShowWayToChests(itemId);
    }
    if (const Ref<Object> made = Make("Windows/ChestOpenPanel")) made->Get<XwChestPanel>()->Show(itemId);
}

void XwChestPanel::Created() {
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwChestPanel::ShowAgain);
}
void XwChestPanel::CloseWindow() { Destroy(GetObject()); }

void XwChestPanel::Show(int itemId) {
    m_itemId = itemId;
    const auto chests = GetChestsWith(itemId);
    if (chests.empty()) return CloseWindow();
    Root->Fill<XwChestPanelItem>("Backpack/ChestItem", chests,
                                 [](XwChestPanelItem& row, const ItemPtr& chest) { row.Show(chest); });
}

void XwChestPanelItem::Show(const ItemPtr& chest) {
    m_slot->Create(chest);
    m_name->SetText(XwItemDataMgr::GetItemNameByQuality(chest->itemId));
    m_desc->SetText(m_slot->GetItem().m_localItem->m_desc);
}
void XwChestPanelItem::OnUse() { XwItemAttrShowPanel::UseChestListen(m_slot->GetItemSerId()); }

UI_ROUTE(OPENUI_CHESTS, itemId) { XwChestPanel::ShowChestsWith(int(itemId)); }
