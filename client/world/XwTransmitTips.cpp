#include "XwTransmitTips.h"

#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "Travel.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwUtils.h"

XW_COMPONENT(XwTransmitTips)

void XwTransmitTips::Created() {
    Instance = this;
    Hide();
}
void XwTransmitTips::Hide() { SetActive(GetObject(), false); }

void XwTransmitTips::Show(int areaId, const Ref<Object>& point) {
    constexpr float DISTANCE_X = 240, MAX_Y = 130;  // distance from the mark; limit for y on the page
    const auto area = XwSceneDataMgr::GetAreaInfo(areaId);
    if (!area || !area->m_worldMapCheckPointTransferPos) return;
    m_area = area;
    SetActive(GetObject(), true);
    areaName->SetText(area->m_areaName);
    areaDes->SetText(area->m_areaDescription);
    // The picture is the part of the map around the mark.
    const Size map = areaIcon->GetMainTexture()->GetSize();
    const Vec2 place = XwUtils::ParseVector3(*area->m_worldMapCheckPointTransferPos).Flat();
    const float width = float(areaIcon->GetWidth()) / float(map.width),
                height = float(areaIcon->GetHeight()) / float(map.height);
    const auto part = [](float middle, float whole, float shown) {
        return std::clamp(0.5f + middle / whole - shown / 2, 0.f, 1 - shown);
    };
    areaIcon->SetUvRect(
        {part(place.x, float(map.width), width), part(place.y, float(map.height), height), width, height});
    const Vec3 at = GetObject().GetParent()->ToLocal(point->GetPosition());
    GetObject().SetLocalPosition({at.x > 0 ? at.x - DISTANCE_X : at.x + DISTANCE_X, std::clamp(at.y, -MAX_Y, MAX_Y)});
}

void XwTransmitTips::OnTransmit() {
    if (XwSceneDataMgr::IsCurScene(m_area->m_id)) return XwPopupWindow::ShowPopupWindow(Text("UNABLE_TRANSMIT_TIPS"));
    if (Travel::ShowLockConditionTips(*m_area)) Travel::TransmitToTargetForSceneId(m_area->m_id);
}
