// The windows of the guild war. They open from the map and from the guild's hall. For the panel of a place on the map,
// see XwGulidWarGo.h.
#pragma once
#include "XwUIWindow.h"
#include "guild_war.h"

class KitGrid;
class KitLabel;
class KitToggle;
class XwCharacterModelPanel;

// The guilds that have done the most damage at a place. The player's own guild is shown below the list.
class XwGulidWarRank : public Component {
public:
    void Show(int pointId);

private:
    static void ShowRow(Object& row, const GuildWarRankInfo& guild, int rank);
    Ref<KitGrid> m_rows;
    Ref<Object> m_own, m_noGuildTip;
    XW_TEMPLATE(XwGulidWarRank, Component, m_rows, m_own, m_noGuildTip)
};

// The window with all places and their rewards.
class XwGulidWarHall : public XwUIWindow {
public:
    static void CreatWindow();

protected:
    void Created() override;
    void Enabled() override;

private:
    Routine Watch();
    void OnRanks(const GuildWarRankInfoSC& ranks);
    void ShowPoints();
    void Show();
    void ShowTime();
    void ShowRewards();
    void OnPoint(int pointId);
    void OnFight();
    void OnTeam();
    void OnTeamChosen(const std::string& team);
    void OnReward();
    void OnTaken(const GetGuildWarRewardSC& reply);
    void OnTiers();
    void OnDeeds();
    void OnGoGuild();
    void OnRule();

    int m_pointId = 0;
    GuildWarRankInfoSC m_shownRanks;
    Ref<KitGrid> m_points, m_rewards;
    Ref<XwCharacterModelPanel> m_petShow;
    Ref<XwGulidWarRank> m_ranks;
    Ref<KitLabel> m_timeOver, m_chances;
    Ref<Object> m_details, m_nothing, m_reward, m_rewardTaken, m_goGuildBtn, m_goBtn;
    XW_TEMPLATE(XwGulidWarHall, XwUIWindow, m_points, m_rewards, m_petShow, m_ranks, m_timeOver, m_chances, m_details,
                m_nothing, m_reward, m_rewardTaken, m_goGuildBtn, m_goBtn, OnPoint, OnFight, OnTeam, OnReward, OnTiers,
                OnDeeds, OnGoGuild, OnRule)
};

// What each member has done for the guild at a place; 0 means the first place.
class XwGulidWarGxAll : public Component {
public:
    static void CreatWindow(const Ref<Object>& parent, int pointId = 0);

protected:
    void Created() override;

private:
    void Show(const GuildWarPersonRankInfoSC& reply);
    void OnShop();
    void OnGoGuild();
    void CloseWindow();

    int m_pointId = 0;
    Ref<KitGrid> m_rows;
    Ref<Object> m_own, m_noDataTip, m_gxShopBtn, m_enterGulidBtn;
    XW_TEMPLATE(XwGulidWarGxAll, Component, m_rows, m_own, m_noDataTip, m_gxShopBtn, m_enterGulidBtn, OnShop, OnGoGuild,
                CloseWindow)
};

// The rewards for each rank at a place.
class XwRewardShow : public Component {
public:
    static void Create(int pointId);

private:
    void CloseWindow();
    Ref<KitGrid> m_tiers;
    XW_TEMPLATE(XwRewardShow, Component, m_tiers, CloseWindow)
};
