#include "XwMapBoard.h"

#include "KitCamera.h"
#include "XwShowNameController.h"
#include "XwTopDialog.h"

XW_COMPONENT(XwMapBoard)

void XwMapBoard::LateUpdate() {
    const auto& mainScreen = XwShowNameController::m_mainScreen;
    GetObject().GetBelow<KitCamera>(true)->SetEnabled(XwTopDialog::IsInIdle() && mainScreen && mainScreen->IsEnabled());
}
