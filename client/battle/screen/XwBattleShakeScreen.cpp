#include "XwBattleShakeScreen.h"

#include "KitMotion.h"
#include "Messenger.h"
#include "XwMacro.h"
#include "XwUtils.h"

XW_COMPONENT(XwBattleShakeScreen)

void XwBattleShakeScreen::Started() {
    m_orgPos = GetObject().GetPosition();
    Messenger::AddListener(XwMacro::CST_BATTLE_SHAKE_SCREEN_BY_TIME, this, &XwBattleShakeScreen::ShakeByTime);
}

void XwBattleShakeScreen::ShakeByTime(float time, float delay, const std::string& shakePos) {
    constexpr float DEFAULT_TIME = 0.7f;
    constexpr Vec3 DEFAULT_AMOUNT{0.1f, 0.1f, 0};
    m_duration = time == 0 ? DEFAULT_TIME : time;
    m_shakePos = shakePos.empty() ? DEFAULT_AMOUNT : XwUtils::ParseVector3(shakePos);
    CancelInvoke(&XwBattleShakeScreen::Shake);
    Invoke(&XwBattleShakeScreen::Shake, delay);
}

void XwBattleShakeScreen::Shake() {
    GetObject().SetPosition(m_orgPos);
    KitMotion::Shake(GetObject(), m_shakePos, m_duration);
}
