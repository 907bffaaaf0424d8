<<<<<<< HEAD
// Lets the picture of a rare creature shimmer: a light runs over it while its colours go round.
=======
// The look of a shining creature: a gleam runs over its picture, and its colours turn.
>>>>>>> main
#pragma once
#include "Component.h"

class UITextureShineAnimation : public Component {
protected:
    void Enabled() override { m_time = 0; }
    void Update() override;
<<<<<<< HEAD
=======
    void Disabled() override;
>>>>>>> main

private:
    float m_time = 0;
    XW_TEMPLATE(UITextureShineAnimation, Component)
};
