// Base class of windows that search for opponents. All live fights begin in the same way: the game server finds
// opponents and sends the address of the fight server, which sends the participants. The window presents them, and the
// battle begins. Several of these windows can be open: only the one that searches reacts.
//
//     Search(PVPRequestMatchCS{.type = MatchType::PEAK});
#pragma once
#include "XwUIWindow.h"
#include "live_fight.h"
#include "live_fight_matching.h"

struct MsgNode;
struct AnyRequest;

class XwMatchWindow : public XwUIWindow {
public:
    virtual void OnClickCancelMatch();
    bool IsSearching() const { return m_state != IDLE; }

    // ---- Begin a live fight: fights.cpp
    static void GoBattle(const PVPGetBattleSC& fight, bool isPrivatePvp, bool isTeamRoundBattle);  // one against one
    static void GoRoyalBattle(const PVPGetBattleSC& fight, bool isSD);
    static void GoTeamPvpBattle(const PVPGetBattleSC& fight);
    static inline int64_t m_matchSeed = 0;  // seed of the next live fight, the same for all its players

protected:
    void Created() override;
    void Search(const AnyRequest& request);
    void StartSearch();  // without sending a request
    void EndSearch();    // no-op if there is none
    void OnRefused();
    void WarnIfNotCounted(bool isCounted);  // tells the player once if fights don't count now

    virtual void ShowSearch(bool /*isOn*/) {}
    virtual void ShowSeconds(int /*seconds*/) {}              // called every second of the search
    virtual void Present(const PVPGetBattleSC& /*fight*/) {}  // shows the participants before the battle
    virtual void Fight(const PVPGetBattleSC& fight);
    virtual void FightOver() {}        // called when the battle has been closed, however it ended
    float m_presentTime = 3;           // seconds
    bool m_isRoom = false;             // the fight begins as soon as both players are ready
    bool m_partnerSearches = false;    // the teammate searches for both players
    bool m_wasCancelledEarly = false;  // that search was cancelled before this client heard of it
    const char* m_offlineText = "OFFLINE_TIP";

private:
    void OnSearchRefused(const ErrSC& error);
    void OnCancelRefused();
    bool ExpectsFight();
    void OnMatch(const PVPMatchResultSC& match);
    void OnCancelled(const PVPCancelRequestMatchSC& reply);
    void OnFightLogin(const MsgNode& reply);
    void OnTeams(const PVPGetBattleSC& fight);
    void OnFightCancelled();  // the fight doesn't exist any more
    void OnOffline(const PVPOfflineSC& gone);
    void OnSceneClosed();
    void CountSeconds() { ShowSeconds(++m_seconds); }
    void Begin();

    enum State { IDLE, SEARCHING, FIGHTING } m_state = IDLE;
    void SetState(State state);
    bool m_isReplyUnreadable = false;    // the reply to the request for the search
    std::optional<std::string> m_token;  // of the fight that this search has found
    int m_seconds = 0;
    bool m_isFirstEnter = true;
    PVPGetBattleSC m_currBattleInfo;

    XW_TEMPLATE(XwMatchWindow, XwUIWindow, OnClickCancelMatch)
};
