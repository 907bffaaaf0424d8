#include "XwBattleBigSkillEffctShow.h"

#include "KitCamera.h"
#include "KitTween.h"
#include "Messenger.h"
#include "XwTagLayer.h"
#include "XwTimerMgr.h"

XW_COMPONENT(XwBattleBigSkillEffctShow)
XW_COMPONENT(XwBattleZSkillCameraCtrl)

void XwBattleBigSkillEffctShow::EffectShow(float delay, float time) {
    GetObject().SetActive(true);
    m_duration = time;
    if (delay > 0) Invoke(&XwBattleBigSkillEffctShow::Show, delay);
    else Show();
}

void XwBattleBigSkillEffctShow::Show() {
    alpha->PlayForward();
    XwTimerMgr::StartTimer(XwTimerID::E_UNKOWN_1, m_duration, Callback<>(this, &XwBattleBigSkillEffctShow::FadeOut));
}
void XwBattleBigSkillEffctShow::FadeOut() { alpha->PlayReverse(); }

void XwBattleBigSkillEffctShow::Close() {
    XwTimerMgr::StopTimer(XwTimerID::E_UNKOWN_1);
    GetObject().SetActive(false);
}

void XwBattleZSkillCameraCtrl::Created() {
    Messenger::AddListener(XwMacro::CST_BATTLE_BIG_SKILL_SHOW, this, &XwBattleZSkillCameraCtrl::EffectShow);
}

void XwBattleZSkillCameraCtrl::EffectShow(float delay, float time) {
    if (delay == 0) DelayCloseGroundLayer();
    else Invoke(&XwBattleZSkillCameraCtrl::DelayCloseGroundLayer, delay);
    m_mapCameraEff->EffectShow(delay, time);
    Invoke(&XwBattleZSkillCameraCtrl::Reset, delay + time);
}

void XwBattleZSkillCameraCtrl::SwitchMainCameraGroundLayerMask(bool isOn) {
    constexpr uint32_t GROUND = 1u << XwTagLayer::Layer_Ground;
    m_mainCamera->SetMask(isOn ? m_mainCamera->GetMask() | GROUND : m_mainCamera->GetMask() & ~GROUND);
}

void XwBattleZSkillCameraCtrl::Reset() {
    SwitchMainCameraGroundLayerMask(true);
    m_mapCameraEff->Close();
}
