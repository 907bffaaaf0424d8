// A slot from which one thing after another is taken: with each click, and quickly while it is held.
#pragma once
#include "XwUIItemBaseSlot.h"

class XwUIHoldSlot : public XwUIItemBaseSlot {
protected:
    virtual bool Use() = 0;                            // takes one; false ends the holding
    virtual float GetRepeat() const { return 0.03f; }  // seconds
    void ClickHandler() override;
    void LongPressed(bool begins) override;
    float GetLongPressTime() const override { return 0.3f; }
    XW_TEMPLATE(XwUIHoldSlot, XwUIItemBaseSlot)
};

// Something that trains a creature. The slot goes when it is empty.
class XwUIEffortValueSlot : public XwUIHoldSlot {
public:
    static Ref<XwUIEffortValueSlot> CreateByInfo(const ItemMsg& item, int index, const Ref<Object>& parent,
                                                 const Callback<const XwUIItemBaseItem&>& used);

protected:
    bool Use() override;
    float GetRepeat() const override { return 0.1f; }

private:
    int sumCount = 0;  // left
    Callback<const XwUIItemBaseItem&> m_ClickCallBack;
    XW_TEMPLATE(XwUIEffortValueSlot, XwUIHoldSlot)
};
