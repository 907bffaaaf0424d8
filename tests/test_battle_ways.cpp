// From the world into a battle and out again, against the small server.
#include "Battles.h"
#include "Creatures.h"
#include "Drops.h"
#include "Engine.h"
#include "Game.h"
#include "TestLog.h"
#include "World.h"
#include "XwBattleDataMgr.h"
#include "XwBattleManager.h"
#include "XwPlayer.h"

namespace {

constexpr int LEAFWRAP = 170101011, SLOPE = 110600003, GRASS = 302;

struct OnTheWay : Game {
    OnTheWay() {
        Player& player = server.player;
        player.info.level = 12;
        Card card = MakeCreature(server, LEAFWRAP, 12);
        player.cards = {card};
        player.formations = {{.type = 1, .info = std::to_string(card.id) + ",0,0,0,0,0"}};
        player.Get<World>() = {.area = SLOPE};
        GetDice(server).Seed(7);
        LogIn();
        Wait(3), Settle();
    }
};

}  // namespace

TEST("Grass") {
    OnTheWay game;
    XwBattleManager::OnTriggerVN(GRASS);
    for (int i = 0; i < 40; ++i) {
        game.Wait(2), game.Settle();
        XwBattleDataMgr::m_staIsAutoPlay = true;
        printf("%d turn %d started %d fin %d\n", i, XwBattleDataMgr::m_staTurnCount, XwBattleDataMgr::m_staBattleStarted, XwBattleDataMgr::m_staBattleFinished);
    }
    for (auto& l : game.Texts("*")) printf("%s\n", l.c_str());
}
