// The creatures of the present area, beside its map: which the player knows, and the reward for knowing them.
#pragma once
#include "Component.h"
#include "XwAreaCreatures.h"

class KitGrid;

class XwHandBookPanel : public Component {
public:
    static void Show(const Ref<Object>& parent, const rec::List<int32_t>& caughtPets);

private:
    void OnReward();

    std::optional<XwAreaCreatures> m_creatures;
    Ref<KitLabel> m_gatherLabel, m_unGatherLabel;
    Ref<KitGrid> m_petGrid;
    Ref<Object> m_nothing, m_reward;
    XW_TEMPLATE(XwHandBookPanel, Component, m_gatherLabel, m_unGatherLabel, m_petGrid, m_nothing, m_reward, OnReward)
};
