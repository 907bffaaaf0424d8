// The ground of the area where a battle happens, and the round stands of those who fight.
#pragma once
#include "Component.h"

class KitQuad;

class XwBattleGround : public Component {
protected:
    void Created() override;

private:
    void ShowSky(const XwLocalVNAreaInfo* area, const std::string& ground);

    Refs<KitQuad> m_ground, m_stands;
    Ref<KitQuad> m_stars, m_night;                          // in the sky; at lit windows, and behind those of a hall
    Ref<Object> m_enemy2CircleBottom, m_hero2CircleBottom;  // stands of partners
    XW_TEMPLATE(XwBattleGround, Component, m_ground, m_stands, m_stars, m_night, m_enemy2CircleBottom,
                m_hero2CircleBottom)
};
