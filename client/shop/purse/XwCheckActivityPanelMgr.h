// The offers and activities that open by themselves after the login, one after the other.
//
//     XwCheckActivityPanelMgr::OpenNextActivityPanel();
#pragma once
#include <deque>

#include "XwSingleton.h"
#include "activities.h"

class XwCheckActivityPanelMgr : public XwSingleton<XwCheckActivityPanelMgr> {
public:
    static void OpenNextActivityPanel();              // begins with them, unless it has already
    static bool OpenActivityPanel(int activityType);  // false: this type has no window
    void SetActivityIdList(rec::List<GetActivityListSC::activeAdOrder> order);  // as the server wants them
    void RemoveActvityId(int activityType);                                     // it doesn't open any more

private:
    friend XwSingleton;
    XwCheckActivityPanelMgr() = default;
    void OpenNext();

    std::deque<int> m_activityIdList;  // XwLocalActivityDataMgr::ActivityType
    bool m_isUnderWay = false;
};
