/*
 * Dresses the battle's stage once, when it is created. The name of the ground picture is chosen
 * first, and the names of the stands, stars and night pictures are formed from it by adding an
 * ending. ShowSky then adds the night pictures and tints ground and stands, which depends on
 * whether the battle takes place in the world and outdoors.
 */
#include "XwBattleGround.h"

#include "GameTimeMgr.h"
#include "KitQuad.h"
#include "XwBattleDataMgr.h"
#include "XwFileUtils.h"
#include "XwSceneDataMgr.h"
#include "area_tables.h"
#include "named_places.h"

XW_COMPONENT(XwBattleGround)

void XwBattleGround::Created() {
    const auto area = XwSceneDataMgr::GetCurrentAreaInfo();
    const std::string& fightGround = XwBattleDataMgr::m_currInstanceInfo.m_ground;
    const auto grass = XwSceneDataMgr::GetGrassInfo(XwBattleDataMgr::m_currInstanceInfo.m_currGrassId);
    std::string ground = "vnp_battleMap_grassplot";
    // The most specific source wins: the ground set for this battle, then the grass, then the
    // area, and last the default. An empty name counts as not set.
    if (!fightGround.empty()) ground = fightGround;
    else if (grass && !grass->m_battleMap.empty()) ground = grass->m_battleMap;
    else if (area && !area->m_battleMap.empty()) ground = area->m_battleMap;
    const ImagePtr picture = XwFileUtils::CreateTextureFromFile(ground),
                   stand = XwFileUtils::CreateTextureFromFile(ground + "_bottom");
    // If a picture can't be loaded, the quads keep the texture they have.
    for (const auto& quad : m_ground)
        if (picture) quad->SetTexture(picture);
    for (const auto& quad : m_stands)
        if (stand) quad->SetTexture(stand);
    ShowSky(area, ground);
    // In a team fight of the IsTeamPve kind, only the opponents' side gets a second stand.
    SetActive(m_enemy2CircleBottom, XwBattleDataMgr::IsTeamPvp() || XwBattleDataMgr::IsTeamPve());
    SetActive(m_hero2CircleBottom, XwBattleDataMgr::IsTeamPvp());
}

// Outdoors, the picture is tinted by the time of day. In bad weather it is greyer, and the stars are hidden.
void XwBattleGround::ShowSky(RowPtr<XwLocalVNAreaInfo> area, const std::string& ground) {
    // A ground set for this battle replaces the world outside, so it gets no stars, night picture
    // or tint.
    const bool isInTheWorld = XwBattleDataMgr::m_currInstanceInfo.m_ground.empty();
    const bool isOutside = isInTheWorld && area && area->m_sceneNeedDayNightColor != 0;
    const GameTimeMgr& time = *GameTimeMgr::Instance;
    const int weather = time.GetCurrentWeatherId();
    // Weather 0, meaning none, and blazing sun leave the sky clear.
    const bool isClear = !weather || weather == Named::BLAZING_SUN;
    const auto shine = [&](const Ref<KitQuad>& quad, const std::string& picture, bool on) {
        // Not each ground has these pictures, so the file is checked before loading, and the quad
        // is hidden without it.
        on = on && time.IsDark() && XwFileUtils::IsTextureFileExist(picture);
        if (on) quad->SetTexture(XwFileUtils::CreateTextureFromFile(picture));
        SetActive(quad, on);
    };
    shine(m_stars, ground + "_stars", isOutside && isClear);
    // Needs neither clear weather nor an area with daylight colours, unlike the stars.
    shine(m_night, ground + "_night", isInTheWorld);
    if (!isOutside) return;
    Color light = time.GetColorByTime();
    // Blue is reduced least: white light becomes 0.8, 0.84, 0.88, a cool grey.
    if (!isClear) light = {light.r * 0.8f, light.g * 0.84f, light.b * 0.88f, 1};
    for (const auto& quads : {m_ground, m_stands})
        for (const auto& quad : quads) quad->SetColor(light);
}
