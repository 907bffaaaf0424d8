#include "XwCreateTeam.h"

#include "Difficulties.h"
#include "WindowKit.h"
#include "XwSceneDataMgr.h"
#include "XwTeamDataMgr.h"
#include "XwUtils.h"
#include "team_party.h"

XW_COMPONENT(XwCreateTeam)

void XwCreateTeam::CreateWin(int areaId, int diff, bool isChange) {
    const auto area = XwSceneDataMgr::GetAreaInfo(areaId);
    const Ref<Object> made = area ? Make("Windows/CreateTeamWin") : nullptr;
    if (!made) return;
    const auto window = made->Get<XwCreateTeam>();
    window->m_areaId = areaId;
    window->m_curDiff = diff;
    window->m_isBackChangeState = isChange;
    if (isChange) window->PrivateToggle->SetStartsOn(XwTeamDataMgr::Instance->m_isSecret);
    window->LbCurName->SetText(area->m_areaName);
    Difficulties::Offer(window->m_pattern, diff, [window](int chosen) { window->m_curDiff = chosen; });
    const auto condition =
        area->m_unlockCondition > 0 ? XwSceneDataMgr::GetUnLockCondition(area->m_unlockCondition) : nullptr;
    window->m_curLeave = window->m_limitLowLeave = condition ? condition->m_lvCondition : 0;
    if (isChange) window->m_curLeave = std::max(window->m_curLeave, XwTeamDataMgr::GetTeam()->levelLimit);
    window->LbLevel->SetText(std::to_string(window->m_curLeave));
}

void XwCreateTeam::Created() {
    for (const int id : {TeamCreateCS::MESSAGE, TeamMasterChangeCS::MESSAGE}) OnReply(id, &XwCreateTeam::CloseWindow);
}

void XwCreateTeam::AddLevel(int step) {
    const int most = XwUtils::ParseInt(Text("TEAM_CREATE_TOP_LEAVE"));
    const int level = m_curLeave + step;
    if (level < m_limitLowLeave) XwPopupWindow::ShowPopupWindow(Text("TEAM_CANT_LOW_LEAVE"));
    if (level > most) XwPopupWindow::ShowPopupWindow(Text("TEAM_CREATE_TOP_LEAVE_TIP"));
    m_curLeave = std::max(m_limitLowLeave, std::min(level, most));
    LbLevel->SetText(std::to_string(m_curLeave));
}

void XwCreateTeam::CreateBtnClick() {
    const bool isSecret = XwTeamDataMgr::Instance->m_isSecret = PrivateToggle->GetValue();
    if (m_isBackChangeState)
        return HttpMgr::HttpCmdWaitingRequest(TeamMasterChangeCS{
            .checkPointId = m_areaId, .diff = m_curDiff, .levelLimit = m_curLeave, .secret = isSecret});
    HttpMgr::HttpCmdWaitingRequest(
        TeamCreateCS{.checkPointId = m_areaId, .levelLimit = m_curLeave, .diff = m_curDiff, .secret = isSecret});
}
void XwCreateTeam::CloseWindow() { Destroy(GetObject()); }
void XwCreateTeam::GiveUp() {
    if (m_isBackChangeState) HttpMgr::HttpCmdWaitingRequest(TeamMasterChangeStatusCS{.status = false});
    CloseWindow();
}
