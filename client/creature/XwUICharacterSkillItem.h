// A move of a creature in a list: its element, its name, how often it can still be used. One that comes with a higher
// level is gray and tells that level. The chosen one tells its details, see XwGetCharacterSkillInfo.
//
//     XwUICharacterSkillItem::ShowAll(m_skillNode, card);     // those it fights with, then what comes next
#pragma once
#include "Component.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwUICharacterSkillItem : public Component {
public:
    // Four or more. The chosen one stays so while the same creature is shown.
    static void ShowAll(const Ref<KitGrid>& grid, const Card& card);
    static void Choose(const Ref<KitGrid>& grid, int skillId);  // or the first one, where it isn't

    static constexpr int LAST_FORM = -1;
    // With the level at which it comes; 0: it is there. LAST_FORM: only who has grown up altogether has it.
    void Create(const Skill& skill, int lockLv = 0, bool isLocked = true);
    void SetOwner(const Card& card);  // whose it is: others may make it stronger
    void CurItemClick();
    const Skill& GetSkill() const { return m_skill; }
    static int GetPower(const XwLocalActiveSkillInfo& move);  // of the chosen one's owner
    static int GetPower(const XwLocalActiveSkillInfo& move, const Card& owner);
    static bool IsChosenBeside(const Component& listener);  // the last one that was touched, in the same window

private:
    Skill m_skill;
    int64_t m_ownerId = 0;
    int m_power = 0;
    static inline Ref<XwUICharacterSkillItem> CurSelectItem;  // the last one, of all windows

    Ref<KitSprite> m_skillBg, m_selfdomBg, m_skillTypeSp;
    Ref<KitLabel> m_skillNameLab, m_ppValueLabel;
    Ref<Object> Select;
    XW_TEMPLATE(XwUICharacterSkillItem, Component, m_skillBg, m_selfdomBg, m_skillTypeSp, m_skillNameLab,
                m_ppValueLabel, Select, CurItemClick)
};

// What a move does: the one that is chosen beside it, or the one that its window tells.
class XwGetCharacterSkillInfo : public Component {
public:
    void Init(const Skill& skill);

protected:
    void Created() override;

private:
    void OnChosen(const Skill& skill);

    Ref<KitLabel> SkillName, FengLei, WeiLi, MingZhong, MiaoShu;  // name, class, power, accuracy, description
    XW_TEMPLATE(XwGetCharacterSkillInfo, Component, SkillName, FengLei, WeiLi, MingZhong, MiaoShu)
};
