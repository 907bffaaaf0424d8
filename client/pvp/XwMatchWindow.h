// A window in which one waits for opponents. The way from its button to the fight is the same for all real-time fights:
// the game server finds somebody and tells where the fight server is; that one tells who is there; the window shows
// them for a moment, and the battle begins. Only the window that searches takes part, so several may be open.
//
//     Search(ProtocolId::E_REAL_PVP_MATCH_1901, PVPRequestMatchCS{.type = MatchType::PEAK});
#pragma once
#include "ProtocolId.h"
#include "XwUIWindow.h"
#include "realtime_pvp_fight.h"
#include "realtime_pvp_matching.h"

struct MsgNode;
struct RequestBody;

class XwMatchWindow : public XwUIWindow {
public:
    virtual void OnClickCancelMatch();
    bool IsSearching() const { return m_state != IDLE; }

protected:
    void Created() override;
    void Search(ProtocolId request, const RequestBody& body);
    void StartSearch();  // somebody else has asked for both
    void EndSearch();    // nothing comes of it
    void OnRefused();
    void TellUnlessCounted(bool isCounted);  // once

    virtual void ShowSearch(bool /*isOn*/) {}
    virtual void ShowSeconds(int /*seconds*/) {}              // of the search, each of them
    virtual void Present(const PVPGetBattleSC& /*fight*/) {}  // who is there; the battle begins soon
    virtual void Fight(const PVPGetBattleSC& fight);
    virtual void FightOver() {}  // the player is back, whatever came of it
    float m_presentTime = 3;     // seconds
    bool m_isRoom = false;       // two wait there for each other's word, and the fight comes with the second one
    bool m_isLed = false;        // somebody else searches for both
    bool m_isOver = false;       // and has stopped, which was heard first
    const char* m_goneText = "OFFLINE_TIP";

private:
    bool IsAwaited();
    void OnMatch(const PVPMatchResultSC& match);
    void OnCancelled(const PVPCancelRequestMatchSC& reply);
    void OnFightLogin(const MsgNode& reply);
    void OnTeams(const PVPGetBattleSC& fight);
    void OnCalledOff();  // there is no such fight any more
    void OnOffline(const PVPOfflineSC& gone);
    void OnSceneClosed();
    void CountSeconds() { ShowSeconds(++m_seconds); }
    void Begin();

    enum State { IDLE, SEARCHING, FIGHTING } m_state = IDLE;
    void SetState(State state);
    int m_seconds = 0;
    bool m_isFirstEnter = true;
    PVPGetBattleSC m_currBattleInfo;

    XW_TEMPLATE(XwMatchWindow, XwUIWindow, OnClickCancelMatch)
};
