// What a player with a creature does on the maps: picking up items, burning incense, digging and surfing.
#include "HttpMgr.h"
#include "Tasks.h"
#include "Texts.h"
#include "Tour.h"
#include "Travel.h"
#include "Walks.h"
#include "XwCharacterDataMgr.h"
#include "XwInscenseWin.h"
#include "XwMainPlayerController.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "game_session.h"
#include "named_places.h"
#include "scene_players.h"
#include "treasure_hunt.h"

STATION("a chest between the houses") {
    XwSceneMgr::SeekTransmitPos(Named::TOWN);
    game.Wait(4);
    Hero().MoveToTarget(25, 31);
    WaitUntilIdle(game);
}
STATION("a tap picks up the chest") {
    TapTile(game, 25, 34);
    WaitUntilIdle(game);
    game.Wait(1);
    if (game.Visible("PickUpItem/*")) Driver::fail("the chest is still there");
}
STATION("a creature follows the player through tall grass") {
    XwPlayer::Instance->m_lv = 12;  // as after some days
    XwSceneMgr::EncounterRate = 0;  // fights have stations of their own
    const CardPtr first = XwCharacterDataMgr::Instance->m_pbCharacterList.front();
    HttpMgr::HttpCmdRequest(ChangeFollowingPetCS{.cardId = first->id});
    Hero().SeekGrass(301);
    for (int i = 0; i < 60 && XwSceneDataMgr::Instance->m_CurrentSceneId != Named::SOFT_SLOPE; ++i) {
        game.Wait(0.5f);
        game.Settle();
    }
    WaitUntilIdle(game);
}
STATION("burning incense to attract creatures") {
    game.TapText("HUD_LURE");
    game.TapText("INCENSE_BURN");
    game.TapText("CONFIRM");
    game.Wait(1);
    game.ExpectTextShown("INCENSE_CALL");
}
STATION("the treasure hunt: the place to dig") {
    XwInscenseWin::CloseTrue();
    const UseTreasureInfoSC CHEST{.eventId = 1, .treasurePointPosId = 105};  // a chest, not a sleeping creature
    game.server.NextReply(GetTreasureInfoSC{.info = TreasureInfo{.useTreasureInfoSC = CHEST}},
                          GetTreasureInfoCS::MESSAGE);
    HttpMgr::HttpCmdRequest(GetTreasureInfoCS{});
    game.Settle();
    Hero().SeekTreasureArea(true);
    WaitUntilIdle(game);
    game.ExpectShown(Text("HUD_DO_5"));
}
STATION("digging") {
    game.server.NextReply(TreasureEventSC{}, TreasureEventCS::MESSAGE);
    game.Tap(Text("HUD_DO_5"));
    game.Wait(1.2f);
}
STATION("the treasure") {
    const auto isThere = [&] { return game.Visible("vnp_treasure_chest(Clone)"); };
    for (int i = 0; i < 50 && !isThere(); ++i) {
        game.Wait(0.1f);
        game.Settle();
    }
    if (!isThere()) Driver::fail("there is no chest");
}
STATION("the player needs a badge to enter the lake") {
    for (Player* player : game.server.GetPlayers()) EndStory(*player);  // the way there opens late in the story
    XwPlayer::Instance->m_lv = 20;
    HttpMgr::HttpCmdRequest(GetPlayerDataCS{});
    game.Settle();
    Travel::TransmitToArea(Named::MIRROR_LAKE);
    game.Wait(4);
    Hero().MoveToTarget(22, 19);
    WaitUntilIdle(game);
    for (int i = 0; i < 2; ++i) Push(game, {1, 0}, 0.3f);  // first to the shore, then against the water
    game.Tap(Text("HUD_DO_2"));
}
STATION("on the lake, which players of level 70 enter without a badge") {
    XwPlayer::Instance->m_lv = 70;
    TapTile(game, 22, 23);
    game.Wait(3);
    WaitUntilIdle(game);
}
