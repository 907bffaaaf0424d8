#include "XwPrivacyWindow.h"

#include "Engine.h"
#include "KitLabel.h"
#include "KitScroll.h"
#include "KitToggle.h"
#include "Template.h"
#include "Texts.h"
#include "XwFileUtils.h"
#include "XwPlatformDataMgr.h"
#include "XwPopupWindow.h"
#include "XwUserDataMgr.h"

XW_COMPONENT(XwPrivacyWindow)

void XwPrivacyWindow::Create(Callback<> onAgree, int showType) {
    const Ref<Object> window =
        Make(XwPlatformDataMgr::UseSingleGame() ? "Windows/PrivacyWindow_UI_1" : "Windows/PrivacyWindow_UI");
    if (!window) return;
    XwPrivacyWindow& self = *window->GetBelow<XwPrivacyWindow>(true);
    self.m_onAgreeCb = onAgree;
    self.m_showType = showType;
    // Without a callback, the texts are only shown, so there is nothing to refuse.
    SetActive(self.m_quitBtn, bool(onAgree));
    SetActive(self.m_closeBtn, !onAgree);
    self.ShowPage(showType >= POLICY);
}

void XwPrivacyWindow::ShowPage(bool policy) {
    const std::string name = policy ? "/Xml/RC2/PrivacyText" : "/Xml/RC2/UserPrivacyText";
    std::string text;
    for (const char* kind : {"_1.rc2", ".rc2"})  // falls back to the default text
        if (text.empty() && (XwPlatformDataMgr::GetPrivacyType() != 0 || kind[0] == '.'))
            text = XwFileUtils::ReadXmlFile(name + kind, false);
    m_tipsLb->SetText(text);
    m_titleLb->SetText(Text(policy ? "PRIVACY" : "PRIVACY_USER"));
    m_scroll->ResetPosition();
    m_isLastPage = policy || m_showType != BOTH;
}

void XwPrivacyWindow::OnAgree() {
    if (!m_agreeTgl->GetValue())
        return XwPopupWindow::ShowPopupWindow(Text("PRIVACY_TICK_FIRST", Text("READ_PRIVACY")));
    if (!m_isLastPage) {
        m_agreeTgl->SetValue(false);
        return ShowPage(true);
    }
    XwUserDataMgr::SavePrivacyConfirm();
    Destroy(GetObject());
    m_onAgreeCb();
}

void XwPrivacyWindow::OnQuit() { Engine::Quit(); }
void XwPrivacyWindow::OnClose() { Destroy(GetObject()); }
