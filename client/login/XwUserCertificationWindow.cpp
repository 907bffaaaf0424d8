#include "XwUserCertificationWindow.h"

#include "Engine.h"
#include "HttpMgr.h"
#include "KitInput.h"
#include "LoginServer.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Scenes.h"
#include "Template.h"
#include "XwAppManager.h"
#include "XwPlatformDataMgr.h"
#include "XwPopupWindow.h"

XW_COMPONENT(XwUserCertificationWindow)

void XwUserCertificationWindow::Create() { Make("Windows/UserCertificationUIRoot"); }

void XwUserCertificationWindow::Created() { OnReply(&XwUserCertificationWindow::OnAnswer); }

void XwUserCertificationWindow::OnCertification() {
    HttpMgr::HttpCmdRequest(XwPlatformDataMgr::GetLoginUrl(),
                            RealNameAuthenticationWCS{.idnumber = m_idInput->GetText(),
                                                      .realName = m_nameInput->GetText(),
                                                      .account = LoginServer::accountName,
                                                      .platform = XwPlatformDataMgr::GetSubPlatform()},
                            true);
}

void XwUserCertificationWindow::OnAnswer(const RealNameAuthenticationWSC& reply) {
    constexpr int CERTIFIED = 1;
    XwPopupWindow::ShowPopupWindow(reply.message);
    if (reply.code == CERTIFIED) Destroy(GetObject());
}

void XwUserCertificationWindow::OnCancel() {
    Destroy(GetObject());
    if (Scenes::GetActiveName() != XwAppManager::GetLoginWindowSceneName())
        Messenger::Broadcast(XwMacro::SESSION_ENDED);
}
