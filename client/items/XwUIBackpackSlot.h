// An item to be chosen from a list: a click puts the frame on it and tells m_OnClickCallback.
#pragma once
#include "XwUIItemBaseSlot.h"

class XwUIBackpackSlot : public XwUIItemBaseSlot {
public:
    static Ref<XwUIBackpackSlot> Create(const ItemPtr& item, int index, const Ref<Object>& parent,
                                        const Callback<XwUIItemBaseSlot&>& onClick = {});  // none: an empty place
    using XwUIItemBaseSlot::Create;

protected:
    void ClickHandler() override { Select(); }
    XW_TEMPLATE(XwUIBackpackSlot, XwUIItemBaseSlot)
};
