// The tile maps, each as a whole.
#include "GameTimeMgr.h"
#include "KitCamera.h"
#include "KitQuad.h"
#include "KitTiles.h"
#include "Named.h"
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
#include "world_clock_weather.h"
#include "world_encounters.h"

template <int area>
static void OpenMap(Show&) {
    const Ref<Object> map = Make("Maps/" + std::to_string(area));
    const Size size = map->GetBelow<KitTiles>()->GetSize();
    Object& eye = Object::Create("Eye");
    eye.SetLocalPosition({float(size.width) / 2, float(size.height) / -2, -10});
    eye.Add<KitCamera>().SetOrthoSize(std::max(float(size.height), float(size.width) * 9 / 16) / 2);
}

#define MAP(area, what) static const ShowcaseRegister registerMap##area("map-" #area, what, OpenMap<area>)
MAP(Named::TOWN, "Acornbell");
MAP(Named::FERRY, "Stonebridge Ferry");
MAP(Named::SOFT_SLOPE, "Softgrass Slope");
MAP(Named::BARLEY_FIELD, "Rustling Barley");
MAP(Named::SUNNING_STONES, "Sunstone Flats");
MAP(Named::MIST_FIRS, "Fogfir Wood");
MAP(Named::DRIPPING_CAVE, "Drip-drop Cave");
MAP(Named::MIRROR_LAKE, "Mirror Lake");
MAP(Named::BELL_SHOP_BACK_ROOM, "the listener's back room");
MAP(Named::GRANNYS_HOUSE, "Granny Xu's house");
MAP(Named::BRIDGE_HALL, "the trial hall");
MAP(Named::CLOUD_MILL, "Cloudmill");
MAP(Named::THOUSAND_LAYERS, "Thousand-layer Slope");
MAP(Named::OLD_CELLAR, "Old Crock Cellar");
MAP(Named::REFORGING_TOWN, "Ovenback");
MAP(Named::QUILT_RIDGE, "Quilt Ridge");
MAP(Named::CLOUD_BED, "the Great Cloud Bed");
MAP(Named::FURNACE_HALL, "the trial hall in the oven");
MAP(Named::OLD_SCORES_HOUSE, "the keeper of the register at home");
MAP(Named::INSIDE_THE_BELL, "in the bell");
MAP(Named::OUTSIDE_THE_DOOR, "outside the valley");
MAP(Named::GUILD_YARD, "the guild's yard");
MAP(Named::FOOT_OF_THE_STAIRS, "the long stairs");
MAP(Named::CATCHING_ZONE, "the catching zone");
MAP(Named::VALLEY_FOR_TWO, "a valley for two");
MAP(Named::OWN_STREET, "the street of homes");
MAP(Named::BEFORE_THE_HOUSE, "in front of one's own house");

// What the player sees of it.
static void LookAt(Vec3 place) {
    Make("Maps/110600001");
    Make("Prefabs/Player/FollowCamera")->SetLocalPosition(place);
}
SHOWCASE("view-day", "Acornbell, as the player sees it") { LookAt({24.5f, -18.5f, -10}); }
SHOWCASE("name-bars", "what stands over the heads of people and players") {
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
SHOWCASE("view-rain", "the same in the rain") {
    LookAt({20.3f, -9.2f, -10});
    Make("Effects/Common/weather_900100002", Engine::Find("FollowCamera(Clone)"));
}

// The living world.
static void Enter(Show& show, World world, int hour, int weather = 0) {
    show.player.Get<World>() = std::move(world);
    show.LogIn();
    show.Wait(3);
    GameTimeMgr::Instance->SetGameTime({.hour = hour, .timeRate = 60});
    GameTimeMgr::Instance->SetCurrentWeather(
        {{.checkPointId = XwSceneDataMgr::Instance->m_CurrentSceneId, .weatherId = weather}});
}
SHOWCASE("world-day", "the town at noon, with the small map") {
    Enter(show, {Named::TOWN, 24, 20}, 12);
    XwShowTitleBarController::Instance->Show(XwMainPlayerController::m_self, {});
    XwNavMeshTipPanel::Instance->Show();
}
SHOWCASE("world-night", "the same at night") { Enter(show, {Named::TOWN, 24, 18}, 22); }
SHOWCASE("world-pond", "fireflies beside the pond") { Enter(show, {Named::SOFT_SLOPE, 33, 33}, 21); }
SHOWCASE("world-barley", "the barley moves like a sea") { Enter(show, {Named::BARLEY_FIELD, 30, 28}, 10); }
SHOWCASE("world-kettle", "who waters the tea") { Enter(show, {Named::THOUSAND_LAYERS, 13, 6}, 10); }
SHOWCASE("world-jar", "the oldest jar of the cellar") { Enter(show, {Named::OLD_CELLAR, 24, 25}, 10); }
SHOWCASE("world-oven", "the oven of Ovenback in the evening") { Enter(show, {Named::REFORGING_TOWN, 22, 16}, 18); }
SHOWCASE("world-quilt", "the largest quilt, above the clouds") { Enter(show, {Named::QUILT_RIDGE, 35, 24}, 15); }
SHOWCASE("world-whales", "a mountain that breathes") { Enter(show, {Named::CLOUD_BED, 30, 40}, 8); }
SHOWCASE("world-statues", "whom the valley honours") {
    show.player.info.level = 20;  // who sees creatures follow
    Enter(show, {Named::TOWN, 24, 23}, 12);
}
SHOWCASE("world-rare", "a rare creature beside the way") {
    Enter(show, {Named::SOFT_SLOPE, 28, 20}, 10);
    show.player.Push(
        SceneEnemyUpdateSC{
            .enemies = {
                {.id = 110300390, .enemyId = 110300390, .petId = Named::CONE_FOX, .level = 6, .x = 30.5f, .y = -20.5f}}});
    show.Poll();
    show.Wait(1);
}
SHOWCASE("world-dusk", "the ferry at six, in the sun") { Enter(show, {Named::FERRY, 20, 14}, 18, Named::BLAZING_SUN); }
SHOWCASE("world-sand", "the flats in the sand") { Enter(show, {Named::SUNNING_STONES, 20, 22}, 12, Named::FLYING_SAND); }
SHOWCASE("world-hail", "the mills in the hail") { Enter(show, {Named::CLOUD_MILL, 19, 24}, 9, Named::ICE_BEANS); }
SHOWCASE("world-fog", "the wood in the fog") { Enter(show, {Named::MIST_FIRS, 24, 28}, 8, Named::RISING_FOG); }
SHOWCASE("dialogue", "老纪 has something to say") {
    Enter(show, {Named::TOWN, 12, 7}, 12);
    const auto& people = PixelSceneDataMgr::Instance->m_currNpcList;
    XwTopDialog::Show(people[0]->GetNpcController(),
                      {"钟又哑了一天。你先挑个铃，别的事等它响了再说。", "挑好了没有？"});
}
SHOWCASE("map-window", "the map of the area") {
    Enter(show, {Named::TOWN, 24, 18}, 12);
    XwMapWindow::GuildWarCreate()->OpenMapCity();
    show.Settle();
}
SHOWCASE("map-world", "the map of the world") {
    Enter(show, {Named::FERRY, 24, 18}, 12);
    XwMapWindow::GuildWarCreate();
    show.Settle();
}
