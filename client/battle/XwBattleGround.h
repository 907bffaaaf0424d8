// The ground of the area where a battle happens, and the round stands of those who fight.
#pragma once
#include "Component.h"

class KitQuad;

class XwBattleGround : public Component {
protected:
    void Created() override;

private:
    void ShowSky(const XwLocalVNAreaInfo* area);

    Refs<KitQuad> m_ground, m_stands;
    Ref<KitQuad> m_stars;
    Ref<Object> m_enemy2CircleBottom, m_hero2CircleBottom;  // stands of partners
    XW_TEMPLATE(XwBattleGround, Component, m_ground, m_stands, m_stars, m_enemy2CircleBottom, m_hero2CircleBottom)
};
