// Shakes its object on CST_BATTLE_SHAKE_SCREEN_BY_TIME, which some hits broadcast.
#pragma once
#include "Component.h"

class XwBattleShakeScreen : public Component {
protected:
    void Started() override;

private:
    void ShakeByTime(float time, float delay, const std::string& shakePos);
    void Shake();

    Vec3 m_orgPos;  // world position from which each shake starts
    float m_duration = 0;
    Vec3 m_shakePos{0.1f, 0.1f, 0};

    XW_TEMPLATE(XwBattleShakeScreen, Component)
};
