// The items that the player has just received: a popup, or the panel <BoxReward ref="m_reward"/> in another window,
// which must hide the panel on CST_BACKPACK_REWARD_CLOSE.
#pragma once
#include <vector>

#include "Component.h"

class KitGrid;
class KitLabel;
class KitScroll;

class XwShowBoxReward : public Component {
public:
    static void CreatWindow(const std::vector<ItemMsg>& items);
    // For items not received yet. Returns the grid with their slots.
    static Ref<KitGrid> ShowOffered(const std::vector<ItemMsg>& items, const std::string& title);
    void SetLocalData(const std::vector<ItemMsg>& items);
    void OnCloseButton();

private:
    static Ref<XwShowBoxReward> Open(const std::vector<ItemMsg>& items);
    bool isPopup = false;
    Ref<Object> m_closeBtn;
    Ref<KitScroll> m_scroll;
    Ref<KitGrid> m_items;
    Ref<KitLabel> m_title;
    XW_TEMPLATE(XwShowBoxReward, Component, isPopup, m_closeBtn, m_scroll, m_items, m_title, OnCloseButton)
};
