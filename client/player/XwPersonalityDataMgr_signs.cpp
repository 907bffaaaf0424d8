#include "XwCityMainUICtrl.h"
#include "XwPersonalityDataMgr.h"

static void ShowRedPoint() {
    if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->SetMountRedPoint();
}

void XwPersonalityDataMgr::AddMountRedPoint(const rec::List<int32_t>& mountIds) {
    Instance->m_mountRedPointList = mountIds;
    ShowRedPoint();
}
bool XwPersonalityDataMgr::MountRedContainId(int mountId) {
    return std::ranges::count(Instance->m_mountRedPointList, mountId) > 0;
}
void XwPersonalityDataMgr::DeleteMountRedPoint(int mountId) {
    auto& marked = Instance->m_mountRedPointList;
    if (const auto found = std::ranges::find(marked, mountId); found != marked.end()) marked.erase(found);
    ShowRedPoint();
}
