// The first fights: wild creatures in the grass, one that is caught with a bell, and the trainers Dou and Xiaoman.
#include "Creatures.h"
#include "Drops.h"
#include "ProtocolId.h"
#include "Texts.h"
#include "Tour.h"
#include "Walks.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "wild_encounters.h"

namespace {

constexpr int GRASS = 301;

void Until(Driver& game, const char* what, const std::function<bool()>& holds) {
    for (int i = 0; i < 400 && !holds(); ++i) {
        game.Wait(0.25f);
        game.Settle();
    }
    if (!holds()) Driver::fail(std::string("timed out while waiting for ") + what);
}
void Choose(Driver& game) {
    Until(game, "the player's turn", [] {
        const auto& flow = XwBattleEntityManager::m_self;
        return flow && flow->m_isInSelectingSkill;
    });
    game.Wait(1.5f);
}
void PlayOn(Driver& game) {
    XwBattleDataMgr::m_staIsAutoPlay = true;
    Until(game, "the result of the fight", [&] { return game.ShowsText("BATTLE_RS_BACK"); });
    game.Wait(4);
}
void GoBack(Driver& game) {
    game.TapAway("TeamUpgrade_UI Root(Clone)/*/*/Cover");  // closes the window about a new level, if there is one
    game.TapText("BATTLE_RS_BACK");
    Until(game, "the map", [] { return !XwBattleEntityManager::m_self; });
    game.Wait(1);
}

}  // namespace

STATION("tall grass, where wild creatures live") {
    GetDice(game.server).Seed(3);
    Hero().SeekGrass(GRASS);
    Until(game, "the slope", [] { return XwSceneDataMgr::Instance->m_CurrentSceneId == Named::SOFT_SLOPE; });
    WaitUntilIdle(game);
}
STATION("the first fight, with a hint at the first move") {
    XwBattleManager::OnTriggerVN(GRASS);
    Choose(game);
    game.WaitFor("轮到你了。点一招，它就去。");
}
STATION("the first move") {
    game.TapAt("skillBtn00");
    game.Wait(2.2f);
}
STATION("the wild creature is beaten") { PlayOn(game); }
STATION("after the fight, a hint about food") {
    GoBack(game);
    game.WaitFor("打完一架，它饿了。");
}
STATION("the food page of the creature") {
    for (const char* step : {"FoldBtn", "FoldBtns/CharacterBtn", "Grid/UseExp"}) {
        game.TapAt(step);
        game.Wait(1);
    }
}
STATION("the creature has eaten and gained experience") {
    for (const char* step : {"Grid/UIExpPotionSlot(Clone)", "UseExp/GreenButton"}) {
        game.TapAt(step);
        game.Wait(1);
    }
}
STATION("the bells in the bag, during the next fight") {
    game.TapAt("CharacterWindow(Clone)/CloseButton");
    game.Wait(1);
    XwBattleManager::OnTriggerVN(GRASS);
    Choose(game);
    game.TapText("BATTLE_BAG");
    game.Wait(0.5f);
    game.TapText("BATTLE_BAG_BELLS");
    game.Wait(0.5f);
}
STATION("a bell is thrown at the wild creature") {
    game.server.NextReply(CatchPetSC{.catchRs = true, .cardInfo = MakeCreature(game.server, Named::BURRBALL, 3)},
                          CatchPetCS::MESSAGE);
    game.Tap(XwItemDataMgr::GetItemNameByQuality(Named::GRASS_BELL));
    game.Wait(3.5f);
}
STATION("the wild creature is caught") {
    Until(game, "the window of the caught creature", [&] { return game.ShowsText("GETPET_KEEP"); });
    game.Wait(5);
    game.TapAt("Story");
    game.Wait(1);
}
STATION("a fight against the trainer Dou") {
    game.TapText("GETPET_KEEP");
    Until(game, "the result of the fight", [&] { return game.ShowsText("BATTLE_RS_BACK"); });
    GoBack(game);
    for (Player* player : game.server.GetPlayers()) {  // as after some victories
        player->info.level = std::max(player->info.level, 12);
        for (Card& card : player->cards) AddCreatureExperience(*player, card, 2000);
        player->Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = player->cards});
    }
    game.Poll();
    XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::A_DOU));
    Choose(game);
}
STATION("Dou is beaten") { PlayOn(game); }
STATION("Xiaoman, who has two creatures, is beaten, too") {
    GoBack(game);
    XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::XIAO_MAN));
    Choose(game);
    PlayOn(game);
}
STATION("back in the town") {
    GoBack(game);
    XwSceneMgr::SeekTransmitPos(Named::TOWN);
    Until(game, "the town", [] { return XwSceneDataMgr::Instance->m_CurrentSceneId == Named::TOWN; });
    WaitUntilIdle(game);
}
