#include "XwQuickRecoveryWindow.h"

#include "OpenUIStyle.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwFieldStatePanel.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwQuickRecoveryWindow)

using Window = XwWindowID;

void XwQuickRecoveryWindow::Create() {
    const Ref<Object> window = Make("UIWindows/QuickRecoveryWindow");
    if (window && !XwUIWindowMgr::CreateWindow(Window::E_WINDOW_ID_QUICKRECOVERY, window)) Destroy(window);
}

void XwQuickRecoveryWindow::Created() {
    m_TipLabel->SetText(Text("DEAD_RECOVER_VN", std::max(0, XwCharacterDataMgr::GetRemainPetRecoverTimes())));
}

void XwQuickRecoveryWindow::ReturnToTown() { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_TOWN); }

void XwQuickRecoveryWindow::QuickRecovery() {
    CloseWindow();
    if (const auto team = XwFieldStatePanel::GetInstance()) team->OnRecoverClicked();
}

void XwQuickRecoveryWindow::CloseWindow() { XwUIWindowMgr::CloseWindow(Window::E_WINDOW_ID_QUICKRECOVERY); }
