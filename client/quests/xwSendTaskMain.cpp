#include "xwSendTaskMain.h"

#include "Formationtype.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwEnterGameUI.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "send_task_dispatch_treasure_pass.h"
#include "send_task_emblems_talents.h"

XW_COMPONENT(xwSendTaskMain)
XW_COMPONENT(xwSendTaskItem)

using Main = xwSendTaskMain;

void Main::CreatWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_SENDTASKWINOW, Make("Windows/SendTaskMain"));
}

void Main::Created() {
    m_self = this;
    OnReply(ProtocolId::E_SEND_TASK_251144, &Main::OnErrands);
    for (const ProtocolId id :
         {ProtocolId::E_SEND_TASK_251145, ProtocolId::E_SEND_TASK_251146, ProtocolId::E_SEND_TASK_251148})
        OnReply(id, &Main::Ask);
    Messenger::AddListener(XwMacro::CAST_GOGAME_SEND_TASK, this, &Main::OnTeam);
    Ask();
}
void Main::Ask() { HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_SEND_TASK_251144, 0); }

void Main::OnErrands(const requestSendTaskInfoSC& reply) {
    m_left->SetText(Text("SEND_TASK_LEFT", reply.maxNum - reply.dailyOverNum));
    m_grid->Fill<xwSendTaskItem>("Windows/SendTaskItem", reply.sendTaskInfos,
                                 [](xwSendTaskItem& item, const SendTaskInfo& errand) { item.Show(errand); });
}

void Main::Choose(const SendTaskInfo& errand) {
    m_sendTaskinfo = errand;
    if (errand.state == FREE)
        XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_NO,
                                    Formationtype::FORMATION_SEND_TASK, Text("SEND_TASK_WHO"));
    else if (errand.state == AWAY) XwCommon::Ask(Text("SEND_TASK_CALL_BACK"), {this, &Main::CallBack});
    else
        HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_SEND_TASK_251146,
                                       getSendTaskRewardCS{.sendTaskId = errand.sendTaskId});
}
void Main::OnTeam(const std::string& team) {
    startSendTaskCS request{.sendTaskId = m_sendTaskinfo.sendTaskId};
    for (const std::string& id : SplitText(team, ","))
        if (XwUtils::ParseLong(id)) request.cardIdList.push_back(XwUtils::ParseLong(id));
    if (!request.cardIdList.empty()) HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_SEND_TASK_251145, request);
}
void Main::CallBack() {
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_SEND_TASK_251148,
                                   cancelSendTaskCS{.sendTaskId = m_sendTaskinfo.sendTaskId});
}

void xwSendTaskItem::Show(const SendTaskInfo& errand) {
    m_errand = errand;
    const auto& rows = SharedTables::SendTask->m_SendList;
    const auto row = std::ranges::find(rows, errand.sendTaskId, &XwSendData::m_sendId);
    if (row == rows.end()) return;
    m_icon->SetSpriteName(row->m_sendIcon);
    m_name->SetText(row->m_sendName);
    m_needs->SetText(Text("SEND_TASK_NEEDS", row->m_endTime, row->m_recommendPower));
    XwCommon::CreateRewardItem(row->m_basicDrop, m_gifts, 0.8f);
    const bool isAway = errand.state == xwSendTaskMain::AWAY;
    SetActive(m_time, isAway);
    SetActive(m_needs, errand.state == xwSendTaskMain::FREE);
    if (isAway) m_time->SetLeft(double(errand.remainTime));
    static constexpr const char* TEXTS[] = {"SEND_TASK_GO", "SEND_TASK_RETURN", "SEND_TASK_TAKE"};
    XwCommon::SetButtonState(m_button, isAway ? XwCommon::BTN_STATE_CANCEL : XwCommon::BTN_STATE_CONFIRM,
                             Text(TEXTS[std::clamp(errand.state, 0, 2)]));
}
void xwSendTaskItem::OnClick() { xwSendTaskMain::m_self->Choose(m_errand); }
