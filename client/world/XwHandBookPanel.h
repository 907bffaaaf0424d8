// The panel beside the map of the current area. It lists the area's creatures, those that the player has caught, and
// the reward for all of them.
#pragma once
#include "Component.h"
#include "XwAreaCreatures.h"

class KitGrid;

class XwHandBookPanel : public Component {
public:
    static void Show(const Ref<Object>& parent, const rec::List<SpeciesId>& caughtPets);

private:
    void OnReward();

    std::optional<XwAreaCreatures> m_creatures;
    Ref<KitLabel> m_gatherLabel, m_unGatherLabel;
    Ref<KitGrid> m_petGrid;
    Ref<Object> m_nothing, m_reward;
    XW_TEMPLATE(XwHandBookPanel, Component, m_gatherLabel, m_unGatherLabel, m_petGrid, m_nothing, m_reward, OnReward)
};
