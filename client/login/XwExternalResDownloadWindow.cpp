#include "XwExternalResDownloadWindow.h"

#include "Engine.h"
#include "HttpMgr.h"
#include "KitWidgets.h"
#include "OnReply.h"
#include "Settings.h"
#include "Template.h"
#include "XwPlatformDataMgr.h"

XW_COMPONENT(XwExternalResDownloadWindow)

static constexpr const char* VERSION = "ExtResVersion";

void XwExternalResDownloadWindow::Create(Callback<> finCallback) {
    const Ref<Object> window = Make("CommonWindows/ExternalResDownloadWindowRoot");
    if (!window) return;
    window->SetLocalPosition({8812, -3333, 903});
    window->GetBelow<XwExternalResDownloadWindow>(true)->m_finishedCallback = finCallback;
    HttpMgr::HttpCmdRequest(XwPlatformDataMgr::GetLoginUrl(),
                            VersionSmallWCS{.version = XwPlatformDataMgr::GetGameVersion(),
                                            .resversion = std::to_string(Settings::GetInt(VERSION)),
                                            .platform = XwPlatformDataMgr::GetName(),
                                            .resplatform = XwPlatformDataMgr::GetOsName()},
                            true);
}

void XwExternalResDownloadWindow::Created() { OnReply(&XwExternalResDownloadWindow::OnPackages); }

void XwExternalResDownloadWindow::OnPackages(const VersionSmallWSC& reply) {
    if (!IsUpdate(reply.res)) return DoFinishedProc();
    SetActive(m_root, true);
    StartUpdateRes(reply.res);
}

void XwExternalResDownloadWindow::Finished(int version) {
    Settings::SetInt(VERSION, version, Settings::EVERYWHERE);
    DoFinishedProc();
}

void XwExternalResDownloadWindow::DoFinishedProc() {
    const Callback<> finished = m_finishedCallback;
    Object* root = &GetObject();
    while (root->GetParent()) root = root->GetParent();
    Destroy(root);
    finished();
}
