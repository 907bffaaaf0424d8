// The great move of the creature that waits for a command: its details, and the button that chooses it.
#pragma once
#include "Component.h"
#include "XwSkillInfo.h"

class KitLabel;
class XwBattleSkillBtn;

class XwBattleZSkillPanel : public Component {
public:
    void Init(const SkillPtr& zSkillInfo, XwCharacterEntity& ownEntity);

private:
    Ref<XwBattleSkillBtn> ZSkillBtn;
    Ref<KitLabel> LbType, LbPower, LbHitRate, LbDesc;
    XW_TEMPLATE(XwBattleZSkillPanel, Component, ZSkillBtn, LbType, LbPower, LbHitRate, LbDesc)
};
