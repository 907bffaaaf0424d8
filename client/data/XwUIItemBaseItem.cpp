#include "XwUIItemBaseItem.h"

#include "XwItemDataMgr.h"

XwUIItemBaseItem::XwUIItemBaseItem(ItemPtr item) : m_pbItem(std::move(item)) {
    if (m_pbItem) m_localItem = XwItemDataMgr::GetLocalItemInfo(m_pbItem->itemId);
}
