#include "XwUIItemRewardSlot.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Template.h"
#include "items.h"

XW_COMPONENT(XwUIItemRewardSlot)

Ref<XwUIItemRewardSlot> XwUIItemRewardSlot::Create(const ItemMsg& item, int index, const Ref<Object>& parent) {
    const Ref<Object> made = Make("Backpack/UIItemRewardSlot", parent);
    if (!made) return {};
    const auto slot = made->Get<XwUIItemRewardSlot>();
    slot->Create(item);
    slot->m_slotIndex = index;
    return slot;
}

bool XwUIItemRewardSlot::IsOnCheck() const { return m_checkBoxGo->IsSelfActive(); }
void XwUIItemRewardSlot::ResetCheckBox(bool isChecked) { SetActive(m_checkBoxGo, isChecked); }

void XwUIItemRewardSlot::ClickHandler() {
    SetActive(m_checkBoxGo, !IsOnCheck());
    Messenger::Broadcast(XwMacro::CST_BACKPACK_REWARD_ITEM_ON_CHECK, *this, IsOnCheck());
}
