#include "XwComeUpTipsWindow.h"

#include "Engine.h"
#include "KitLabel.h"
#include "Template.h"
#include "Texts.h"
#include "XwAppManager.h"

XW_COMPONENT(XwComeUpTipsWindow)

void XwComeUpTipsWindow::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
    XwAppManager::SetCameraViewportRect(GetObject(), true);
}

void XwComeUpTipsWindow::AddTipContent(int time, Callback<> callheart, Callback<> callToLogin) {
    if (!m_self && !Make("CommonWindows/ComeUpTipsWindow_UI Root")) return;
    SetActive(m_self, true);
    m_self->StopRoutines();
    m_self->StartRoutine(&XwComeUpTipsWindow::ComeUpTips, time, std::move(callheart), std::move(callToLogin));
}

void XwComeUpTipsWindow::Hide() { SetActive(m_self, false); }

Routine XwComeUpTipsWindow::ComeUpTips(int seconds, Callback<> callheart, Callback<> callToLogin) {
    co_await RealSeconds(0.1f);  // never calls back before AddTipContent() returns
    for (; seconds > 0; --seconds) {
        m_comeUpText->SetText(Text("SERVER_SHUT_DOWN_TIP", seconds));
        callheart();
        co_await RealSeconds(1);
    }
    callToLogin();
    Hide();
}
