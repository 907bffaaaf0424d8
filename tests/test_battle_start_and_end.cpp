// From the world into battles and back, with the server's part in it.
#include "BattleSim.h"
#include "Battles.h"
#include "Clock.h"
#include "CreatureFigure.h"
#include "Creatures.h"
#include "Drops.h"
#include "Engine.h"
#include "Eventually.h"
#include "FightKind.h"
#include "Fighter.h"
#include "Files.h"
#include "FindBeast.h"
#include "Formationtype.h"
#include "Game.h"
#include "GameTimeMgr.h"
#include "Guilds.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitClips.h"
#include "KitLabel.h"
#include "KitSprite.h"
#include "LiveFights.h"
#include "Lures.h"
#include "Messenger.h"
#include "MsgNode.h"
#include "MythicalAnimalTrial.h"
#include "OnReply.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomelandBossWindow.h"
#include "ProtocolId.h"
#include "PvpKind.h"
#include "Scenes.h"
#include "Settings.h"
#include "Tasks.h"
#include "TcpLcMgr.h"
#include "Template.h"
#include "TestClient.h"
#include "TestLog.h"
#include "TestSound.h"
#include "Touch.h"
#include "UnionDataLogic.h"
#include "UnionPvePanel.h"
#include "UnionWar.h"
#include "WeatherMgr.h"
#include "World.h"
#include "XwAppManager.h"
#include "XwArena.h"
#include "XwBattleBottomRightBarPanel.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwBattleNpcIllustration.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwChampionLoadMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwDefendCrystalPanel.h"
#include "XwGOKillSelf.h"
#include "XwGame.h"
#include "XwInscenseWin.h"
#include "XwInstanceItem.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwMainCameraController.h"
#include "XwMainPlayerController.h"
#include "XwMatchWindow.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSoundMgr.h"
#include "XwTaskWindow.h"
#include "XwTeamsData.h"
#include "XwUICharacterBattleResultSlot.h"
#include "XwUICharacterBattleSlot.h"
#include "XwUIItemBaseItem.h"
#include "XwUIRoyalSettlement.h"
#include "XwUIWindowMgr.h"
#include "XwUserAccountUpgradeWindow.h"
#include "XwUserDataMgr.h"
#include "arena.h"
#include "creature_resets.h"
#include "guild_boss.h"
#include "guild_boss_tables.h"
#include "guild_war.h"
#include "home_land_boss.h"
#include "live_fight.h"
#include "live_fight_matching.h"
#include "long_stairs.h"
#include "masters.h"
#include "mines.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "named_tasks.h"
#include "npc_tables.h"
#include "old_door.h"
#include "scene_players.h"
#include "treasure_hunt.h"
#include "wild_encounters.h"

namespace {

constexpr int GRASS = 302;

struct EncounterGame : FightingGame {
    explicit EncounterGame(int level = 12) : player(server.player) {
        player.info.level = level;
        const Card card = MakeCreature(server, Named::LEAFWRAP, level);
        player.cards = {card};
        player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(card.id) + ",0,0,0,0,0"}};
        player.Get<World>() = {.area = Named::SOFT_SLOPE};
        GetDice(server).Seed(7);
        StartAgain(IN_THE_GAME);
        Wait(3);
        Settle();
    }

    void Choose() {
        WaitFor([] { return InBattle() && XwBattleEntityManager::m_self->m_isInSelectingSkill; });
        Wait(1.2f);  // until the buttons have slid in
    }
    void StepIntoGrass() { XwBattleManager::OnTriggerVN(GRASS); }
    void PlayOn() { XwBattleDataMgr::m_staIsAutoPlay = true; }
    void Throw(int bell) {
        TapText("BATTLE_BAG");
        Frames(5);
        if (ShowsText("BATTLE_BAG_BELLS")) {  // this tab stays selected after the first time
            TapText("BATTLE_BAG_BELLS");
            Frames(5);
        }
        Wait(0.3f);
        Settle();
        const Object& slot = *Find(std::to_string(bell)).at(0);
        const Vec2 pixel = slot.GetAbove<KitCamera>()->WorldToScreen(slot.GetPosition()).Flat();
        // a long press works, too
        Touch::Down(pixel);
        Wait(0.5f);
        Touch::Up(pixel);
        Settle();
    }
    void GoBack() {
        WaitFor([this] { return ShowsText("BATTLE_RS_BACK"); });
        if (ShowsText("CONFIRM")) {  // some fights show a number first
            TapText("CONFIRM");
            Frames(5);
        }
        if (InBattle()) TapText("BATTLE_RS_BACK");
        WaitFor([] { return !InBattle(); });
    }
    Player& player;
};

}  // namespace

TEST("A win against a wild creature gives the team experience and leads back to the world") {
    EncounterGame game;
    game.player.cards[0].equipments = {{.itemId = Named::MULBERRY, .pos = 1}};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    XwPopupWindow::ShowPopupWindow(Text("TASK_REACH"));
    game.StepIntoGrass();
    game.WaitFor([&] { return game.InBattle(); });
    CHECK(!game.ShowsText("TASK_REACH"));
    game.Choose();
    CHECK_EQ(game.player.CountItem(Player::TIRED), 119);
    XwBattleDataMgr::GetSelfPlayerEntity()->m_currCharacterEntity->BerriesHaveUsed = true;
    game.PlayOn();
    game.GoBack();
    CHECK(game.player.cards[0].equipments.empty());  // the fruit is used up
    CHECK_EQ(game.player.CountItem(Player::TIRED), 118);
    CHECK(game.player.cards[0].exp > 0);
    CHECK_EQ(XwCharacterDataMgr::GetPbCard(game.player.cards[0].id)->exp, game.player.cards[0].exp);
    CHECK(game.Shows("软草坡"));

    game.StepIntoGrass();  // the next fight has a state of its own
    game.Choose();
    CHECK_EQ(XwBattleDataMgr::now.m_staTurnCount, 1);
}

TEST("Leaving a trainer's fight or a creature that the player has looked for needs a confirmation") {
    EncounterGame game;
    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::A_DOU)));
    game.Choose();
    game.TapText("BATTLE_RUN");
    game.ExpectTextShown("BATTLE_GIVE_UP_ASK");
    game.TapText("CANCEL");
    game.Choose();
    game.TapText("BATTLE_RUN");
    game.TapText("CONFIRM");
    for (int i = 0; i < 200 && !game.ShowsText("BATTLE_RS_BACK"); ++i) {
        Keys::Press("Enter");  // does nothing before the buttons are visible
        game.Frames(3);
    }
    CHECK(!game.Shows("进草里走走"));
    game.ExpectTextShown("BATTLE_RS_GAVE_UP");
    game.GoBack();

    const auto meet = [&] {  // returns the creature, and whether a confirmation was needed
        game.StepIntoGrass();
        game.Choose();
        const Enemy met = game.player.Get<Battles>().now.enemies.at(0);
        game.TapText("BATTLE_RUN");
        const bool isAsked = game.ShowsText("CONFIRM");
        if (isAsked) game.TapText("CONFIRM");
        game.WaitFor([&] { return !game.InBattle(); });
        return std::pair(met, isAsked);
    };
    const auto [first, isAsked] = meet();
    CHECK(!isAsked);
    CHECK(XwMainPlayerController::m_self->MoveToAppearGrassArea(*XwSceneDataMgr::GetAppearSpecialPet(first.enemyId)));
    bool isAskedAgain = false;
    for (int tries = 0; tries < 30 && !isAskedAgain; ++tries) {
        const auto [other, isAskedNow] = meet();
        CHECK_EQ(isAskedNow, other.petId == first.petId);
        isAskedAgain = isAskedNow;
    }
    CHECK(isAskedAgain);
}

TEST("A passive effect of a creature stays when all its statuses are removed") {
    EncounterGame game;
    Card& own = game.player.cards[0];
    const Card before = own;
    own = MakeCreature(game.server, Named::CASTLE_BADGER, 30);
    own.id = before.id;
    own.gender = before.gender;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    game.StepIntoGrass();
    game.Choose();
    XwCharacterEntity& badger = *XwBattleDataMgr::GetSelfPlayerEntity()->m_currCharacterEntity;
    badger.ClearAllBuffers();
    CHECK_EQ(badger.GetCurrPhysicalDefend(), int(float(badger.m_currPhysicalDefend) * (1 + 0.12f)));
}

TEST("An NPC pays for a win; a defeat leads home and costs nothing") {
    Clock::Set(DateTime(2026, 5, 1, 12));  // in some weeks the reward is higher
    EncounterGame game;
    const int gold = game.player.CountItem(Player::GOLD);
    const XwLocalNpc& dou = *XwSceneDataMgr::GetNpcInfo(Named::A_DOU);
    XwPlayer::Instance->m_ap = 0;  // the first fight costs no action points
    CHECK(XwBattleManager::OnNpcBattle(dou));
    game.Choose();
    game.PlayOn();
    game.GoBack();
    CHECK_EQ(game.player.CountItem(Player::GOLD), gold + 120);
    CHECK_EQ(game.player.Get<Battles>().wins[Named::A_DOU], 1);

    game.player.cards[0].level = 1;
    game.player.cards[0].hp = 1;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    CHECK(XwBattleManager::OnNpcBattle(dou));
    game.Choose();
    XwBattleDataMgr::GetSelfPlayerEntity()->m_currCharacterEntity->m_damageStatistics = 10'000;
    game.PlayOn();
    game.WaitFor([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    CHECK(game.player.cards[0].level > 1);  // the team learns from those that it has beaten, and the player sees it
    CHECK_EQ(Engine::FindAll<XwUICharacterBattleResultSlot>(false).size(), 1u);
    game.TapText("BATTLE_RS_HELP");
    game.WaitFor([&] { return !game.InBattle(); });
    game.ExpectShown("进草里走走");
    CHECK_EQ(game.player.CountItem(Player::GOLD), gold + 120);
    CHECK_EQ(game.player.Get<Battles>().wins[Named::A_DOU], 1);
}

TEST("A challenge that is paid for begins, even if the server's reply has to be sent again") {
    EncounterGame game;
    TestLog log;
    game.server.Next(TestServer::CUT_OFF, StartLevelCS::MESSAGE);
    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::A_DOU)));
    game.Choose();
}

TEST("A fight's result appears above an empty field") {
    EncounterGame game;
    for (void (*const begin)() : {+[] { XwBattleManager::OnTriggerVN(GRASS); },
                                  +[] { XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::A_DOU)); }}) {
        begin();
        game.Choose();
        game.PlayOn();
        constexpr int MAX_FRAMES = 10000;
        const auto& result = XwBattleUICtrl::SharedInstance()->m_battleResultPanel;
        for (int frames = 0; frames < MAX_FRAMES && !IsActive(result); ++frames) game.Frames();
        CHECK(IsActive(result));
        for (const auto& figure : Engine::FindAll<CreatureFigure>(false)) CHECK(!IsActive(figure->m_avatar));
        CHECK(XwMainCameraController::self->m_mainCamera->GetObject().GetAllBelow<XwGOKillSelf>().empty());
        game.GoBack();
    }
}

TEST("A double click that leaves a fight's result doesn't press what is below it on the map") {
    EncounterGame game;
    game.StepIntoGrass();
    game.Choose();
    game.PlayOn();
    game.WaitFor([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    game.TapText("BATTLE_RS_BACK");
    int clicks = 0;
    Touch::afterClick = [&] { ++clicks; };
    game.Wait(0.3f);
    Touch::Down(Touch::GetPosition());
    Touch::Up(Touch::GetPosition());
    game.Frames(2);
    CHECK(!game.InBattle() && clicks == 0);
}

// Wins a fight that brings the player their next level.
static void WinLevel(EncounterGame& game) {
    game.player.AddItem({.itemId = Player::EXPERIENCE,
                         .itemCount = XwUserDataMgr::GetLvNeedExp(game.player.info.level) - 1 -
                                      game.player.CountItem(Player::EXPERIENCE)});
    game.StartAgain(Game::IN_THE_GAME);
    game.Wait(3);
    game.Settle();
    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::A_DOU)));
    game.Choose();
    game.PlayOn();
}
// The same for the player and the creature.
static void WinLevels(EncounterGame& game, Card& own) {
    own.exp = XwCharacterDataMgr::GetCurrLvNeedExp(own.level) - 1;
    WinLevel(game);
    game.WaitFor([&] { return game.Shows(Text("CREATURE_GREW", XwCharacterDataMgr::GetNameByCard(own))); });
}

TEST("The player's new level appears after a fight's result is complete") {
    EncounterGame game;
    WinLevel(game);
    game.WaitFor([&] { return game.ShowsText("LEVEL_UP_TITLE"); });
    CHECK(game.ShowsText("BATTLE_RS_BACK"));
}

TEST("A fight's result can be left while it shows new levels; the player's new level then follows on the map") {
    EncounterGame game;
    WinLevels(game, game.player.cards[0]);
    game.WaitFor([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    CHECK(!game.ShowsText("LEVEL_UP_TITLE"));
    game.TapText("BATTLE_RS_BACK");
    game.WaitFor([&] { return game.ShowsText("LEVEL_UP_TITLE"); });
    CHECK(!game.InBattle());
    game.ExpectShown("行商");
    game.TapAt("TeamUpgrade_UI Root(Clone)/*/*/Cover");
    game.Wait(2);
    CHECK(!game.Visible("FunctionOpenRoot(Clone)"));  // the feature isn't announced once more
}

TEST("After a fight, new levels of creatures are shown first, then the player's, which leads to new features") {
    EncounterGame game;
    game.player.cards.insert(game.player.cards.begin(),
                             MakeCreature(game.server, Named::LEAFWRAP + 10, 50));  // not in the team
    const CreatureId fighter = game.player.cards[1].id;
    WinLevels(game, game.player.cards[1]);
    CHECK(!game.ShowsText("LEVEL_UP_TITLE"));
    game.WaitFor([&] { return game.ShowsText("LEVEL_UP_TITLE"); });
    GetCardsSC all;
    all.cards.assign(game.player.cards.begin(), game.player.cards.end());  // all creatures have changed
    game.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, all);
    game.Poll();
    const auto shown = Engine::FindAll<XwUICharacterBattleResultSlot>(false);
    CHECK(shown.size() == 1 && shown[0]->GetItemSerId() == fighter);
    game.TapAt("TeamUpgrade_UI Root(Clone)/*/*/Cover");
    XwPlayer::Instance->m_announcedLv = 1;  // the window shows all features so far
    XwUserAccountUpgradeWindow::Create();
    game.Wait(1);
    game.TapText("RESEARCH_PAGE_SYNTHESIS");
    CHECK(game.WaitFor([&] { return game.Visible("Content/Synthesis"); }) && !game.InBattle());
}

TEST("A bell that fails costs the turn; one that the server refuses doesn't") {
    EncounterGame game;
    for (const int bell : {Named::SILVER_BELL, Named::COPPER_BELL, Named::HEART_BELL})
        game.player.AddItem({.itemId = bell, .itemCount = 1});
    game.LogIn();
    game.Wait(3);
    game.Settle();
    game.StepIntoGrass();
    game.Choose();

    game.TapText("BATTLE_BAG");
    game.Frames(5);
    game.TapText("BATTLE_BAG_BELLS");
    game.Wait(0.33f);
    const auto tap = [&, finger = Touch::GetPosition()] {
        Touch::Down(finger);
        Touch::Up(finger);
        game.Settle();
    };
    tap();
    CHECK(!game.ShowsText("BATTLE_SURE_BELL_ASK"));
    game.Wait(0.3f);  // long enough to see which bell is now below the finger
    tap();
    game.ExpectTextShown("BATTLE_SURE_BELL_ASK");
    game.Wait(1);
    game.TapText("CANCEL");
    game.Wait(1);

    game.server.NextError("铃舌掉了。", CatchPetCS::MESSAGE);
    game.Throw(Named::GRASS_BELL);
    game.WaitFor([&] { return game.Shows("铃舌掉了。"); });
    game.Choose();
    const auto addRoom = [&](int places) { game.player.AddItem({.itemId = Player::CAPACITY, .itemCount = places}); };
    const int room = game.player.CountItem(Player::CAPACITY) - int(game.player.cards.size());
    addRoom(-room);
    game.Throw(Named::GRASS_BELL);
    game.WaitFor([&] { return game.ShowsText("STORAGE_IS_FULL"); });
    game.Choose();
    addRoom(room);
    CHECK_EQ(XwBattleDataMgr::now.m_staTurnCount, 1);

    game.server.NextReply(CatchPetSC{}, CatchPetCS::MESSAGE);
    game.Throw(Named::GRASS_BELL);
    game.Choose();
    CHECK_EQ(XwBattleDataMgr::now.m_staTurnCount, 2);
    const auto& wild = XwBattleDataMgr::GetEnemyPlayerEntity()->m_currCharacterEntity;
    CHECK(wild->GetObject().GetBelow<KitClips>(true)->GetObject().GetScale().x > 0.5f);  // it has its full size again

    int& sought = XwSceneDataMgr::Instance->m_soughtEnemyId;
    sought = game.player.Get<Battles>().now.enemies.at(0).enemyId;
    const int experience = game.player.CountItem(Player::EXPERIENCE);
    game.Throw(Named::HEART_BELL);
    game.ExpectTextShown("BATTLE_SURE_BELL_ASK");
    game.TapText("CONFIRM");
    game.WaitFor([&] { return game.player.cards.size() == 2; });
    CHECK_EQ(game.player.CountItem(Named::HEART_BELL), 0);
    game.WaitFor([&] { return game.ShowsText("GETPET_KEEP"); });
    game.Wait(5);  // until the new creature has been presented
    game.TapAt("Story");
    game.Frames(5);
    game.TapText("GETPET_KEEP");
    game.WaitFor([&] { return game.ShowsText("BATTLE_RS_CAUGHT"); });
    CHECK(game.player.CountItem(Player::EXPERIENCE) > experience);
    game.GoBack();
    CHECK_EQ(sought, 0);  // leaving the next one of its species needs no confirmation
    // It came with its level and wasn't fed, so there is nothing to reset.
    HttpMgr::HttpCmdWaitingRequest(CardResetCS{.cardPId = game.player.cards[1].id, .confirm = true});
    game.Settle();
    CHECK(game.player.cards[1].level > 1);
}

TEST("If no bells are left, the bag in battle says who sells them") {
    EncounterGame game;
    std::erase_if(game.player.items.Own(), [](const ItemMsg& item) { return item.itemId == Named::GRASS_BELL; });
    game.LogIn();
    game.Wait(3);
    game.Settle();
    game.StepIntoGrass();
    game.Choose();
    game.TapText("BATTLE_BAG");
    game.Frames(5);
    game.TapText("BATTLE_BAG_BELLS");
    game.Frames(5);
    game.ExpectTextShown("BATTLE_BAG_NO_BELLS");
}

TEST("The background sounds change at nightfall, even if the server announces it") {
    Game game(Game::IN_THE_GAME);
    for (const auto& [sound, level] :
         {std::pair{"VN_Music_TownMusic", 0.0f}, {"VN_Air_TownMusic", 0.2f}, {"VN_Air_TownMusic_Night", 0.1f}})
        Files::Write(std::string("/AssetBundles/Sounds/SoundEffect/UI/") + sound + ".assetbundle", FlatWav(60, level));
    game.server.player.Get<World>() = {.area = Named::TOWN};
    EndStory(game.server.player);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    GameTimeMgr::Instance->SetCurrentWeather({{.checkPointId = Named::TOWN}});
    for (const auto& [hour, level] : {std::pair{12, 0.2f}, {20, 0.1f}, {7, 0.2f}}) {
        GameTimeMgr::Instance->SetGameTime({.hour = hour, .timeRate = 60});
        game.Frames(2);
        GetLevelAfter(0.05f);
        CHECK_EQ(GetLevelAfter(0.05f), level, hour);
    }
}

TEST("After a fight, the area's music plays again, or its night version") {
    Game game(Game::IN_THE_GAME);
    const std::string sounds = "/AssetBundles/Sounds/SoundEffect/UI/";
    Files::Write(sounds + "VN_Music_TownMusic.assetbundle", FlatWav(60, 0.2f));
    Files::Write(sounds + "VNP_Music_Battle_Field.assetbundle", FlatWav(60, 0.4f));
    for (const char* air : {"VN_Air_TownMusic", "VN_Air_TownMusic_Night"})
        Files::Write(sounds + air + ".assetbundle", FlatWav(60, 0));
    game.server.player.Get<World>() = {.area = Named::TOWN};
    EndStory(game.server.player);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const auto hear = [&] {
        float level = 0;
        for (int i = 0; i < 40; ++i) {
            game.Frames(3);
            level = GetLevelAfter(0.05f);
        }
        return level;
    };
    const float before = hear();
    XwSoundMgr::PlayBgMsc(BgMusicType::E_FIELD_BATTLE);
    CHECK(hear() > before);
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    CHECK_EQ(hear(), before);

    Files::Write(sounds + "VN_Music_TownMusic_Night.assetbundle", FlatWav(60, 0.1f));
    XwSoundMgr::PlayBgMsc(BgMusicType::E_FIELD_BATTLE);
    GameTimeMgr::Instance->SetGameTime({.hour = 20, .timeRate = 60});
    CHECK(hear() > before);  // night begins during the fight
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    CHECK(hear() < before);
}

TEST("Battle music depends on the opponent, and changes for the last creature of a keeper") {
    EncounterGame game;
    const std::string sounds = "/AssetBundles/Sounds/SoundEffect/UI/VNP_Music_Battle_";
    Files::Write(sounds + "Keeper.assetbundle", FlatWav(60, 0.2f));
    Files::Write(sounds + "Last.assetbundle", FlatWav(60, 0.4f));
    const auto against = [](int type, int person) {
        return FightKind::GetMusic({.m_type = type, .m_npcInfo = XwSceneDataMgr::GetNpcInfo(person)});
    };
    CHECK(against(XwInstanceType::E_TYPE_NORMAL, 0) == BgMusicType::E_FIELD_BATTLE);
    CHECK(against(XwInstanceType::E_TYPE_NPC, Named::A_DOU) == BgMusicType::E_NPC_BATTLE);
    CHECK(against(XwInstanceType::E_REAL_PVP, 0) == BgMusicType::E_PVP_BATTLE);

    XwInstanceItem::GoBattle(*XwSceneDataMgr::GetNpcInfo(Named::SHEN_DU));
    game.Choose();
    const auto& opponents = XwBattleDataMgr::GetCharacterListByCamp(XwCharacterEntity::CampType::E_ENEMY);
    std::vector<float> heard;  // with two left, with one left
    for (int fallen = 1; fallen <= 2; ++fallen) {
        opponents[0]->SetCurrHp(0, {.checkDead = false});
        opponents[0]->ChangeToDeadState();
        game.WaitFor([&] { return opponents.empty(); });
        game.WaitFor([&] { return !opponents.empty(); }, 20);
        game.Choose();
        heard.push_back(GetLevelAfter(0.05f));
    }
    CHECK(heard[1] > heard[0] + 0.1f);
}

TEST("The result of a fight of several players has the music of a victory, or of a defeat if score is lost") {
    EncounterGame game;
    const std::string sounds = "/AssetBundles/Sounds/SoundEffect/UI/VNP_Music_Battle_";
    Files::Write(sounds + "Event.assetbundle", FlatWav(60, 0.4f));
    Files::Write(sounds + "NpcWin.assetbundle", FlatWav(60, 0.2f));
    Files::Write(sounds + "Defeat.assetbundle", FlatWav(60, 0.1f));
    for (const auto& [gain, level] : {std::pair(10, 0.2f), {-10, 0.1f}}) {
        XwSoundMgr::PlayBgMsc(BgMusicType::E_PVP_BATTLE);
        const Ref<Object> window = Make("Battle/RoyalSettlement");
        XwUIRoyalSettlement::Show({{.playerId = game.player.info.id, .gainScore = gain, .result = PvpResult::LOST}});
        game.Wait(2);
        XwSoundMgr::StopWeatherBgMusic();
        CHECK_EQ(GetLevelAfter(10), level);  // the short sound of the result is over
        Destroy(window);
        game.Frames(1);
    }
}

TEST("Automatic play can be switched on while the next creature has to be chosen") {
    EncounterGame game;
    for (const int species : {10, 20})
        game.player.cards.push_back(MakeCreature(game.server, SpeciesId(Named::LEAFWRAP + species), 12));
    std::string team;
    for (const Card& card : game.player.cards) team += std::to_string(card.id) + ",";
    game.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = team + "0,0,0"}};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::A_DOU)));
    game.Choose();
    const auto own = [] { return XwBattleDataMgr::GetSelfPlayerEntity()->m_currCharacterEntity; };
    const auto first = own();
    first->SetCurrHp(1);
    first->ChangeToDeadState();
    game.WaitFor([] { return XwBattleDataMgr::GetCharacterListByCamp(XwCharacterEntity::CampType::E_PLAYER).empty(); });
    game.Wait(1);
    game.PlayOn();
    game.WaitFor([&] { return own() != first; }, 20);
}

TEST("While the main story asks to catch a creature, automatic play against it is refused") {
    constexpr int CATCH_BURRBALL_TASK = Named::COMPANY_FOR_GRANNY;  // the task that asks for a burrball
    EncounterGame game;
    game.skipsSyncCheck = true;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const auto tell = [&](int progress) {
        const TaskData task{
            .id = CATCH_BURRBALL_TASK, .type = 1, .taskId = CATCH_BURRBALL_TASK, .progress = progress, .target = 1};
        game.player.Push(ProtocolId::E_GET_TASKLIST_8001, GetTaskListSC{.taskList = {task}});
        game.Poll();
    };
    const auto plays = [&] {
        game.Tap("[fffad0]" + Text("MANUAL") + "[-]");
        return XwBattleDataMgr::m_staIsAutoPlay;
    };
    XwInstanceItem::GoBattle(EnemyAppearedSC{.enemy = {{.enemyId = 120104103, .petId = Named::BURRBALL, .level = 3}}},
                             GRASS);
    game.Choose();
    tell(0);
    CHECK(!plays());
    game.ExpectTextShown("AUTO_PLAY_MUST_CATCH");
    tell(1);  // one is caught
    CHECK(plays());
}

TEST("A master's first words appear when the screen is no longer black") {
    constexpr int MASTER = 119900011;
    EncounterGame game;
    game.skipsSyncCheck = true;
    XwInstanceItem::GoBattle(*XwSceneDataMgr::GetNpcInfo(MASTER));
    game.WaitFor([] {
        const auto npc = Engine::FindOne<XwBattleNpcIllustration>();
        return npc && npc->IsTalking();
    });
    CHECK(!game.Visible("Black"));
}

TEST("The first fight against an NPC and on the long stairs begins by hand, also with automatic play switched on") {
    constexpr int STAIRS = 0;
    for (const int npc : {int(Named::A_DOU), int(Named::SHEN_DU), STAIRS}) {
        EncounterGame game;
        game.skipsSyncCheck = true;
        for (const bool isBeaten : {false, true}) {
            if (isBeaten) game.player.Get<Battles>().wins[npc] = 1;
            game.StartAgain(Game::IN_THE_GAME);
            game.Wait(3);
            game.Settle();
            Settings::SetInt("AutoPlay", 1);
            const CardPtr own = XwCharacterDataMgr::GetPbCard(game.player.cards[0].id);
            if (npc) XwInstanceItem::GoBattle(*XwSceneDataMgr::GetNpcInfo(npc));
            else XwChampionLoadMgr::GoBattle({own}, {.name = "一勺糖", .defCards = {*own}}, 0);
            game.WaitFor([&] { return game.InBattle(); });
            game.Wait(1);
            CHECK_EQ(XwBattleDataMgr::m_staIsAutoPlay, isBeaten, npc);
            CHECK_EQ(Settings::GetInt("AutoPlay"), 1);
            Messenger::Broadcast(XwMacro::CST_BATTLE_FINISHED, false);
        }
    }
}

TEST("Automatic play can be switched off while it chooses the first move of a fight") {
    EncounterGame game;
    game.skipsSyncCheck = true;
    game.player.Get<Battles>().wins[Named::A_DOU] = 1;
    game.StartAgain(Game::IN_THE_GAME);
    game.Wait(3);
    game.Settle();
    Settings::SetInt("AutoPlay", 1);
    XwInstanceItem::GoBattle(*XwSceneDataMgr::GetNpcInfo(Named::A_DOU));
    game.WaitFor([&] {
        return game.InBattle() && XwBattleDataMgr::now.m_staBattleStarted &&
               game.Visible("LockScreenWindow_UI Root(Clone)");
    });
    game.Wait(0.4f);
    CHECK(XwBattleDataMgr::m_staIsAutoPlay);
    for (const auto& label : Engine::FindAll<KitLabel>(false))
        if (label->GetText() == "[a8ffff]" + Text("AUTO") + "[-]")
            Touch::Tap(
                label->GetObject().GetAbove<KitCamera>()->WorldToScreen(label->GetObject().GetPosition()).Flat());
    game.Wait(1);
    CHECK(!XwBattleDataMgr::m_staIsAutoPlay);
}

TEST("Automatic play can be switched off in the moment in which a turn begins") {
    struct Turn {
        Turn() { Messenger::AddListener(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, this, &Turn::Begin); }
        ~Turn() { Messenger::RemoveListener(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, this, &Turn::Begin); }
        void Begin(XwCharacterEntity&) { hasBegun = true; }
        bool hasBegun = false;
    };
    EncounterGame game;
    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::A_DOU)));
    game.Choose();
    constexpr int PLENTY = 9999;
    XwBattleEntityManager::m_staCurrEnemyEntity->SetDefaultHp(PLENTY);
    game.PlayOn();
    game.Frames(5);
    for (Turn next; !next.hasBegun;) game.Frames();
    XwBattleDataMgr::m_staIsAutoPlay = false;
    game.WaitFor([&] { return game.Visible("skillBtn00"); });
}

TEST("A key or click while the moves slide in chooses one as soon as they are there, for this turn only") {
    for (const bool isKey : {true, false}) {
        EncounterGame game;
        game.skipsSyncCheck = true;
        XwInstanceItem::GoBattle(*XwSceneDataMgr::GetNpcInfo(Named::SHEN_DU));
        const auto isChoosing = [&] { return game.InBattle() && XwBattleEntityManager::m_self->m_isInSelectingSkill; };
        const auto waitForTurn = [&] {
            for (int frames = 0; frames < 3600 && !isChoosing(); ++frames) game.Frames();
            CHECK(isChoosing());
        };
        waitForTurn();
        game.Wait(1.2f);
        const Object& move = *game.Find("skillBtn01").at(0);
        const Vec2 there = move.GetAbove<KitCamera>()->WorldToScreen(move.GetPosition()).Flat();
        const auto pressTwice = [&] {
            for (int i = 0; i < 2; ++i) {
                if (isKey) Keys::Press("2");
                else Touch::Down(there);
                if (!isKey) Touch::Up(there);
                game.Frames(5);
            }
        };
        pressTwice();
        CHECK(!isChoosing());

        waitForTurn();
        game.Wait(0.1f);
        pressTwice();
        CHECK(isChoosing());
        game.Wait(0.5f);
        CHECK(!isChoosing());
        const auto& own = XwBattleEntityManager::m_staCurrHeroEntity;
        CHECK(own->m_currUseSkillInfo == own->m_activeSkillInfoList.at(1));

        waitForTurn();
        game.Wait(0.1f);
        XwCommon::Ask("?", {});
        pressTwice();
        game.Wait(1);
        game.TapText("CANCEL");
        game.Wait(2);
        CHECK(isChoosing());
    }
}

TEST("Creatures lured by incense are fought one by one, and their places show the result") {
    EncounterGame game;
    game.player.AddItem({.itemId = Named::HEART_BELL, .itemCount = 1});
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const Enemy wild{.enemyId = 120104103,
                     .personalityId = 1,
                     .gender = 1,
                     .petId = Named::BURRBALL,
                     .level = 3,
                     .star = 1,
                     .quality = 1};
    game.player.Get<Lure>() = {.area = Named::SOFT_SLOPE, .grass = {GRASS}, .enemies = {wild, wild}};
    auto& enemies = game.player.Get<Lure>().enemies;
    enemies[0].id = 1;
    enemies[1].id = 2;
    XwInscenseWin::Create({{.grassId = GRASS}});
    game.Settle();
    game.Wait(1);
    enemies[0].state = Lure::BEATEN;
    game.server.Next(TestServer::HANGING, IncenseStartCS::MESSAGE);
    game.TapAt("insPet0");
    game.Wait(5);  // the refusal comes long after the flash
    game.server.Release();
    game.WaitFor([&] { return game.Shows("它已经走了。"); });
    game.Wait(5);
    CHECK(!game.InBattle());
    enemies[0].state = Lure::THERE;
    game.TapAt("insPet0");
    game.Choose();
    game.PlayOn();
    game.GoBack();
    game.Settle();
    CHECK(enemies[0].state == Lure::BEATEN && enemies[1].state == Lure::THERE);
    CHECK_EQ(game.Count("Lured/*/Mark"), 1);
    CHECK(game.player.cards[0].exp > 0);

    XwBattleDataMgr::m_staIsAutoPlay = false;
    game.server.Withhold(IncenseStartCS::MESSAGE);
    game.TapAt("insPet1");
    game.Choose();
    game.Throw(Named::HEART_BELL);
    game.TapText("CONFIRM");
    game.WaitFor([&] { return game.ShowsText("GETPET_KEEP"); });
    game.Wait(5);
    game.TapAt("Story");
    game.Frames(5);
    game.TapText("GETPET_KEEP");
    game.GoBack();
    game.Settle();
    CHECK_EQ(enemies[1].state, int(Lure::CAUGHT));
    game.ExpectTextShown("INCENSE_SOME_CAUGHT");
}

TEST("During the guild war, the way to a place's defender leads to the question for a fight") {
    Clock::Set(DateTime(2026, 5, 1, 9, 10));
    EncounterGame game;
    game.player.formations.push_back({.type = TeamType::E_TYPE_GULIDWAR, .info = game.player.formations[0].info});
    JoinGuild(game.server, GetGuilds(game.server).front(), game.player.info.id, 0);
    EndStory(game.player);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    UnionWar::Request();
    game.Settle();
    game.Frames(2);
    XwTaskWindow::Open(XwTaskWindow::DAY_TASK_TAB);  // another window below, from which the player has come
    game.Open("XwGuild");
    game.TapText("GUILD_WAR_MAP");
    game.TapAt("GuildWar");
    game.TapText("GUILD_WAR_FIGHT");
    game.TapText("CONFIRM");
    CHECK(XwUIWindowMgr::SharedInstance()->IsEmpty());  // no window covers the way
    const std::string question = Text("GUILD_WAR_FIGHT_ASK", UnionDataLogic::Instance->m_warFightsLeft);
    game.WaitFor([&] { return game.Shows(question); });
    game.TapText("CONFIRM");
    game.WaitFor([&] { return game.InBattle(); });
    CHECK(!game.Shows(question));
    CHECK_EQ(game.server.Last<StartGuildWarCS>().checkPointId, Named::SOFT_SLOPE);
    Clock::Release();
}

TEST("Defenders in the guild war never heal, so all damage to them counts, and beating one is a victory") {
    Clock::Set(DateTime(2026, 5, 1, 9, 10));
    Fighter game({TeamType::E_TYPE_PVE, TeamType::E_TYPE_GULIDWAR}, 100);
    JoinGuild(game.server, GetGuilds(game.server).front(), game.player.info.id, 0);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    UnionWar::Request();
    game.Settle();
    int won = 0;
    for (const int place : {Named::SOFT_SLOPE, Named::SUNNING_STONES, Named::MIST_FIRS}) {
        CHECK(UnionWar::Fight(place));
        game.WaitFor([&] { return game.InBattle(); });
        int64_t most = 0;
        game.FightUntil([&] {
            most = std::max(most, XwBattleDataMgr::GetEnemyPlayerEntity()->GetAllHpLost());
            return game.ShowsText("BATTLE_RS_BACK");
        });
        CHECK(most > 0);
        CHECK_EQ(game.server.Last<AddGuildWarRankInfoCS>().hurtNum, most);
        won += XwBattleDataMgr::now.m_battleIsWin;
        CHECK_EQ(CountDone(game.player, TaskKind::FIGHT), won);
        game.TapText("CONFIRM");
        game.Frames(5);
        game.TapText("BATTLE_RS_BACK");
        game.WaitFor([&] { return !game.InBattle(); });
    }
    CHECK(won > 0);

    // Leaving early counts the damage so far.
    CHECK(UnionWar::Fight(Named::SOFT_SLOPE));
    game.WaitFor([&] { return game.InBattle(); });
    const auto readHurt = [] { return XwBattleDataMgr::GetEnemyPlayerEntity()->GetAllHpLost(); };
    game.FightUntil([&] { return readHurt() > 0; });
    XwBattleDataMgr::m_staIsAutoPlay = false;
    game.WaitFor([&] {
        return XwBattleEntityManager::m_self->m_isInSelectingSkill && !game.Visible("LockScreenWindow_UI Root(Clone)");
    });
    game.Wait(2);
    const int64_t hurt = readHurt();
    game.TapAt("Pause");
    game.TapText("BATTLE_LEAVE");
    game.TapText("CONFIRM");
    game.WaitFor([&] { return !game.InBattle(); });
    CHECK_EQ(game.server.Last<AddGuildWarRankInfoCS>().hurtNum, hurt);
    CHECK_EQ(game.server.Count(AddGuildWarRankInfoCS::MESSAGE), 4);
    Clock::Release();
}

TEST("Running away from a wild creature ends the fight at once, but fails while the player's own one is rooted") {
    EncounterGame game;
    game.StepIntoGrass();
    game.Choose();
    const auto own = XwBattleEntityManager::m_staCurrHeroEntity;
    own->AddBufferDynamic(XwCharacterBuffer::BuffType::Ingrain, -1, own);
    game.TapText("BATTLE_RUN");
    game.WaitFor([&] { return game.Shows("粽芽兽走不开，没跑掉！"); }, 3);
    game.Wait(2);
    game.Choose();
    own->RemoveBuffer(XwCharacterBuffer::BuffType::Ingrain);
    game.TapText("BATTLE_RUN");
    game.WaitFor([&] { return !game.InBattle(); }, 10);
    CHECK_EQ(game.player.Get<Battles>().now.opponent, 0);
}

TEST("If the connection fails while the player leaves a fight, a retry is offered") {
    const std::function<void(EncounterGame&)> ways[] = {
        [](auto& game) { game.TapText("BATTLE_RUN"); },
        [](auto& game) {
            game.TapAt("Pause");
            game.TapText("BATTLE_LEAVE");
        },
    };
    for (const auto& leave : ways) {
        EncounterGame game;
        game.StepIntoGrass();
        game.Choose();
        game.server.Next(TestServer::VANISHED, PassLevelCS::MESSAGE);
        leave(game);
        game.WaitFor([&] { return game.ShowsText("PLEASE_TRY_AGAIN"); }, 10);
        game.Wait(0.5f);
        game.TapText("PLEASE_TRY_AGAIN");
        game.WaitFor([&] { return !game.InBattle(); }, 10);
    }
}

TEST("A move that drives a wild creature away ends the fight without a defeat") {
    constexpr int DRIVES_AWAY = 400100015;
    EncounterGame game(30);
    game.skipsSyncCheck = true;
    game.player.cards[0].skills = {{.skillId = DRIVES_AWAY, .level = 1, .pp = 10, .using_ = true, .order = 1}};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    game.StepIntoGrass();
    game.Choose();
    const std::string wild = XwBattleEntityManager::m_staCurrEnemyEntity->m_characterName;
    game.TapAt("skillBtn00");
    game.WaitFor([&] { return game.Shows(Text("BATTLE_SCARED_AWAY", wild)); });
    game.WaitFor([&] { return !game.InBattle() || game.ShowsText("BATTLE_RS_LOSE"); });
    CHECK(!game.InBattle());
    CHECK_EQ(game.player.Get<Battles>().now.opponent, 0);
}

TEST("If the server refuses a fight's start, none begins; if it refuses the result, the fight ends") {
    EncounterGame game;
    game.server.NextError("草里没有谁。", EnemyAppearedCS::MESSAGE);
    game.StepIntoGrass();
    game.WaitFor([&] { return game.Shows("草里没有谁。"); });
    game.Wait(5);
    CHECK(!game.InBattle());
    game.StepIntoGrass();
    game.Choose();
    game.server.NextError("谁赢了？没看清。", PassLevelCS::MESSAGE);
    game.PlayOn();
    game.WaitFor([&] { return game.Shows("谁赢了？没看清。"); });
    game.TapText("CONFIRM");
    game.WaitFor([&] { return !game.InBattle(); });
}

TEST("No battle begins after the player has left for the login") {
    EncounterGame game;
    game.StepIntoGrass();
    game.Wait(0.5f);
    XwGame::GobackToLoginWindow();
    game.Wait(5);
    game.Settle();
    game.Wait(5);
    CHECK(!game.InBattle());
    CHECK_EQ(Scenes::GetActiveName(), XwAppManager::GetLoginWindowSceneName());
}

TEST("A fight with a wild creature that a logout interrupted is offered again") {
    EncounterGame game;
    game.StepIntoGrass();
    game.Choose();
    const SpeciesId species = game.player.Get<Battles>().now.enemies[0].petId;
    game.StartAgain(Driver::IN_THE_GAME);
    game.WaitFor([&] { return game.ShowsText("CONFIRM"); });
    game.Wait(6);
    game.TapText("CONFIRM");
    game.Choose();
    CHECK_EQ(XwBattleEntityManager::m_staCurrEnemyEntity->m_cardInfo->cardId, species);

    game.LogIn();  // the next player isn't asked
    game.Until([] { return XwBattleManager::IsContinueFieldBattle(); });
    XwGame::GobackToLoginWindow();
    game.Wait(3);
    Player& next = game.server.GetPlayer("next");
    game.server.CreateAvatar(next, "石头", "VN2_Hero_Du");
    game.LogIn(game.server.MakeLoginCode(next));
    game.Wait(6);
    game.Settle();
    CHECK(!game.ShowsText("CANCEL") && !XwBattleManager::IsContinueFieldBattle());

    game.LogIn();  // once declined, it isn't offered again
    game.WaitFor([&] { return game.ShowsText("CANCEL"); });
    game.Wait(6);
    game.TapText("CANCEL");
    game.LogIn();
    game.Wait(6);
    game.Settle();
    CHECK(!game.ShowsText("CANCEL"));
}

TEST("The offer to continue a wild battle doesn't disturb the next one if it arrives late") {
    EncounterGame game;
    game.StepIntoGrass();
    game.Choose();
    game.server.Next(TestServer::VANISHED, ScenePosInfoCS::MESSAGE);
    game.StartAgain(Driver::IN_THE_GAME);
    game.Wait(0.7f);
    game.StepIntoGrass();  // its reply brings the lost one
    game.Choose();
    CHECK(!game.ShowsText("CANCEL"));
    CHECK_EQ(XwBattleEntityManager::m_staCurrEnemyEntity->m_cardInfo->cardId,
             game.player.Get<Battles>().now.enemies[0].petId);
}

TEST("Other clients are offered an unfinished wild battle once the map is there, as they ask at once") {
    TestServer server;
    server.player.Get<Battles>().now = {.kind = XwInstanceType::E_TYPE_NORMAL, .enemies = {{.enemyId = 120104103}}};
    TestClient client{server, server.player};
    const auto isOffered = [](const std::vector<Frames::Record>& records) {
        return FindRow(records, &Frames::Record::msgId, EnemyAppearedSC::MESSAGE) != nullptr;
    };
    CHECK(!isOffered(client.LogIn()));
    CHECK(isOffered(client.Ask(ScenePosInfoCS{})));
    CHECK(!isOffered(client.Ask(ScenePosInfoCS{})));
}

TEST("A battle with a creature that only a newer version knows ends at once") {
    EncounterGame game;
    game.server.NextReply(EnemyAppearedSC{.enemy = {{.enemyId = 1, .petId = 170109999, .level = 5}}},
                          EnemyAppearedCS::MESSAGE);
    TestLog log;
    game.StepIntoGrass();
    game.WaitFor([&] { return game.InBattle(); });
    game.WaitFor([&] { return !game.InBattle(); }, 10);
    CHECK(!log.Take().empty());
    game.StepIntoGrass();
    game.Choose();
}

TEST("Every kind of battle can be played to its end and reports its result to the server") {
    struct Kind {
        const char* name;
        int result;  // id of the request that reports the result
        std::function<void(const BattleInfo::Cards& own, const CardPtr& other)> start;
        XwInstanceType begun = XwInstanceType::E_MAX;  // for kinds that a window's request begins on the server
    };
    const int ENEMY = 120104103;  // a 毛栗团 of level 3
    const Enemy enemy{.enemyId = ENEMY, .petId = Named::BURRBALL, .level = 3, .star = 1, .quality = 1};
    const XwLocalGuildPveData unionBoss{.m_guildBossId = 3, .m_bossListId = {ENEMY}};
    const Kind kinds[] = {
        {"arena", EndChallengeCS::MESSAGE,
         [](auto& own, auto& other) { XwArena::OnNormalPvpBattle(own, {other}, 5, "一勺糖", "VN2_Hero_Du"); }},
        {"champion", EndChampionBattleCS::MESSAGE,
         [](auto& own, auto& other) {
             XwChampionLoadMgr::OnChampionBattle(0, own, {.name = "一勺糖", .defCards = {*other}});
         }},
        {"guild", AddGuildWarRankInfoCS::MESSAGE,
         [](auto&, auto&) { UnionWar::OnGuildBattle(*UnionWar::GetDefender(Named::SOFT_SLOPE), 4); }},
        {"union", endAllianceFightCS::MESSAGE,
         [&](auto&, auto&) { UnionPveInstanceWindow::OnUnionPveBattle(unionBoss); }},
        {"trial", DogzTrialEndBattleCS::MESSAGE,
         [&](auto&, auto&) { MythicalAnimalTrial::OnMythicalAnimalTrialBattle({.enemy = {enemy}}); },
         XwInstanceType::E_TYPE_MYTHICAL},
        {"treasure", TreasureFightResultCS::MESSAGE,
         [&](auto&, auto&) { FindBeast::OnTreasureBattle(*XwCharacterDataMgr::GetLocalEnemyInfo(ENEMY)); },
         XwInstanceType::E_TREASURE_BATTLE},
        {"boss", EndHomelandBossFightCS::MESSAGE,
         [](auto&, auto&) {
             PetHomeLandDataMgr::SetHomelandBossInfo({.bossId = 1});
             PetHomelandBossWindow::OnHomelandBossBattle(0);
         }},
        {"mine", endMineChallengeCS::MESSAGE,
         [](auto& own, auto& other) { XwDefendCrystalPanel::GoMineFightBattle(own, {other}, 8); },
         XwInstanceType::E_MINE_FIGHT},
    };
    EncounterGame game(30);
    for (const TeamType type : {TeamType::E_TYPE_ANIMAT, TeamType::E_TYPE_GULIDWAR, TeamType::E_TYPE_HOMELAND_BOSS,
                                TeamType::E_TYPE_UNION_PVE})
        game.player.formations.push_back({.type = type, .info = game.player.formations[0].info});
    game.LogIn();
    game.Wait(3);
    game.Settle();
    // The player has no guild, so the server would refuse these.
    game.skipsSyncCheck = true;
    game.server.NextReply(StartGuildWarSC{.remainNum = 1}, StartGuildWarCS::MESSAGE);
    game.server.NextReply(AddGuildWarRankInfoSC{}, AddGuildWarRankInfoCS::MESSAGE);
    game.server.NextReply(endAllianceFightSC{}, endAllianceFightCS::MESSAGE);
    game.server.NextReply(BobMineSC{}, endMineChallengeCS::MESSAGE);  // some servers don't send a PassLevelSC with it
    const BattleInfo::Cards own{XwCharacterDataMgr::GetPbCard(game.player.cards[0].id)};
    for (const Kind& kind : kinds) {
        BeginBattle(game.player, {.kind = kind.begun, .opponent = 1});
        kind.start(own, std::make_shared<Card>(MakeCreature(game.server, Named::LEAFWRAP, 3)));
        game.WaitFor([&] { return game.InBattle(); });
        game.Choose();
        CHECK_EQ(game.Find("BattlePanel/Row/Sprite").at(0)->Get<KitSprite>()->GetSpriteName(),
                 "weather_" + std::to_string(WeatherMgr::Instance->m_currentWeather), kind.name);
        // a single tap never ends a fight
        game.TapText("BATTLE_RUN");
        game.TapText("CANCEL");
        game.PlayOn();
        game.WaitFor([&] { return game.server.Count(kind.result) == 1; });
        // The result doesn't list everything that was won. The rest is shown once the player is back, not above the
        // result.
        const auto tellsRest = [&] { return game.Shows(XwItemDataMgr::GetItemNameByQuality(Player::GOLD) + " 300"); };
        const bool hasRest = kind.result == EndChallengeCS::MESSAGE;
        if (hasRest) {
            game.Wait(2);
            CHECK(!tellsRest());
        }
        if (kind.result == AddGuildWarRankInfoCS::MESSAGE)
            game.ExpectTextShown("BATTLE_RS_HURT_IT");  // this boss can't be defeated
        game.GoBack();
        if (hasRest) CHECK(game.WaitFor(tellsRest));
    }
}

TEST("Manual play: an exchange and medicine cost the turn, and the player picks replacements") {
    EncounterGame game;
    const auto own = [&](SpeciesId species, int level) {
        game.player.cards.push_back(MakeCreature(game.server, species, level));
        return std::to_string(game.player.cards.back().id);
    };
    game.player.cards.clear();
    game.player.formations[0].info =
        own(Named::LEAFWRAP + 10, 1) + "," + own(Named::LEAFWRAP, 12) + "," + own(Named::LEAFWRAP + 20, 12) + ",0,0,0";
    game.player.AddItem({.itemId = Named::DEWBERRY_JUICE, .itemCount = 3});
    EndStory(game.player);  // opens the way to this NPC
    game.StartAgain(Game::IN_THE_GAME);
    game.Wait(3);
    game.Settle();
    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZI)));
    game.Choose();
    const auto present = [] { return XwBattleEntityManager::m_staCurrHeroEntity; };
    const auto click = [&](const std::string& name) {
        for (const auto& slot : Engine::FindAll<XwUICharacterBattleSlot>(false))
            if (slot->GetEntity() && slot->GetEntity()->m_characterName == name) slot->Get<KitBox>()->Click();
        game.Frames(5);
    };
    game.TapText("BATTLE_PET");
    game.Frames(5);
    click("粽芽兽");
    game.TapText("BATTLE_CHANGE_GO");
    game.Choose();
    CHECK_EQ(present()->m_characterName, "粽芽兽");
    CHECK_EQ(XwBattleDataMgr::now.m_staTurnCount, 2);
    const int64_t hurt = present()->GetCurrHp();
    CHECK(hurt < present()->GetDefaultHp());  // it has taken the hit

    const int juice = XwItemDataMgr::GetBackpackItemAmount(Named::DEWBERRY_JUICE);
    game.TapText("BATTLE_BAG");
    game.Frames(5);
    game.TapText("BATTLE_BAG_HEAL");
    game.Frames(5);
    game.Tap(XwItemDataMgr::GetItemNameByQuality(Named::DEWBERRY_JUICE));
    game.Frames(5);
    click("粽芽兽");
    CHECK_EQ(present()->GetCurrHp(), present()->GetDefaultHp());
    game.Choose();
    CHECK_EQ(XwBattleDataMgr::now.m_staTurnCount, 3);
    CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(Named::DEWBERRY_JUICE), juice - 1);

    game.TapText("BATTLE_PET");
    game.Frames(5);
    click("帆耳兔");
    game.TapText("BATTLE_CHANGE_GO");
    game.WaitFor([&] {  // until this weak creature faints
        if (XwBattleEntityManager::m_self->m_isInSelectingSkill) {
            game.Wait(1.2f);
            game.TapAt("skillBtn00");
        }
        return XwBattleEntityManager::m_self->m_changeVNQueryFlag;
    });
    game.Wait(1.5f);
    game.TapText("BATTLE_RUN");
    game.ExpectTextShown("BATTLE_WHO_FIRST");
    click("石圈獾");
    game.TapText("BATTLE_CHANGE_GO");
    game.Choose();
    CHECK_EQ(present()->m_characterName, "石圈獾");
    game.PlayOn();
    game.GoBack();
    const auto used = game.server.Last<PassLevelCS>().usedItem;
    CHECK(used.size() == 1 && used[0].itemId == Named::DEWBERRY_JUICE && used[0].num == juice - 1);
    CHECK_EQ(game.player.CountItem(Named::DEWBERRY_JUICE), juice - 1);
    CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(Named::DEWBERRY_JUICE), juice - 1);
}

TEST("Medicine that was used in a battle is gone afterwards, whatever kind of battle it was") {
    const int ENEMY = 120104103;  // a 毛栗团 of level 3
    EncounterGame game(30);
    game.player.AddItem({.itemId = Named::DEWBERRY_JUICE, .itemCount = 9});
    game.player.formations.push_back({.type = TeamType::E_TYPE_HOMELAND_BOSS, .info = game.player.formations[0].info});
    game.LogIn();
    game.Wait(3);
    game.Settle();
    struct Kind {
        XwInstanceType type;
        std::function<void()> start;
        bool isLeft = false;
    };
    const Kind kinds[] = {
        {XwInstanceType::E_TREASURE_BATTLE,
         [&] { FindBeast::OnTreasureBattle(*XwCharacterDataMgr::GetLocalEnemyInfo(ENEMY)); }},
        {XwInstanceType::E_TYPE_NORMAL,
         [&] {
             const Enemy enemy{.enemyId = ENEMY, .petId = Named::BURRBALL, .level = 3, .star = 1, .quality = 1};
             XwInstanceItem::GoBattle(enemy, {.fullState = true});  // one that heals the team afterwards
         }},
        {XwInstanceType::E_HOMELAND_BOSS,
         [&] {
             game.server.Withhold(StartHomelandBossFightCS::MESSAGE);
             PetHomeLandDataMgr::SetHomelandBossInfo({.bossId = 1});
             PetHomelandBossWindow::OnHomelandBossBattle(0);
         },
         true},
    };
    int left = game.player.CountItem(Named::DEWBERRY_JUICE);
    for (const Kind& kind : kinds) {
        BeginBattle(game.player, {.kind = kind.type, .opponent = 1});
        kind.start();
        game.Choose();
        XwUIItemBaseItem juice;
        juice.m_localItem = XwItemDataMgr::GetLocalItemInfo(Named::DEWBERRY_JUICE);
        juice.m_pbItem = XwItemDataMgr::GetPbItemInfo(Named::DEWBERRY_JUICE);
        XwBattleEntityManager::m_staCurrHeroEntity->UseItem(juice, XwItem::BattleUseType::E_HP_PP, {}, true);
        game.Choose();
        if (kind.isLeft) {
            Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 0);
            game.WaitFor([&] { return !game.InBattle(); });
        } else {
            game.PlayOn();
            game.GoBack();
        }
        game.Settle();
        CHECK_EQ(game.player.CountItem(Named::DEWBERRY_JUICE), --left, kind.type);
        CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(Named::DEWBERRY_JUICE), left, kind.type);
    }
}

TEST("Manual play: moves that bring in another creature ask for it") {
    constexpr int STRIKES_FIRST = 400100362, PASSES_ON = 400100224;
    for (const int move : {STRIKES_FIRST, PASSES_ON}) {
        EncounterGame game(30);
        game.skipsSyncCheck = true;
        game.player.cards.clear();
        std::string team;
        for (const int species : {0, 10, 20}) {
            game.player.cards.push_back(MakeCreature(game.server, SpeciesId(Named::LEAFWRAP + species), 30));
            team += std::to_string(game.player.cards.back().id) + ",";
        }
        game.player.cards[0].skills = {{.skillId = move, .level = 1, .pp = 10, .using_ = true, .order = 1}};
        game.player.formations[0].info = team + "0,0,0";
        EndStory(game.player);
        game.LogIn();
        game.Wait(3);
        game.Settle();
        CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZI)));
        game.Choose();
        game.TapAt("skillBtn00");
        game.WaitFor([&] { return game.ShowsText("BATTLE_CHANGE_TITLE") || XwBattleDataMgr::now.m_isBatonPass; });
        game.Wait(6);
        if (game.ShowsText("BATTLE_CHANGE_TITLE")) game.Tap("石圈獾");
        else
            for (const auto& slot : Engine::FindAll<XwUICharacterBattleSlot>(false))
                if (slot->GetEntity() && slot->GetEntity()->m_characterName == "石圈獾") slot->Get<KitBox>()->Click();
        game.Frames(5);
        game.TapText("BATTLE_CHANGE_GO");
        CHECK(!XwBattleBottomRightBarPanel::m_staIsShown, move);  // no choosing during the fight
        game.Choose();
        CHECK_EQ(XwBattleEntityManager::m_staCurrHeroEntity->m_characterName, "石圈獾", move);
        game.PlayOn();
        game.GoBack();
    }
}

// Records the messages and states of a fight over the fight server.
class FightLog : public Component {
public:
    std::vector<PVPRoundActionsSC> actions;
    std::vector<uint64_t> turns;  // hash of the state at the end of each turn
    std::optional<bool> lost;

protected:
    void Created() override {
        OnFightMessage(&FightLog::OnActions);
        Messenger::AddListener(XwMacro::CST_BATTLE_TURN_END, this, &FightLog::OnTurnEnd);
        Messenger::AddListener(XwMacro::CST_BATTLE_FINISHED, this, &FightLog::OnFinished);
    }

private:
    void OnActions(const PVPRoundActionsSC& list) { actions.push_back(list); }
    void OnTurnEnd(int) { turns.push_back(BattleSim::HashState()); }
    void OnFinished(bool isLost) { lost = isLost; }
    XW_TEMPLATE(FightLog, Component)
};
XW_COMPONENT(FightLog)

TEST("A fight over the fight server has the same states on both clients") {
    constexpr int OTHER = 5, SEED = 11;
    EncounterGame game(30);
    const auto make = [&](PlayerId id, int index, std::initializer_list<SpeciesId> species) {
        PVPPlayer player{.playerId = id, .name = "一勺糖", .level = 30, .battleIndex = index};
        for (const SpeciesId one : species) player.defCards.push_back(MakeCreature(game.server, one, 30));
        return player;
    };
    const PVPPlayer own = make(game.player.info.id, 1, {Named::LEAFWRAP, Named::LEAFWRAP + 20, Named::LEAFWRAP + 30});
    const PVPPlayer other = make(OTHER, 2, {Named::LEAFWRAP + 40, Named::LEAFWRAP + 50});
    const PVPGetBattleSC fight{.teams = {{.players = {own}}, {.players = {other}}}};
    BeginFight(game.server, "duel", fight);
    const auto log = Ref<FightLog>(Object::Create("FightLog").Add<FightLog>());
    TcpLcMgr::LuanchTcpLC("127.0.0.1", game.server.GetFightPort(), game.server.MakeFightToken(game.player, "duel"));
    XwMatchWindow::m_matchSeed = SEED;
    XwMatchWindow::GoBattle(fight, false, false);
    const bool isOver = Eventually(
        [&] { return log->lost.has_value(); },
        [&] {
            game.Frames(5);
            if (XwBattleEntityManager::m_self->m_isInSelectingSkill ||
                XwBattleEntityManager::m_self->m_changeVNQueryFlag)
                Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);  // time is up, and the choice is made by itself
        });
    CHECK(isOver);
    CHECK(log->turns.size() > 5);
    const auto actions = log->actions;
    const auto turns = std::exchange(log->turns, {});
    const bool lost = std::exchange(log->lost, {}).value_or(false);
    game.Wait(3);
    game.Poll();
    game.GoBack();

    // The other client plays the same messages, with the sides exchanged.
    XwInstanceItem::Info info;
    info.m_type = XwInstanceType::E_REAL_PVP;
    info.m_isFullHpAndState = true;
    info.m_playerStandPos = 2;
    info.m_opponentStandPos = 1;
    for (const Card& card : other.defCards) info.m_playerCardList.push_back(std::make_shared<Card>(card));
    for (const Card& card : own.defCards) info.AddEnemy(card);
    BattleSim sim(std::move(info), SEED);
    Replies::Dispatch({.msgType = PVPReadySC::MESSAGE});
    for (const auto& list : actions)
        Replies::Dispatch({.msgType = PVPRoundActionsSC::MESSAGE, .msg = rec::Encode(list)});
    CHECK(sim.Run() == (lost ? BattleSim::WON : BattleSim::LOST));
    CHECK_EQ(log->turns, turns);
}
