// A slot from which a click uses one item. Holding the slot uses one after another.
#pragma once
#include "XwUIItemBaseSlot.h"

class XwUIHoldSlot : public XwUIItemBaseSlot {
protected:
    virtual bool Use() = 0;                            // uses one item; false ends the repetition
    virtual float GetRepeat() const { return 0.03f; }  // seconds
    void ClickHandler() override;
    void LongPressed(bool begins) override;
    float GetLongPressTime() const override { return 0.3f; }
    XW_TEMPLATE(XwUIHoldSlot, XwUIItemBaseSlot)
};

// A slot for items that train a creature. It is removed when they are used up.
class XwUIEffortValueSlot : public XwUIHoldSlot {
public:
    static Ref<XwUIEffortValueSlot> CreateByInfo(const ItemMsg& item, int index, const Ref<Object>& parent,
                                                 const Callback<const XwUIItemBaseItem&>& used);

protected:
    bool Use() override;
    float GetRepeat() const override { return 0.1f; }

private:
    int sumCount = 0;  // remaining items
    Callback<const XwUIItemBaseItem&> m_ClickCallBack;
    XW_TEMPLATE(XwUIEffortValueSlot, XwUIHoldSlot)
};
