// The item that a slot shows: a stack from the player's bag, or one that exists only for display.
#pragma once
#include "ItemPtr.h"
#include "RowPtr.h"

struct XwUIItemBaseItem {
    XwUIItemBaseItem() = default;
    explicit XwUIItemBaseItem(ItemPtr item);  // empty if the item is null or unknown

    ItemPtr m_pbItem;
    RowPtr<XwLocalItemInfo> m_localItem;

    bool IsEmpty() const { return !m_localItem; }
};
