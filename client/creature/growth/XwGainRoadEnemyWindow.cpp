#include "XwGainRoadEnemyWindow.h"

#include "PropertyItem.h"
#include "WindowKit.h"
#include "XwEffortValueDataMgr.h"
#include "XwUtils.h"
#include "effort_value_tables.h"

XW_COMPONENT(XwGainRoadEnemyWindow)
XW_COMPONENT(XwGainItem)

void XwGainRoadEnemyWindow::Create() { Make("Windows/GainRoadEnemyWindow_UI Root"); }
void XwGainRoadEnemyWindow::Created() {
    peopertyGrid->Fill<XwGainItem>("Characters/GainItem", XwEffortValueDataMgr::m_data->m_EffortValueGainInfo,
                                   [](XwGainItem& row, const XwEffortValueGain& gain) { row.Show(gain); });
}
void XwGainRoadEnemyWindow::CloseWindow() { Destroy(GetObject()); }

void XwGainItem::Show(const XwEffortValueGain& gain) {
    property_icon->SetSpriteName("icon_00" + std::to_string(gain.m_DropType + 2));
    m_name->SetText(Text("PERSON_" + std::to_string(gain.m_DropType)));
    for (const std::string& element : gain.m_TargetElement)
        PropertyItem::Create(m_elements->GetObject(), XwUtils::ParseInt(element));
    m_elements->Layout();
}
