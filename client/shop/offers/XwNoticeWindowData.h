// Notices with pictures, to be shown after the login.
#pragma once
#include "XwSingleton.h"
#include "advertisements.h"

class XwNoticeWindowData : public XwSingleton<XwNoticeWindowData> {
public:
    static void SetNoticeList(const rec::List<Advertisement>& adtList);  // adds them to m_noticeList
    static bool IsExistNoctice() { return !Instance->m_noticeList.empty(); }
    rec::List<Advertisement> m_noticeList;
};
