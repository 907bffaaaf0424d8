// The pictures of the README: `./play --shot readme-town docs/town.png`, `./play --shot readme-battle docs/battle.png`.
#include "GameTimeMgr.h"
#include "PixelSceneDataMgr.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "TeamType.h"
#include "World.h"
#include "XwBattleManager.h"
#include "XwNpcControllerBase.h"
#include "XwSceneDataMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwTopDialog.h"
#include "named_creatures.h"
#include "named_people.h"
#include "named_places.h"

// Enters the valley as a new player with one creature, on a morning without other players.
static void Arrive(Show& show, World world) {
    const Card card = SampleCreature(Named::SAILEAR, 8);
    show.player.info.level = 5;
    show.player.info.iconId = show.player.model = "VN2_Hero_He";
    show.player.cards = {card};
    show.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(card.id)}};
    world.following = card.cardId;
    world.visible = 0;
    show.player.Get<World>() = std::move(world);
    show.LogIn();
    show.Wait(3);
    GameTimeMgr::Instance->SetGameTime({.hour = 9, .timeRate = 60});
}
SHOWCASE("readme-town", "a new player with the first creature, talking to old Ji") {
    Arrive(show, {Named::TOWN, 8, 6, 3});
    const auto ji = PixelSceneDataMgr::Instance->m_currNpcList.at(0)->GetNpcController();
    ji->LookAtTarget(PXDirection::E_RIGHT);
    XwTopDialog::Show(ji, {"你挑的它，还是它挑的你？"});
}
SHOWCASE("readme-battle", "one of the first fights") {
    Arrive(show, {Named::SOFT_SLOPE, 8, 24});
    XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::A_DOU));
    show.Wait(12);
}
