// An item as a slot or a window shows it: a stack of the player, or one that was made up for it.
#pragma once
#include "ItemPtr.h"
#include "RowPtr.h"

struct XwUIItemBaseItem {
    XwUIItemBaseItem() = default;
    explicit XwUIItemBaseItem(ItemPtr item);  // empty when there is no such item

    ItemPtr m_pbItem;
    RowPtr<XwLocalItemInfo> m_localItem;

    bool IsEmpty() const { return !m_localItem; }
};
