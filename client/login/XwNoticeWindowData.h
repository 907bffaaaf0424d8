// Pictures of news that wait to be shown after the login.
#pragma once
#include "rec.h"

class XwNoticeWindowData {
public:
    static void SetNoticeList(const rec::List<Advertisement>& adtList);  // adds to them
    static void ReverNoticeList();                                       // forgets them
    static bool IsExistNoctice();
    static const rec::List<Advertisement>& GetNoticeList();
};
