// What the player has just received. As a popup of its own, or as a panel of another window, which closes it at
// CST_BACKPACK_REWARD_CLOSE.
#pragma once
#include <vector>

#include "Component.h"

class KitGrid;
class KitScroll;

class XwShowBoxReward : public Component {
public:
    static void CreatWindow(const std::vector<ItemMsg>& items);
    void SetLocalData(const std::vector<ItemMsg>& items);
    void OnCloseButton();

private:
    void ShowCloseButton();

    Ref<Object> m_closeBtn;  // appears when all is there
    Ref<KitScroll> m_list;
    Ref<KitGrid> m_items;
    XW_TEMPLATE(XwShowBoxReward, Component, m_closeBtn, m_list, m_items, OnCloseButton)
};
