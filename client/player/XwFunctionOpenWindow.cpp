#include "XwFunctionOpenWindow.h"

#include "HttpMgr.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "Template.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwUnasked.h"
#include "feature_opening.h"

XW_COMPONENT(XwFunctionOpenWindow)

void XwFunctionOpenWindow::Announce(const std::vector<int>& types) {
    if (types.empty()) return;
    XwUnasked::Open(XwUnasked::FEATURE, Callback<>([types] {
                        std::vector<int> unknown = types;
                        std::erase_if(unknown, &XwFunctionOpen::IsKnown);
                        if (!unknown.empty()) Create(unknown);
                        for (const int type : types) HttpMgr::HttpCmdRequest(CompleteModuleCS{.moduleId = type}, true);
                    }));
}

void XwFunctionOpenWindow::Create(const std::vector<int>& types) {
    const Ref<Object> made = Make("Buildings/FunctionOpen/FunctionOpenRoot");
    if (!made) return;
    const auto window = made->Get<XwFunctionOpenWindow>();
    const int openType = types.at(0);
    window->m_openBuildName->SetSpriteName(XwFunctionOpenDataMgr::GetPicture(openType));
    if (types.size() > 1) {
        std::string names;
        for (const int type : types)
            names += (names.empty() ? "" : "、") + XwFunctionOpenDataMgr::GetOpenBuildingName(type);
        window->m_openNameLabel->SetText(Text("NEW_BUILDINGS", types.size()));
        return window->m_openContentLabel->SetText(names);
    }
    window->m_openNameLabel->SetText(XwFunctionOpenDataMgr::GetOpenBuildingName(openType));
    const std::string where = "NEW_BUILDING_" + std::to_string(openType);  // text that says where to find the feature
    window->m_openContentLabel->SetText(Text(openType == XwFunctionOpen::E_TASK ? "NEW_FUNCITON"
                                             : Texts::Has(where)                ? where
                                                                                : "NEW_BUILDING"));
}

void XwFunctionOpenWindow::Created() {
    XwFunctionOpen::m_isShowFunctionOpenPanel = true;
    XwAppManager::SetCameraViewportRect(GetObject(), true);
}
void XwFunctionOpenWindow::CoverBGListen() { Destroy(GetObject()); }

void XwFunctionOpenWindow::Destroyed() {
    XwFunctionOpen::m_isShowFunctionOpenPanel = false;
    Messenger::Broadcast(XwMacro::CST_FINISHED_TUTORIAL, nullptr);  // tutorials wait until this window is closed
    Messenger::Broadcast(XwMacro::CST_FINISHED_WEAK_TUTORIAL, true);
}
