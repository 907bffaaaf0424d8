// The tile maps, each as a whole and as the player sees it.
#include <filesystem>
#include <set>

#include "BattleWeatherType.h"
#include "CameraMgr.h"
#include "GameTimeMgr.h"
#include "KitCamera.h"
#include "KitQuad.h"
#include "KitTiles.h"
#include "Package.h"
#include "PixelSceneDataMgr.h"
#include "ResourceMgr.h"
#include "Show.h"
#include "Showcase.h"
#include "World.h"
#include "XwMainPlayerController.h"
#include "XwMapWindow.h"
#include "XwNavMeshTipPanel.h"
#include "XwSceneDataMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwShowNameController.h"
#include "XwShowTitleBarController.h"
#include "XwTopDialog.h"
#include "named_creatures.h"
#include "named_places.h"
#include "named_rarities.h"
#include "wild_encounters.h"

static void OpenMap(const std::string& area) {
    const Ref<Object> map = Make("Maps/" + area);
    const auto ground = map->GetBelow<KitTiles>();
    const Size size = ground->GetSize();
    Object& eye = Object::Create("Eye");
    eye.SetLocalPosition(ground->GetObject().GetPosition() + Vec3{float(size.width) / 2, float(size.height) / -2, -10});
    eye.Add<KitCamera>().SetOrthoSize(std::max(float(size.height), float(size.width) * 9 / 16) / 2);
}
static const bool s_everyMap = [] {
    std::set<std::string> areas;
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator(PackageFolder() + "/Templates/Maps", none))
        areas.insert(file.path().stem());
    for (const std::string& area : areas)
        ShowcaseRow::All().push_back({"map-" + area, "the whole map", [area](Show&) { OpenMap(area); }});
    return true;
}();

// Shows the town's map as the player sees it from this position.
static void LookAt(Vec3 place) {
    Make("Maps/110600001");
    CameraMgr::SharedInstance()->GetObject().SetLocalPosition(place);
}
SHOWCASE("view-day", "the camera's view of the town") { LookAt({24.5f, -18.5f, -10}); }
SHOWCASE("name-bars", "the name bars above NPCs and players") {
    LookAt({24.5f, -19.5f, -10});
    const auto stand = [](const std::string& sheet, float frame, int row, int column) -> Object& {
        Object& figure = Object::Create("Figure");
        figure.SetPosition(PixelSceneDataMgr::GetTilePosition(row, column));
        KitQuad& quad = figure.Add<KitQuad>();
        quad.SetTexture(ResourceMgr::CreateCharacterAvatarTexture(sheet));
        quad.SetScale({0.25f, 0.25f});
        quad.SetOffset({0.25f, frame});
        quad.SetSize({2, 2});
        quad.SetOrder(row * 10 - 2000);
        Object& above = Object::Create("ShowPoint", figure);
        above.SetLocalPosition({0, 1.5f});
        above.SetLocalScale(2);
        return above;
    };
    using Bar = XwShowNameController;
    Bar::ShowPlayerName("阿麦", stand("VN2_Hero_Mai", 0.25f, 19, 24), 1, true, 0);
    Bar::ShowPlayerName("一勺糖", stand("VN2_Hero_Du", 0.25f, 18, 20), 0, false, 0)->ShowTeamFlag();
    Bar::ShowPlayerName("铃不离手", stand("VN2_Hero_He", 0.25f, 22, 17), 2, false, 0)->ShowEmoticon("face_3");
    Bar::ShowPlayerName("走累了", stand("VN2_Hero_Yan", 0.25f, 22, 22), 0, false, 0)->ShowTopChat("到饭点了没有");
    Bar::ShowNpcName("老纪", stand("Npc_Ji", 0.75f, 17, 28), 0, true)
        ->ShowInteractionOne(Bar::InteractionType::TaskMainFinish);
    Bar::ShowNpcName("大江", stand("Npc_Dajiang", 0.75f, 21, 27), 0, false)
        ->ShowInteractionOne(Bar::InteractionType::TaskUnFinish);
    Bar::ShowNpcName("许婆婆", stand("Npc_Xu", 0.75f, 21, 31), 0, true)
        ->ShowInteractionTwo(Bar::InteractionType::CheckPoint, {}, Bar::InteractionType::CheckPlayerInfo, {}, true,
                             false);
}
SHOWCASE("view-rain", "the camera's view of the town in the rain") {
    LookAt({20.3f, -9.2f, -10});
    Make("Effects/Common/weather_900100002", Engine::Find("FollowCamera(Clone)"));
}

// Enters the world at a place, an hour and a weather.
static void Enter(Show& show, World world, int hour, int weather = 0) {
    show.player.Get<World>() = std::move(world);
    show.LogIn();
    show.Wait(3);
    GameTimeMgr::Instance->SetGameTime({.hour = hour, .timeRate = 60});
    GameTimeMgr::Instance->SetCurrentWeather(
        {{.checkPointId = XwSceneDataMgr::Instance->m_CurrentSceneId, .weatherId = weather}});
}
SHOWCASE("world-day", "the town at noon, with the minimap") {
    Enter(show, {Named::TOWN, 24, 20}, 12);
    XwShowTitleBarController::Instance->Show(XwMainPlayerController::m_self, {});
    XwNavMeshTipPanel::Instance->Show();
}
SHOWCASE("world-night", "the town at night") { Enter(show, {Named::TOWN, 24, 18}, 22); }
SHOWCASE("world-pond", "fireflies at a pond") { Enter(show, {Named::SOFT_SLOPE, 33, 33}, 21); }
SHOWCASE("world-barley", "an avatar walking through a barley field") { Enter(show, {Named::BARLEY_FIELD, 25, 31}, 10); }
SHOWCASE("world-corner", "the lower right corner of a map") { Enter(show, {Named::BARLEY_FIELD, 57, 39}, 10); }
SHOWCASE("world-room", "a room that is smaller than the screen") { Enter(show, {Named::GRANNYS_HOUSE, 6, 7}, 10); }
SHOWCASE("world-kettle", "a kettle as large as a house") { Enter(show, {Named::THOUSAND_LAYERS, 13, 6}, 10); }
SHOWCASE("world-jar", "the oldest jar of the cellar") { Enter(show, {Named::OLD_CELLAR, 24, 25}, 10); }
SHOWCASE("world-oven", "the oven of Ovenback in the evening") { Enter(show, {Named::REFORGING_TOWN, 22, 16}, 18); }
SHOWCASE("world-quilt", "the largest quilt, above the clouds") { Enter(show, {Named::QUILT_RIDGE, 41, 24}, 15); }
SHOWCASE("world-whales", "sleeping whales, one as large as a mountain") { Enter(show, {Named::CLOUD_BED, 30, 40}, 8); }
SHOWCASE("world-statues", "the statues of players in the town") {
    show.player.info.level = 20;  // high enough to see the creatures that follow players
    Enter(show, {Named::TOWN, 24, 23}, 12);
}
SHOWCASE("world-rare", "a rare creature next to the path") {
    Enter(show, {Named::SOFT_SLOPE, 28, 20}, 10);
    show.player.Push(SceneEnemyUpdateSC{.enemies = {{.id = Named::SNORING_FOX,
                                                     .enemyId = Named::SNORING_FOX,
                                                     .petId = Named::CONE_FOX,
                                                     .level = 6,
                                                     .x = 30.5f,
                                                     .y = -20.5f}}});
    show.Poll();
    show.Wait(1);
}
SHOWCASE("world-dusk", "the ferry at six in the evening, in sunshine") {
    Enter(show, {Named::FERRY, 20, 14}, 18, BattleWeatherType::BWIntenseSunlight);
}
SHOWCASE("world-sand", "the flats in a sandstorm") {
    Enter(show, {Named::SUNNING_STONES, 20, 22}, 12, BattleWeatherType::BWSandstorm);
}
SHOWCASE("world-hail", "the mills in hail") { Enter(show, {Named::CLOUD_MILL, 19, 24}, 9, BattleWeatherType::BWHail); }
SHOWCASE("world-fog", "the wood in fog") { Enter(show, {Named::MIST_FIRS, 24, 28}, 8, BattleWeatherType::BWFog); }
SHOWCASE("world-rain", "the town on a rainy night, with the event buttons unfolded") {
    show.player.info.level = 30;
    Enter(show, {Named::TOWN, 24, 19}, 22, BattleWeatherType::BWRain);
    show.TapAt("TopBtnsHideBtn");
    show.Wait(1);
}
SHOWCASE("dialogue", "an NPC speaks") {
    Enter(show, {Named::TOWN, 12, 7}, 12);
    const auto& people = PixelSceneDataMgr::Instance->m_currNpcList;
    XwTopDialog::Show(people.at(0)->GetNpcController(),
                      {"钟又哑了一天。你先挑个铃，别的事等它响了再说。", "挑好了没有？"});
}
SHOWCASE("dialogue-fight", "an NPC offers a fight") {
    Enter(show, {Named::TOWN, 12, 7}, 12);
    const auto& people = PixelSceneDataMgr::Instance->m_currNpcList;
    XwTopDialog::Show(people.at(0)->GetNpcController(), {"我练了一早上，中间睡了一觉。"}, {}, [] {});
}
SHOWCASE("dialogue-narration", "the text between two tasks of the story") {
    Enter(show, {Named::TOWN, 12, 7}, 12);
    XwTopDialog::Show({}, {"试铃堂在炉子正中间。炉婶看火候不用尺，用眉毛。她那几只碰上不怕烫的，先关炉门，头一下准"
                           "打不进，正好喝口莓果露，换一只。门越敲越松。"});
}
SHOWCASE("map-window", "the map of the current area") {
    Enter(show, {Named::TOWN, 24, 18}, 12);
    XwMapWindow::GuildWarCreate()->OpenMapCity();
    show.Settle();
}
SHOWCASE("map-world", "the map of the world") {
    Enter(show, {Named::FERRY, 24, 18}, 12);
    XwMapWindow::GuildWarCreate();
    show.Settle();
}
