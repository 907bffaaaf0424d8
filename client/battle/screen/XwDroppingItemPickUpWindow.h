// Shows items that were picked up on the battlefield: they pop up there and fly to the loot counter.
#pragma once
#include "Component.h"
#include "items.h"

class XwDroppingItemPickUpWindow : public Component {
public:
    // Shows the item above `drop`. With needFlying it flies to the loot counter and is counted on arrival, otherwise it
    // just disappears.
    static void Create(const ItemMsg& item, const Ref<Object>& drop, bool needFlying);

protected:
    void Created() override { m_self = this; }

private:
    void Fly(const Ref<Object>& icon, const ItemMsg& item);
    static inline Ref<XwDroppingItemPickUpWindow> m_self;
    XW_TEMPLATE(XwDroppingItemPickUpWindow, Component)
};
