// The offers and activities that open by themselves after the login: one when no other window is open any more.
//
//     XwCheckActivityPanelMgr::OpenNextActivityPanel();
#pragma once
#include <deque>

#include "XwSingleton.h"
#include "activities.h"

class XwCheckActivityPanelMgr : public XwSingleton<XwCheckActivityPanelMgr> {
public:
    static void OpenNextActivityPanel();              // begins; once it is under way, closed windows bring the next one
    static bool OpenActivityPanel(int activityType);  // false: this type has no window
    void SetActivityIdList(rec::List<GetActivityListSC::activeAdOrder> order);  // as the server wants them
    void RemoveActvityId(int activityType);
    const std::deque<int>& GetActivityIdList() const { return m_activityIdList; }

private:
    friend XwSingleton;
    XwCheckActivityPanelMgr();
    void GoOn();
    void OpenNext();

    std::deque<int> m_activityIdList;  // XwLocalActivityDataMgr::ActivityType
    bool m_isUnderWay = false;
};
