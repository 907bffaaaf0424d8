#include "XwBattleBigSkillEffctShow.h"

#include "KitTween.h"
#include "Messenger.h"

XW_COMPONENT(XwBattleBigSkillEffctShow)

void XwBattleBigSkillEffctShow::Created() {
    Messenger::AddListener(XwMacro::CST_BATTLE_BIG_SKILL_SHOW, this, &XwBattleBigSkillEffctShow::EffectShow);
}

void XwBattleBigSkillEffctShow::EffectShow(float delay, float time) {
    CancelInvokes();
    Invoke(&XwBattleBigSkillEffctShow::Darken, delay);
    Invoke(&XwBattleBigSkillEffctShow::Lighten, delay + time);
}
void XwBattleBigSkillEffctShow::Darken() { m_shade->PlayForward(); }
void XwBattleBigSkillEffctShow::Lighten() { m_shade->PlayReverse(); }
