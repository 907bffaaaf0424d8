#include "xwSendTaskMain.h"

#include "Errands.h"
#include "OpenUIStyle.h"
#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwEnterGameUI.h"
#include "XwFunctionOpen.h"
#include "XwMoney.h"
#include "XwShowBoxReward.h"
#include "XwUICharacterSlots.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "XwVipLocalDataMgr.h"
#include "errand_tables.h"
#include "vip_tables.h"

XW_COMPONENT(xwSendTaskMain)
XW_COMPONENT(xwSendTaskItem)

using Main = xwSendTaskMain;

void Main::CreatWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_SENDTASKWINOW, Make("Windows/SendTaskMain"));
}

void Main::Created() {
    m_self = this;
    OnReply(&Main::OnErrands);
    OnReply(startSendTaskSC::MESSAGE, &Main::Ask);
    OnReply(refreshSendTaskCS::MESSAGE, &Main::Ask);
    OnReply(&Main::OnReward);
    Messenger::AddListener(XwMacro::CAST_GOGAME_SEND_TASK, this, &Main::OnTeam);
    Ask();
}
void Main::Ask() { HttpMgr::HttpCmdWaitingRequest(requestSendTaskInfoCS{}); }

void Main::OnErrands(const requestSendTaskInfoSC& reply) {
    m_state = reply;
    m_left->SetText(Text("SEND_TASK_LEFT", std::max(0, reply.maxNum - reply.dailyOverNum), reply.maxNum));
    std::vector<SendTaskInfo> shown;
    for (int place = 0; place < 4; ++place)
        if (const auto errand = FindRow(reply.sendTaskInfos, [=](const SendTaskInfo& one) {
                return one.index == place && Errands::GetRow(one.sendTaskId);
            }))
            shown.push_back(*errand);
    m_grid->Fill<xwSendTaskItem>("Windows/SendTaskItem", shown,
                                 [](xwSendTaskItem& item, const SendTaskInfo& errand) { item.Show(errand); });
}

void Main::Choose(const SendTaskInfo& errand) {
    m_sendTaskinfo = errand;
    if (errand.state == BACK)
        return HttpMgr::HttpCmdWaitingRequest(getSendTaskRewardCS{.sendTaskId = errand.sendTaskId});
    if (m_state.dailyOverNum >= m_state.maxNum) return XwPopupWindow::ShowPopupWindow(Text("SEND_TASK_ENOUGH_TODAY"));
    if (errand.state != OPEN) return OfferReplacement();
    XwEnterGameUI::OpenErrandUI(errand.sendTaskId);
}
void Main::OnTeam(const std::string& team) {
    startSendTaskCS request{.sendTaskId = m_sendTaskinfo.sendTaskId};
    for (const std::string& id : SplitText(team, ","))
        if (XwUtils::ParseLong(id)) request.cardIdList.emplace_back(XwUtils::ParseLong(id));
    if (request.cardIdList.empty()) return XwPopupWindow::ShowPopupWindow(Text("SEND_TASK_NOBODY"));
    HttpMgr::HttpCmdWaitingRequest(request);
}
void Main::OnReward(const getSendTaskRewardSC& reply) {
    if (!reply.reward.empty()) XwShowBoxReward::CreatWindow(reply.reward);
    Ask();
}

// ---- Replacing an errand that is over

void Main::OfferReplacement() {
    constexpr auto PRICE = &XwLocalVipTimeToPriceData::m_sendResetPrice;
    const int free = XwVipLocalDataMgr::GetFreeTimes(PRICE);
    const int price = XwVipLocalDataMgr::GetPrice(m_state.dailyRefreshNum + 1, PRICE);
    if (m_state.dailyRefreshNum < free)
        return XwCommon::Ask(Text("SEND_TASK_OTHER_FREE_ASK", free - m_state.dailyRefreshNum),
                             {this, &Main::RequestReplacement});
    XwMoney::AskForDiamond(price, Text("SEND_TASK_OTHER_ASK", price), {this, &Main::RequestReplacement});
}
void Main::RequestReplacement() {
    HttpMgr::HttpCmdWaitingRequest(refreshSendTaskCS{.sendTaskId = m_sendTaskinfo.sendTaskId});
}

// The icon is either a sprite of the interface or an object of the world. The latter is enlarged by a whole factor, so
// that its pixels stay sharp.
static void ShowIcon(KitSprite& icon, const std::string& name) {
    constexpr int SIZE = 96;
    icon.SetSprite("Common", name);
    icon.SetSize(SIZE, SIZE);
    if (icon.GetAtlas()->Get(name)) return;
    icon.SetSprite("World", name);
    icon.MakePixelPerfect();
    const int width = icon.GetWidth(), height = icon.GetHeight();
    const int times = std::max(1, SIZE / std::max({1, width, height}));
    icon.SetSize(width * times, height * times);
}

void xwSendTaskItem::Show(const SendTaskInfo& errand) {
    m_errand = errand;
    GetObject().SetId(errand.sendTaskId);
    const XwSendData& row = *Errands::GetRow(errand.sendTaskId);
    const bool isAway = errand.state == Main::AWAY, isOpen = errand.state == Main::OPEN;
    ShowIcon(*m_icon, row.m_sendIcon);
    m_name->SetText(row.m_sendName);
    m_needs->SetText(errand.state == Main::FAILED ? Text("SEND_TASK_FAILED")
                                                  : Text("SEND_TASK_NEEDS", row.m_endTime / 60, row.m_endTime % 60,
                                                         Errands::EvaluateParty(row, {}).wanted));
    XwCommon::CreateRewardItem(row.m_basicDrop, m_gifts, 0.8f);
    SetActive(m_time, isAway);
    SetActive(m_needs, isOpen || errand.state == Main::FAILED);
    if (isAway) m_time->SetLeft(double(errand.remainTime));
    SetActive(m_vanishes, isOpen && errand.disappearTime > 0);
    if (errand.disappearTime > 0) m_vanishes->SetLeft(double(errand.disappearTime));
    for (const auto& clock : {m_time, m_vanishes}) clock->onOver = {Main::m_self.get(), [] { Main::m_self->Ask(); }};
    m_party->Fill<XwUICharacterReviewSlot>("Characters/UICharacterReviewSlot", errand.cards,
                                           [](auto& slot, const Card& card) {
                                               slot.Create(std::make_shared<Card>(card));
                                               slot.HideNameLabel(true);
                                               slot.HideStars(true);
                                           });
    SetActive(m_button, !isAway);
    static constexpr const char* TEXTS[] = {"", "SEND_TASK_TAKE", "SEND_TASK_OTHER", "SEND_TASK_GO", "SEND_TASK_OTHER"};
    const int state = std::clamp(errand.state, 0, int(Main::DONE));
    XwCommon::SetButtonState(m_button,
                             isOpen || state == Main::BACK ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_CANCEL,
                             isAway ? "" : Text(TEXTS[state]), state == Main::BACK);
}
void xwSendTaskItem::OnClick() { Main::m_self->Choose(m_errand); }

UI_ROUTE(OPENUI_SEND_TASK) {
    if (XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_JLTX)) xwSendTaskMain::CreatWindow();
}
