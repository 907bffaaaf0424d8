// Runs a fight of two against two.
#pragma once
#include "XwRoyalPvpEntityMgr.h"

class XwTeamPvpEntityMgr : public XwRoyalPvpEntityMgr {
protected:
    std::vector<Seat> GetSeats() const override;
    Vec3 GetPlace(int posIndex) const override;
    bool IsOver() const override;
    void ShowTargets(const Creature& chooser, bool visible) override;
    XW_TEMPLATE(XwTeamPvpEntityMgr, XwRoyalPvpEntityMgr)
};
