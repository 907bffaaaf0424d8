// Fights against NPCs and wild creatures: from the window or place where they begin to their rewards.
#include "Battles.h"
#include "Bots.h"
#include "Buying.h"
#include "CreatureFigure.h"
#include "Creatures.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Fighter.h"
#include "FindBeast.h"
#include "GameTimeMgr.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitCamera.h"
#include "KitScroll.h"
#include "KitSprite.h"
#include "Limits.h"
#include "MythicalAnimalTrial.h"
#include "NpcType.h"
#include "OpenUIStyle.h"
#include "ProtocolId.h"
#include "Pvp.h"
#include "RequestTest.h"
#include "SafariSceneMgr.h"
#include "SafariWin.h"
#include "Tables.h"
#include "Tasks.h"
#include "TestClient.h"
#include "Touch.h"
#include "Travel.h"
#include "TreasureHunt.h"
#include "Trips.h"
#include "World.h"
#include "Wounds.h"
#include "XwActivityMgr.h"
#include "XwBattleManager.h"
#include "XwChampionChest.h"
#include "XwChampionLoadMgr.h"
#include "XwCharacterBuffer.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEntity.h"
#include "XwComeResourceWindow.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMgr.h"
#include "XwFieldStatePanel.h"
#include "XwInscenseWin.h"
#include "XwInstanceDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwPersonalityDataMgr.h"
#include "XwPhantomTowerWindow.h"
#include "XwPlayer.h"
#include "XwPvePrePareWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTeamLists.h"
#include "XwTeamsData.h"
#include "XwTreasure.h"
#include "XwTreasureShop.h"
#include "XwUIChooseCardItem.h"
#include "XwUIDataMgr.h"
#include "XwUISystem.h"
#include "catching_zone.h"
#include "four_master_tables.h"
#include "long_stairs.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "named_stairs.h"
#include "npc_tables.h"
#include "old_door.h"
#include "old_door_tables.h"
#include "personality_root.h"
#include "pets_root.h"
#include "property_root.h"
#include "scene_players.h"
#include "scene_root.h"
#include "treasure_hunt.h"
#include "valley_for_two.h"

namespace {

struct Trial : Fighter {
    explicit Trial(std::initializer_list<int> formations, int level = 60) : Fighter(formations, level) {}
};

// The health of the creatures that the main screen shows.
std::vector<int> GetShownHealth() {
    std::vector<int> health;
    for (const auto& item : XwFieldStatePanel::GetInstance()->GetObject().GetAllBelow<XwUIChooseCardItem>())
        if (item->GetCardInfo()) health.push_back(item->GetCardInfo()->hp);
    return health;
}
// Drags the first of these creatures behind the others.
void MoveFirstToEnd(Game& game) {
    const auto first = XwFieldStatePanel::GetInstance()->GetObject().GetBelow<XwUIChooseCardItem>();
    KitBox& box = KitBox::On(first->GetObject());
    box.StartDrag();
    box.Drag({500, 0});
    box.EndDrag();
    game.Settle();
}

}  // namespace

TEST("The valley for two can be played from forming a team to beating all bosses and leaving") {
    Trial game({1, 8});
    XwMakeTeamWin::CreateWin();
    game.Settle();
    game.TapText("TEAM_CREATE");
    game.TapText("CONFIRM");
    game.TapText("TEAM_APPLY_TITLE");
    game.TapText("TEAM_AGREE");
    game.TapText("TEAM_BEGIN_ADVENTURE");
    game.TapText("DUP_BTN_ENTER");
    game.WaitFor([] { return XwDupMgr::IsIn(); }, 20);
    game.Wait(3);
    CHECK(!game.Visible("PetMeetComPanel"));  // its place is taken by the valley's own buttons
    auto bosses = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO);
    for (const XwLocalNpc& npc : XwSceneDataMgr::GetAllLocalNpcInfo())  // the optional ones, which no list contains
        if (npc.m_type == NpcType::NpcType_DupRareBoss || npc.m_type == NpcType::NpcType_DupMonster)
            bosses.push_back(&npc);
    for (const XwLocalNpc* boss : bosses) {
        if (boss->m_type == NpcType::NpcType_DupBoss) game.Tap(boss->m_name);
        else XwDupMgr::GetInstance()->GoTo(boss->m_id);
        WaitForDialogue(game);
        FinishDialogue(game);
        game.WaitFor([] { return Trial::InBattle(); });
        CHECK_EQ(XwBattleDataMgr::m_currInstanceInfo.m_pvePlayerList.size(), 2u);  // the teammate fights, too
        game.FightToTheEnd();

        WaitForDialogue(game);
        CHECK(!game.ShowsText("DUP_BOSS_ALL_KILL_TIP"));  // the player is reading the dialogue
        FinishDialogue(game);
        game.Wait(1);
        const bool areAllBeaten = game.Shows(Text("DUP_READY_KILL_BOSS", "3/3"));
        CHECK_EQ(game.ShowsText("DUP_BOSS_ALL_KILL_TIP"), areAllBeaten && boss->m_type != NpcType::NpcType_DupMonster);
        game.Wait(4);
        game.Settle();
    }
    CHECK_EQ(game.server.Count(DoubleZoneFinishBoxRewardCS::MESSAGE), int(bosses.size()) - 1);  // one leaves no chest
    game.TapText("DUNGEON_LEAVE");
    game.ExpectTextShown("DUNGEON_DONE");
    game.WaitFor([] { return !XwDupMgr::IsIn(); }, 30);
    CHECK_EQ(game.player.Get<World>().area, Named::TOWN);
}

TEST("The valley's window starts the fight at once, and selects the next boss after a win") {
    Trial game({1, 8});
    XwCreateTeamPanel::CreateWin();
    game.Settle();
    game.TapText("DUNGEON_FIGHT");
    game.FightToTheEnd();
    game.Wait(1);
    game.Settle();
    game.TapText("DUNGEON_FIGHT");
    CHECK_EQ(game.server.Last<DoubleZoneChallengeCS>().id,
             XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO)[1]->m_id);
}

TEST("The result of a fight in the valley is above an empty field, and stays while another window covers it") {
    Trial game({1, 8});
    XwCreateTeamPanel::CreateWin();
    game.Settle();
    game.TapText("DUNGEON_FIGHT");
    game.FightUntil([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    for (const auto& figure : Engine::FindAll<CreatureFigure>(false)) CHECK(!IsActive(figure->m_avatar));
    XwPlayer::Instance->m_announcedLv = 1;
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_LEVEL_UP);
    game.Wait(10);
    game.TapAt("TeamUpgrade_UI Root(Clone)/*/*/Cover");
    game.Wait(3);
    CHECK(game.InBattle());
    game.Wait(4);
    CHECK(!game.InBattle());
}

TEST("The valley's window offers the difficulty of the last fight, with the level that suits it") {
    Trial game({1, 8});
    game.player.Get<Valley>() = {.diff = 3, .maxDifficulty = 4};
    XwCreateTeamPanel::CreateWin();
    game.Settle();
    game.ExpectShown(Text("DUNGEON_GOOD_LEVEL", 33));
    game.TapText("DUP_PATTERN_STR_3");
    game.TapText("DUP_PATTERN_STR_4");  // the difficulty isn't locked
    game.TapText("DUNGEON_LINE_UP");
    game.TapAt("XwEnterGameUI/CloseButton");
    game.Settle();
    game.ExpectShown(Text("DUNGEON_GOOD_LEVEL", 46));
}

TEST("A quick run through the valley shows its rewards once") {
    Trial game({1, 8});
    game.player.Get<Valley>().maxDifficulty = 2;
    XwCreateTeamPanel::CreateWin();
    game.Settle();
    game.TapText("DUNGEON_RAID");
    CHECK(Engine::FindOne<XwInfluenceSweepPopup>() && !IsActive(Engine::FindOne<XwComeResourceWindow>()));
}

TEST("Behind the old door, ten beaten floors bring a reward, and a better key leads further down") {
    Trial game({1, 10});
    game.player.AddItem({.itemId = Named::OLD_KEY, .itemCount = 2});
    game.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const int keys = game.player.CountItem(Named::OLD_KEY), dew = game.player.CountItem(Player::CRYSTAL);
    const auto beatThem = [&] {
        game.TapText("TRIAL_GO");
        game.TapText("CONFIRM");
        game.WaitFor([&] { return game.InBattle(); });
        using Camp = XwCharacterEntity::CampType;
        for (const bool isBoss : {true, false})  // the opponents can't be put to sleep
            CHECK_EQ(XwBattleDataMgr::IsImmuneBuff(XwCharacterBuffer::BuffType::Sleep,
                                                   isBoss ? Camp::E_ENEMY : Camp::E_PLAYER),
                     isBoss);
        game.FightToTheEnd();
        game.Wait(1);
        game.Settle();
        const int gold = game.player.CountItem(Player::GOLD);
        game.TapText("TRIAL_TAKE");
        game.TapText("TRIAL_TAKE_ITEMS");
        game.ExpectTextShown("TRIAL_GO");
        CHECK(game.player.CountItem(Player::GOLD) > gold);
    };
    MythicalAnimalTrial::CreatWindow();
    game.Settle();
    game.TapText("TRIAL_RAISE");
    CHECK(game.Shows(Text("TRIAL_RAISE_TOO_DEEP", 10, 0)));  // a better key needs the first ten floors
    beatThem();
    game.TapText("TRIAL_RAISE");
    game.TapAt("RaiseBtn");
    game.TapText("CONFIRM");
    CHECK_EQ(game.player.CountItem(Named::OLD_KEY), keys - 2);
    CHECK_EQ(game.player.CountItem(Named::BETTER_KEY), 1);
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), dew - 10);
    beatThem();
    CHECK_EQ(game.server.Last<DogzTrialStartBattleCS>().itemId, Named::BETTER_KEY);
    CHECK(game.Shows(Text("TRIAL_FLOOR", 20)));
}

TEST("Behind the old door, enemies have the levels that the window shows; the deepest are strong and varied") {
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    float before = 0;
    for (const int grade : {7, 8, 9, 10}) {
        const int key =
            FindRow(GetTable<XwPropertyInfo>("Property").m_KeyUpgradeList, &XwKeyUpgradeData::m_keyGrade, grade)
                ->m_keyId;
        server.player.AddItem({.itemId = key, .itemCount = 1});
        const auto enemies = Read<DogzTrialStartBattleSC>(client.Ask(DogzTrialStartBattleCS{.itemId = key}),
                                                          DogzTrialStartBattleCS::MESSAGE)
                                 .enemy;
        CHECK_EQ(enemies.back().level, grade * Limits::FLOORS_PER_DOOR_KEY + Limits::DOOR_LEVELS_ABOVE_FLOOR);
        CHECK(enemies.back().dogzTrialFloor > before, grade);
        before = enemies.back().dogzTrialFloor;
        std::set<int> species;
        for (const Enemy& enemy : enemies) species.insert(enemy.petId);
        CHECK(grade < 9 || species.size() == enemies.size(), grade, species.size());
    }
}

TEST("Creatures behind the old door have evolved as far as their floor's level allows") {
    RequestTest asker;
    asker.Ask(DogzTrialInfoCS{});
    int met = 0;
    for (const EnemyMap& part : asker.Get<DogzTrialInfoSC>(DogzTrialInfoCS::MESSAGE).enemys)
        for (const SpeciesId species : part.petId) {
            CHECK_EQ(GrownForm(species, (part.floor - 1) * Limits::FLOORS_PER_DOOR_KEY), species, part.floor);
            ++met;
        }
    CHECK(met > Limits::FLOORS_PER_DOOR_KEY);
}

TEST("On the long stairs, both sides keep their wounds, on the map as in the tower's window") {
    constexpr int FIRST = 110390001, TRADER = Named::A_CHENG;
    using Expedition = XwChampionLoadMgr;
    const auto own = [] {
        int sum = 0;
        for (const CardPtr& card : Expedition::GetLineUp()) sum += card->hp;
        return sum;
    };
    const auto others = [] {
        int sum = 0;
        for (const Card& card : Expedition::mChampionTarget.defCards) sum += card.hp;
        return sum;
    };
    const auto leftInFight = [](Game& game) {
        int sum = 0;
        for (const Card& card : game.server.Last<EndChampionBattleCS>().enemyPetState) sum += card.hp;
        return sum;
    };
    Trial game({1}, 34);  // strong enough for the first champion, too weak for all fifteen
    game.server.NextError("歇着呢。", GetChampionInfoCS::MESSAGE);
    XwPhantomTowerWindow::Create();
    game.Settle();
    CHECK(!game.ShowsText("TOWER_FIGHT"));  // the opponent is unknown
    game.TapAt("CloseButton");
    XwPhantomTowerWindow::Create();
    game.Settle();
    game.TapText("CHAMPION_RESET_TITLE");
    game.ExpectTextShown("CHAMPION_RESET_NOTHING");
    game.Wait(5);  // the message fades
    HttpMgr::HttpCmdWaitingRequest(ResetChampionCS{});
    game.Settle();
    game.ExpectShown("还站在第一级呢，不用重来。");  // so the daily reset isn't used up
    int passed = 0;
    for (bool isWon = true; isWon && passed < 15;) {
        const int before = own();
        game.TapText("TOWER_FIGHT");
        game.FightToTheEnd();
        game.Wait(1);
        game.Settle();
        CHECK(own() < before);
        isWon = Expedition::m_info.lastPassId > passed;
        if (isWon) ++passed;
        else CHECK_EQ(others(), leftInFight(game));
    }
    CHECK(passed > 0 && Expedition::IsAllPetIsDeath());
    CHECK_EQ(game.player.cards[0].hp, MaxHealth(game.player.cards[0]));  // wounds count only on the stairs
    game.TapText("TOWER_FIGHT");
    game.ExpectTextShown("CHAMPION_ALLPET_DEATH");
    game.Tap(Text("TOWER_FLOOR", 1, "练脚的阿豆"));
    game.TapText("TOWER_BOX");
    game.ExpectTextShown("TOWER_BEATEN");

    // The same on the map: the beaten champion lets the player pass, and there is a chest behind.
    game.server.edit = [](Frames::Record& record) {  // other servers send ids of players, not of the NPCs
        if (record.msgId != GetChampionInfoCS::MESSAGE) return;
        auto info = rec::Decode<GetChampionInfoSC>(record.body);
        for (ChampionTarget& target : info.tartgets->targets) target.playerId -= 100000000;
        record.body = rec::Encode(info);
    };
    game.TapText("TOWER_WALK");
    game.Wait(6);
    game.Settle();
    CHECK_EQ(GetShownHealth(), std::vector<int>(Expedition::GetLineUp().size()));  // all have fainted
    XwPhantomTowerWindow::Create();
    game.Settle();
    game.TapText("TOWER_WALK");  // doesn't lead back to the foot of the stairs
    game.Settle();
    CHECK_EQ(game.server.Count(EnterSceneCS::MESSAGE), 1);
    TalkTo(game, FIRST);
    Hero().MoveToTarget(105, 19, {});
    game.WaitFor([&] { return game.server.Count(GetChampionChestsCS::MESSAGE) > 0; }, 30);
    game.Wait(3);
    game.Settle();
    CHECK_EQ(Expedition::m_info.rewardStatus[0], 1);
    TalkTo(game, TRADER);  // this trader appears only after some wins
    game.ExpectTextShown("CHAMPION_MYSTICAL_TITLE");
    game.TapAt("CloseButton");

    // Starts over, which is possible once a day.
    game.TapText("CHAMPION_RESET_TITLE");
    game.TapText("CONFIRM");
    game.Wait(6);
    game.Settle();
    CHECK_EQ(Expedition::m_info.lastPassId, 0);
    CHECK(own() > 0);
    CHECK_EQ(GetShownHealth().at(0), Expedition::GetLineUp().at(0)->hp);
    const CreatureId first = Expedition::GetLineUp().at(0)->id;
    MoveFirstToEnd(game);  // the main team, as there is no line-up for the stairs yet
    CHECK_EQ(Expedition::GetLineUp().back()->id, first);
    game.server.Withhold(GetFormationsSC::MESSAGE);  // some servers only send the reply with the new line-up
    Messenger::Broadcast(XwMacro::CAST_GOGAME_VlANE_FORMATION, game.lineUp);
    game.Settle();
    MoveFirstToEnd(game);
    CHECK_EQ(Expedition::GetLineUp().back()->id, first);
    game.TapText("CHAMPION_RESET_TITLE");
    CHECK(game.Shows(Text("CHAMPION_RESET_OVER")));
    CHECK(Engine::FindOne<XwChampionChest>());
    game.TapText("CHAMPION_LEAVE");
    game.Wait(6);
    game.Settle();
    CHECK(!Engine::FindOne<XwChampionChest>());
}

TEST("Leaving a fight against a champion counts as a defeat, and both sides keep their wounds") {
    Trial game({1}, 34);
    XwPhantomTowerWindow::Create();
    game.Settle();
    game.TapText("TOWER_FIGHT");
    game.WaitFor([] {  // until a creature is hurt
        using Camp = XwCharacterEntity::CampType;
        bool isHurt = false;
        for (const int side : {Camp::E_PLAYER, Camp::E_ENEMY})
            for (const auto& who : XwBattleDataMgr::GetInBattleEntityList(side))
                isHurt = isHurt || who->GetCurrHp() < who->GetDefaultHp();
        XwBattleDataMgr::m_staIsAutoPlay = !isHurt;
        return isHurt && XwBattleEntityManager::m_self && XwBattleEntityManager::m_self->m_isInSelectingSkill;
    });
    game.Wait(2);
    game.TapAt("Pause");
    game.TapText("BATTLE_LEAVE");
    game.TapText("CONFIRM");
    game.WaitFor([] { return !Trial::InBattle(); });
    game.ExpectTextShown("TOWER_FIGHT");
    game.WaitFor([] {  // also if a reply from before the fight arrives late
        const auto isHurt = [](const Card& card) { return card.hp < MaxHealth(card); };
        return std::ranges::any_of(XwChampionLoadMgr::m_info.alivePet, isHurt) ||
               std::ranges::any_of(XwChampionLoadMgr::mChampionTarget.defCards, isHurt);
    });
}

TEST("A great move that a creature learns while it is wounded is unused") {
    Card creature{.id = 1, .hp = 20};
    rec::List<Card> wounded;
    StoreWounds(wounded, {{.id = 1, .hp = 5}}, {creature});
    creature.zSkillGrade = creature.zSkillPP = 1;
    const Card learned = creature;
    ApplyWounds(creature, wounded);
    CHECK_EQ(creature.zSkillPP, 1);
    CHECK_EQ(creature.hp, 5);
    StoreWounds(wounded, {{.id = 1, .hp = 4}}, {learned});  // a fight with a copy that doesn't know the move yet
    creature = learned;
    ApplyWounds(creature, wounded);
    CHECK_EQ(creature.zSkillPP, 1);
}

TEST("The display of the long stairs is hidden during fights there, and while a creature shows its animations") {
    Trial game({1}, 34);
    XwPhantomTowerWindow::Create();
    game.Settle();
    game.TapText("TOWER_WALK");
    game.Wait(6);
    game.Settle();
    const auto board = Engine::FindOne<XwChampionLoadMgr>()->GetObject().GetBelow<KitCamera>(true);
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_MOVES, Named::LEAFWRAP);
    game.Frames();
    CHECK(!board->IsEnabled());
    Keys::Press("Escape");
    game.Frames();
    CHECK(board->IsEnabled());
    XwPhantomTowerWindow::Create();
    game.Settle();
    game.TapText("TOWER_FIGHT");
    game.WaitFor([] { return Trial::InBattle(); });
    CHECK(!board->IsEnabled());
    game.FightToTheEnd();
    game.Wait(1);
    game.Settle();
    CHECK(board->IsEnabled());
}

TEST("At the foot of the long stairs, a burning lamp makes creatures faster") {
    constexpr int KEEPER = 110390102, OIL = 800;
    Trial game({1});
    game.player.Get<World>() = {.area = Named::LONG_STAIRS, .column = 14, .row = 118};
    game.player.AddItem({.itemId = Player::GOLD, .itemCount = OIL});
    game.LogIn();
    game.Wait(4);
    game.Settle();
    const int gold = game.player.CountItem(Player::GOLD);
    const auto speed = [&] { return XwCharacterDataMgr::GetPbCard(game.player.cards[0].id)->speedAdd; };
    const float before = speed();
    TalkTo(game, KEEPER);
    game.TapText("LIGHTTOWER_LAMP_3");
    game.TapText("LIGHTTOWER_PUT");
    game.ExpectTextShown("LIGHTTOWER_BURNS");
    CHECK_EQ(game.player.CountItem(Player::GOLD), gold - OIL);
    CHECK(speed() > before);
}

TEST("The master of the day can be fought from anywhere, up to the daily limit") {
    Trial game({1});
    game.player.Get<World>() = {.area = Named::CATCHING_ZONE};
    game.LogIn();
    game.Wait(4);
    game.Settle();
    game.Open("XwFourkings");
    const auto& raid = XwUISystem::Mgr<XwActivityMgr>().m_DragonDate1;
    game.TapText("RAID_GO");
    game.FightToTheEnd();
    game.Wait(1);
    game.Settle();
    CHECK_EQ(raid.battleNum, 1);
    Keys::Press("Enter");  // pressing Enter doesn't begin another fight
    game.Wait(3);
    CHECK(!game.InBattle());

    const int beaten = game.server.Last<StartLevelCS>().levelId;
    game.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
    while (raid.battleNum < XwActivityMgr::GetRaidTimes()) {
        const int strength = game.player.CountItem(Player::ACTION_POINTS);
        game.player.AddItem({.itemId = Player::ACTION_POINTS, .itemCount = -strength});
        XwPlayer::Instance->m_ap = 0;
        game.TapText("RAID_GO");
        // Without action points, the player isn't asked for dew, as the fight would be refused anyway.
        CHECK(!game.ShowsText("CONFIRM"));
        game.player.AddItem({.itemId = Player::ACTION_POINTS, .itemCount = strength});
        XwPlayer::Instance->m_ap = strength;
        game.TapText("RAID_GO");
        if (game.ShowsText("CONFIRM")) game.TapText("CONFIRM");
        game.FightToTheEnd();
        game.Wait(1);
        game.Settle();
        CHECK(game.server.Last<StartLevelCS>().levelId > beaten);  // the master's next opponent
    }
    game.TapText("RAID_OTHER");  // another master couldn't be fought today either
    game.ExpectTextShown("RAID_OVER");
    HttpMgr::HttpCmdRequest(RefreshQuadrelRaidCS{});
    game.Settle();
    CHECK_EQ(raid.refreshNum, 0);
}

TEST("No ticket for the catching zone is taken if the whole team has fainted") {
    Trial game({1});
    game.player.AddItem({.itemId = Named::ZONE_TICKET, .itemCount = 1});
    for (Card& card : game.player.cards) card.hp = 0;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    SafariWin::Create();
    game.Settle();
    game.TapText("SAFARI_ENTER");
    game.ExpectTextShown("BATTLE_WHOLE_TEAM_IS_DOWN");
    CHECK(!game.ShowsText("SAFARI_GO"));
    game.TapText("RETURN_TO_TOWN");
    CHECK(!game.ShowsText("SAFARI_ENTER"));  // no window covers the town
}

TEST("No ticket for the catching zone is taken if its own team has fainted, but not the main team") {
    Trial game({1});
    game.player.AddItem({.itemId = Named::ZONE_TICKET, .itemCount = 1});
    Card hunter = MakeCreature(game.server, Named::BURRBALL, 50);
    hunter.hp = 0;
    game.player.cards.push_back(hunter);
    game.LogIn();
    game.Wait(3);
    XwTeamsData::Save(TeamType::E_TYPE_SAFARI_TYPE, std::to_string(hunter.id) + ",0,0,0,0,0");
    game.Settle();
    SafariWin::Create();
    game.Settle();
    game.TapText("SAFARI_ENTER");
    game.ExpectTextShown("SAFARI_TEAM_IS_DOWN");
    CHECK(!game.ShowsText("SAFARI_GO"));
}

TEST("The stairs and the catching zone use the main team until the player chooses another") {
    for (const auto& [open, type] : {std::pair(&XwPhantomTowerWindow::Create, TeamType::E_TYPE_CHAMPION),
                                     {&SafariWin::Create, TeamType::E_TYPE_SAFARI_TYPE}}) {
        Trial game({1});
        const Card young = MakeCreature(game.server, Named::BURRBALL, 7);
        game.player.cards.push_back(young);
        for (Formation& team : game.player.formations)
            if (team.type == TeamType::E_TYPE_PVE) team.info = game.lineUp + "," + std::to_string(young.id);
        game.LogIn();
        game.Wait(3);
        game.Settle();
        open();
        game.Settle();
        game.TapText("DUNGEON_LINE_UP");
        const auto before = game.player.GetTeam(type);
        // Other clients don't fall back to the main team in the catching zone, nor let the player choose a team for it.
        if (type == TeamType::E_TYPE_SAFARI_TYPE) CHECK(before == game.player.GetTeam());
        game.TapAt("XwEnterGameUI/CloseButton");
        game.Settle();
        CHECK(game.player.GetTeam(type) == before, type);
        game.TapText("DUNGEON_LINE_UP");
        game.TapAt("LineUpCreature(Clone)/UICharacterReviewSlot");
        game.TapAt("XwEnterGameUI/CloseButton");
        game.Settle();
        CHECK(!game.player.GetTeam(type).empty() && game.player.GetTeam(type) != before, type);
    }
}

TEST("The catching zone's whistle isn't used while all rare creatures are already out") {
    const FakeClock morning(DateTime(2026, 5, 1, 10));
    Trial game({1});
    game.player.AddItem({.itemId = Named::ZONE_WHISTLE, .itemCount = 1});
    game.player.Get<World>() = {.area = Named::CATCHING_ZONE};
    game.LogIn();
    game.Wait(4);
    game.Settle();
    const auto isFlag = [](const Ref<Object>& mark) { return mark->Get<KitSprite>()->GetSpriteName() == "flag"; };
    CHECK_EQ(std::ranges::count_if(game.Find("Mark"), isFlag), 2);  // on the small map
    game.TapText("SAFARI_WHISTLE");
    CHECK(!game.ShowsText("SAFARI_WHISTLE_ASK"));
}

TEST("A creature that evolves in the catching zone fights there in its new form, with its old damage") {
    Trial game({1});
    game.skipsSyncCheck = true;
    game.player.Get<World>() = {.area = Named::CATCHING_ZONE};
    game.player.cards.at(0).cardId = Named::LEAFWRAP;
    game.LogIn();
    game.Wait(4);
    game.Settle();
    const CardPtr copy = XwTeamsData::Instance->m_safariCopies.at(0);
    const auto getDamage = [&] { return XwCharacterDataMgr::GetCharacterAbility(*copy).m_hp - copy->hp; };
    copy->hp -= 1;
    const int damage = getDamage();
    Card& own = *game.player.FindCard(copy->id);
    own.cardId = XwCharacterDataMgr::GetLocalCharacter(Named::LEAFWRAP)->m_superiorId;
    game.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {own}});
    game.Poll();
    game.Settle();
    CHECK_EQ(copy->cardId, own.cardId);
    CHECK_EQ(getDamage(), damage);
    const auto shown = XwFieldStatePanel::GetInstance()->GetObject().FindDeep("IconSprite")->Get<KitSprite>();
    CHECK_EQ(shown->GetSpriteName(), XwCharacterDataMgr::GetLocalCharacterModelName(own.cardId));
}

TEST("A ticket admits to the catching zone, where special bells catch creatures, until the player leaves") {
    constexpr int GRASS = 961, ZONE_SWEET = 100200103;
    // At other hours a rare creature may be out, which is hardly ever caught.
    const FakeClock afternoon(DateTime(2026, 5, 1, 17));
    Trial game({1});
    game.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
    game.player.AddItem({.itemId = Named::ZONE_WHISTLE, .itemCount = 1});
    // The player can't hold more of these, which come with the ticket.
    game.player.AddItem({.itemId = ZONE_SWEET, .itemCount = 9999});
    game.LogIn();
    game.Wait(3);
    game.Settle();
    SafariWin::Create();
    game.Settle();
    game.TapText("SAFARI_ENTER");  // the player has no ticket yet
    game.TapAt("Confirm");
    CHECK_EQ(game.player.CountItem(Named::ZONE_TICKET), 1);
    game.TapText("SAFARI_ENTER");
    game.TapText("CONFIRM");
    game.WaitFor([&] { return game.player.Get<World>().area == Named::CATCHING_ZONE; }, 20);
    CHECK_EQ(game.player.CountItem(Named::ZONE_TICKET), 0);
    game.Wait(4);
    game.Settle();
    SafariWin::Create();
    game.Settle();
    game.TapText("SAFARI_ENTER");  // no question, as a player who is inside needs no ticket
    CHECK(!game.ShowsText("SAFARI_GO"));
    const int tired = game.player.CountItem(Player::TIRED), bells = game.player.CountItem(Named::ZONE_BELL);
    const size_t creatures = game.player.cards.size();
    CHECK(bells > 0);
    for (int i = 0; i < 20 && game.player.cards.size() == creatures; ++i) {
        XwBattleManager::OnTriggerVN(GRASS);
        game.WaitFor([] { return Trial::InBattle() && XwBattleEntityManager::m_self->m_isInSelectingSkill; }, 60);
        game.Wait(1);
        game.TapText("BATTLE_BAG");
        game.TapAt("6");  // the zone's bells
        game.TapAt(std::to_string(Named::ZONE_BELL));
        game.FightToTheEnd();
        game.Wait(1);
        game.Settle();
    }
    CHECK(game.player.cards.size() > creatures);
    CHECK(game.player.CountItem(Named::ZONE_BELL) < bells);
    CHECK_EQ(game.player.CountItem(Player::TIRED), tired);
    // Each caught creature counts. Fights without a win don't change the score.
    const int found = GetSeason(game.player, HUNT).score;
    CHECK(found > 0);
    BeginWildBattle(game.player, {.opponent = GRASS});
    Card hurt = *XwTeamsData::Instance->m_safariCopies.at(0);
    hurt.hp = 1;
    HttpMgr::HttpCmdRequest(EndHuntingBattleCS{.myPetState = {hurt}});
    game.Settle();
    CHECK_EQ(GetSeason(game.player, HUNT).score, found);
    const Ref<Object> again = SafariSceneMgr::Begin();  // as after a new login
    game.Settle();
    CHECK_EQ(XwTeamsData::Instance->m_safariCopies.at(0)->hp, 1);
    CHECK_EQ(GetShownHealth().at(0), 1);
    MoveFirstToEnd(game);
    CHECK_EQ(XwTeamsData::Instance->m_safariCopies.back()->hp, 1);
    Destroy(again);
    Travel::TransmitToArea(Named::TOWN);  // as links of tasks and maps do
    game.ExpectTextShown("SAFARI_LEAVE_ASK");
    game.TapText("CANCEL");
    CHECK_EQ(game.player.Get<World>().area, Named::CATCHING_ZONE);
    const auto countOut = [] {  // rare creatures that are out, according to the search for creatures
        return size_t(std::ranges::count_if(XwSceneDataMgr::GetSafariAllMythical(), [](int rare) {
            return GameTimeMgr::DescribeAbsence(*XwSceneDataMgr::GetAppearSpecialPet(rare)).empty();
        }));
    };
    CHECK_EQ(countOut(), SafariSceneMgr::GetFlags().size());
    game.TapText("SAFARI_WHISTLE");
    game.TapText("CONFIRM");
    CHECK_EQ(SafariSceneMgr::GetFlags().size(), 2u);  // the places of rare creatures
    CHECK_EQ(countOut(), 2u);
    game.TapText("SAFARI_LEAVE");
    game.TapText("CONFIRM");
    game.WaitFor([&] { return game.player.Get<World>().area == Named::TOWN; }, 20);
}

TEST("Beaten NPCs accept another fight, whether they block the way or stand beside it") {
    for (const int master : {Named::A_DOU, Named::SUIZI}) {
        Trial game({1});
        const XwLocalNpc& npc = *XwSceneDataMgr::GetNpcInfo(master);
        game.player.Get<World>() = {.area = npc.m_areaId};
        game.player.Get<Battles>().wins[master] = 1;
        game.LogIn();
        game.Wait(3);
        game.Settle();
        const int strength = XwPlayer::Instance->m_ap;
        for (const bool isTired : {true, false}) {
            XwPvePrePareWindow::Create();
            game.Settle();
            game.Tap(npc.m_name);
            game.TapText("PVE_GO");
            WaitForDialogue(game);
            XwPlayer::Instance->m_ap = isTired ? 0 : strength;
            FinishDialogue(game);
            if (isTired) game.ExpectShown(Text("BATTLE_CHALLENGE_TICKET_NOT_ENOUGH", npc.m_apCost));
        }
        game.Wait(0.5f);
        Keys::Press("Enter");  // pressing Enter doesn't accept the fight
        game.Wait(1);
        game.Settle();
        game.TapText("CONFIRM");
        game.FightToTheEnd();
        CHECK_EQ(game.player.Get<Battles>().wins[master], 2);
    }
}

TEST("Lists of opponents are scrolled to the next one to fight, even if the player has skipped an easier one") {
    Trial game({1}, 70);
    const auto beat = [&](int person) { game.player.Get<Battles>().wins[person] = 1; };
    const auto& masters = XwPersonalityDataMgr::m_data->m_localFourKingInfoList;
    for (const XwLocalFourKingInfo& master : masters)
        for (const int person : master.m_levelList)
            if (person != master.m_levelList.front() && person != master.m_levelList.back()) beat(person);
    std::vector<const XwLocalNpc*> people;  // the area with the most opponents
    for (const XwLocalVNAreaInfo& area : XwSceneDataMgr::GetAllCheckPointInfo())
        if (const auto here = XwSceneDataMgr::GetChapterNpcList(area.m_id); here.size() > people.size()) people = here;
    const XwLocalNpc& last = *people.back();
    beat(last.m_id);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const auto showsEnd = [&](const std::string& list) {
        return game.Find(list).back()->Get<KitScroll>()->GetProgress() == 1;
    };
    game.Open("XwFourkings");
    CHECK(showsEnd("XwFourkings/Scroll"));
    XwUISystem::Instance->DelUI("XwFourkings");
    // Now the last one needs a higher level, so the one before it can be fought.
    const int level = std::exchange(XwPlayer::Instance->m_lv, 57);
    game.Open("XwFourkings");
    CHECK(!showsEnd("XwFourkings/Scroll"));
    XwPlayer::Instance->m_lv = level;
    XwUISystem::Instance->DelUI("XwFourkings");
    XwPvePrePareWindow::Create();
    game.Settle();
    CHECK(showsEnd("PvePrepareWindow(Clone)/Scroll"));
}

TEST("Help after a lost fight appears only after the winner's dialogue") {
    Trial game({1}, 1);
    game.player.formations[0].info = std::to_string(game.player.cards[0].id) + ",0,0,0,0,0";
    game.player.Get<World>() = {.area = Named::SOFT_SLOPE, .column = 9, .row = 29};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    TalkTo(game, Named::A_DOU);
    game.WaitFor([] { return Trial::InBattle(); });
    game.FightUntil([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    game.TapText("BATTLE_RS_HELP");
    WaitForDialogue(game);
    CHECK(!game.Shows("进草里走走"));
    FinishDialogue(game);
    game.Wait(3);
    game.ExpectShown("进草里走走");
}

TEST("A player whose time in the catching zone ran out elsewhere is told so on return") {
    const FakeClock five(DateTime(2026, 5, 1, 17));
    Trial game({1});
    game.player.Get<World>() = {.area = Named::CATCHING_ZONE};
    const auto arrive = [&] {
        game.Wait(4);
        game.Settle();
    };
    game.LogIn();
    arrive();
    Travel::EnterHomeLand(1);
    arrive();
    Travel::TransmitToArea(Named::TOWN);  // the ticket stays valid until the player goes elsewhere from home
    game.ExpectTextShown("SAFARI_LEAVE_ASK");
    game.TapText("CANCEL");
    SafariWin::Create();
    game.Settle();
    game.TapText("SAFARI_ENTER");
    arrive();
    CHECK(XwSceneDataMgr::IsCurScene(Named::CATCHING_ZONE));
    Travel::EnterHomeLand(1);
    arrive();
    FakeClock::Set(DateTime(2026, 5, 1, 17, 31));
    game.Poll();
    arrive();
    Travel::LeaveHomeLand();
    arrive();
    game.ExpectTextShown("SAFARI_TIME_OVER_TIP");
    BeginWildBattle(game.player, {.opponent = 961});  // interrupted by leaving the game
    game.StartAgain(Driver::IN_THE_WORLD);
    arrive();
    game.ExpectTextShown("SAFARI_TIME_OVER_TIP");
}

TEST("A player who quit in the catching zone with a fainted team is led out after the next login") {
    Trial game({1});
    game.player.Get<World>() = {.area = Named::CATCHING_ZONE};
    game.LogIn();
    game.Wait(4);
    game.Settle();
    BeginWildBattle(game.player, {.opponent = 961});
    EndHuntingBattleCS lost;
    for (const CardPtr& card : XwTeamsData::Instance->m_safariCopies) lost.myPetState.push_back(*card);
    for (Card& card : lost.myPetState) card.hp = 0;
    HttpMgr::HttpCmdRequest(lost);
    game.Settle();
    game.StartAgain(Driver::IN_THE_WORLD);
    game.Wait(4);
    game.Settle();
    game.ExpectTextShown("SAFARI_ALL_DOWN_TIP");
}

TEST("When time in the catching zone runs out, the incense window closes and the player returns to town") {
    const FakeClock five(DateTime(2026, 5, 1, 17));
    Trial game({1});
    game.player.Get<World>() = {.area = Named::CATCHING_ZONE};
    game.LogIn();
    game.Wait(4);
    game.Settle();
    XwInscenseWin::Create({{.grassId = 961}});
    game.Settle();
    game.TapText("INCENSE_BURN");
    game.TapText("CONFIRM");
    FakeClock::Set(DateTime(2026, 5, 1, 17, 31));
    game.Poll();
    game.ExpectTextShown("SAFARI_TIME_OVER_TIP");
    game.TapText("CONFIRM");
    game.WaitFor([&] { return game.player.Get<World>().area == Named::TOWN; }, 20);
    game.Wait(3);
    game.Settle();
    CHECK(!XwInscenseWin::instance);
}

TEST("Stars for beating an NPC are kept, and open the chests of the area") {
    Trial game({1});
    OpenPayments(game);
    game.player.Get<World>() = {.area = Named::SOFT_SLOPE, .column = 9, .row = 29};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    // The client has to keep the list by itself, since other servers may not send it again.
    const auto dropList = [](Frames::Record& record) { record.code |= record.msgId == GetChaptersSC::MESSAGE; };
    game.server.edit = dropList;
    TalkTo(game, Named::A_DOU);
    game.FightToTheEnd();
    WaitForDialogue(game);
    FinishDialogue(game);
    game.Wait(2);
    game.Settle();
    CHECK(XwInstanceDataMgr::IsPassLevel(Named::A_DOU));
    game.server.edit = {};
    game.player.Get<Battles>().wins[Named::SHEN_DU] = 1;  // much stronger, in another area
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const int stars = XwInstanceDataMgr::GetStars(Named::SOFT_SLOPE), gold = game.player.CountItem(Player::GOLD);
    CHECK(stars >= 2);
    game.server.edit = dropList;
    XwPvePrePareWindow::Create();
    game.Settle();
    game.TapAt("Marks/*");
    CHECK_EQ(game.player.CountItem(Player::GOLD), gold + 2000);  // one tap opens the chests of both areas
    game.Wait(1);
    game.ExpectShown(XwItemDataMgr::GetItemNameByQuality(Player::GOLD) + " 2000");  // together, not one by one
    CHECK(XwInstanceDataMgr::GetChapter(Named::SOFT_SLOPE)->receivedReward1);

    // Sweeps of this NPC are limited per day. More of them cost dew.
    constexpr int PER_DAY = 5;
    const int dew = game.player.CountItem(Player::CRYSTAL);
    game.Tap("阿豆");
    game.TapText("PVE_SWEEP_SEVERAL");
    game.Wait(4);
    game.ExpectShown(Text("SWEEP_TOTAL", PER_DAY - 1));
    game.TapText("PVE_SWEEP_AGAIN");
    game.TapText("CONFIRM");
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), dew - 10);
    game.TapText("PVE_SWEEP");
    game.Wait(2);
    game.ExpectShown(Text("SWEEP_COUNT", 1));
    game.TapText("I_KNOW");
    game.ExpectShown(Text("SWEEP_TIME_LEFT", 10 - PER_DAY) + Text("PVE_TRIES_LEFT", PER_DAY - 1));
    // A higher VIP level allows more sweeps on the same day.
    Buy(game, 200100012);
    game.TapAt("CloseButton");
    game.ExpectShown(Text("SWEEP_TIME_LEFT", 30 - PER_DAY) + Text("PVE_TRIES_LEFT", PER_DAY - 1));
}

TEST("VIPs can sweep the first flights of the long stairs, and see which champions they passed") {
    Trial game({1});
    Buy(game, 200100012);
    XwPhantomTowerWindow::Create();
    game.Settle();
    const int dew = game.player.CountItem(Player::CRYSTAL), gold = game.player.CountItem(Player::GOLD);
    game.TapText("CHAMPION_SWEEP");
    game.TapText("CONFIRM");
    game.Wait(3);
    game.ExpectShown("练嗓的穗子");
    game.TapText("I_KNOW");
    CHECK_EQ(XwChampionLoadMgr::m_info.lastPassId, 2);
    CHECK_EQ(CountDone(game.player, TaskKind::STAIRS), 2);
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), dew - 10);
    CHECK(game.player.CountItem(Player::GOLD) > gold);
    game.TapText("CHAMPION_SWEEP");
    game.ExpectShown(Text("CHAMPION_SWEEP_DONE", 2));
}

TEST("At the top of the stairs, the player isn't told to become a VIP to sweep them") {
    Trial game({1});
    XwPhantomTowerWindow::Create();
    game.Settle();
    game.skipsSyncCheck = true;
    const int flights = int(XwChampionLoadMgr::m_info.tartgets->targets.size());
    XwChampionLoadMgr::m_info.lastPassId = flights;
    game.TapText("CHAMPION_SWEEP");
    game.ExpectShown(Text("CHAMPION_SWEEP_DONE", flights));
}

TEST("All treasure beans can be upgraded at once, as far as the gold suffices") {
    Game game;
    Player& player = game.server.player;
    player.info.level = 60;
    player.AddItem({.itemId = Named::TREASURE_BEAN, .itemCount = 30});
    player.AddItem({.itemId = Player::GOLD, .itemCount = 1000 - player.CountItem(Player::GOLD)});
    game.LogIn();
    XwTreasure::CreatWindow();
    game.TapText("TREASURE_UPGRADE_ALL");
    game.ExpectShown("900");  // the total; the window shows the price of one
    CHECK_EQ(player.CountItem(Named::GOLDEN_TREASURE_BEAN), 0);
    game.TapText("CONFIRM");
    CHECK_EQ(player.CountItem(Named::GOLDEN_TREASURE_BEAN), 3);  // for 300 gold each
    CHECK_EQ(player.CountItem(Named::TREASURE_BEAN), 21);
}

TEST("A player without a treasure bean is shown where to get some, unless today's hunts are used up") {
    Game game;
    game.server.player.info.level = 24;
    game.LogIn();
    XwTreasure::CreatWindow();
    game.TapText("TREASURE_BEGIN");
    game.Tap("行商");
    game.ExpectTextShown("SHOP_WINDOW");
    game.server.NextReply(GetTreasureInfoSC{.info = TreasureInfo{.todayNum = 3}}, GetTreasureInfoCS::MESSAGE);
    XwTreasure::CreatWindow();
    game.Settle();
    game.TapText("TREASURE_BEGIN");
    CHECK(!game.ShowsText("TREASURE_NO_BEAN"));
}

TEST("A better treasure bean always leads to a chest, as only chests hold more for it") {
    constexpr int CHEST = 1, PER_DAY = 3;
    Game game;
    EndStory(game.server.player);
    game.server.player.AddItem({.itemId = Named::GOLDEN_TREASURE_BEAN, .itemCount = PER_DAY});
    game.LogIn();
    XwTreasure::CreatWindow();
    game.TapAt(std::to_string(Named::GOLDEN_TREASURE_BEAN));
    for (int i = 0; i < PER_DAY; ++i) {
        game.TapText("TREASURE_BEGIN");
        CHECK_EQ(XwSceneDataMgr::GetTreasureEventInfo(TreasureHunt::GetCurrTreasureEventId())->m_eventType, CHEST);
        game.TapText("TREASURE_STOP");
        game.TapText("CONFIRM");
    }
}

TEST("The creatures at treasures keep up with the player, and from level 60 on the champions do, too") {
    constexpr int BATTLE = 2, HUNTERS = 20, MAX_LEAD = 10;  // levels by which a player can be ahead of the creatures
    const struct {
        int player, champion;  // levels
    } ROWS[] = {{31, 24}, {59, 24}, {60, 40}, {76, 56}};
    const auto& enemies = GetTable<XwLocalCharacterList>("pets").m_enemyList;
    const auto& rules = *GetTable<XwLocalSceneInfo>("scene").m_treasureCntx;
    TestServer server;
    for (const auto& row : ROWS) {
        int fights = 0;
        for (int hunter = 0; hunter < HUNTERS; ++hunter) {
            const std::string name = std::to_string(row.player) + "/" + std::to_string(hunter);
            Player& player = server.GetPlayer(name);
            server.CreateAvatar(player, name, "VN2_Hero_Mai");
            player.info.level = row.player;
            player.AddItem({.itemId = Named::TREASURE_BEAN, .itemCount = 1});
            EndStory(player);
            TestClient client{server, player};
            client.LogIn();
            const auto stairs = Read<GetChampionInfoSC>(client.Ask(GetChampionInfoCS{}), GetChampionInfoCS::MESSAGE);
            CHECK_EQ(stairs.tartget->level, row.champion, row.player);

            const auto hunt = Read<UseTreasureInfoSC>(client.Ask(UseTreasureInfoCS{.itemId = Named::TREASURE_BEAN}),
                                                      UseTreasureInfoCS::MESSAGE);
            const auto event = FindRow(rules.m_eventInfoList, &XwLocalTreasureCntx::EventInfo::m_eventId, hunt.eventId);
            if (event->m_eventType != BATTLE) continue;
            const int level = FindRow(enemies, &XwLocalEnemyInfo::m_id, event->m_enemyId)->m_lv;
            CHECK(level <= row.player && level >= row.player - MAX_LEAD, row.player, level);
            player.Get<World>().area =
                FindRow(rules.m_areaInfoList, &XwLocalTreasureCntx::AreaInfo::m_pointId, hunt.treasurePointPosId)
                    ->m_mapId;
            client.Ask(TreasureEventCS{});
            const auto guarded = player.Get<Battles>().now.reward;
            CHECK_EQ(guarded.empty(), level < 25, level);
            const auto won = Read<TreasureFightResultSC>(client.Ask(TreasureFightResultCS{.isWin = true}),
                                                         TreasureFightResultCS::MESSAGE);
            for (const ItemMsg& item : guarded)
                CHECK(std::ranges::count(won.itemMsg, item.itemId, &ItemMsg::itemId), item.itemId);
            ++fights;
        }
        CHECK(fights > 0, row.player);
    }
}

TEST("The quick way to a treasure is paid for once, even if the server restarts before the player digs") {
    Game game;
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    player.AddItem({.itemId = Named::TREASURE_BEAN, .itemCount = 1});
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
    EndStory(player);
    TestClient client{game.server, player};
    client.LogIn();
    client.Ask(UseTreasureInfoCS{.itemId = Named::TREASURE_BEAN});
    const auto payFor = [&] {
        const int owned = player.CountItem(Player::CRYSTAL);
        client.Ask(TreasureQuickCS{});
        return owned - player.CountItem(Player::CRYSTAL);
    };
    CHECK(payFor() > 0);
    player.Load(player.Save());  // as when the server starts
    CHECK_EQ(payFor(), 0);
}

TEST("Five treasure beans lead to five places with any kind of find, and then to a box") {
    constexpr int FINDS = 5, BEANS_PER_GOLDEN_ONE = 3;
    Trial game({1});
    game.player.AddItem({.itemId = Named::TREASURE_BEAN, .itemCount = FINDS - 1 + BEANS_PER_GOLDEN_ONE});
    game.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 20 * FINDS});
    game.player.vipLv = 5;  // allows enough hunts per day
    EndStory(game.player);  // opens all areas, also those across the water
    for (const int master : {Named::SHEN_DU, Named::YUN_SAO, Named::LU_SHEN})
        game.player.Get<Battles>().wins[master] = 1;
    // Without stamina the player meets no creatures on the way.
    game.player.AddItem({.itemId = Player::TIRED, .itemCount = -game.player.CountItem(Player::TIRED)});
    game.player.Get<World>() = {.area = Named::SOFT_SLOPE, .column = 9, .row = 29};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    for (int i = 0; i < FINDS; ++i) {
        XwTreasure::CreatWindow();
        game.Settle();
        if (i == 0) {  // three beans become a better one
            game.TapText("TREASURE_UPGRADE");
            CHECK_EQ(game.player.CountItem(Named::TREASURE_BEAN), FINDS - 1);
            game.TapAt(std::to_string(Named::GOLDEN_TREASURE_BEAN));
        }
        game.TapText("TREASURE_BEGIN");
        game.TapText("TREASURE_QUICK");
        game.TapText("CONFIRM");
        game.Wait(5);  // the quick way leads there at once
        game.Settle();
        CHECK(Hero().SeekTreasureArea(true));
        WaitUntilIdle(game);
        if (game.InBattle()) {  // an NPC was in the way
            game.FightToTheEnd();
            CHECK(Hero().SeekTreasureArea(true));
            WaitUntilIdle(game);
        }
        game.TapText("HUD_DO_5");
        game.WaitFor([] { return !TreasureHunt::GetCurrTreasurePointId(); }, 20);
        game.Wait(4);
        game.Settle();
        if (game.ShowsText("HUNT_FIGHT_IT")) {
            game.TapText("HUNT_FIGHT_IT");
            game.FightToTheEnd();
        }
        if (game.ShowsText("TREASURE_SHOP")) game.TapAt("CloseButton");
        CHECK_EQ(TreasureHunt::GetCurrTreasurePointId(), 0);
    }
    CHECK_EQ(game.player.CountItem(Named::TREASURE_BEAN) + game.player.CountItem(Named::GOLDEN_TREASURE_BEAN), 0);
    XwTreasure::CreatWindow();
    game.Settle();
    game.TapText("TREASURE_BEGIN");
    game.ExpectTextShown("TREASURE_BOX_FIRST");
    const int gold = game.player.CountItem(Player::GOLD);
    game.TapAt("BoxBtn");
    CHECK(game.player.CountItem(Player::GOLD) > gold);
}

TEST("A creature that was dug up at night fights below the stars, and doesn't come out of a bell") {
    Trial game({1});
    XwSceneDataMgr::Instance->m_currentCheckPointId = Named::SOFT_SLOPE;
    GameTimeMgr::Instance->SetGameTime({.hour = 23, .timeRate = 60});
    FindBeast::OnTreasureBattle(*XwCharacterDataMgr::GetLocalEnemyInfo(120104103));
    game.WaitFor([] { return Trial::InBattle() && XwBattleDataMgr::GetEnemyPlayerEntity()->m_currCharacterEntity; });
    game.Wait(0.7f);
    CHECK(!game.Visible("Bell"));
    CHECK(game.Visible("Stars"));
}

TEST("A touch outside the window of a treasure's trader or creature doesn't close it") {
    constexpr Vec2 CORNER{4, 4};
    Game game;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const auto touchBeside = [&] {
        game.Wait(0.5f);
        Touch::Down(CORNER);
        Touch::Up(CORNER);
        game.Wait(0.5f);
    };
    XwTreasureShop::CreatWindow({});
    touchBeside();
    game.ExpectTextShown("TREASURE_SHOP");
    game.TapAt("CloseButton");
    CHECK(!game.ShowsText("TREASURE_SHOP"));

    FindBeast::Create({.m_lv = 60, .m_petId = Named::BONFIRE_FOX}, {});
    touchBeside();
    game.ExpectTextShown("HUNT_FIGHT_IT");
    Keys::Press("Escape");
    game.Wait(0.5f);
    CHECK(!game.ShowsText("HUNT_FIGHT_IT"));
}
