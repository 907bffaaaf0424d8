#include "HttpMgr.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenWindow.h"
#include "XwUnasked.h"
#include "feature_opening.h"

void XwFunctionOpen::StartFunctionOpen(const OpenModuleSC& opened) {
    std::vector<int> types(opened.moduleId.begin(), opened.moduleId.end());
    std::erase_if(types, [](int type) { return !IsSwitchedByServer(type); });
    if (types.empty()) return;
    for (const int type : types) m_closed[size_t(type)] = false;
    XwUnasked::Open(XwUnasked::FEATURE, Callback<>([types] {
                        std::vector<int> unknown = types;
                        std::erase_if(unknown, [](int type) { return Instance->m_known[size_t(type)]; });
                        if (!unknown.empty()) XwFunctionOpenWindow::Create(unknown);
                        for (const int type : types) HttpMgr::HttpCmdRequest(CompleteModuleCS{.moduleId = type}, true);
                    }));
}
