#include "XwNoticeWindowData.h"

void XwNoticeWindowData::SetNoticeList(const rec::List<Advertisement>& adtList) {
    for (const Advertisement& notice : adtList)
        if (notice.url != "" && notice.url != "null" && notice.url != "Null") Instance->m_noticeList.push_back(notice);
}
