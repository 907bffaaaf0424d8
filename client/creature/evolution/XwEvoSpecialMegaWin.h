// Shows the move and the ability that only this species has.
#pragma once
#include "Component.h"

class KitLabel;
class XwGetCharacterSkillInfo;

class XwEvoSpecialMegaWin : public Component {
public:
    static void Create(SpeciesId petId);

private:
    void CloseBtnClick();
    Ref<Object> SkillNoneTip, SpecialNoneTip;
    Ref<XwGetCharacterSkillInfo> SkillContect;
    Ref<KitLabel> LbSpeName, LbSpeDesc;
    XW_TEMPLATE(XwEvoSpecialMegaWin, Component, SkillNoneTip, SpecialNoneTip, SkillContect, LbSpeName, LbSpeDesc,
                CloseBtnClick)
};
