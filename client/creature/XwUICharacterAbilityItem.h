// The stats of a creature in rows: icon, name and value. The species' main stat has a star.
//
//     XwUICharacterAbilityItem::ShowAll(m_attrGrid, card);
//     XwUICharacterAbilityItem::ShowShares(m_grid, card);                 // percentages, such as critical hits
//     XwUICharacterAbilityChangeItem::ShowAll(m_grid, before, after);     // "120  135  (+15)"
#pragma once
#include "Component.h"
#include "XwCharacterAbility.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwUICharacterAbilityItem : public Component {
public:
    static void ShowAll(const Ref<KitGrid>& grid, const Card& card);  // fills the grid
    static void ShowShares(const Ref<KitGrid>& grid, const Card& card);
    static std::string Describe(const Card& card);  // all but the health, in one line

private:
    Ref<KitLabel> m_attrNameLabel, m_valueLabel, m_hintLabel;
    Ref<KitSprite> m_attrIcon;
    Ref<Object> m_starGo;
    XW_TEMPLATE(XwUICharacterAbilityItem, Component, m_attrNameLabel, m_valueLabel, m_hintLabel, m_attrIcon, m_starGo)
};

// Shows all twelve rows. Closed by a tap.
class XwCharacterAbilityDetail : public Component {
public:
    static void Create(const Card& card);

private:
    void CloseWindow();
    Ref<KitGrid> m_grid, m_shares;
    XW_TEMPLATE(XwCharacterAbilityDetail, Component, m_grid, m_shares, CloseWindow)
};

class XwUICharacterAbilityChangeItem : public Component {
public:
    static void ShowAll(const Ref<KitGrid>& grid, const XwCharacterAbility& before, const XwCharacterAbility& after);

private:
    Ref<KitLabel> m_abilityNameLabel, m_beforeLabel, m_afterLabel, m_addLabel;
    Ref<KitSprite> m_iconSprite;
    XW_TEMPLATE(XwUICharacterAbilityChangeItem, Component, m_abilityNameLabel, m_beforeLabel, m_afterLabel, m_addLabel,
                m_iconSprite)
};
