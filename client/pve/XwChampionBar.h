// On the long stairs and in the window of the tower alike: how far the player has come, who climbs, beginning anew, and
// running up the first flights.
#pragma once
#include "Component.h"
#include "champion_expedition.h"

class KitLabel;

class XwChampionBar : public Component {
protected:
    void Created() override;

private:
    void Show();
    void OnLineUp();
    void OnTeam(const std::string& team);
    void OnReset();
    void Reset();
    void OnSweep();
    void Sweep();
    void OnSwept(const ChampionSweepSC& sweep);

    bool m_isSweeping = false;  // from this one: there may be another below the window
    Ref<KitLabel> m_level, m_resets;
    XW_TEMPLATE(XwChampionBar, Component, m_level, m_resets, OnLineUp, OnReset, OnSweep)
};
