// A radar chart of the six individual values of a creature: health at the top, then clockwise special attack, special
// defence, speed, defence, attack. The rim stands for `max`.
#pragma once
#include "KitTexture.h"

class XwUICharacterDrawAblityLine : public Component {
public:
    using Values = std::array<int, 6>;
    void SetAbilityPoint(const Values& values, int max, Color color);
    void MoveNextPoint(const Values& values, int max, Color color);  // animated

protected:
    void Update() override;

private:
    void Draw();

    std::array<float, 6> m_from{}, m_to{};  // 0 is the centre, 1 the rim
    Color m_color;
    float m_progress = 1;
    Ref<KitTexture> m_texture;
    XW_TEMPLATE(XwUICharacterDrawAblityLine, Component, m_texture)
};
