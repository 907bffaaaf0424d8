// Rankings of the players who have bought or spent most, the UI "XwRechargeRank".
#pragma once
#include "Component.h"
#include "recharge_rankings.h"

class KitGrid;
class KitLabel;
class KitScroll;
class KitSprite;
class XwCountdown;

class XwRechargeRankSan1 : public Component {  // a player
public:
    void Show(const RechargeRankingItem& player);

private:
    Ref<KitLabel> m_rank, m_name, m_amount, m_grade;
    XW_TEMPLATE(XwRechargeRankSan1, Component, m_rank, m_name, m_amount, m_grade)
};

class XwRechargeRankSan2 : public Component {  // the reward for a range of ranks
public:
    void Show(const RechargeRankingAwardItem& award, int tier, const char* text);

private:
    Ref<KitSprite> m_medal;
    Ref<KitLabel> m_tier, m_text;
    Ref<KitGrid> m_items;
    XW_TEMPLATE(XwRechargeRankSan2, Component, m_medal, m_tier, m_text, m_items)
};

class XwRechargeRankRun : public Component {
public:
    // Purchases on this server, dew spent, purchases on all servers.
    enum Mode : int { BOUGHT = 1, SPENT, BOUGHT_ANYWHERE };
    static void Open(Mode mode);

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;

private:
    Routine ElfCenterRuning();
    void OnBought(const RechargeRankingInfoSC& reply);
    void OnSpent(const ConsumeRankingInfoSC& reply);
    void SetWlanUI(const RechargeRankingInfo& ranking, double own, int64_t timeLeft);
    void SetWlanUI1(const RechargeRankingInfo& ranking);
    void OnClickShopBtn();

    Mode m_mode = BOUGHT;
    bool m_firstGoGame = true;  // until the first reply, the only one that contains rewards and texts
    Ref<KitLabel> m_title, m_servers, m_des, m_ownRank, m_ownName, m_ownAmount;
    Ref<XwCountdown> m_time;
    Ref<KitGrid> m_players, m_awards;
    Ref<Object> m_nobody;
    XW_TEMPLATE(XwRechargeRankRun, Component, m_title, m_servers, m_des, m_ownRank, m_ownName, m_ownAmount, m_time,
                m_players, m_awards, m_nobody, OnClickShopBtn)
};
