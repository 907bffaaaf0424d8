// Figures on the tile maps, and the main screen.
#include "ActivityType.h"
#include "Engine.h"
#include "HttpMgr.h"
#include "JoystickCross.h"
#include "Keys.h"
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
#include "activity.h"
#include "chat.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_neighbours.h"
#include "named_places.h"
#include "nap_pavilions.h"
#include "scene_players.h"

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

SHOWCASE("walk-town", "the player's avatar walks through the town, followed by a creature") {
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
SHOWCASE("main-screen", "the main screen in the town") {
    show.player.info.level = 20;
    OwnTeam(6);
    GoTo(show, Named::TOWN, 24, 19);
}
SHOWCASE("main-screen-near", "the main screen, zoomed in") {
    GoTo(show, Named::TOWN, 24, 19);
    Keys::Scroll({640, 400}, 1);
    show.Wait(0.5f);
}
SHOWCASE("main-screen-grass", "the main screen in tall grass, with the creatures that live there") {
    show.player.info.level = 20;
    OwnTeam(6);
    GoTo(show, Named::SOFT_SLOPE, 8, 24);
}
SHOWCASE("main-screen-done", "the main screen: a small task is finished") {
    GoTo(show, Named::SOFT_SLOPE, 8, 24);
    CountTask(show.player, TaskKind::FIGHT, 0, 3);
    show.Poll();
    show.Wait(1.5f);
}
SHOWCASE("main-screen-promise", "the main screen: an accepted task of an NPC") {
    show.player.info.level = 18;
    GoTo(show, Named::TOWN, 24, 19);
    XwTaskController::SendAcquireTaskMessage(Named::MISSING_PENNY, {});
    show.Settle();
}
SHOWCASE("main-screen-chat", "the main screen: a chat message, and the list of emoticons") {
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
SHOWCASE("starter", "choosing the first creature") { PetSelectWindow::CreatePetSelectWindow({}); }
SHOWCASE("nap", "the reward of a nap: a bonus") {
    PetCenterRewardWindow::ShowReward({.rewardType = 2, .buffId = 2, .receiveNum = 2});
}
SHOWCASE("nap-dream", "the reward of a nap: items") {
    PetCenterRewardWindow::ShowReward({.rewardType = 1,
                                       .items = {{.itemId = Named::BIG_JUICE, .itemCount = 3},
                                                 {.itemId = Named::EIGHT_TREASURE_RICE, .itemCount = 1}},
                                       .receiveNum = 1});
}
SHOWCASE("nap-enough", "the message that no naps are left today") { PetCenterRewardWindow::ShowNoTimeToGetBuff(); }
SHOWCASE("surf-off", "the avatar enters the water") {
    GoTo(show, Named::TOWN, 10, 29);
    XwCityMainUICtrl::m_self->ActiveSurfingEff(true);
}
SHOWCASE("surfing", "the avatar on the lake") { GoTo(show, Named::MIRROR_LAKE, 30, 22); }
SHOWCASE("bells", "the three bells from which the first creature is chosen") {
    GoTo(show, Named::TOWN, 13, 7, 2);
    PixelSceneMgr::Instance->CreateSelectBall();
}
SHOWCASE("nap-bells", "the bells during a nap at the counter") {
    GoTo(show, Named::TOWN, 32, 12, 2);
    PixelSceneMgr::Instance->CreatePetCenterBall({32.5f, -10.6f});
}
SHOWCASE("main-screen-full", "the main screen during all events") {
    show.player.info.level = 30;
    GoTo(show, Named::TOWN, 24, 19);
    XwPlayer::Instance->m_lv = 30;
    ActSwitchSC switches;
    for (int type = ActivityType::E_VIP_GIFT; type <= ActivityType::E_INVITE_REWARD_TYPE; ++type)
        switches.actSwitchInfo.push_back({.type = type, .isOpen = true});
    show.player.Push(ActSwitchSC::MESSAGE, switches);
    show.Poll();
    show.Wait(1);
    XwCityMainUICtrl::m_self->UpdateInteractionBtn(SceneObjInteractType::E_NPC, true, {});
}
SHOWCASE("main-screen-fair", "the main screen with the buttons of all events unfolded") {
    show.player.info.level = XwPlayer::Instance->m_lv = 60;
    GoTo(show, Named::TOWN, 24, 19);
    show.TapAt("TopBtnsHideBtn");
    show.Wait(1);
}
SHOWCASE("riding", "the avatar on a mount, followed by a creature") {
    Enter(show, Named::TOWN, {26, 22, 3}, DUCK)->MoveToTarget(22, 18);
    show.Frames(50);
}
