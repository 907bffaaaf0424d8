// The hall for fights of two against two. The player who opens it is the captain, and invites a friend, on whose client
// the hall then opens, too. Both choose their creatures. Once the friend is ready, the captain searches for opponents.
#pragma once
#include "XwMatchWindow.h"
#include "two_player_team_pvp.h"

class KitLabel;
class XwMatchSide;

class XwTeamPvpUIWindow : public XwMatchWindow {
public:
    static void Create(const Team2PInfoSC& info);
    static void TeamMateCreate(const Team2PJoinSC& join);
    static bool IsOpen() { return bool(m_self); }

protected:
    void Created() override;
    void MsgProc(int msgID) override;
    void ShowSearch(bool isOn) override;
    void ShowSeconds(int seconds) override;
    void Present(const PVPGetBattleSC& fight) override;
    void Fight(const PVPGetBattleSC& fight) override;
    void FightOver() override;

private:
    static Ref<XwTeamPvpUIWindow> Open();
    bool IsCaptain() const;
    void ShowTeam();
    void Leave();  // closes the window when the pair has ended
    void OnOwnFormation(const GetFormationsSC& teams);

    void OnJoin(const Team2PJoinSC& join);
    void OnKick(const Team2PKickOffSC& gone);
    void OnOver(const Team2PExitSC& left);
    void OnReady(const Team2PReadySC& ready);
    void OnFormation(const Team2PSyncFormation& formation);
    void OnInviteList(const Team2PInviteListSC& list);

    void OnClickClose();
    void OnClickMatch();
    void BeginSearch();
    void OnClickAdjust();
    void OnClickInvite();
    void OnClickKick();
    void OnClickPrepare();
    void OnClickRule();
    void OnClickRank();

    static inline Ref<XwTeamPvpUIWindow> m_self;
    Team2PInfo m_captain, m_mate;  // ID 0: none yet
    bool m_isMateReady = false;
    Ref<XwMatchSide> m_captainSide, m_mateSide;
    Refs<XwMatchSide> m_opponents;
    Ref<Object> m_idle, m_search, m_inviteBtn, m_kickOutBtn, m_prepareState, m_matchBtn, m_prepareBtn, m_cancelBtn;
    Ref<KitLabel> m_leftTimes, m_searchTime, m_prepareLabel;
    XW_TEMPLATE(XwTeamPvpUIWindow, XwMatchWindow, m_captainSide, m_mateSide, m_opponents, m_idle, m_search, m_inviteBtn,
                m_kickOutBtn, m_prepareState, m_matchBtn, m_prepareBtn, m_cancelBtn, m_leftTimes, m_searchTime,
                m_prepareLabel, OnClickClose, OnClickMatch, OnClickAdjust, OnClickInvite, OnClickKick, OnClickPrepare,
                OnClickRule, OnClickRank)
};
