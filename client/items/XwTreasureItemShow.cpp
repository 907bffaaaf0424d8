#include "XwTreasureItemShow.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Template.h"
#include "XwItemDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "item_tables.h"

XW_COMPONENT(XwTreasureItemShow)

void XwTreasureItemShow::Created() {
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwTreasureItemShow::ShowCount);
}

void XwTreasureItemShow::InitData(int itemId) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(itemId);
    if (!item) return;
    m_itemId = itemId;
    m_slot->Create(itemId);
    m_name->SetText(XwItemDataMgr::GetItemNameByQuality(itemId));
    m_desc->SetText(item->m_desc);
    ShowCount();
}
void XwTreasureItemShow::ShowCount() {
    if (m_itemId) m_count->SetText(std::to_string(XwItemDataMgr::GetBackpackItemAmount(m_itemId)));
}
