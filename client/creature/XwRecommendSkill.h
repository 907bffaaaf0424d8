// Shows the recommended moves of a species, what they do and how they are learned.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitGrid;
class KitLabel;

class XwRecommendSkill : public Component {
public:
    static Ref<XwRecommendSkill> CreatWindow(SpeciesId cardId, const Ref<Object>& parent);
    static std::vector<int> GetSkills(const XwLocalCharacterInfo& species);  // best first

protected:
    void Created() override;

private:
    void SetLocalData(SpeciesId cardId);
    void OnClickSkillItem(const Skill& skill);
    void CloseWindow();

    RowPtr<XwLocalCharacterInfo> m_info;
    Ref<KitGrid> m_skillTran;
    Ref<KitLabel> m_learnTip;
    XW_TEMPLATE(XwRecommendSkill, Component, m_skillTran, m_learnTip, CloseWindow)
};
