#include "XwRegnMgr.h"

#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwGlobalConst.h"
#include "XwLocalActivityDataMgr.h"
#include "XwPlayer.h"
#include "XwQueryWindow.h"
#include "XwShowBoxReward.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwUtils.h"

XW_COMPONENT(XwRegnMgr)
XW_COMPONENT(XwRegnCalendar)
XW_COMPONENT(XwRegnSubkey)

using enum RegnStatus;

const XwModelManagerXml<RengnXmlData> XwRegnMgr::m_RengnXmlData("/Xml/RC2/signInSys.rc2",
                                                                {{"rewardItemId", &RengnXmlData::signInItems},
                                                                 {"rewardItemNum", &RengnXmlData::signInItemCount},
                                                                 {"vipLvRequire", &RengnXmlData::vipLvNeed}});

enum { NOT_YET, TAKEN };  // getState; VIPs get the gifts of some days twice
static const GetLoginCountSC& Now() { return XwLocalActivityDataMgr::Instance->m_signIn; }

RowPtr<RengnXmlData> XwRegnMgr::GetToday() {
    const auto& days = m_RengnXmlData.All();
    const int today = Now().loginCount - 1;
    return today >= 0 && today < int(days.size()) ? &days[size_t(today)] : nullptr;
}

RegnStatus XwRegnMgr::GetRegnStatus() {
    const auto today = GetToday();
    const bool twice = today && today->vipLvNeed;
    if (Now().getState == NOT_YET) return twice ? REGN_NO_YESVIP : REGN_NO_NOVIP;
    if (Now().getState == TAKEN) return twice ? REGN_YES_YESVIP : REGN_OVER_NOVIP;
    return REGN_OVER_YESVIP;
}
bool XwRegnMgr::IsOver() { return GetRegnStatus() >= REGN_OVER_NOVIP; }
bool XwRegnMgr::CanSignIn() {
    const auto today = GetToday();
    if (!today || IsOver()) return false;
    return Now().getState == NOT_YET || XwPlayer::Instance->GetVipLv() >= today->vipLvNeed;
}

// ---- The window

void XwRegnMgr::Created() {
    OnReply(GetLoginCountSC::MESSAGE, &XwRegnMgr::ShowDays);
    OnReply(GetLoginAwardSC::MESSAGE, &XwRegnMgr::ShowDays);
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &XwRegnMgr::ShowDays);
}
void XwRegnMgr::ShowDays() {
    constexpr int DAYS = 28;
    m_fullDay->SetText(Text("SIGN_IN_DAYS_LEFT", DAYS + (Now().getState ? 0 : 1) - Now().loginCount));
    m_nowDay->SetText(Text(!Now().getState ? "SIGN_IN_NOT_YET"
                           : CanSignIn()   ? "SIGN_IN_ONCE_MORE"
                                           : "SIGN_IN_DONE",
                           Now().loginCount));
}
void XwRegnMgr::OnClickRule() { RuleWindow::Create(Text("RULES"), Text("SIGN_IN_RULE")); }

// ---- The calendar

void XwRegnCalendar::Created() {
    OnReply(GetLoginCountSC::MESSAGE, &XwRegnCalendar::Fill);
    OnReply(&XwRegnCalendar::OnSignedIn);
    HttpMgr::HttpCmdWaitingRequest(GetLoginCountCS{});
    HttpMgr::HttpCmdWaitingRequest(GetVipInfoCS{});
}

void XwRegnCalendar::Fill() {
    m_days->Fill<XwRegnSubkey>("Windows/XwRegnSubkey", XwRegnMgr::m_RengnXmlData.All(),
                               [](XwRegnSubkey& cell, const RengnXmlData& gift, int i) { cell.SetDay(i + 1, gift); });
    ShowToday();
}

// Scrolls to today's row, since the last rows of the calendar are out of sight at first.
void XwRegnCalendar::ShowToday() {
    const auto days = m_days->GetObject().GetOfChildren<XwRegnSubkey>(true);
    const size_t today = size_t(Now().loginCount) - 1;
    if (today >= days.size()) return;
    const auto rowOf = [&](const auto& day) { return 1 - day->GetObject().GetLocalPosition().y / m_days->GetCell().y; };
    const auto scroll = m_days->GetObject().GetAbove<KitScroll>();
    const float rows = rowOf(days.back()), seen = rows * scroll->GetShare();
    scroll->SetProgress((rowOf(days[today]) - seen) / std::max(0.1f, rows - seen));
}

void XwRegnCalendar::OnSignedIn(const GetLoginAwardSC& reply) {
    Fill();
    if (const auto today = XwRegnMgr::GetToday(); today && !XwRegnMgr::IsOver())
        XwPopupWindow::ShowPopupWindow(Text("VIP_LV", today->vipLvNeed) + Text("SIGN_IN_ONCE_MORE"));
    XwShowBoxReward::CreatWindow(reply.itemList);
}

void XwRegnSubkey::SetDay(int day, const RengnXmlData& gift) {
    m_num->SetText(Text("SIGN_IN_DAY", day));
    SetActive(m_vip, gift.vipLvNeed != 0);
    m_vipNum->SetText(Text("VIP_LV", gift.vipLvNeed));
    m_slot->Create({.itemId = gift.signInItems, .itemCount = gift.signInItemCount});
    const bool isToday = day == Now().loginCount;
    const RegnStatus status = XwRegnMgr::GetRegnStatus();
    SetActive(m_open, isToday && status <= REGN_NO_YESVIP);
    SetActive(m_again, isToday && status == REGN_YES_YESVIP);
    SetActive(m_done, day < Now().loginCount || (isToday && Now().getState));
    XwUtils::SetBoxColliderUsable(&GetObject(), isToday);
    if (isToday) m_slot->m_OnClickCallback = Callback<XwUIItemBaseSlot&>(this, [this](auto&) { OnClickVip(); });
}

void XwRegnSubkey::OnClickVip() {
    if (XwRegnMgr::IsOver()) return XwPopupWindow::ShowPopupWindow(Text("SIGN_IN_COME_TOMORROW"));
    const auto today = XwRegnMgr::GetToday();
    if (XwRegnMgr::GetRegnStatus() == REGN_YES_YESVIP && XwPlayer::Instance->GetVipLv() < today->vipLvNeed)
        return XwCommon::Ask(Text("SIGN_IN_NEEDS_VIP", today->vipLvNeed),
                             Callback<>(this, [] { XwUISystem::Instance->ShowUI(XwGlobalConst::UI_NAME_SHOP); }));
    HttpMgr::HttpCmdWaitingRequest(GetLoginAwardCS{});
}

UI_ROUTE(OPENUI_SIGN_IN) { XwUISystem::Instance->ShowUI(XwGlobalConst::UI_NAME_REGNMGR); }
