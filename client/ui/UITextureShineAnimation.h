// The look of a shining creature: a gleam runs over its picture, and its colours turn.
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
