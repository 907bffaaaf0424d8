// The page with the guild's skills, which players learn level by level, as far as the guild's own level allows.
#pragma once
#include "Component.h"
#include "RowPtr.h"
#include "guild_skills.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitToggle;

class XwUnionSkill : public Component {
protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    // The player's state in a skill. Levels that the guild's own level doesn't allow any more don't count.
    struct State {
        int level = 0;
        std::string note;  // why it can't be raised; empty if it can
    };
    State GetState(const XwGuildTrickData& skill) const;
    RowPtr<GuildTrickData> FindOwn(const XwGuildTrickData& skill) const;
    void OnSkills(const GuildTrickInfoSC& reply);
    void OnRaised(const GuildTrickUpgradeSC& reply);
    void OnSum(const GuildTrickAttrSC& sum);
    void ShowCells();
    void ShowChosen();
    void ShowPowerChange();
    void OnSkill(Object& cell);
    void OnRaise();
    void OnAll();
    void OnRule();

    rec::List<GuildTrickData> m_trickSkillData;  // the player's skills
    int m_chosen = 0;                            // index into the table of skills
    int m_oldFight = 0;
    Ref<KitGrid> m_cells, m_costs;
    Ref<KitSprite> m_icon;
    Ref<KitLabel> m_name, m_now, m_next, m_describe, m_note;
    Ref<Object> m_raise, m_arrow;
    XW_TEMPLATE(XwUnionSkill, Component, m_cells, m_costs, m_icon, m_name, m_now, m_next, m_describe, m_note, m_raise,
                m_arrow, OnSkill, OnRaise, OnAll, OnRule)
};

// The window with the sum of all bonuses from the skills.
class XwUnionSkillSum : public Component {
public:
    static void Create(const GuildTrickAttrSC& sum);

private:
    void CloseWindow();
    Ref<KitGrid> m_lines;
    Ref<KitLabel> m_fight_Num;
    Ref<Object> m_allShowTip;
    XW_TEMPLATE(XwUnionSkillSum, Component, m_lines, m_fight_Num, m_allShowTip, CloseWindow)
};
