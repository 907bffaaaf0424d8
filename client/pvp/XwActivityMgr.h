// The challenge hall: opens its modes, and knows how the raid on the four masters stands. What a raid costs, and how
// often it may be tried, follows from the player's VIP level and is reckoned when asked. The masters and the statuses
// they bring are in the table, XwPersonalityDataMgr::m_data.
#pragma once
#include "XwBaseUIMgr.h"
#include "story_levels_sweeps.h"

class XwActivityMgr : public XwBaseUIMgr {
public:
    XwActivityMgr() : XwBaseUIMgr("XwActivity") {}

    void Jump(int system, void (*open)());  // to one of its modes from elsewhere, through the entry window
    void LeaveEntry();                      // which then closes behind the player

    void CloseUI() override;  // the entry window of the challenges, "XwEnterWinPVE"
    static void CloseBzUi();  // shows it again

    // ---- The raid
    static void InitDateHttp();          // asks the server how it stands
    GetQuadrelRaidInfoSC m_DragonDate1;  // as it was told last
    static int GetRaidTimes();           // a day
    static int GetRefreshTimes();        // a day
    static int GetFreeRaids();           // of those, the first ones
    int GetFreeRaidsLeft() const;        // today
    int GetRaidPrice() const;            // of the next; 0: it is free
    int GetRefreshPrice() const;

private:
    bool m_isJump = false;
};
