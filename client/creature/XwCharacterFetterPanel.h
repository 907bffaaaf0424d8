// The list of combined moves. Each belongs to two families of creatures. A row shows which of them the player owns,
// their friendship, and the price of the next level.
#pragma once
#include "Component.h"
#include "RowPtr.h"
#include "combined_moves.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;

// One combined move.
class XwCharacterFetterItem : public Component {
public:
    enum State { E_BOTH, E_ONLY_ONE, E_NONE };  // how many of both the player owns, in the order of the list
    static State GetState(const XwLocalCombineSkillInfo& pair);
    static std::string DescribeBonus(const XwLocalCombineSkillInfo& pair);  // to damage, now and with full friendship
    void Show(const XwLocalCombineSkillInfo& pair);

private:
    void DoUpgrade();

    RowPtr<XwLocalCombineSkillInfo> m_skillInfo;
    Ref<KitGrid> m_slotsRoot;
    Ref<KitLabel> m_fetterNameLabel, m_skillNameLabel, m_intimacyPercentLabel, m_effectLabel, m_consumeGoldLabel,
        m_consumeItemLabel;
    Ref<KitProgress> m_intimacySlider;
    Ref<KitSprite> m_consumeItemSprite;
    Ref<Object> m_upgradeBtn, m_costs;
    XW_TEMPLATE(XwCharacterFetterItem, Component, m_slotsRoot, m_fetterNameLabel, m_skillNameLabel,
                m_intimacyPercentLabel, m_effectLabel, m_consumeGoldLabel, m_consumeItemLabel, m_intimacySlider,
                m_consumeItemSprite, m_upgradeBtn, m_costs, DoUpgrade)
};

class XwCharacterFetterPanel : public Component {
public:
    void Upgrade(const CombineSkillInfo& next);

protected:
    void Created() override;
    void Enabled() override { CreateFetterItems(); }

private:
    void OnUpgraded();
    void CreateFetterItems();
    CombineSkillInfo m_next;  // the move that is being upgraded, with its next level
    Ref<KitGrid> m_itemGrid;
    Ref<KitLabel> m_upgradeMatTotalLabel;
    Ref<KitSprite> m_matSprite;
    XW_TEMPLATE(XwCharacterFetterPanel, Component, m_itemGrid, m_upgradeMatTotalLabel, m_matSprite)
};
