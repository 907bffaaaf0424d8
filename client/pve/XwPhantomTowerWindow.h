// The phantom tower: shows the long stairs as a tower with one champion per floor. The player can also fight from here.
#pragma once
#include "XwUIWindow.h"
#include "long_stairs.h"

class KitGrid;
class KitLabel;
class KitScroll;

class XwPhantomTowerWindow : public XwUIWindow {
public:
    static void Create();

protected:
    void Created() override;
    void Enabled() override { Ask(); }  // also after a fight

private:
    void Ask();
    void Show();
    void ShowFloor();
    void OnFloor(int floor);
    void OnFight();
    void OnBox();
    void OnSwept();
    void OnWalk();

    int m_floor = 0;    // the selected floor, from 1; 0 selects the next one
    int m_passed = -1;  // floors passed when the next one was selected
    Ref<KitGrid> m_floors, m_enemies, m_team, m_gifts;
    Ref<KitScroll> m_scroll;
    Ref<KitLabel> m_name, m_power;
    Ref<Object> m_fightBtn, m_boxBtn, m_beaten;
    XW_TEMPLATE(XwPhantomTowerWindow, XwUIWindow, m_floors, m_enemies, m_team, m_gifts, m_scroll, m_name, m_power,
                m_fightBtn, m_boxBtn, m_beaten, OnFloor, OnFight, OnBox, OnWalk)
};

class PhantomToweItem : public Component {
public:
    enum State { AHEAD, NEXT, BOX, BEATEN };
    static State GetState(int floor);
    void Show(const ChampionTarget& target, int floor);
    void Choose(bool on);

private:
    Ref<KitLabel> m_name;
    Ref<Object> m_figure, m_chosen, m_box, m_check, m_cover;
    Refs<class KitProgress> m_health;
    XW_TEMPLATE(PhantomToweItem, Component, m_name, m_figure, m_chosen, m_box, m_check, m_cover, m_health)
};
