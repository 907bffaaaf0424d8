#include "XwTreasureItemShow.h"

#include "KitWidgets.h"
#include "Template.h"
#include "XwItemDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "items.h"

XW_COMPONENT(XwTreasureItemShow)

void XwTreasureItemShow::InitData(int itemId) {
    const XwLocalItemInfo* item = XwItemDataMgr::GetLocalItemInfo(itemId);
    if (!item) return;
    m_slot->Create(itemId);
    m_name->SetText(XwItemDataMgr::GetItemNameByQuality(itemId));
    m_count->SetText(std::to_string(XwItemDataMgr::GetBackpackItemAmount(itemId)));
    m_desc->SetText(item->m_desc);
}
