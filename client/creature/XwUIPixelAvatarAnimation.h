// Lets a figure stand or walk in one of four directions, on a widget (KitTexture) or in the world. Its picture is a
// sprite sheet of 4 x 4 frames.
//
//     auto& animation = m_texture->GetObject().GetOrAdd<XwUIPixelAvatarAnimation>();
//     animation.PlayAnimation(XwUIPixelAvatarAnimation::MOVE_LEFT, true);
#pragma once
#include "Component.h"

class XwUIPixelAvatarAnimation : public Component {
public:
    enum UvAnimationType : int { IDLE_LEFT, IDLE_RIGHT, IDLE_UP, IDLE_DOWN, MOVE_LEFT, MOVE_RIGHT, MOVE_UP, MOVE_DOWN };
    void PlayAnimation(UvAnimationType animType, bool isPet);  // isPet: sheets of creatures have another order

protected:
    void Enabled() override { PlayAnimation(m_currUvAnimationType, m_petAnimation); }

private:
    Routine Walk();
    void Show(Vec2 step);

    UvAnimationType m_currUvAnimationType = MOVE_DOWN;
    bool m_petAnimation = false;
    float stepSeconds = 0.2f;
    XW_TEMPLATE(XwUIPixelAvatarAnimation, Component, m_currUvAnimationType, m_petAnimation, stepSeconds)
};
