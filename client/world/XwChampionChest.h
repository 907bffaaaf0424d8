// A chest that a beaten opponent leaves on the map. It opens when the player comes close.
#pragma once
#include "Component.h"

class XwChampionChest : public Component {
public:
    int m_index = 0;  // number among the chests of the stairs, from 1
    void PlayChestAnimation();

protected:
    void Update() override;

private:
    bool m_isTouched = false;
    Ref<Object> m_closed, m_open;
    XW_TEMPLATE(XwChampionChest, Component, m_closed, m_open)
};
