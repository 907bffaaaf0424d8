// Tall grass that sways when a figure walks into it.
#pragma once
#include "Component.h"

class VnGrassAnimation : public Component {
public:
    void Play();
    bool IsPlaying() const { return IsInvoking(&VnGrassAnimation::PlayFinished); }

protected:
    void Enabled() override { PlayFinished(); }

private:
    void PlayFinished();

    Ref<Object> m_animRoot, m_staticGrass;  // shown while it sways; shown at rest
    float seconds = 0.6f;
    XW_TEMPLATE(VnGrassAnimation, Component, m_animRoot, m_staticGrass, seconds)
};
