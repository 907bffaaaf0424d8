// The player's own houses, with buttons to go there and to give them up.
#pragma once
#include "Component.h"
#include "home_land_houses.h"

class KitGrid;
class KitLabel;

class xwMyHomeWindow : public Component {
public:
    static void CreatWindow();
    static std::string GetAddress(const HomelandMyHouse& house);  // "甲-3号"; empty if unknown

protected:
    void Created() override;

private:
    void Ask();
    void Renewal(const HomelandMyHouseSC& info);
    void OnEnter(int place);
    void OnGiveUp(int place);
    void Sell();
    void CancelListen();

    rec::List<HomelandMyHouse> m_owned;
    HomelandMyHouse m_chosen;
    Ref<KitGrid> m_houses;
    Ref<KitLabel> m_ResourcesLabel, m_ScoreLabel, m_RankingLabel;
    Ref<Object> m_nothing;
    XW_TEMPLATE(xwMyHomeWindow, Component, m_houses, m_ResourcesLabel, m_ScoreLabel, m_RankingLabel, m_nothing, OnEnter,
                OnGiveUp, CancelListen)
};
