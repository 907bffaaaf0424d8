// The page with the guild's sciences, shown as a tree. The president unlocks and raises them with materials from the
// guild's store.
#pragma once
#include "Component.h"
#include "guild_science.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwGuildScienceRun : public Component {
protected:
    void Created() override;
    void Enabled() override;

private:
    int GetLevel(int scienceId) const;
    void Show(AllianceTecInfoSC info);
    void OnRaised();
    void ShowTree();
    void ShowChosen();
    void OnScience(int scienceId);
    void OnRaise();

    AllianceTecInfoSC m_info;
    int m_chosen = 0;      // science id
    bool m_isNew = false;  // the last request was to unlock a science
    Ref<Object> m_tree, m_raise, m_onlyPresident;
    Ref<KitGrid> m_stores, m_costs;
    Ref<KitLabel> m_name, m_effect, m_raiseLabel;
    XW_TEMPLATE(XwGuildScienceRun, Component, m_tree, m_raise, m_onlyPresident, m_stores, m_costs, m_name, m_effect,
                m_raiseLabel, OnScience, OnRaise)
};
