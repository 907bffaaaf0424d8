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
#include "XwCharacterDataMgr.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMgr.h"
#include "XwMainPlayerController.h"
#include "XwPhantomTowerWindow.h"
#include "XwTeamLists.h"
#include "XwTreasure.h"
#include "XwUISystem.h"
#include "scene_npcs_creatures.h"
#include "team_dungeon.h"
#include "treasure_exploration.h"

namespace {

constexpr int VALLEY = 110600800, TOWN = 110600001;

struct Trial : Fighter {
    explicit Trial(std::initializer_list<int> formations, int level = 60) : Fighter(formations, level) {}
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
    game.FightItOut();
    game.Wait(1), game.Settle();
    CHECK_EQ(game.player.CountItem(KEY), keys - 1);
    game.TapText("TRIAL_TAKE");
    game.SeeText("TRIAL_GO");
}

TEST("Champions and those who climb keep their wounds, on the stairs as in the window of the tower") {
    constexpr int FIRST = 110390001, SELLER = 119800002;
    using Expedition = XwChampionLoadMgr;
    const auto own = [] {
        int sum = 0;
        for (const CardPtr& card : Expedition::cardList) sum += card->hp;
        return sum;
    };
    const auto others = [] {
        int sum = 0;
        for (const Card& card : Expedition::mChampionTarget.defCards) sum += card.hp;
        return sum;
    };
    Trial game({1}, 28);
    XwPhantomTowerWindow::Create();
    game.Settle();
    int passed = 0;
    for (bool isWon = true; isWon && passed < 6;) {
        const int before = own(), strong = others();
        game.TapText("TOWER_FIGHT");
        game.FightItOut();
        game.Wait(1), game.Settle();
        CHECK(own() < before);
        isWon = Expedition::m_info.lastPassId > passed;
        if (isWon) ++passed;
        else CHECK(others() < strong);
    }
    CHECK(passed > 0 && Expedition::IsAllPetIsDeath());
    CHECK_EQ(game.player.cards[0].hp, MaxHealth(game.player.cards[0]));  // at home all are well
    game.TapText("TOWER_FIGHT");
    game.SeeText("CHAMPION_ALLPET_DEATH");
    game.Tap(Text("TOWER_FLOOR", 1, "练脚的阿豆"));
    game.TapText("TOWER_BOX");
    game.SeeText("TOWER_BEATEN");

    // The same on the map: the first one lets him pass, and a chest lies behind him.
    game.TapText("TOWER_WALK");
    game.Wait(6), game.Settle();
    Hero().SeekNpc(FIRST);
    UntilSomebodyTalks(game);
    Listen(game);
    Hero().MoveToTarget(105, 19, {});
    game.Reaches([&] { return game.server.Count(ProtocolId::E_CHAMPION_REWARD_GET_2504) > 0; }, 30);
    game.Wait(3), game.Settle();
    CHECK_EQ(Expedition::m_info.rewardStatus[0], 1);
    Hero().SeekNpc(SELLER);  // he shows himself to those who have climbed
    UntilSomebodyTalks(game);
    Listen(game);
    game.SeeText("CHAMPION_MYSTICAL_TITLE");
    game.TapAt("CloseButton");

    // All that again, once a day.
    game.TapText("CHAMPION_RESET_TITLE");
    game.TapText("CONFIRM");
    game.Wait(6), game.Settle();
    CHECK_EQ(Expedition::m_info.lastPassId, 0);
    CHECK(own() > 0);
    game.TapText("CHAMPION_RESET_TITLE");
    CHECK(game.Shows(Text("CHAMPION_RESET_OVER")));
}

TEST("At the foot of the stairs somebody lights a lamp, which makes creatures faster") {
    constexpr int KEEPER = 110390102, OIL = 800;
    Trial game({1});
    game.player.Get<World>() = {.area = 110001098, .column = 14, .row = 118};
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

TEST("In the catching zone the player's team meets whom the grass hides, and is paid in the zone's way") {
    constexpr int ZONE = 110600096, GRASS = 961;
    Trial game({1});
    SafariWin::Create();
    game.TapText("CONFIRM");
    game.Reaches([&] { return game.player.Get<World>().area == ZONE; }, 20);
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
    game.FightItOut();
    CHECK_EQ(game.server.Count(ProtocolId::E_TREASURE_MSG_252055), 1);
    CHECK(game.player.CountItem(Player::GOLD) > gold);
    CHECK_EQ(TreasureHunt::GetCurrTreasurePointId(), 0);
}
