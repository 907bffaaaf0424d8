// The challenges against the game: opens their modes, and stores the state of the raids on the four masters. Prices and
// daily limits of raids depend on the player's VIP level. The masters and the bonuses of their creatures are in a
// config table, XwPersonalityDataMgr::m_data.
#pragma once
#include "XwBaseUIMgr.h"
#include "four_masters.h"

class XwActivityMgr : public XwBaseUIMgr {
public:
    XwActivityMgr() : XwBaseUIMgr("XwActivity") {}

    // Opens a mode from elsewhere, by way of the entry window. If the mode is still locked, that window stays open.
    void Jump(int system, void (*open)());
    void LeaveEntry();  // closes the entry window if Jump() has opened it

    void CloseUI() override;  // closes the entry window, "XwEnterWinPVE"

    // ---- Raids on the four masters
    static void InitDateHttp();          // requests the current state
    GetQuadrelRaidInfoSC m_DragonDate1;  // as last sent by the server
    static int GetRaidTimes();           // raids per day
    static int GetRefreshTimes();        // how often the player can change the master, per day
    static int GetFreeRaids();           // the first raids of a day, which cost nothing
    int GetFreeRaidsLeft() const;        // today
    int GetRaidPrice() const;            // of the next raid, in dew; 0 if free
    int GetRefreshPrice() const;         // of the next change, in dew

    // Unused: never called, but part of the game's design.
    static void CloseBzUi();  // shows the entry window again

private:
    bool m_isJump = false;
};
