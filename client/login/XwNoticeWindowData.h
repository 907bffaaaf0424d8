// Pictures that are shown once after the login.
#pragma once

class XwNoticeWindowData {
public:
    static void SetNoticeList(const rec::List<Advertisement>& adtList);  // adds to them
};
