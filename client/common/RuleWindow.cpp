#include "RuleWindow.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "ResourceMgr.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwCommon.h"

XW_COMPONENT(RuleWindow)
XW_COMPONENT(XwRule)

void RuleWindow::Create(const std::string& content) { Create(Text("RULE_TITLE"), content); }

void RuleWindow::Create(const std::string& title, const std::string& content) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("RuleWindow_UI_Root");
    if (!made) return;
    made->SetLocalPosition({0, 8000, 0});
    XwAppManager::SetCameraViewportRect(made, true);
    XwCommon::F_SetCameraDepthToMax(made);
    const auto window = made->Get<RuleWindow>();
    window->m_title->GetBelow<KitLabel>()->SetText(title);
    window->ContentLabel->SetText(content);
    window->m_scroll->ResetPosition();
}

void RuleWindow::OnClickClose() { Destroy(GetObject()); }

void XwRule::ShowRule() { XwTeamRuleWin::CreateWin(rule); }

void XwTeamRuleWin::CreateWin(const std::string& chineseKey) { RuleWindow::Create(Text(chineseKey)); }

void XwQuestTipsWindow::ShowQuestTipsWindow(const std::string& title, const std::string& content) {
    RuleWindow::Create(title, content);
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CREATE);
}
