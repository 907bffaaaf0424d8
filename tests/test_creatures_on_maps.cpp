// Creatures that are visible on the maps.

#include "Battles.h"
#include "Creatures.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Game.h"
#include "HttpMgr.h"
#include "JoystickCross.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitQuad.h"
#include "Messenger.h"
#include "PixelSceneDataMgr.h"
#include "ProtocolId.h"
#include "Rarities.h"
#include "Texts.h"
#include "Touch.h"
#include "VnMapDataMgr.h"
#include "World.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattlePlayerEntity.h"
#include "XwCharacterEntity.h"
#include "XwEnemyController.h"
#include "XwMainPlayerController.h"
#include "XwPatrolNpc.h"
#include "XwSceneMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwStatueController.h"
#include "XwUtils.h"
#include "closeness.h"
#include "editor_map.h"
#include "formations.h"
#include "named_creatures.h"
#include "named_people.h"
#include "named_places.h"
#include "player_account.h"

namespace {

void Reach(Game& game, const std::function<bool()>& holds) {
    for (int i = 0; i < 400 && !holds(); ++i) {
        game.Wait(0.25f);
        game.Settle();
    }
    CHECK(holds());
}
Refs<XwEnemyController> GetRarities() { return Engine::FindAll<XwEnemyController>(false); }

// Logs in on 软坡, with a strong team, while rare creatures are there.
void MeetRarities(Game& game, DateTime now, const World& at = {.area = Named::SOFT_SLOPE}) {
    Player& player = game.server.player;
    player.info.level = 40;
    player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 40)};
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id) + ",0,0,0,0,0"}};
    player.Get<World>() = at;
    for (int i = 0; i < 20 && ListRarities(game.server, player).empty(); ++i)
        FakeClock::Set(now = now.AddSeconds(8 * 60));
    game.LogIn();
    Reach(game, [] { return !GetRarities().empty(); });
    game.Wait(3);
    game.Settle();
}
// Outside the guild war, whose defenders stand on the map, too.
const DateTime MORNING(2026, 5, 1, 9, 50);

}  // namespace

TEST("While the player is asked about a rare creature in tall grass, nothing else begins") {
    const FakeClock clock(MORNING);
    constexpr int WIDTH = 5;
    std::set<std::pair<int, int>> tall;  // row and column
    for (const auto& area : GetMap(Named::SOFT_SLOPE).m_grassAreaInfoList)
        for (const auto& tile : area.m_grassInfoList)
            if (!tile.m_value) tall.insert({tile.m_row, tile.m_col});
    const auto [row, column] = *std::ranges::find_if(tall, [&](const auto& tile) {
        for (int i = 1; i < WIDTH; ++i)
            if (!tall.contains({tile.first, tile.second + i})) return false;
        return true;
    });
    Game game;
    MeetRarities(game, MORNING, {.area = Named::SOFT_SLOPE, .column = column, .row = row});
    const float usual = std::exchange(XwSceneMgr::EncounterRate, 0);
    Object& creature = GetRarities()[0]->GetObject();
    creature.SetPosition(PixelSceneDataMgr::GetTilePosition(row, column + 2, creature.GetPosition().z));
    const Vec2 stick = XwUtils::GetScreenPos(&JoystickCross::m_self->GetObject()).Flat();
    Touch::Down(stick);
    game.Frames();
    Touch::Move(stick + Vec2{60, 0});
    for (int i = 0; i < 600 && !game.ShowsText("CONFIRM"); ++i) game.Frames();
    XwSceneMgr::EncounterRate = 1;
    const int there = Hero().GetCurrCol();
    game.Wait(3);
    game.Settle();
    CHECK(game.ShowsText("CONFIRM") && !XwBattleEntityManager::m_self);
    CHECK_EQ(Hero().GetCurrCol(), there);
    Touch::Up(stick);
    XwSceneMgr::EncounterRate = usual;
    Destroy(creature);  // it has left
    game.Wait(0.3f);
    CHECK(!game.ShowsText("CONFIRM"));
}

TEST("A rare creature doesn't ask for a fight in front of a window that opens during the last step") {
    const FakeClock clock(MORNING);
    for (const bool opensChat : {false, true}) {
        Game game;
        MeetRarities(game, MORNING, {.area = Named::SOFT_SLOPE, .column = 28, .row = 30});
        Object& creature = GetRarities()[0]->GetObject();
        creature.SetPosition(PixelSceneDataMgr::GetTilePosition(29, 28, creature.GetPosition().z));
        Keys::Hold("Up", true);
        while (Hero().IsMovedToCurrTargetPos()) game.Frames();
        if (opensChat) KitBox::On(*game.Find("ChatBtn").at(0)).Click();
        Keys::ReleaseAll();
        game.Wait(1);
        CHECK_EQ(game.ShowsText("CONFIRM"), !opensChat);
    }
}

TEST("A rare creature stands on the map until the player has beaten it; others still see it") {
    const FakeClock clock(MORNING);
    Game game;
    Player& player = game.server.player;
    MeetRarities(game, MORNING);
    const size_t count = GetRarities().size();
    game.TapAt("TopBtnsHideBtn");
    game.Wait(0.2f);
    game.TapText("HUD_HOME");  // the creature isn't shown in the player's home, and is there again afterwards
    game.TapText("HOMELAND_GO");
    Reach(game, [&] { return game.ShowsText("HOMELAND_HUD_RETURN") && GetRarities().empty(); });
    game.TapText("HOMELAND_HUD_RETURN");
    Reach(game, [&] { return GetRarities().size() == count; });

    // A player who is led past it isn't drawn into its fight, or they would keep walking during the fight.
    const TilePos at = PixelSceneDataMgr::GetTileRowCol(GetRarities()[0]->GetObject().GetPosition());
    CHECK(Hero().MoveToTarget(at.row, at.col));
    WaitUntilIdle(game);
    CHECK(Hero().GetCurrRow() == at.row && Hero().GetCurrCol() == at.col && !player.Get<Battles>().now.opponent);

    // The player stops walking when a fight begins, or the NPC they are led to would talk over its result.
    CHECK(Hero().SeekNpc(Named::XIAO_MAN));
    Messenger::Broadcast(XwMacro::ON_CLICK_TARGET, GetRarities()[0]->GetObject());
    game.TapText("CONFIRM");
    Reach(game, [] { return bool(XwBattleEntityManager::m_self); });
    Reach(game, [] { return bool(XwBattleDataMgr::GetEnemyPlayerEntity()->m_currCharacterEntity); });
    // It doesn't come out of a bell.
    CHECK_EQ(XwBattleDataMgr::GetEnemyPlayerEntity()->m_currCharacterEntity->m_mastersName, "");
    game.Wait(0.7f);
    CHECK(!game.Visible("Bell"));
    XwBattleDataMgr::m_staIsAutoPlay = true;
    Reach(game, [&] { return game.ShowsText("BATTLE_RS_BACK"); });
    CHECK(game.ShowsText("BATTLE_RS_MYTHICAL"));
    game.TapText("BATTLE_RS_BACK");
    Reach(game, [] { return !XwBattleEntityManager::m_self; });
    Reach(game, [&] { return GetRarities().size() == count - 1; });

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

TEST("Creatures in the town show a new form and the player's new name, and vanish if they leave or join the team") {
    Game game;
    Player& player = game.server.player;
    for (int i = 0; i < 3; ++i)
        player.cards.push_back(MakeCreature(game.server, SpeciesId(Named::LEAFWRAP + 10 * i), 5));
    const std::string first = std::to_string(player.cards[0].id), second = std::to_string(player.cards[1].id);
    const CreatureId third = player.cards[2].id;
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = first + ",0,0,0,0,0"}};
    player.Get<World>() = {.area = Named::TOWN};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const auto count = [&] {
        game.Settle();
        game.Wait(1.5f);
        return Engine::FindAll<XwPatrolNpc>(false).size();
    };
    CHECK_EQ(count(), 2U);
    const auto figure = Engine::FindAll<XwPatrolNpc>(false)[0]->GetObject().FindDeep("SpriteCube")->Get<KitQuad>();
    HttpMgr::HttpCmdRequest(ResetNameCS{.resetName = "核桃"});
    CHECK_EQ(count(), 2U);
    CHECK(game.Shows(Text("PATROL_NAME", "核桃")) && !game.Shows(Text("PATROL_NAME", "阿麦")));
    const ImagePtr before = figure->GetTexture();
    for (Card& card : player.cards) card.cardId = SpeciesId(card.cardId + 1);  // evolves
    player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = player.cards});
    game.Poll();
    CHECK_EQ(count(), 2U);
    CHECK(figure->GetTexture() != before);
    HttpMgr::HttpCmdRequest(FragmentConvertCS{.cardPIds = {third}});  // sends it home
    CHECK_EQ(count(), 1U);
    HttpMgr::HttpCmdRequest(
        UpdateFormationCS{.formations = {{.type = TeamType::E_TYPE_PVE, .info = first + "," + second + ",0,0,0,0"}}});
    CHECK_EQ(count(), 0U);
}

TEST("Creatures outside the team never stop on an NPC, nor behind a statue") {
    Game game;
    Player& player = game.server.player;
    player.info.level = 20;
    for (int i = 0; i < 4; ++i) player.cards.push_back(MakeCreature(game.server, Named::LEAFWRAP, 5));
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id) + ",0,0,0,0,0"}};
    for (const int area : {Named::TOWN, Named::FERRY}) {
        player.Get<World>() = {.area = area};
        game.LogIn();
        game.Wait(3);
        game.Settle();
        std::vector<TilePos> taken;
        for (const auto& npc : PixelSceneDataMgr::Instance->m_currNpcList)
            taken.push_back(PixelSceneDataMgr::GetTileRowCol(npc->GetBasePosition()));
        for (const auto& statue : Engine::FindAll<XwStatueController>(false))
            for (const int up : {0, 1}) taken.push_back({statue->GetCurrRow() - up, statue->GetCurrCol()});
        for (int i = 0; i < 100; ++i) {
            XwPatrolNpc::Populate();
            game.Frames();
            const auto creatures = Engine::FindAll<XwPatrolNpc>(false);
            CHECK_EQ(creatures.size(), 3U);
            for (const auto& one : creatures)
                CHECK(!std::ranges::count(taken, TilePos{one->GetCurrRow(), one->GetCurrCol()}), area);
        }
    }
}
