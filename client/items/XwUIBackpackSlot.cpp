#include "XwUIBackpackSlot.h"

#include "KitWidgets.h"
#include "Template.h"

XW_COMPONENT(XwUIBackpackSlot)

Ref<XwUIBackpackSlot> XwUIBackpackSlot::Create(const ItemPtr& item, int index, const Ref<Object>& parent,
                                               const Callback<XwUIItemBaseSlot&>& onClick) {
    const Ref<Object> made = Make("Backpack/UIBackpackSlot", parent);
    if (!made) return {};
    const auto slot = made->Get<XwUIBackpackSlot>();
    slot->Create(item);
    slot->m_slotIndex = index;
    slot->m_OnClickCallback = onClick;
    return slot;
}
