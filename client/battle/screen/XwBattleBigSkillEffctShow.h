// A shade between the creatures and the background. It darkens the background while a great move is shown.
#pragma once
#include "Component.h"

class KitTweenAlpha;

class XwBattleBigSkillEffctShow : public Component {
public:
    void EffectShow(float delay, float time);  // CST_BATTLE_BIG_SKILL_SHOW

protected:
    void Created() override;

private:
    void Darken();
    void Lighten();

    Ref<KitTweenAlpha> m_shade;
    XW_TEMPLATE(XwBattleBigSkillEffctShow, Component, m_shade)
};
