// A list of the places where the player can get an item.
#pragma once
#include "Component.h"

class KitGrid;
class KitScroll;

class XwWherePanel : public Component {
public:
    void SetWherePanel(int itemId);

private:
    Ref<Object> NullTip;
    Ref<KitGrid> ItemsGrid;
    Ref<KitScroll> m_scroll;
    XW_TEMPLATE(XwWherePanel, Component, NullTip, ItemsGrid, m_scroll)
};
