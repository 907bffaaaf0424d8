#include "XwUIHoldSlot.h"

#include "KitWidgets.h"
#include "Template.h"
#include "items.h"

XW_COMPONENT(XwUIHoldSlot)
XW_COMPONENT(XwUIEffortValueSlot)

void XwUIHoldSlot::ClickHandler() {
    if (!Use()) CancelInvoke(&XwUIHoldSlot::ClickHandler);
}
void XwUIHoldSlot::LongPressed(bool begins) {
    if (!begins) return CancelInvoke(&XwUIHoldSlot::ClickHandler);
    Invoke(&XwUIHoldSlot::ClickHandler, GetRepeat(), GetRepeat());
    ClickHandler();  // the first one immediately, without waiting for GetRepeat()
}

Ref<XwUIEffortValueSlot> XwUIEffortValueSlot::CreateByInfo(const ItemMsg& item, int index, const Ref<Object>& parent,
                                                           const Callback<const XwUIItemBaseItem&>& used) {
    const Ref<Object> made = Make("Backpack/UIEffortValueSlot", parent);
    if (!made) return {};
    const auto slot = made->Get<XwUIEffortValueSlot>();
    slot->Create(item);
    slot->m_slotIndex = index;
    slot->sumCount = item.itemCount;
    slot->m_ClickCallBack = used;
    return slot;
}

bool XwUIEffortValueSlot::Use() {
    if (sumCount < 1) return false;
    SetAmountLabelText(std::to_string(--sumCount));
    m_ClickCallBack(GetItem());
    if (sumCount > 0 || !IsAlive()) return sumCount > 0;
    const Ref<KitGrid> grid = GetObject().GetAbove<KitGrid>();
    Destroy(GetObject());
    if (grid) grid->LayoutLater();
    return false;
}
