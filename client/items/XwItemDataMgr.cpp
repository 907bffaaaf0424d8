#include "XwItemDataMgr.h"

#include "XwConfig.h"
#include "items.h"

namespace {
const XwConfig<XwLocalItemList> s_file("/Xml/RC2/items.pb");
const XwModelManager s_items(s_file, &XwLocalItemList::m_itemList, &XwLocalItemInfo::m_id);
const XwModelManager s_drops(s_file, &XwLocalItemList::m_dropList, &XwLocalItemDrop::m_dropId);
}  // namespace

const ItemMsg* XwItemDataMgr::GetPbItemInfo(int itemId) {
    for (const ItemMsg& item : Instance->m_pbItemList)
        if (item.itemId == itemId) return &item;
    return nullptr;
}

const XwLocalItemInfo* XwItemDataMgr::GetLocalItemInfo(int id) { return s_items.Get(id); }
const rec::List<XwLocalItemInfo>& XwItemDataMgr::GetLocalItemList() { return s_items.All(); }
const XwLocalItemDrop* XwItemDataMgr::GetDropInfo(int dropId) { return s_drops.Get(dropId); }

std::vector<const XwLocalItemInfo*> XwItemDataMgr::GetLocalItemByType(int type) {
    std::vector<const XwLocalItemInfo*> found;
    for (const XwLocalItemInfo& item : s_items.All())
        if (item.m_type == type) found.push_back(&item);
    return found;
}
