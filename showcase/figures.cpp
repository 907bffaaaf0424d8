// Figures on the tile maps, and the main screen.
#include "Engine.h"
#include "HttpMgr.h"
#include "JoystickCross.h"
#include "Keys.h"
#include "Named.h"
#include "PetCenterRewardWindow.h"
#include "PetSelectWindow.h"
#include "PixelSceneMgr.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "Tasks.h"
#include "World.h"
#include "XwCharacterControllerMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCityMainUICtrl.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwTaskController.h"
#include "activities.h"
#include "chat.h"
#include "scene_players.h"
#include "world_clock_weather.h"

namespace {

constexpr int DUCK = 2;

Ref<XwMainPlayerController> Enter(Show& show, int map, Vec3 place, int mount = 0) {
    Object::Create("PixelScene").Add<PixelSceneMgr>();
    XwPlayer::Instance->m_lv = 20;
    XwPlayer::Instance->m_id = 7;
    XwSceneDataMgr::Instance->m_firstEnterScenePos = place;
    XwCharacterControllerMgr::CreateMainPlayerEntity({.id = 7,
                                                      .name = "阿麦",
                                                      .modelName = "VN2_Hero_Mai",
                                                      .followingPetId = Named::LEAFWRAP,
                                                      .mountingPetId = mount});
    PixelSceneDataMgr::Instance->SwitchMap(map, "");
    show.Frames(5);
    return XwMainPlayerController::m_self;
}

}  // namespace

SHOWCASE("walk-town", "on the way past the great bell, with a creature behind") {
    Enter(show, Named::TOWN, {20, 19, 2})->MoveToTarget(19, 29);
    show.Frames(75);
}

// Enters an area as the game does, by asking the server.
static void GoTo(Show& show, int area, int column, int row, int facing = 0) {
    *XwSceneDataMgr::Instance;  // must exist to receive the reply
    EndStory(show.player);      // opens all ways
    show.player.Get<World>().isAway = false;
    HttpMgr::HttpCmdRequest(EnterSceneCS{.sceneId = area, .x = float(column), .y = float(row), .dir = float(facing)});
    show.Settle();
    show.Wait(3);
}
// Gives the player creatures, most of them with reduced health.
static void OwnTeam(int count) {
    OwnCreatures(count);
    int tired = 0;
    for (const CardPtr& card : XwCharacterDataMgr::Instance->m_pbCharacterList) card->hp /= 1 + tired++ % 6;
}
SHOWCASE("main-screen", "what a player sees for hours") { GoTo(show, Named::TOWN, 24, 19); }
SHOWCASE("main-screen-near", "a step nearer") {
    GoTo(show, Named::TOWN, 24, 19);
    Keys::Scroll({640, 400}, 1);
    show.Wait(0.5f);
}
SHOWCASE("main-screen-grass", "in tall grass: who lives there") {
    show.player.info.level = 20;
    OwnTeam(6);
    GoTo(show, Named::SOFT_SLOPE, 8, 24);
}
SHOWCASE("main-screen-done", "a small task is done") {
    GoTo(show, Named::SOFT_SLOPE, 8, 24);
    CountTask(show.player, TaskKind::FIGHT, 0, 3);
    show.Poll();
    show.Wait(1);
}
SHOWCASE("main-screen-promise", "somebody waits for the player's help") {
    constexpr int PENNY = 200600017;
    show.player.info.level = 18;
    GoTo(show, Named::TOWN, 24, 19);
    XwTaskController::SendAcquireTaskMessage(PENNY, {});
    show.Settle();
}
SHOWCASE("main-screen-chat", "somebody says something; a face is looked for") {
    show.player.info.level = 20;
    OwnTeam(6);
    GoTo(show, Named::TOWN, 24, 19);
    show.player.Push(GetChatSC{.worldChatList = {{.chatTime = 1,
                                                  .chatStr = "今天的风能把名字吹跑。{汗}",
                                                  .sendID = 7,
                                                  .playerInfo = PlayerInfo{.id = 7, .name = "风很大"}}}});
    show.Poll();
    show.TapAt("EmoticonBtn");
}
SHOWCASE("starter", "the first creature is chosen") { PetSelectWindow::CreatePetSelectWindow({}); }
SHOWCASE("nap", "what a nap has given") {
    PetCenterRewardWindow::ShowReward({.rewardType = 2, .buffId = 2, .receiveNum = 2});
}
SHOWCASE("nap-dream", "found in a dream") {
    PetCenterRewardWindow::ShowReward({.rewardType = 1,
                                       .items = {{.itemId = Named::BIG_JUICE, .itemCount = 3},
                                                 {.itemId = Named::EIGHT_TREASURE_RICE, .itemCount = 1}},
                                       .receiveNum = 1});
}
SHOWCASE("nap-enough", "no nap is left") { PetCenterRewardWindow::ShowNoTimeToGetBuff(); }
SHOWCASE("surf-off", "off into the water") {
    GoTo(show, Named::TOWN, 10, 29);
    XwCityMainUICtrl::m_self->ActiveSurfingEff(true);
}
SHOWCASE("surfing", "on the water of the lake") { GoTo(show, Named::MIRROR_LAKE, 30, 22); }
SHOWCASE("bells", "the three bells of the first choice") {
    GoTo(show, Named::TOWN, 13, 7, 2);
    XwCityMainUICtrl::m_self->CreateSelectBall();
}
SHOWCASE("nap-bells", "a nap at the counter") {
    GoTo(show, Named::TOWN, 32, 12, 2);
    XwCityMainUICtrl::m_self->CreatePetCenterBall({32.5f, -10.6f});
}
SHOWCASE("main-screen-full", "the same when everything goes on at once") {
    show.player.info.level = 30;
    GoTo(show, Named::TOWN, 24, 19);
    XwPlayer::Instance->m_lv = 30;
    ActSwitchSC switches;
    for (int type = 28; type <= 71; ++type) switches.actSwitchInfo.push_back({.type = type, .isOpen = true});
    show.player.Push(ProtocolId::E_ACTIVITY_SWITCH_7140, switches);
    show.Poll();
    show.Wait(1);
    XwCityMainUICtrl::m_self->UpdateInteractionBtn(SceneObjInteractType::E_NPC, true, {});
}
SHOWCASE("main-screen-fair", "all that the fair has for who is that far, unfolded") {
    show.player.info.level = 30;
    GoTo(show, Named::TOWN, 24, 19);
    show.TapAt("TopBtnsHideBtn");
    show.Wait(1);
}
SHOWCASE("riding", "on a duck, with somebody behind") {
    Enter(show, Named::TOWN, {26, 22, 3}, DUCK)->MoveToTarget(22, 18);
    show.Frames(50);
}
