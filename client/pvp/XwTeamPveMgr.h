// Runs a fight of one or two players against the wild ones of a valley for two. It runs on this client alone, which
// decides for all but the player himself.
#pragma once
#include "XwTeamPvpEntityMgr.h"

class XwTeamPveMgr : public XwTeamPvpEntityMgr {
protected:
    void Created() override;
    void Destroyed() override;
    std::vector<Seat> GetSeats() const override;
    void GetReady() override { m_isReady = true; }
    void Send(const PVPActionCS& decision) override;
    void DecideForOthers(PVPRoundActionsSC& decisions) override;
    void AskForResult(bool lost) override;

private:
    void OnResult(const DoubleZoneChallengeFinishSC& result);
    void OnRefused(const ErrSC& error);
    bool m_isWon = false;
    XW_TEMPLATE(XwTeamPveMgr, XwTeamPvpEntityMgr)
};
