// Lets the player choose the four moves of a borrowed creature.
#pragma once
#include "Component.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class KitToggle;
class XwUICharacterSkillItem;

class XwJdlsChangeSkill : public Component {
public:
    static void Create(const Card& card);

private:
    void Choose(const std::vector<int>& moves);
    std::vector<int> GetChosen() const;
    void OnRecommended();
    void OnConfirm();
    void OnClose();

    Card m_card;
    Ref<KitGrid> m_moves;
    Ref<KitLabel> m_name;
    XW_TEMPLATE(XwJdlsChangeSkill, Component, m_moves, m_name, OnRecommended, OnConfirm, OnClose)
};

class XwJdlsMove : public Component {
public:
    Ref<XwUICharacterSkillItem> m_move;
    Ref<KitToggle> m_check;

private:
    XW_TEMPLATE(XwJdlsMove, Component, m_move, m_check)
};
