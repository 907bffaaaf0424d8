#include "VnGrassAnimation.h"

#include "Engine.h"

XW_COMPONENT(VnGrassAnimation)

void VnGrassAnimation::Play() {
    if (IsPlaying()) return;
    SetActive(m_staticGrass, false);
    SetActive(m_animRoot, true);
    Invoke(&VnGrassAnimation::PlayFinished, seconds);
}

void VnGrassAnimation::PlayFinished() {
    SetActive(m_animRoot, false);
    SetActive(m_staticGrass, true);
}
