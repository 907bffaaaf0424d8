// The windows for finding a teammate: teams to join, players to invite, invitations to the player, and requests to join
// the player's team.
#pragma once
#include "XwUIWindow.h"
#include "team_party.h"

class KitDropDown;
class KitGrid;
class KitLabel;

class XwMakeTeamWin : public XwUIWindow {
public:
    static void CreateWin();
    static std::vector<const XwLocalVNAreaInfo*> GetTeamAreas();

protected:
    void Created() override;

private:
    void OnArea(const XwLocalVNAreaInfo& area);
    void OnPattern(int diff);
    void Ask();
    void InitApplyList(const TeamWaitingListSC& list);
    void ShowTeams();
    void OnTeam();
    void OnApplied();
    void CreateBtnClick();
    void BeInvitedBtnClick();
    void RuleBtnClick();

    int m_areaId = 0, m_diffProgress = 0;  // m_diffProgress: selected difficulty; 0: the highest available one
    bool m_hasApplied = false;             // the player has just asked to join a team
    TeamWaitingListSC m_curData;
    Ref<KitGrid> MapItemGrid, ApplyItemGrid;
    Ref<KitDropDown> m_pattern;
    Ref<Object> NullTip;
    Ref<KitLabel> m_nullText;
    XW_TEMPLATE(XwMakeTeamWin, XwUIWindow, MapItemGrid, ApplyItemGrid, m_pattern, NullTip, m_nullText, Ask,
                CreateBtnClick, BeInvitedBtnClick, RuleBtnClick)
};

class XwInviteWin : public XwUIWindow {
public:
    static void CreateWin();

protected:
    void Created() override;

private:
    void Init(const TeamInvitePlayerListSC& list);
    void UpdatePlayerInfo(const TeamInviteSC& invited);
    void OnTeam();
    void Show();
    void OnFriends();
    void OnGuild();

    bool m_isGuild = false;
    TeamInvitePlayerListSC m_data;
    Ref<KitGrid> m_grid;
    Ref<Object> NullTip;
    Ref<KitLabel> m_nullText;
    XW_TEMPLATE(XwInviteWin, XwUIWindow, m_grid, NullTip, m_nullText, OnFriends, OnGuild)
};

// Teams that have invited the player.
class XwBeInviteWin : public Component {
public:
    static void CreateWin();

protected:
    void Created() override;

private:
    void Show(const TeamInvitedListSC& list);
    void Remove(int teamId);
    void OnTurnedDown(const RefuseInviteSC& refused);
    void Accept(int teamId);
    void OnRefused();
    void CloseWindow();

    TeamInvitedListSC m_list;
    int m_accepted = 0;  // team ID
    Ref<KitGrid> ItemGrid;
    Ref<Object> NullTip;
    XW_TEMPLATE(XwBeInviteWin, Component, ItemGrid, NullTip, CloseWindow)
};

// Players who have asked the captain to join the team.
class XwApplyForWin : public XwUIWindow {
public:
    static void CreateWin();

protected:
    void Created() override;

private:
    void Show(const TeamApplyListSC& list);
    void Remove(PlayerId playerId);
    void OnTurnedDown(const RefuseApplySC& refused);
    void Agree(PlayerId playerId);
    void OnRefused();

    TeamApplyListSC m_list;
    PlayerId m_agreed;
    Ref<KitGrid> ItemGrid;
    Ref<Object> NullTip;
    XW_TEMPLATE(XwApplyForWin, XwUIWindow, ItemGrid, NullTip)
};
