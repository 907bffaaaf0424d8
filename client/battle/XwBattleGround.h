// The ground of the area where a battle happens, and the round stands of those who fight.
#pragma once
#include "Component.h"

class KitQuad;

class XwBattleGround : public Component {
protected:
    void Created() override;

private:
    Refs<KitQuad> m_ground, m_stands;
    Ref<KitQuad> m_enemy2CircleBottom, m_hero2CircleBottom;  // of partners
    XW_TEMPLATE(XwBattleGround, Component, m_ground, m_stands, m_enemy2CircleBottom, m_hero2CircleBottom)
};
