#include "HttpMgr.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenWindow.h"
#include "XwUnasked.h"
#include "feature_opening.h"

void XwFunctionOpen::StartFunctionOpen(const OpenModuleSC& opened) {
    for (const int type : opened.moduleId) {
        if (!IsSwitchedByServer(type)) continue;
        m_closed[size_t(type)] = false;
        XwUnasked::Open(XwUnasked::FEATURE, Callback<>([type] {
                            if (!Instance->m_known[size_t(type)]) XwFunctionOpenWindow::Create(type);
                            HttpMgr::HttpCmdRequest(CompleteModuleCS{.moduleId = type}, true);
                        }));
    }
}
