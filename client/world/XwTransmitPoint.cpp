#include "XwTransmitPoint.h"

#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "Travel.h"
#include "XwGulidWarGo.h"
#include "XwMapWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwTransmitTips.h"

XW_COMPONENT(XwTransmitPoint)

Ref<XwTransmitPoint> XwTransmitPoint::Create(const XwLocalVNAreaInfo& area, Vec3 place, const Ref<Object>& parent) {
    const Ref<Object> object = Make("Prefabs/Map/TransmitPoint", parent);
    const Ref<XwTransmitPoint> point = object ? object->Get<XwTransmitPoint>() : Ref<XwTransmitPoint>();
    if (!point) return {};
    object->SetLocalPosition(place);
    point->m_area = &area;
    point->m_pointNameLabel->SetText(area.m_areaName);
    const bool open = !XwSceneDataMgr::IsContentCondition(area.m_unlockCondition),
               here = area.m_id == XwSceneDataMgr::Instance->m_CurrentSceneId;
    point->m_spriteBg->SetGray(!open);
    point->m_pointSprite->SetSpriteName(!open ? "map_05" : here ? "map_08" : "map_04");
    if (open && here) {
        const auto bob = KitTweenPosition::Start(point->m_pointSprite, {}, {0, 10}, 1);
        bob->style = KitTween::PingPong;
    }
    return point;
}

int XwTransmitPoint::GetPointId() const { return m_area->m_id; }

void XwTransmitPoint::SetGuildWarName(const std::string& guildName, const std::string& guildIconName) {
    SetActive(m_guildWarShow, true);
    m_guildWarName->SetText(guildName);
    m_guildWarIcon->SetSpriteName(guildIconName);
}

void XwTransmitPoint::OnClickItem() {
    if (Travel::ShowLockConditionTips(*m_area)) XwSceneMgr::SeekTransmit(*m_area);
}
void XwTransmitPoint::OnClickName() {
    const auto& tip = XwTransmitTips::Instance;  // is on the page of the world map
    if (tip && IsActive(tip->GetObject().GetParent())) tip->Show(m_area->m_id, GetObject());
    else OnClickItem();
}

void XwTransmitPoint::OnClickGuildWar() {
    if (XwMapWindow::Instance) XwGulidWarGo::CreatWindow(XwMapWindow::Instance->GetObject(), m_area->m_id);
}
