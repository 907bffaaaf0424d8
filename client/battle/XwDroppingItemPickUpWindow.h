// Part of the battle's interface: what was picked up on the field pops up there and flies to where loot is counted.
#pragma once
#include "Component.h"
#include "item_stacks_and_rewards.h"

class XwDroppingItemPickUpWindow : public Component {
public:
    // From above an object of the field. One that doesn't fly only shows itself; those that do are counted on arrival.
    static void Create(const ItemMsg& item, const Ref<Object>& drop, bool needFlying);

protected:
    void Created() override { m_self = this; }

private:
    void Fly(const Ref<Object>& icon, const ItemMsg& item);
    static inline Ref<XwDroppingItemPickUpWindow> m_self;
    XW_TEMPLATE(XwDroppingItemPickUpWindow, Component)
};
