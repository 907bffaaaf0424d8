// Creatures that are visible on the maps.

#include "Battles.h"
#include "Clock.h"
#include "Creatures.h"
#include "Engine.h"
#include "Game.h"
#include "Messenger.h"
#include "PixelSceneDataMgr.h"
#include "Rarities.h"
#include "Texts.h"
#include "VnMapDataMgr.h"
#include "World.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattlePlayerEntity.h"
#include "XwCharacterEntity.h"
#include "XwEnemyController.h"
#include "XwMainPlayerController.h"
#include "XwPatrolNpc.h"
#include "editor_map.h"
#include "named_creatures.h"
#include "named_people.h"
#include "named_places.h"

TEST("A rare creature stands on the map until the player has beaten it; others still see it") {
    struct Time {
        DateTime now = DateTime(2026, 5, 1, 9, 50);  // outside the guild war, whose defenders stand on the map, too
        void Pass(int minutes) { Clock::Set(now = now.AddSeconds(minutes * 60)); }
        ~Time() { Clock::Release(); }
    } time;
    time.Pass(0);
    Game game;
    Player& player = game.server.player;
    player.info.level = 40;
    player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 40)};
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id) + ",0,0,0,0,0"}};
    player.Get<World>() = {.area = Named::SOFT_SLOPE};
    for (int i = 0; i < 20 && ListRarities(game.server, player).empty(); ++i) time.Pass(8);
    game.LogIn();
    const auto reaches = [&](const std::function<bool()>& holds) {
        for (int i = 0; i < 400 && !holds(); ++i) {
            game.Wait(0.25f);
            game.Settle();
        }
        CHECK(holds());
    };
    const auto onTheMap = [] { return Engine::FindAll<XwEnemyController>(false); };
    reaches([&] { return !onTheMap().empty(); });
    const size_t count = onTheMap().size();

    game.Wait(3);
    game.Settle();
    game.TapAt("TopBtnsHideBtn");
    game.Wait(0.2f);
    game.TapText("HUD_HOME");  // the creature isn't shown in the player's home, and is there again afterwards
    game.TapText("HOMELAND_GO");
    reaches([&] { return game.ShowsText("HOMELAND_HUD_RETURN") && onTheMap().empty(); });
    game.TapText("HOMELAND_HUD_RETURN");
    reaches([&] { return onTheMap().size() == count; });

    // A player who is led past it isn't drawn into its fight, or they would keep walking during the fight.
    const TilePos at = PixelSceneDataMgr::GetTileRowCol(onTheMap()[0]->GetObject().GetPosition());
    CHECK(Hero().MoveToTarget(at.row, at.col));
    WaitUntilIdle(game);
    CHECK(Hero().GetCurrRow() == at.row && Hero().GetCurrCol() == at.col && !player.Get<Battles>().now.opponent);

    // The player stops walking when a fight begins, or the NPC they are led to would talk over its result.
    CHECK(Hero().SeekNpc(Named::XIAO_MAN));
    Messenger::Broadcast(XwMacro::ON_CLICK_TARGET, onTheMap()[0]->GetObject());
    game.TapText("CONFIRM");
    reaches([] { return bool(XwBattleEntityManager::m_self); });
    reaches([] { return bool(XwBattleDataMgr::GetEnemyPlayerEntity()->m_currCharacterEntity); });
    // It doesn't come out of a bell.
    CHECK_EQ(XwBattleDataMgr::GetEnemyPlayerEntity()->m_currCharacterEntity->m_mastersName, "");
    game.Wait(0.7f);
    CHECK(!game.Visible("Bell"));
    XwBattleDataMgr::m_staIsAutoPlay = true;
    reaches([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    CHECK(game.ShowsText("BATTLE_RS_MYTHICAL"));
    game.TapText("BATTLE_RS_BACK");
    reaches([] { return !XwBattleEntityManager::m_self; });
    reaches([&] { return onTheMap().size() == count - 1; });

    Player& other = game.server.GetPlayer("other");
    other.Get<World>().area = Named::SOFT_SLOPE;
    CHECK_EQ(ListRarities(game.server, other).size(), count);
}

TEST("Creatures outside the team walk about the town, only in the areas marked on its map") {
    Game game;
    Player& player = game.server.player;
    player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 5), MakeCreature(game.server, Named::LEAFWRAP + 10, 5)};
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id) + ",0,0,0,0,0"}};
    player.Get<World>() = {.area = Named::TOWN};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const auto all = Engine::FindAll<XwPatrolNpc>(false);
    CHECK_EQ(all.size(), 1U);
    const auto isMarked = [marks = VnMapDataMgr::ReadBpMapInfo(std::to_string(Named::TOWN)).value()](Vec3 at) {
        return std::ranges::any_of(marks.m_patrolList, [&](const VnMapPatrolPointInfo& area) {
            return std::abs(at.x - area.m_localPosition->x) * 2 <= area.m_colliderSize->x &&
                   std::abs(at.y - area.m_localPosition->y) * 2 <= area.m_colliderSize->y;
        });
    };
    std::set<std::pair<float, float>> rests;
    for (int i = 0; i < 1200 && rests.size() < 3; ++i) {
        game.Wait(0.25f);
        if (!all[0]->CheckState(XwCharacterControllerBase::CharacterState::IDLE)) continue;
        const Vec3 at = all[0]->GetObject().GetPosition();
        CHECK(isMarked(at));
        rests.insert({at.x, at.y});
    }
    CHECK(rests.size() >= 3);
}
