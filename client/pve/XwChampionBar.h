// On the long stairs and in the window of the tower alike: how far the player has come, who climbs, beginning anew, and
// running up the first flights.
#pragma once
#include "Component.h"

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

    Ref<KitLabel> m_level, m_resets;
    XW_TEMPLATE(XwChampionBar, Component, m_level, m_resets, OnLineUp, OnReset, OnSweep)
};
