// Runs a fight of one or two players against the wild ones of a valley for two. With company from the valley it runs on
// this client alone, which decides for all but the player himself. Two players each play it, as the base says; the
// captain's client decides for the wild ones.
#pragma once
#include "XwTeamPvpEntityMgr.h"
#include "team_dungeon.h"
#include "team_party.h"

class XwTeamPveMgr : public XwTeamPvpEntityMgr {
protected:
    void Created() override;
    void Destroyed() override;
    std::vector<Seat> GetSeats() const override;
    void GetReady() override { m_isReady = true; }
    void Send(const PVPActionCS& decision) override;
    void DecideForOthers(PVPRoundActionsSC& decisions) override;
    void AskForResult(bool lost) override;
    void Leave(int attempt) override;

private:
    void OnBroadcast(const DoubleZoneBroadcastSC& all);
    void OnMate(const TeamOfflineSC& mate);
    void GoOnAlone();
    void Listen();
    void OnResult(const DoubleZoneChallengeFinishSC& result);
    bool m_isWon = false, m_isShared = false;
    std::optional<PVPRoundActionsSC> m_sent;  // not answered yet
    int m_asked = 0;                          // how often since
    XW_TEMPLATE(XwTeamPveMgr, XwTeamPvpEntityMgr)
};
