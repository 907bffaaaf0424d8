// Lets the picture of a rare creature shimmer: a light runs over it while its colours go round.
#pragma once
#include "Component.h"

class UITextureShineAnimation : public Component {
protected:
    void Enabled() override { m_time = 0; }
    void Update() override;

private:
    float m_time = 0;
    XW_TEMPLATE(UITextureShineAnimation, Component)
};
