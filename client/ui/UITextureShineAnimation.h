// The effect of shining creatures: a gleam moves over the picture, and its colours change.
#pragma once
#include "Component.h"

class UITextureShineAnimation : public Component {
protected:
    void Enabled() override { m_time = 0; }
    void Update() override;
    void Disabled() override;

private:
    float m_time = 0;
    XW_TEMPLATE(UITextureShineAnimation, Component)
};
