#include "XwNoticeWindowData.h"

void XwNoticeWindowData::SetNoticeList(const rec::List<Advertisement>& adtList) {
    constexpr size_t MAX_NOTICES = 100;
    rec::List<Advertisement>& list = Instance->m_noticeList;
    for (const Advertisement& notice : adtList)
        if (notice.url != "" && notice.url != "null" && notice.url != "Null" && list.size() < MAX_NOTICES)
            list.push_back(notice);
}
