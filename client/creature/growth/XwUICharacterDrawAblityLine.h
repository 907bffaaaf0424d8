// The six individual values of a creature as a web: health on top, then clockwise spirit, spirit guard, speed, guard,
// strength. The rim stands for the most of the stage.
#pragma once
#include "KitTexture.h"

class XwUICharacterDrawAblityLine : public Component {
public:
    using Values = std::array<int, 6>;
    void SetAbilityPoint(const Values& values, int max, Color color);
    void MoveNextPoint(const Values& values, int max, Color color);  // from what it shows

protected:
    void Update() override;

private:
    void Draw();

    std::array<float, 6> m_from{}, m_to{};  // 0 in the middle, 1 at the rim
    Color m_color;
    float m_progress = 1;
    Ref<KitTexture> m_texture;
    XW_TEMPLATE(XwUICharacterDrawAblityLine, Component, m_texture)
};
