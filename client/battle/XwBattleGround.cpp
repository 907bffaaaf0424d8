#include "XwBattleGround.h"

#include "KitQuad.h"
#include "XwBattleDataMgr.h"
#include "XwFileUtils.h"
#include "XwSceneDataMgr.h"
#include "worlds_areas.h"

XW_COMPONENT(XwBattleGround)

void XwBattleGround::Created() {
    const XwLocalVNAreaInfo* area = XwSceneDataMgr::GetCurrentAreaInfo();
    const std::string& own = XwBattleDataMgr::m_currInstanceInfo.m_ground;
    const std::string ground = !own.empty()                         ? own
                               : area && !area->m_battleMap.empty() ? area->m_battleMap
                                                                    : "vnp_battleMap_grassplot";
    const ImagePtr picture = XwFileUtils::CreateTextureFromFile(ground),
                   stand = XwFileUtils::CreateTextureFromFile(ground + "_bottom");
    for (const auto& quad : m_ground)
        if (picture) quad->SetTexture(picture);
    for (const auto& quad : m_stands)
        if (stand) quad->SetTexture(stand);
    SetActive(m_enemy2CircleBottom, XwBattleDataMgr::IsTeamPvp() || XwBattleDataMgr::IsTeamPve());
    SetActive(m_hero2CircleBottom, XwBattleDataMgr::IsTeamPvp());
}
