#include "Texts.h"
#include "XwPopupWindow.h"
#include "XwTeamsData.h"

bool XwTeamsData::CheckIfCanModifyPvpFormation() {
    if (!Instance->m_isUsePveFormation) return true;
    XwPopupWindow::ShowPopupWindow(Text("FORMATION_TIP_1"));
    return false;
}
