// Battles that begin on the map, as for a player.
#include "Creatures.h"
#include "Drops.h"
#include "Show.h"
#include "Showcase.h"
#include "World.h"
#include "XwBattleDataMgr.h"
#include "XwBattleManager.h"
#include "named_creatures.h"
#include "named_places.h"

namespace {

constexpr int GRASS = 302;

void StepIntoGrass(Show& show) {
    const Card card = MakeCreature(show.server, Named::LEAFWRAP, 12);
    show.player.info.level = 12;
    show.player.cards = {card};
    show.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(card.id) + ",0,0,0,0,0"}};
    show.player.Get<World>() = {.area = Named::SOFT_SLOPE};
    GetDice(show.server).Seed(7);
    show.LogIn();
    show.Wait(3);
    show.Settle();
    XwBattleManager::OnTriggerVN(GRASS);
    show.Settle();
}

}  // namespace

SHOWCASE("grass", "a battle that has begun in tall grass") {
    StepIntoGrass(show);
    show.Wait(9);
}
SHOWCASE("grass-won", "the result of a battle that began in tall grass") {
    StepIntoGrass(show);
    show.Wait(5);
    XwBattleDataMgr::m_staIsAutoPlay = true;
    show.Wait(40);
    show.Settle();
    show.Wait(5);
}
