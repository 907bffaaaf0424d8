#include "SampleItems.h"

#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "item_tables.h"

void OwnItems() {
    std::vector<ItemMsg> items;
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList()) {
        const int count = 1 + int(items.size()) * 37 % 130;
        items.push_back({.itemId = item.m_id, .itemCount = count, .itemRemain = count});
    }
    XwPlayer::Instance->UpdatePlayerData(items);
    XwItemDataMgr::UpdatePbItemList(items);
}
