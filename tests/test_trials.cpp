// Fights against the game's own people and beasts, from the window or the place where they begin to what they bring.
#include "Battles.h"
#include "Fighter.h"
#include "MythicalAnimalTrial.h"
#include "ProtocolId.h"
#include "SafariWin.h"
#include "TreasureHunt.h"
#include "Walks.h"
#include "World.h"
#include "XwActivityMgr.h"
#include "XwBattleManager.h"
#include "XwChampionLoadMgr.h"
#include "XwCharacterBuffer.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEntity.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMgr.h"
#include "XwMainPlayerController.h"
#include "XwTeamLists.h"
#include "XwTreasure.h"
#include "XwUISystem.h"
#include "scene_npcs_creatures.h"
#include "team_dungeon.h"
#include "treasure_exploration.h"

namespace {

constexpr int VALLEY = 110600800, TOWN = 110600001;

struct Trial : Fighter {
    explicit Trial(std::initializer_list<int> formations) : Fighter(formations, 60) {}
    static bool InBattle() { return XwBattleEntityManager::m_self || XwRoyalPvpEntityMgr::m_self; }
    // Until the battle is over and the player back where he was.
    void FightItOut() {
        Reaches([this] { return InBattle(); });
        FightUntil([this] { return ShowsText("BATTLE_RS_BACK") || !InBattle(); });
        if (InBattle()) TapText("BATTLE_RS_BACK");
        Reaches([this] { return !InBattle(); });
    }
};

}  // namespace

TEST("Two set out for the valley, beat who bars the way there, and are told what they have done") {
    Trial game({1, 8});
    XwMakeTeamWin::CreateWin();
    game.Settle();
    game.TapText("TEAM_CREATE");
    game.TapText("CONFIRM");
    game.TapText("TEAM_APPLY_TITLE");
    game.TapText("TEAM_AGREE");
    game.TapText("TEAM_BEGIN_ADVENTURE");
    game.Reaches([] { return XwDupMgr::IsIn(); }, 20);
    game.Wait(3);
    const auto bosses = XwCreateTeamPanel::GetBosses(VALLEY);
    for (const XwLocalNpc* boss : bosses) {
        game.Tap(boss->m_name);
        UntilSomebodyTalks(game);
        Listen(game);
        game.Reaches([] { return Trial::InBattle(); });
        CHECK_EQ(XwBattleDataMgr::m_currInstanceInfo.m_pvePlayerList.size(), 2u);  // his company fights, too
        game.FightItOut();

        UntilSomebodyTalks(game);
        Listen(game);
        game.Wait(5), game.Settle();
    }
    CHECK_EQ(game.server.Count(ProtocolId::E_DUP_BoxReward_251056), int(bosses.size()));  // each has left a chest
    game.TapText("DUNGEON_LEAVE");
    game.SeeText("DUNGEON_DONE");
    game.Reaches([] { return !XwDupMgr::IsIn(); }, 30);
    CHECK_EQ(game.player.Get<World>().area, TOWN);
}

TEST("The valley's window sends the player straight into the fight, and goes on to the next one") {
    Trial game({1, 8});
    XwCreateTeamPanel::CreateWin();
    game.Settle();
    game.TapText("DUNGEON_FIGHT");
    game.FightItOut();
    game.Wait(1), game.Settle();
    game.TapText("DUNGEON_FIGHT");
    CHECK_EQ(game.server.Last<DoubleZoneChallengeCS>().id, XwCreateTeamPanel::GetBosses(VALLEY)[1]->m_id);
}

TEST("Behind the old door an enemy is beaten, and what lies there is taken once") {
    constexpr int KEY = 110000012;
    Trial game({1, 10});
    game.player.AddItem({.itemId = KEY, .itemCount = 2});
    game.LogIn(), game.Wait(3), game.Settle();
    const int keys = game.player.CountItem(KEY);
    MythicalAnimalTrial::CreatWindow();
    game.Settle();
    game.TapText("TRIAL_GO");
    game.TapText("CONFIRM");
    game.Reaches([&] { return game.InBattle(); });
    using Camp = XwCharacterEntity::CampType;
    for (const bool isBoss : {true, false})  // it can't be put to sleep
        CHECK_EQ(
            XwBattleDataMgr::IsImmuneBuff(XwCharacterBuffer::BuffType::Sleep, isBoss ? Camp::E_ENEMY : Camp::E_PLAYER),
            isBoss);
    game.FightItOut();
    game.Wait(1), game.Settle();
    CHECK_EQ(game.player.CountItem(KEY), keys - 1);
    game.TapText("TRIAL_TAKE");
    game.SeeText("TRIAL_GO");
}

TEST("On the stairs the lowest champion is beaten, and the next one waits") {
    constexpr int STAIRS = 110001098, LOWEST = 110390001;
    Trial game({1});
    game.player.Get<World>() = {.area = STAIRS, .column = 14, .row = 46};
    game.LogIn(), game.Wait(4), game.Settle();
    Hero().SeekNpc(LOWEST);
    UntilSomebodyTalks(game);
    Listen(game);
    game.FightItOut();
    UntilSomebodyTalks(game);
    Listen(game);
    game.Wait(2), game.Settle();
    CHECK_EQ(game.player.Get<Battles>().wins[LOWEST], 1);
    CHECK_EQ(XwChampionLoadMgr::mChampionTarget.playerId, LOWEST + 1);
}

TEST("At the foot of the stairs somebody lights a lamp, which makes creatures faster, and somebody sells") {
    constexpr int SELLER = 110390101, KEEPER = 110390102, OIL = 800;
    Trial game({1});
    game.player.Get<World>() = {.area = 110001098, .column = 14, .row = 46};
    game.LogIn(), game.Wait(4), game.Settle();
    game.player.AddItem({.itemId = Player::GOLD, .itemCount = OIL});
    const int gold = game.player.CountItem(Player::GOLD);
    const auto speed = [&] { return XwCharacterDataMgr::GetPbCard(game.player.cards[0].id)->speedAdd; };
    const float before = speed();
    Hero().SeekNpc(KEEPER);
    UntilSomebodyTalks(game);
    Listen(game);
    game.TapText("LIGHTTOWER_LAMP_3");
    game.TapText("LIGHTTOWER_PUT");
    game.SeeText("LIGHTTOWER_BURNS");
    CHECK_EQ(game.player.CountItem(Player::GOLD), gold - OIL);
    CHECK(speed() > before);
    game.TapAt("CloseButton");
    Hero().SeekNpc(SELLER);
    UntilSomebodyTalks(game);
    Listen(game);
    game.SeeText("CHAMPION_MYSTICAL_TITLE");
}

TEST("A master who is at home is fought from the window, and the day counts it") {
    Trial game({1});
    game.Open("XwFourkings");
    const auto& raid = XwUISystem::Mgr<XwActivityMgr>().m_DragonDate1;
    game.TapText("RAID_GO");
    game.FightItOut();
    game.Wait(1), game.Settle();
    CHECK_EQ(raid.battleNum, 1);
}

TEST("In the catching zone, which wants a ticket, the player's team meets whom the grass hides") {
    constexpr int ZONE = 110600096, GRASS = 961, TICKET = 101700014;
    Trial game({1});
    game.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 20});
    SafariWin::Create();
    game.TapAt("Confirm");  // he has none; with one he is asked whether he goes in
    CHECK_EQ(game.player.CountItem(TICKET), 1);
    game.TapText("CONFIRM");
    game.Reaches([&] { return game.player.Get<World>().area == ZONE; }, 20);
    CHECK_EQ(game.player.CountItem(TICKET), 0);
    game.Wait(4), game.Settle();
    const int tired = game.player.CountItem(Player::TIRED);
    XwBattleManager::OnTriggerVN(GRASS);
    game.FightItOut();
    CHECK_EQ(game.server.Count(ProtocolId::E_BATTLE_SAFARI_RESULT_251211), 1);
    CHECK_EQ(game.player.CountItem(Player::TIRED), tired);
}

TEST("A bean leads to somebody who was asleep in the ground, and he is fought") {
    constexpr int BEAN = 110000001, SLOPE = 110600003;
    Trial game({1});
    game.player.AddItem({.itemId = BEAN, .itemCount = 1});
    game.player.Get<World>() = {.area = SLOPE, .column = 9, .row = 29};
    game.LogIn(), game.Wait(3), game.Settle();
    XwTreasure::CreatWindow();
    game.Settle();
    game.server.NextReply(UseTreasureInfoSC{.eventId = 2, .treasurePointPosId = 105},
                          ProtocolId::E_TREASURE_MSG_252051);
    game.TapAt("XwItemIcon(Clone)");
    game.TapText("TREASURE_GO");
    UntilHeStands(game);
    CHECK(Hero().SeekTreasureArea(true));
    UntilHeStands(game);
    game.server.NextReply(TreasureEventSC{}, ProtocolId::E_TREASURE_MSG_252054);
    BeginBattle(game.player, ProtocolId::E_TREASURE_MSG_252054, 105);
    const int gold = game.player.CountItem(Player::GOLD);
    game.TapText("HUD_DO_5");
    for (int i = 0; i < 60 && !game.ShowsText("HUNT_FIGHT_IT"); ++i) game.Wait(0.1f), game.Settle();
    game.TapText("HUNT_FIGHT_IT");
    game.FightItOut();
    CHECK_EQ(game.server.Count(ProtocolId::E_TREASURE_MSG_252055), 1);
    CHECK(game.player.CountItem(Player::GOLD) > gold);
    CHECK_EQ(TreasureHunt::GetCurrTreasurePointId(), 0);
}
