// The background picture of the area where the battle takes place, and the round stands of the creatures.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitQuad;

class XwBattleGround : public Component {
protected:
    void Created() override;

private:
    void ShowSky(RowPtr<XwLocalVNAreaInfo> area, const std::string& ground);

    Refs<KitQuad> m_ground, m_stands;
    Ref<KitQuad> m_stars, m_night;                          // stars; lit or dark windows at night
    Ref<Object> m_enemy2CircleBottom, m_hero2CircleBottom;  // second stand of each side, for a teammate
    XW_TEMPLATE(XwBattleGround, Component, m_ground, m_stands, m_stars, m_night, m_enemy2CircleBottom,
                m_hero2CircleBottom)
};
