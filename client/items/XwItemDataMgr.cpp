#include "XwItemDataMgr.h"

#include "Format.h"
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

std::string XwItemDataMgr::GetItemNameByQuality(const std::string& name, int quality) {
    static constexpr const char* colors[] = {"58637d", "0b852e", "134da5", "7724b0", "C43E1A", "ff4040"};
    return quality < 1 || quality > 6 ? name : Format("[{0}]{1}[-]", colors[quality - 1], name);
}

std::string XwItemDataMgr::GetItemNameByQuality(int itemId) {
    const XwLocalItemInfo* item = GetLocalItemInfo(itemId);
    return item ? GetItemNameByQuality(item->m_name, item->m_qulity) : "";
}
