// The contest for a rare creature, which goes to the player with the most points at the end. A second window lists the
// ways to earn points.
#pragma once
#include "XwUIWindow.h"
#include "creature_points_event.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwComePetShow;
class XwCountdown;

class XwScoreItem : public Component {  // a player in the ranking
public:
    void Show(const RankInfo& player, int place);

private:
    Ref<KitLabel> m_name, m_scores, m_ranking;
    XW_TEMPLATE(XwScoreItem, Component, m_name, m_scores, m_ranking)
};

class XwMythicalAnimalsGiftItem : public Component {  // the reward for a range of ranks
public:
    void Show(const RankReward& reward);

private:
    Ref<KitSprite> m_medal;
    Ref<KitLabel> m_rankDes;
    Ref<KitGrid> m_items;
    XW_TEMPLATE(XwMythicalAnimalsGiftItem, Component, m_medal, m_rankDes, m_items)
};

class XwMythAnGetScoreItem : public Component {  // a way to earn points
public:
    void Show(const XwLimMonActGetScore& way, int count);

private:
    void GoThere();
    int m_type = 0;
    Ref<KitSprite> m_icon;
    Ref<KitLabel> m_name, m_des, m_extraScore, m_currCount;
    XW_TEMPLATE(XwMythAnGetScoreItem, Component, m_icon, m_name, m_des, m_extraScore, m_currCount, GoThere)
};

class XwMythAnGetScoresWindow : public XwUIWindow {
public:
    static void CreateWindow();

protected:
    void Created() override;
    void Enabled() override;  // also when the player returns from earning points

private:
    void OnPoints(const CrPointsGainSC& reply);
    Ref<KitGrid> m_ways;
    XW_TEMPLATE(XwMythAnGetScoresWindow, XwUIWindow, m_ways)
};

class XwMythicalAnimalsWindow : public XwUIWindow {
public:
    static void CreateWindow(const CrInfoSC& info);

protected:
    void Created() override;
    void Enabled() override;

private:
    void Show(const CrInfoSC& info);
    void ShowScoreList(const CrRankSC& ranking);
    void OnClickGetScore();
    void OnClickHelp();

    std::string m_help;
    Ref<XwCountdown> m_time;
    Ref<XwComePetShow> m_pet;
    Ref<KitLabel> m_myscoresNum, m_myscorerankNum;
    Ref<KitGrid> m_giftGrid, m_scoreGrid;
    Ref<Object> m_nobody;
    XW_TEMPLATE(XwMythicalAnimalsWindow, XwUIWindow, m_time, m_pet, m_myscoresNum, m_myscorerankNum, m_giftGrid,
                m_scoreGrid, m_nobody, OnClickGetScore, OnClickHelp)
};
