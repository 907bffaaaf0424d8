// Runs a fight of one or two players in the valley for two. If the player is alone or with a bot, only this client runs
// the fight, and decides for all sides but the player's. With two players, both clients simulate the fight, as in
// XwRoyalPvpEntityMgr, and the captain's client decides for the opponents.
#pragma once
#include "XwTeamPvpEntityMgr.h"
#include "team_party.h"
#include "valley_for_two.h"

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
    void Poll();
    void OnResult(const DoubleZoneChallengeFinishSC& result);
    bool m_isWon = false, m_isShared = false;
    std::optional<PVPRoundActionsSC> m_sent;  // the player's decision, while those of the others are missing
    int m_polls = 0;                          // polls since then
    XW_TEMPLATE(XwTeamPveMgr, XwTeamPvpEntityMgr)
};
