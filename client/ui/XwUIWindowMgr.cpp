#include "XwUIWindowMgr.h"

#include "Engine.h"
#include "Keys.h"
#include "KitCamera.h"
#include "Log.h"
#include "Messenger.h"
#include "PetHomeLandSysMgr.h"
#include "Template.h"
#include "Touch.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwTimerMgr.h"
#include "XwUISystem.h"

XW_COMPONENT(XwUIWindow)
XW_COMPONENT(XwUIWindowMgr)
using enum XwWindowID;

namespace {

// clang-format off
constexpr XwWindowID WITHOUT_CURRENCY_BAR[] = {
    E_WINDOW_ID_START, E_WINDOW_ID_CHATTING, E_WINDOW_ID_ARENACHART, E_WINDOW_ID_REGNMGR, E_WINDOW_ID_REAL_PVP,
    E_WINDOW_ID_ENTERGAMEUI, E_WINODW_ID_FRIEND_FIGHT, E_WINDOW_ID_PRIVATE_PVP, E_WINDOW_ID_LUCKWHEEL,
    E_WINDOW_ID_PVP_ROAD_MUSEUM_WINDOW, E_WINDOW_ID_ROAD_MUSEUM_PVP, E_WINDOW_ID_FLICKER_THEME_WINDOW,
    E_WINDOW_ID_ROYALMATCH, E_WINDOW_ID_RECHARGERANK, E_WINDOW_ID_APPLY_TEAM_PANEL, E_WINDOW_ID_TEAM_INFO_WIN,
    E_WINDOW_ID_APPLY_TEAM_WIN, E_WINDOW_ID_INVITE_WIN, E_WINDOW_ID_TEAM_PVP_UI_WINDOW,
    E_WINDOW_ID_MYSTICG_GIFT, E_WINDOW_ID_SEVEN_TARGET, E_WINDOW_ID_FETTER_WIN, E_WINDOW_ID_STAGE_ACTIVITY_WIN,
    E_WINDOW_ID_PETSELECT, E_WINDOW_ID_PETCENTER_REWARD_WINDOW, E_WINDOW_ID_PVP_PREAK, E_WINDOW_ID_MAP,
    E_WINDOW_ID_MAX};
constexpr XwWindowID WITH_VISIBLE_WORLD[] = {
    E_WINDOW_ID_START, E_WINDOW_ID_CHATTING, E_WINDOW_ID_REGNMGR, E_WINDOW_ID_FUNCTION_OPEN, E_WINDOW_ID_ENTERGAMEUI,
    E_WINDOW_ID_LUCKWHEEL, E_WINDOW_ID_LIMITMONSTER, E_WINDOW_ID_RECHARGESHOP, E_WINDOW_ID_RECHARGERANK,
    E_WINDOW_ID_RECHARGE_TURNPLATE, E_WINDOW_ID_APPLY_TEAM_PANEL, E_WINDOW_ID_TEAM_INFO_WIN,
    E_WINDOW_ID_APPLY_TEAM_WIN, E_WINDOW_ID_INVITE_WIN, E_WINDOW_ID_CREATE_TEAM_PANEL, E_WINDOW_ID_MYSTICG_GIFT,
    E_WINDOW_ID_ANIMATESTRANK, E_WINDOW_ID_SEVEN_TARGET, E_WINDOW_ID_STAGE_ACTIVITY_WIN, E_WINDOW_ID_MAX};
// clang-format on
bool Has(std::span<const XwWindowID> list, XwWindowID id) { return std::count(list.begin(), list.end(), id) > 0; }

void Notify(const Ref<XwUIWindow>& window, int msg) {
    if (window) Guard(*window, "MsgProc", [&] { window->MsgProc(msg); });
}

void Remove(const Ref<XwUIWindow>& window) {
    Notify(window, XwUIWindow::REMOVED);
    Destroy(window);
}

}  // namespace

void XwUIWindow::Close() { XwUIWindowMgr::CloseWindow(m_wndID); }

bool XwUIWindowMgr::IsHideCurrencyBar(XwWindowID wndID) {
    if (wndID == E_WINDOW_ID_HOMELAND_BOSS) return true;
    return !PetHomeLandSysMgr::m_inHomeLandSys && Has(WITHOUT_CURRENCY_BAR, wndID);
}
bool XwUIWindowMgr::IsHideSceneCamera(XwWindowID wndID) { return !Has(WITH_VISIBLE_WORLD, wndID); }

void XwUIWindowMgr::Create() {
    Touch::afterClick = [] { Messenger::Broadcast(XwMacro::CST_ONCLICK_EXT_PROC); };
    Keys::looks = {.close = "btn_close", .main = {"btn_green", "btn_gold", "btn_bg_red", "btn_blue"}};
    if (!m_self) Make("CommonWindows/UIWindowRoot")->SetName("UIWindowRoot");
}

void XwUIWindowMgr::Created() {
    m_staCurrWindowId = E_WINDOW_ID_START;  // regardless of what was open when the last game ended
    m_self = this;
    GetObject().SurviveSceneLoads();
    const auto listen = [](const auto& event, auto... how) {
        Messenger::AddListener(event, how...);
        Messenger::MarkAsPermanent(event);
    };
    listen(XwMacro::CST_UIWINDOW_CLOSE_ALL, this, &XwUIWindowMgr::CloseAll);
    listen(XwMacro::CST_UIWINDOW_VISABLE, this, &XwUIWindowMgr::SetVisable);
    listen(XwMacro::CST_UIWINDOW_HIDE_TOP_WINDOW, this, &XwUIWindowMgr::HideTopWindow);
}

void XwUIWindowMgr::Started() { XwAppManager::SetCameraViewportRect(m_camera); }

XwUIWindowMgr::Stack::iterator XwUIWindowMgr::Find(XwWindowID wndID) {
    return std::find_if(m_wndStack.begin(), m_wndStack.end(), [&](const auto& w) { return w && w->m_wndID == wndID; });
}
bool XwUIWindowMgr::IsExist(XwWindowID wndID) const {
    return const_cast<XwUIWindowMgr*>(this)->Find(wndID) != m_wndStack.end();
}

void XwUIWindowMgr::Announce() {
    Messenger::Broadcast(XwMacro::CST_HIDE_CURRENCY_PANEL, IsHideCurrencyBar(m_staCurrWindowId));
    Messenger::Broadcast(XwMacro::E_ACTIVE_SCENE_CAMERA, !IsHideSceneCamera(m_staCurrWindowId));
}

bool XwUIWindowMgr::CreateWindow(XwWindowID wndID, const Ref<Object>& window) {
    if (!m_self) return false;
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CREATE);
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CREATE_STOP, wndID);
    if (!window) return false;
    // A late reply may open a window when a fight has begun. It appears after the fight.
    const bool isFighting = XwBattleDataMgr::IsInBattleScene();
    if (isFighting)
        Log::Error(window->GetName() + " is hidden until the fight is over. If the fight opens it, make it a Dialog.");
    m_self->Close(wndID);
    XwUIWindow& shown = window->GetOrAdd<XwUIWindow>();
    if (!isFighting) m_self->GetObject().SetActive(true);
    window->SetActive(true);
    window->SetParent(XwUISystem::Instance->parentTran, false);
    window->SetLocalPosition({});
    window->SetLocalScale(1);
    Stack& stack = m_self->m_wndStack;
    if (!stack.empty()) {
        Notify(stack.back(), XwUIWindow::COVERED);
        SetActive(stack.back(), false);
    }
    shown.m_wndID = wndID;
    stack.push_back(shown);
    Notify(shown, XwUIWindow::CREATED);
    Notify(shown, XwUIWindow::SHOWN);
    m_staCurrWindowId = wndID;
    m_self->Announce();
    return true;
}

void XwUIWindowMgr::CloseWindow(XwWindowID wndID) {
    if (m_self) m_self->Close(wndID);
}

void XwUIWindowMgr::Close(XwWindowID wndID) {
    const bool wasEmpty = IsEmpty();
    const Ref<XwUIWindow> top = wasEmpty ? nullptr : m_wndStack.back();
    if (const auto found = Find(wndID); found != m_wndStack.end()) {
        const Ref<XwUIWindow> window = *found;
        m_wndStack.erase(found);
        Remove(window);
    }
    std::erase_if(m_wndStack, [](const auto& w) { return !w; });  // destroyed without being closed
    if (IsEmpty() && !wasEmpty) {
        m_staCurrWindowId = E_WINDOW_ID_MAX;
        Invoke(&XwUIWindowMgr::DelayToSendTutorialMsg, 0.001f);
    } else if (!IsEmpty() && !(m_wndStack.back() == top)) {
        m_staCurrWindowId = m_wndStack.back()->m_wndID;
        SetActive(m_wndStack.back(), true);
        Notify(m_wndStack.back(), XwUIWindow::SHOWN);
    }
    Announce();
    XwTimerMgr::StartTimer(XwTimerID::E_RELEASE_UNUSED_MEM, 0.1f, &XwAppManager::ReleaseUnusedMem);
}

// Shows the window below one that was destroyed without being closed.
void XwUIWindowMgr::LateUpdate() {
    if (!IsEmpty() && !m_wndStack.back()) Close(E_WINDOW_ID_START);
}

void XwUIWindowMgr::DelayToSendTutorialMsg() {
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_EMPTY_BY_CLOSE);
    Messenger::Broadcast(XwMacro::CST_FINISHED_TUTORIAL, nullptr);
    Messenger::Broadcast(XwMacro::CST_FINISHED_WEAK_TUTORIAL, true);
}

void XwUIWindowMgr::DestroyWindowOnly(XwWindowID wndID) {
    if (!m_self) return;
    const auto found = m_self->Find(wndID);
    if (found == m_self->m_wndStack.end()) return;
    const Ref<XwUIWindow> window = *found;
    m_self->m_wndStack.erase(found);
    Remove(window);
}

void XwUIWindowMgr::CloseAll() {
    for (const auto& window : std::exchange(m_wndStack, {})) Remove(window);
    m_staCurrWindowId = E_WINDOW_ID_MAX;
    XwAppManager::ReleaseUnusedMem();
    Announce();
}

void XwUIWindowMgr::OnClickCloseButton(Object& button) {
    Object* window = &button;
    while (!(XwUISystem::Instance->parentTran == window->GetParent())) window = window->GetParent();
    const std::string name = window->GetName();
    if (XwUISystem::Instance->GetUI(name) == window) XwUISystem::Instance->DelUI(name);
    else if (const auto stacked = window->Get<XwUIWindow>()) stacked->Close();
}

void XwUIWindowMgr::SetVisable(bool visable) { GetObject().SetActive(visable); }

void XwUIWindowMgr::HideTopWindow(bool hide) {
    if (IsEmpty()) return;
    const Ref<XwUIWindow> top = m_wndStack.back();
    SetActive(top, !hide);
    if (hide || !top) return;
    m_staCurrWindowId = top->m_wndID;
    Notify(top, XwUIWindow::SHOWN);
}
