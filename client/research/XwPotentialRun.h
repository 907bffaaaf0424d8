// The page of the player's talents. They form a tree; talents further down require a higher player level.
#pragma once
#include "XwUIResearchBase.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwPotentialRun : public XwUIResearchBase {
public:
    void F_Open() override;
    const char* GetRuleKey() const override { return "Talents_Rule"; }

protected:
    void Created() override;
    void Enabled() override;

private:
    using Row = XwPlayerSkillSysData;
    void OnPotentialResp(const TalentsSC& reply);
    int GetGrade(int skillId) const;  // -1 if not learned yet
    bool SkillCanActive(const Row& skill) const;
    bool SkillCanLv(const Row& skill) const;

    void SetLocalData();  // creates the tree
    void Refresh();
    void SetSkillRightUI(int skillId);
    void OnClickLvButton();

    std::map<int, int> m_talent;         // grades by skill id
    std::map<int, Ref<Object>> m_cells;  // cells of the tree by skill id
    int m_nowSkillId = 0;
    bool m_isLearning = false;  // the player has asked to learn or raise a talent

    Ref<Object> m_tree, m_lvBtn, m_noLv;
    Ref<KitSprite> m_skillIcon;
    Ref<KitLabel> m_skillName, m_skillDes, m_skillNowShow, m_skillNextShow, m_btnLabel, m_tip;
    Ref<KitGrid> m_costs;
    XW_TEMPLATE(XwPotentialRun, XwUIResearchBase, m_tree, m_lvBtn, m_noLv, m_skillIcon, m_skillName, m_skillDes,
                m_skillNowShow, m_skillNextShow, m_btnLabel, m_tip, m_costs, SetSkillRightUI, OnClickLvButton)
};
