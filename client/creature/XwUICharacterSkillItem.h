// A move in a list, with its element, name and remaining PP. A move that the creature will learn later is gray and
// shows the required level. XwGetCharacterSkillInfo shows the details of the chosen move.
//
//     XwUICharacterSkillItem::ShowAll(m_skillNode, card);     // its moves, then the next ones to learn
#pragma once
#include "Component.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwUICharacterSkillItem : public Component {
public:
    // Shows the creature's moves. If there are fewer than four, the next ones that it will learn follow. Keeps the
    // choice if the grid already shows this creature.
    static void ShowAll(const Ref<KitGrid>& grid, const Card& card);
    static void Choose(const Ref<KitGrid>& grid, int skillId);  // chooses the first move if this one isn't there

    static constexpr int LAST_FORM = -1;
    // lockLv: the level at which the creature learns the move; 0: it knows it; LAST_FORM: only its last form learns it.
    void Create(const Skill& skill, int lockLv = 0, bool isLocked = true);
    void SetOwner(const Card& card);  // shows the power with this creature's bonuses
    void CurItemClick();
    const Skill& GetSkill() const { return m_skill; }
    static int GetPower(const XwLocalActiveSkillInfo& move);  // with the owner's bonuses if it's the chosen move
    static int GetPower(const XwLocalActiveSkillInfo& move, const Card& owner);
    static bool IsChosenInSameWindow(const Component& listener);  // whether the last choice was in the same window

private:
    Skill m_skill;
    CreatureId m_ownerId;
    int m_power = 0;
    static inline Ref<XwUICharacterSkillItem> CurSelectItem;  // chosen last, in any window

    Ref<KitSprite> m_skillBg, m_selfdomBg, m_skillTypeSp;
    Ref<KitLabel> m_skillNameLab, m_ppValueLabel;
    Ref<Object> Select;
    XW_TEMPLATE(XwUICharacterSkillItem, Component, m_skillBg, m_selfdomBg, m_skillTypeSp, m_skillNameLab,
                m_ppValueLabel, Select, CurItemClick)
};

// The details of a move: of the one that is chosen in the same window, or of the one passed to Init.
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
