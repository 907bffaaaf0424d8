#include "XwUIPVPAttributeGymsWindow.h"

#include "PropertyItem.h"
#include "WindowKit.h"
#include "XwCharacterModelPanel.h"
#include "XwPVPRoadMuseumDataMgr.h"
#include "XwPVPRoadMuseumWindow.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwUIPVPAttributeGymsWindow)
XW_COMPONENT(AttributeGymsSelectItem)

void XwUIPVPAttributeGymsWindow::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_PVPAttributeGymsWindow,
                                Make("Windows/PVPAttributeGymsWindows"));
}
void XwUIPVPAttributeGymsWindow::Created() {
    OnReply(&XwUIPVPAttributeGymsWindow::OnInfo);
    OnNextDay(&XwUIPVPAttributeGymsWindow::Enabled);  // the yard changes every day
}
void XwUIPVPAttributeGymsWindow::Enabled() { HttpMgr::HttpCmdWaitingRequest(GetGymInfoCS{}); }

void XwUIPVPAttributeGymsWindow::OnInfo(const GetGymInfo& info) {
    m_Grid->Fill<AttributeGymsSelectItem>(
        "Windows/AttributeGymsSelectItem", XwPVPRoadMuseumDataMgr::m_data->m_RoadMuseum,
        [&](AttributeGymsSelectItem& item, const XwLocalRoadMuseum& yard) { item.SetLocalGymsInfo(yard, info); });
}

void AttributeGymsSelectItem::SetLocalGymsInfo(const XwLocalRoadMuseum& yard, const GetGymInfo& info) {
    const bool isOpen = yard.m_RoadMuseumId == info.gymId && info.remainingTime == 0;
    m_yard = yard.m_RoadMuseumId;
    m_GymsName->SetText(yard.m_RoadMuseumName);
    m_GymsTex->SetSprite("World", yard.m_gymUI);
    m_GymsTex->MakePixelPerfect();
    if (!yard.m_Element.empty()) m_ground->Load(XwCharacterModelPanel::GetGround(yard.m_Element.front()));
    m_GameTime->SetText(isOpen ? Text("YARD_OPEN_TODAY") : yard.m_timeInDayDescription);
    m_GameTime->SetColor(Color::Rgb(isOpen ? 0x2F7A2A : 0xA04030));
    m_elements->Fill<PropertyItem>("Characters/PropertyItem", yard.m_Element,
                                   [](PropertyItem& item, int element) { item.Init(element); });
}
void AttributeGymsSelectItem::OnEnter() { XwPVPRoadMuseumWindow::Open(m_yard); }

UI_ROUTE(OPENUI_YARDS) { XwUIPVPAttributeGymsWindow::Create(); }
