// Where an item comes from, as a list of ways there.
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
