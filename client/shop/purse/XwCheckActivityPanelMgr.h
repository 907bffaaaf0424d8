// Opens the windows of offers and activities after the login, one after the other.
//
//     XwCheckActivityPanelMgr::OpenNextActivityPanel();
#pragma once
#include <deque>

#include "XwSingleton.h"
#include "activity.h"

class XwCheckActivityPanelMgr : public XwSingleton<XwCheckActivityPanelMgr> {
public:
    static void OpenNextActivityPanel();              // starts to open them; no-op if it has already started
    static bool OpenActivityPanel(int activityType);  // false if there is no window to open
    void SetActivityIdList(rec::List<GetActivityListSC::activeAdOrder> order);  // sorts them as the server asks
    void RemoveActvityId(int activityType);                                     // prevents it from opening

private:
    friend XwSingleton;
    XwCheckActivityPanelMgr() = default;
    void OpenNext();

    std::deque<int> m_activityIdList;  // XwLocalActivityDataMgr::ActivityType
    bool m_isUnderWay = false;
};
