// A great move darkens the ground behind the creatures for a while: CST_BATTLE_BIG_SKILL_SHOW.
#pragma once
#include "Component.h"

class KitCamera;
class KitTweenAlpha;

class XwBattleBigSkillEffctShow : public Component {
public:
    void EffectShow(float delay, float time);
    void Close();

private:
    void Show();
    void FadeOut();

    Ref<KitTweenAlpha> alpha;
    float m_duration = 0;
    XW_TEMPLATE(XwBattleBigSkillEffctShow, Component, alpha)
};

class XwBattleZSkillCameraCtrl : public Component {
public:
    void EffectShow(float delay, float time);
    void SwitchMainCameraGroundLayerMask(bool isOn);

protected:
    void Created() override;

private:
    void DelayCloseGroundLayer() { SwitchMainCameraGroundLayerMask(false); }
    void Reset();

    Ref<KitCamera> m_mainCamera;
    Ref<XwBattleBigSkillEffctShow> m_mapCameraEff;
    XW_TEMPLATE(XwBattleZSkillCameraCtrl, Component, m_mainCamera, m_mapCameraEff)
};
