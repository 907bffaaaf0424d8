#include "TreasureHunt.h"

#include "XwSceneDataMgr.h"

int TreasureHunt::GetCurrTreasureEventId() {
    const auto& hunt = Instance->m_treasureInfoData.useTreasureInfoSC;
    return hunt ? hunt->eventId : 0;
}
int TreasureHunt::GetCurrTreasurePointId() {
    const auto& hunt = Instance->m_treasureInfoData.useTreasureInfoSC;
    return hunt ? hunt->treasurePointPosId : 0;
}
int TreasureHunt::GetCurrTreasureAreaId() {
    const auto area = XwSceneDataMgr::GetTreasureArea(GetCurrTreasurePointId());
    return area ? area->m_areaId : 0;
}
