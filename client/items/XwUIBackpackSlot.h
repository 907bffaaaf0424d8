// A slot for an item that can be selected in a list. A click highlights it and calls m_OnClickCallback.
#pragma once
#include "XwUIItemBaseSlot.h"

class XwUIBackpackSlot : public XwUIItemBaseSlot {
public:
    // Creates an empty slot if `item` is null.
    static Ref<XwUIBackpackSlot> Create(const ItemPtr& item, int index, const Ref<Object>& parent,
                                        const Callback<XwUIItemBaseSlot&>& onClick = {});
    using XwUIItemBaseSlot::Create;

protected:
    void ClickHandler() override { Select(); }
    XW_TEMPLATE(XwUIBackpackSlot, XwUIItemBaseSlot)
};
