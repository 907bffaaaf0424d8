// A chest that a beaten opponent leaves on the map.
#pragma once
#include "Component.h"

class XwChampionChest : public Component {
public:
    int m_index = 0;  // among the expedition's chests
    void PlayChestAnimation();

    XW_TEMPLATE(XwChampionChest, Component)
};
