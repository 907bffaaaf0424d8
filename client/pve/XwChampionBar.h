// The bar on the long stairs and in the tower window: the player's progress, and buttons to change the line-up, to
// start over, and to sweep the first flights.
#pragma once
#include "Component.h"
#include "long_stairs.h"

class KitLabel;
class KitSprite;

class XwChampionBar : public Component {
protected:
    void Created() override;

private:
    void Show();
    void OnLineUp();
    void OnTeam(const std::string& team);
    void OnReset();
    void Reset();
    static std::string DescribeNoSweep();
    void OnSweep();
    void Sweep();
    void OnSwept(const ChampionSweepSC& sweep);

    bool m_isSweeping = false;  // requested by this bar: there may be another one below the window
    Ref<KitLabel> m_level, m_resets;
    Ref<KitSprite> m_sweep;  // the button; gray while there is nothing to sweep
    XW_TEMPLATE(XwChampionBar, Component, m_level, m_resets, m_sweep, OnLineUp, OnReset, OnSweep)
};
