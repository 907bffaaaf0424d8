#include "Creatures.h"
#include "Engine.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitGrid.h"
#include "KitInput.h"
#include "KitLabel.h"
#include "KitQuad.h"
#include "KitScroll.h"
#include "KitSprite.h"
#include "KitToggle.h"
#include "Messenger.h"
#include "MountWindow.h"
#include "OpenUIStyle.h"
#include "ProtocolId.h"
#include "SampleCreatures.h"
#include "SampleHousehold.h"
#include "SceneView.h"
#include "SharedTables.h"
#include "Show.h"
#include "Showcase.h"
#include "TestClient.h"
#include "World.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterSetShowWindow.h"
#include "XwCharacterShowPanel.h"
#include "XwCharacterWindow.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwDownFormationWindow.h"
#include "XwElfCenterHomeFindRun.h"
#include "XwEyes.h"
#include "XwFetterWin.h"
#include "XwFettersRun.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGetCharacterWindow.h"
#include "XwHeroesWindow.h"
#include "XwItem.h"
#include "XwNewFetterComingWindow.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwShowElfRun.h"
#include "XwSkillDataMgr.h"
#include "XwSkillShowWindow.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIPetNameFixed.h"
#include "XwUIWindowMgr.h"
#include "XwVipLocalDataMgr.h"
#include "backpack.h"
#include "bench_tables.h"
#include "benches.h"
#include "bond_tables.h"
#include "combined_move_tables.h"
#include "creature_awakening.h"
#include "formations.h"
#include "handbook.h"
#include "mount_tables.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_places.h"
#include "property_root.h"
#include "releasing.h"
#include "scene_players.h"
#include "skill_root.h"

namespace {

CardPtr Come(Game& game, const Callback<>& kept, const Callback<>& gone) {
    Card card = SampleCreature(Named::LEAFWRAP, 5);
    card.id = 7001;
    Card own = card;
    own.hpAddValue = 50;  // by a bonus for all creatures
    game.server.player.cards.push_back(own);
    XwCharacterDataMgr::SetPbCharacterList({own});
    XwGetCharacterWindow::Create(card, "", kept, gone);
    game.ExpectShown(std::to_string(XwCharacterDataMgr::GetCharacterAbility(own).m_hp));
    game.Wait(3.5f);
    game.TapAt("Story");
    return XwCharacterDataMgr::GetPbCard(7001);
}

// Gives the player creatures of these species, with ids from 1 on, and a main team.
void Own(Game& game, const std::vector<SpeciesId>& species, const std::string& team) {
    game.server.player.cards.clear();
    for (const SpeciesId id : species) {
        game.server.player.cards.push_back(SampleCreature(id, 10));
        game.server.player.cards.back().id = CreatureId(int64_t(game.server.player.cards.size()));
    }
    game.server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = team}};
    game.LogIn();
}
std::string SavedTeam(Game& game) { return game.server.player.formations.front().info; }

// Drags a creature so many places down the list, without releasing it.
KitBox& Carry(Game& game, const std::string& what, int places) {
    Object& creature = *game.Find(what).at(0);
    const float cell = creature.GetParent()->Get<KitGrid>()->GetCell().y;
    KitBox& box = KitBox::On(creature);
    box.StartDrag();
    box.Drag({50, -cell * float(places)});
    return box;
}

}  // namespace

TEST("A new creature can be kept and named, or released if the server agrees") {
    Game game;
    game.skipsSyncCheck = true;
    int kept = 0, gone = 0;
    const Callback<> keep([&] { ++kept; }), leave([&] { ++gone; });

    Come(game, keep, leave);  // beginners can't release any
    CHECK(!game.ShowsText("GETPET_FREE"));
    game.TapText("GETPET_KEEP");
    CHECK_EQ(kept, 1);

    XwPlayer::Instance->m_lv = 11;
    XwFunctionOpenDataMgr::m_unopenBtnList.clear();  // opens the naming of creatures
    Come(game, keep, leave);
    game.TapText("GETPET_KEEP");
    CHECK_EQ(kept, 2);
    CHECK(KitInput::GetFocused());  // ready for typing
    game.Type("Name", "");
    game.TapText("CONFIRM");
    game.ExpectTextShown("PET_NAME_NULL");
    for (const char* unseen : {"   ", "　　", "[ff0000]"}) {  // labels would take this for a colour
        game.Type("Name", unseen);
        game.TapText("CONFIRM");
        CHECK_EQ(game.server.player.FindCard(7001)->name, "");
    }
    game.Type("Name", "饭团");
    game.TapText("CONFIRM");
    CHECK_EQ(XwCharacterDataMgr::GetPbCard(7001)->name, "饭团");
    CHECK(!game.ShowsText("PET_NAME_TITLE"));

    game.server.player.FindCard(7001)->locked = true;
    Come(game, keep, leave);
    game.server.player.cards.pop_back();
    game.TapText("GETPET_FREE");
    game.TapText("CONFIRM");
    CHECK_EQ(gone, 0);
    CHECK(game.ShowsText("GETPET_FREE"));
    game.server.player.FindCard(7001)->locked = false;
    game.TapText("GETPET_FREE");
    game.TapText("CONFIRM");
    CHECK_EQ(gone, 1);
    CHECK(!XwCharacterDataMgr::GetPbCard(7001));
}

TEST("The longest names of creatures and players don't cover the texts beside them") {
    Game game;
    MakeAdvancedPlayer(game);
    Card& card = game.server.player.cards[0];
    card.level = 100;
    card.quality = 3;
    card.name = "一二三四五六七八";
    game.LogIn();
    XwCharacterWindow::Create();
    game.Settle();
    const auto place = [&](const std::string& text, bool isWithPicture) {
        for (const auto& label : Engine::FindAll<KitLabel>(false))
            if (label->GetText().find(text) != std::string::npos &&
                bool(label->GetObject().GetAbove<XwCharacterModelPanel>()) == isWithPicture)
                return label;
        throw std::runtime_error(text);
    };
    const auto name = place(card.name, true), level = place(Text("LEVEL", 100), true);
    const auto getX = [](const Ref<KitLabel>& label, float side) {
        return label->GetObject().ToWorld({label->GetRect().x + label->GetRect().width * side, 0, 0}).x;
    };
    CHECK(getX(level, 1) < getX(name, 0));

    XwShowElfRun::ShowElf(card, card.name);
    game.Settle();
    CHECK(getX(place(card.name, false), 1) < getX(place(Text("CREATURE_POWER"), false), 0));
}

TEST("A malicious server may send any number of stars for the creature that is shown") {
    Game game;
    game.skipsSyncCheck = true;
    MakeAdvancedPlayer(game);
    game.LogIn();
    XwCharacterWindow::Create();
    game.Settle();
    Card card = *XwCharacterWindow::GetInstance()->GetCard();
    for (const int stars : {-2, -1, 0, 1, 1'000'000}) {
        card.star = stars;
        game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {card}});
        game.Poll();
        CHECK_EQ(XwCharacterWindow::GetInstance()->GetCard()->star, stars);
    }
}

TEST("Windows close when the captain of the player's team begins a fight") {
    const auto row = [](const char* name) { return ShowcaseRow::Find(name)->open; };
    const std::pair<const char*, std::function<void(Show&)>> WINDOWS[] = {
        {"XwLegendTaskWin(Clone)", row("creature-wishes")},
        {"CharacterDropWindow_UI Root(Clone)", row("creature-called")},
        {"DownFormationWindow_UI Root(Clone)", row("creature-leaves-teams")},
        {"DynamicChestView_UI Root(Clone)", row("chest-choose")},
        {"PetCenterRewardWindow(Clone)", row("nap")},
        {"XwComeShowReward(Clone)", row("rewards")},
        {"NewFetterWindow_UI Root(Clone)", [](Show&) {
             const auto species = XwCharacterDataMgr::GetLocalCharacter(Named::LEAFWRAP);
             XwNewFetterComingWindow::Create({{&XwSkillDataMgr::m_data->m_combineSkillList.front(), species, species}});
         }}};
    for (const auto& [window, open] : WINDOWS) {
        Show show;
        open(show);
        show.Frames(2);
        CHECK(show.Visible(window), window);
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_VISABLE, false);
        Messenger::Broadcast(XwMacro::CST_BATTLE_OPEN_SCENE);
        show.Frames(2);
        CHECK(!show.Visible(window), window);
    }
}

TEST("Without any creature, the creature window says where to find the first one") {
    Game game;
    XwCharacterWindow::Create();
    game.ExpectTextShown("CREATURE_WINDOW_NOBODY");
}

TEST("The creature window arranges the main team and saves it on closing") {
    Game game;
    Own(game, {Named::LEAFWRAP, Named::SAILEAR, Named::RINGSTONE, Named::BURRBALL}, "1,2,3,0,0,0");
    XwCharacterWindow::Create();
    const auto& window = XwCharacterWindow::GetInstance();
    CHECK_EQ(window->GetCard()->id, 1);
    game.TapAt("2");
    CHECK_EQ(window->GetCard()->id, 2);
    window->ShowNeighbour(1);
    window->ShowNeighbour(1);
    CHECK_EQ(window->GetCard()->id, 1);

    Carry(game, "1", 2).EndDrag();  // it lands where it is released
    game.Settle();
    CHECK_EQ(SavedTeam(game), "2,3,1,0,0,0");
    Carry(game, "1", -1).EndDrag();
    XwHeroesWindow::Create();  // a window above keeps the order
    game.Frames();
    XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_HEROES);
    game.Frames();
    game.TapAt("CloseButton");
    CHECK_EQ(SavedTeam(game), "2,1,3,0,0,0");
    CHECK_EQ(XwTeamsData::GetPveTeamCardList().front()->id, 2);
    CHECK(!window);

    XwCharacterWindow::Create(99);
    CHECK(!window);
    XwCharacterWindow::Create(4);
    CHECK_EQ(window->GetCard()->id, 4);
    game.ExpectTextShown("STORAGE_TO_TEAM");
}

TEST("A creature that leaves the team stops following the player, however the window closes") {
    Game game;
    Own(game, {Named::LEAFWRAP, Named::SAILEAR}, "1,2,0,0,0,0");
    XwCharacterWindow::Create();
    XwCharacterShowPanel::SetPetFollow(1);
    game.Settle();
    CHECK(game.server.player.FindCard(1)->following);
    XwCharacterWindow::GetInstance()->RemovePveCard({1});
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    game.Settle();
    CHECK(!game.server.player.FindCard(1)->following && !XwCharacterDataMgr::GetPbCard(1)->following);

    XwTeamsData::SavePveTeam({XwCharacterDataMgr::GetPbCard(1), XwCharacterDataMgr::GetPbCard(2)});
    game.Settle();
    XwCharacterShowPanel::SetPetFollow(2);
    game.Settle();
    HttpMgr::HttpCmdRequest(EasyShuttleOfExitFormationCS{.petId = 2});  // takes it out of the team, as some jobs do
    game.Settle();
    CHECK(!game.server.player.FindCard(2)->following && !XwCharacterDataMgr::GetPbCard(2)->following);
}

TEST("The server sends the creatures that begin or stop following the player, which other clients rely on") {
    constexpr int CHANGED = ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108;
    TestServer server;
    server.player.cards = {MakeCreature(server, Named::LEAFWRAP, 5), MakeCreature(server, Named::SAILEAR, 5)};
    const CreatureId first = server.player.cards[0].id, second = server.player.cards[1].id;
    server.player.formations = {
        {.type = TeamType::E_TYPE_PVE, .info = std::to_string(first) + "," + std::to_string(second) + ",0,0,0,0"}};
    TestClient client{server, server.player};
    client.LogIn();
    const auto follow = [&](CreatureId creature) { return client.Ask(ChangeFollowingPetCS{.cardId = creature}); };
    follow(first);
    const auto changed = Read<GetCardsSC>(follow(second), CHANGED).cards;
    CHECK_EQ(changed.size(), 2u);
    for (const Card& card : changed) CHECK_EQ(card.following, card.id == second);
    CHECK(!FindRow(follow(second), &Frames::Record::msgId, CHANGED));
}

TEST("A creature that is being dragged when the window closes stays in the team") {
    Game game;
    Own(game, {Named::LEAFWRAP, Named::SAILEAR, Named::RINGSTONE}, "1,2,3,0,0,0");
    XwCharacterWindow::Create();
    Carry(game, "1", 1);
    game.TapAt("CloseButton");
    CHECK_EQ(SavedTeam(game), "2,1,3,0,0,0");
}

TEST("Selected creatures move between team and storage") {
    Game game;
    Own(game,
        {Named::OLD_MARSHAL, Named::SAILEAR, Named::RINGSTONE, Named::BURRBALL, Named::GAUZEBALL, Named::FULL_FIELD,
         Named::CONE_FOX, Named::DEWHOOK},
        "1,2,0,0,0,0");
    XwCharacterWindow::Create();
    game.TapText("COMPUTER");
    game.TapText("STORAGE_TO_TEAM");
    game.ExpectTextShown("PLEASE_CHOOSE_DEQUEUE_CHARACTER");
    game.TapAt("1");
    game.TapAt("2");
    game.TapText("STORAGE_TO_STORE");
    game.ExpectTextShown("STORAGE_KEEP_ONE");
    game.TapAt("1");
    game.TapText("STORAGE_TO_STORE");
    CHECK_EQ(SavedTeam(game), "1,0,0,0,0,0");

    for (const char* id : {"8", "2", "3", "4", "5", "6"}) game.TapAt(id);  // one too many
    game.TapText("STORAGE_TO_TEAM");
    CHECK_EQ(SavedTeam(game), "1,8,2,3,4,5");
    CHECK_EQ(XwCharacterWindow::GetInstance()->GetTeam().size(), 6u);
    game.ExpectTextShown("TEAM_WHO_LEAVES");
    const auto exchange = [&](size_t place) {  // 6 stays selected until it has joined
        game.TapText("STORAGE_TO_TEAM");
        KitBox::On(game.Find("TeamPlace(Clone)/*/*/Grid/*").at(place)).Click();
        game.Settle();
    };
    game.TapAt("CloseButton");
    exchange(1);
    game.ExpectTextShown("REPEAT_CARD");  // 1 and 6 can't be in the same team
    CHECK_EQ(SavedTeam(game), "1,8,2,3,4,5");
    exchange(0);
    CHECK_EQ(SavedTeam(game), "6,8,2,3,4,5");
    game.TapAt("7");
    game.TapText("CULTIVATE_");
    CHECK_EQ(XwCharacterWindow::GetInstance()->GetCard()->id, 7);
    game.ExpectTextShown("CREATURE_BASE_TOTAL");
}

TEST("A creature from the storage is scrolled into sight there, even among many others") {
    Game game;
    Own(game, std::vector<SpeciesId>(60, Named::BURRBALL), "1,2,0,0,0,0");
    XwCharacterWindow::Create(60);
    game.Frames();
    game.TapAt("60");
    XwCharacterWindow::GetInstance()->ShowNeighbour(1);
    CHECK_EQ(XwCharacterWindow::GetInstance()->GetCard()->id, 1);
    XwCharacterWindow::Create(59);
    game.TapText("STORAGE_TO_TEAM");  // it is selected
    CHECK(XwCharacterWindow::GetInstance()->IsInFormation(59));
}

TEST("Sorting mounts or changing the tab of moves scrolls to the selected one") {
    Game game;
    game.server.player.info.level = 60;
    game.server.player.AddItem({.itemId = Named::GUILD_MERIT, .itemCount = 200});
    game.LogIn();
    MountWindow::CreateMountWindow();
    game.Settle();
    const auto mounts = game.Find("MountWindow(Clone)/Scroll").at(0)->Get<KitScroll>();
    for (const char* order : {"MOUNT_SORT_OWN", "MOUNT_SORT_QUALITY", "MOUNT_SORT_LEVEL"}) {
        mounts->SetProgress(1);
        game.TapText(order);
    }
    CHECK_EQ(mounts->GetProgress(), 0.0f);
    mounts->SetProgress(0.3f);
    game.Tap("滑得飞快的算盘");
    game.TapAt("Upgrade");
    game.Settle();
    CHECK_EQ(mounts->GetProgress(), 0.0f);  // now owned, it is the first one
    XwSkillShowWindow::ShowSkill(Named::LEAFWRAP);
    game.Frames();
    const auto moves = game.Find("Own/Scroll").at(0)->Get<KitScroll>();
    CHECK(moves->GetShare() < 1);
    moves->SetProgress(1);
    game.TapText("SKILL_STUDY");
    game.TapText("SKILL_BY_ITSELF");
    CHECK_EQ(moves->GetProgress(), 0.0f);
}

TEST("Back from the creature that a mount requires, the mount window shows its new level") {
    Game game;
    game.server.player.info.level = 60;
    const XwMountInfo& mount = *XwPersonalityDataMgr::MountLocalInfos().front();
    const auto& wish = *XwPersonalityDataMgr::GetMountConditionInfo(mount.m_mountCondition);
    game.server.player.AddItem({.itemId = wish.m_itemId, .itemCount = wish.m_itemAmount});
    Own(game, {wish.m_petId, Named::SAILEAR}, "1,2,0,0,0,0");
    MountWindow::CreateMountWindow();
    game.Settle();
    const int dots = game.Count("MountItem(Clone)/Red");
    game.ExpectShown(Text("MOUNT_NEEDS_LEVEL", wish.m_petLevelRequire, 10));
    game.TapAt("Wanted");
    Card& card = *game.server.player.FindCard(1);
    card.level = wish.m_petLevelRequire;
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {card}});
    game.Poll();
    game.TapAt("CloseButton");
    game.ExpectShown(Text("MOUNT_NEEDS_LEVEL", wish.m_petLevelRequire, wish.m_petLevelRequire));
    CHECK_EQ(game.Count("MountItem(Clone)/Red"), dots + 1);  // it can be unlocked now
}

TEST("A team can't have two creatures of a unique family; storage is sold for gold or dew") {
    Game game;
    Own(game, {Named::OLD_MARSHAL, Named::FULL_FIELD, Named::SAILEAR}, "1,0,0,0,0,0");
    XwCharacterWindow::Create();
    game.TapText("COMPUTER");
    game.TapAt("2");
    game.TapText("STORAGE_TO_TEAM");
    game.ExpectTextShown("REPEAT_CARD");
    CHECK_EQ(SavedTeam(game), "1,0,0,0,0,0");

    Player& player = game.server.player;
    XwPlayer::Instance->m_characterCapacity = player.CountItem(Player::CAPACITY);
    const int gold = player.CountItem(Player::GOLD), dew = player.CountItem(Player::CRYSTAL);
    game.TapAt("More");
    game.TapText("STORAGE_FOR_GOLD");
    CHECK_EQ(XwPlayer::Instance->m_characterCapacity, 120);
    game.TapAt("More");
    game.TapText("STORAGE_FOR_DEW");
    CHECK_EQ(player.CountItem(Player::CAPACITY), 140);
    CHECK_EQ(player.CountItem(Player::GOLD), gold - 1000);
    CHECK_EQ(player.CountItem(Player::CRYSTAL), dew - 30);
}

TEST("A creature on a bench has to leave it before it can join the team") {
    constexpr int BENCH = 1, BENCH_LEVEL = 14;
    Game game;
    game.server.player.info.level = BENCH_LEVEL;
    Own(game, {Named::OLD_MARSHAL, Named::SAILEAR}, "1,0,0,0,0,0");
    HttpMgr::HttpCmdRequest(UpdateGroupCS{.groupId = BENCH, .info = "0,2,0"});
    game.Settle();
    XwCharacterWindow::Create();
    game.TapText("COMPUTER");
    game.TapAt("2");
    game.TapText("STORAGE_TO_TEAM");
    game.ExpectTextShown("BENCH_SITS");
    CHECK_EQ(SavedTeam(game), "1,0,0,0,0,0");

    HttpMgr::HttpCmdRequest(UpdateGroupCS{.groupId = BENCH, .info = "0,0,0"});
    game.Settle();
    game.TapText("STORAGE_TO_TEAM");
    CHECK_EQ(SavedTeam(game), "1,2,0,0,0,0");
}

TEST("Of two equal creatures, the selected one goes to the bench and stays selected") {
    Game game;
    Player& player = game.server.player;
    player.info.level = 14;
    Own(game, {Named::OLD_MARSHAL, Named::LEAFWRAP, Named::LEAFWRAP}, "1,0,0,0,0,0");
    for (Card& card : player.cards) {
        card.star = 6;
        card.quality = 10;
    }
    game.LogIn();
    game.Open("XwFetters");
    const auto touch = [&](const char* places, size_t index) {
        KitBox::On(*game.Find(places).at(index)).Click();
        game.Settle();
    };
    const auto getSeats = [&] { return player.Get<GroupsInfoSC>().groups[0].info; };
    touch("Places/*", 0);
    touch("Grid/UICharacterReviewSlot(Clone)", 1);
    game.TapText("CONFIRM");
    CHECK_EQ(getSeats(), "3,0,0");
    touch("Places/*", 1);
    game.TapText("CANCEL");
    game.TapText("CULTIVATE_");
    CHECK_EQ(XwCharacterWindow::GetInstance()->GetCard()->id, 3);
    game.ExpectTextShown("CREATURE_BASE_TOTAL");
    game.TapAt("CloseButton");
    game.TapText("BENCH_DOWN");
    CHECK_EQ(getSeats(), "0,0,0");
}

TEST("A bench keeps its level when one of its creatures awakens a second time") {
    constexpr int BENCH = 12, LEVEL = 4;
    Game game;
    Player& player = game.server.player;
    player.info.level = 80;
    player.items = {{.itemId = Named::BELL_CHIPS, .itemCount = 200}, {.itemId = Player::GOLD, .itemCount = 100'000}};
    const auto bench = FindRow(SharedTables::Property->m_VnGroupList, &XwVnGroupData::m_groupId, BENCH);
    std::vector<SpeciesId> species = XwFettersRun::GetSpecies(*bench);
    species.push_back(Named::OLD_MARSHAL);
    Own(game, species, "4,0,0,0,0,0");
    for (Card& card : player.cards) {
        card.level = 70;
        card.star = 6;
        card.quality = 11;
        card.awakenLevel = 6;
    }
    game.LogIn();
    HttpMgr::HttpCmdRequest(UpdateGroupCS{.groupId = BENCH, .info = "1,2,3"});
    game.Settle();
    const float bonus = player.FindCard(1)->hpMaxAdd;
    CHECK_EQ(XwFettersRun::GetGroupLv(*XwFettersRun::GetGroup(BENCH)), LEVEL);
    HttpMgr::HttpCmdRequest(CardAwakenAgainCS{.cardId = 2});
    game.Settle();
    CHECK_EQ(player.FindCard(2)->star, 1);
    CHECK_EQ(XwFettersRun::GetGroupLv(*XwFettersRun::GetGroup(BENCH)), LEVEL);
    CHECK_EQ(player.FindCard(1)->hpMaxAdd, bonus);
}

TEST("Pages that open at a higher level say at which") {
    Game game;
    game.server.player.info.level = 5;
    Own(game, {Named::LEAFWRAP}, "1,0,0,0,0,0");
    XwCharacterWindow::Create();
    game.TapText("CREATURE_MORE");
    game.TapText("CREATURE_PAGE_TALENT");
    game.ExpectShown("门道要到30级才开张。");
    game.ExpectTextShown("CREATURE_BASE_TOTAL");

    XwElfCenterHomeFindRun::Create(Named::BURRBALL);  // it also lives in the catching zone
    game.TapText("SAFARI_TITLE");
    CHECK(game.Visible("CloseHome"));
}

TEST("After a level-up while another window covers it, the creature window opens the new pages") {
    Game game;
    game.server.player.info.level = 23;
    Own(game, {Named::LEAFWRAP}, "1,0,0,0,0,0");
    XwCharacterWindow::Create(XwCharacterWindow::E_SKILL_PANEL);
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_TASK_EVERYDAY);
    game.Settle();
    CHECK(!game.Visible("CharacterWindow(Clone)"));
    XwPlayer::Instance->m_lv = game.server.player.info.level = 30;
    game.Wait(0.6f);
    Keys::Press("Escape");
    game.Settle();
    CHECK(game.Find("Row/Skill").at(0)->Get<KitToggle>()->GetValue());
    game.TapText("CREATURE_MORE");
    CHECK(game.Find("Talent/Icon").at(0)->Get<KitSprite>()->GetSpriteName() != "lock");
    game.TapText("CREATURE_MORE");
    game.TapText("CREATURE_PAGE_BREAK");
    game.ExpectShown(Text("STAR_PATH", 1));
}

TEST("Creatures that can evolve are marked once the player's level opens that page") {
    Game game;
    game.skipsSyncCheck = true;
    game.server.player.items = {{.itemId = Named::NEW_CLAPPER, .itemCount = 1}};
    for (const int level : {14, 15}) {
        game.server.player.info.level = level;
        Own(game, {Named::GAUZEBALL}, "1,0,0,0,0,0");
        XwCharacterWindow::Create();
        game.Settle();
        CHECK_EQ(game.Visible("1/News"), level == 15);
    }
}

TEST("A creature can be locked, named and taken along from its window") {
    Game game;
    game.skipsSyncCheck = true;
    Own(game, {Named::LEAFWRAP, Named::SAILEAR}, "1,0,0,0,0,0");
    XwPlayer::Instance->m_lv = 10;
    XwCharacterWindow::Create();
    game.TapText("CREATURE_MORE");
    game.TapText("CREATURE_UNLOCKED");
    CHECK(game.server.player.FindCard(1)->locked);
    CHECK(XwCharacterDataMgr::GetPbCard(1)->locked);
    game.TapText("CREATURE_LOCKED");
    CHECK(!game.server.player.FindCard(1)->locked);
    game.TapText("FUNCOLLECT_TYPE_FOLLOW_NONE");
    CHECK_EQ(game.server.Last<ChangeFollowingPetCS>().cardId, 1);
    game.TapText("FUNCOLLECT_TYPE_FOLLOW");
    CHECK_EQ(game.server.Last<ChangeFollowingPetCS>().cardId, 0);
    const std::string species = XwCharacterDataMgr::GetLocalCharacter(Named::LEAFWRAP)->m_name;
    // The name of the species counts as none, as it may evolve.
    for (const std::string& name : {std::string("饭团"), species}) {
        XwUIPetNameFixed::F_Create(1, "");
        game.Type("Name", name);
        game.TapText("CONFIRM");
        CHECK_EQ(XwCharacterDataMgr::GetPbCard(1)->name, name == species ? "" : name);
    }
}

TEST("Resting on the way is free five times a day, then costs dew, up to a daily limit") {
    Game game(Game::IN_THE_WORLD);
    game.server.player.Get<World>() = {.area = Named::SOFT_SLOPE, .column = 30, .row = 24};
    Own(game, {Named::LEAFWRAP, Named::SAILEAR}, "1,2,0,0,0,0");
    game.Wait(3);
    const auto rest = [&] {
        for (const int id : {1, 2}) XwCharacterDataMgr::GetPbCard(CreatureId(id))->hp = 1;
        game.TapAt("RestTeam");
    };
    for (int i = 0; i < 5; ++i) rest();
    CHECK(XwCharacterDataMgr::GetPbCard(1)->hp > 1);
    CHECK_EQ(XwCharacterDataMgr::GetRemainPetRecoverTimes(), 0);
    game.TapAt("RestTeam");
    game.ExpectTextShown("PET_STATE_MAX");

    const int dew = std::exchange(XwPlayer::Instance->m_crystal, 0);
    rest();
    game.ExpectShown(Text("DEW_GET_MORE_ASK", 5));
    game.TapText("CANCEL");
    XwPlayer::Instance->m_crystal = dew;
    rest();
    game.Wait(1);
    Keys::Press("Enter");  // Enter doesn't confirm the price
    game.Settle();
    CHECK_EQ(XwCharacterDataMgr::GetPbCard(2)->hp, 1);
    game.TapText("CONFIRM");
    CHECK(XwCharacterDataMgr::GetPbCard(2)->hp > 1);
    CHECK_EQ(game.server.player.CountItem(Player::CRYSTAL), dew - 5);
    const int most = XwVipLocalDataMgr::GetLimit(XwVipLocalDataMgr::E_VN_RECOVER);
    for (int paid = 1; paid < most; ++paid) {
        rest();
        game.TapText("CONFIRM");
    }
    rest();
    game.ExpectTextShown("AP_BUY_NO_BUY_TIME");
    game.skipsSyncCheck = true;  // only the client's creatures were hurt
}

TEST("Creatures are taken off their teams one by one, and the last one has to stay") {
    Game game;
    Own(game, {Named::LEAFWRAP, Named::SAILEAR, Named::RINGSTONE}, "1,2,0,0,0,0");
    XwPlayer::Instance->m_characterCapacity = 3;  // leaving a team needs no room
    const auto cards = [](std::vector<CreatureId> ids) {
        std::vector<CardPtr> found;
        for (const CreatureId id : ids) found.push_back(XwCharacterDataMgr::GetPbCard(id));
        return found;
    };
    struct Listener : RefTarget {
        std::vector<CreatureId> left;
        void Hear(const Card& card) { left.push_back(card.id); }
    } listener;
    Messenger::AddListener(XwMacro::DOWN_FORMATION_TEAM, &listener, &Listener::Hear);
    XwDownFormationWindow::F_Create(cards({1, 2}));
    game.TapText("DOWN_FORMATION_YES");
    CHECK_EQ(SavedTeam(game), "0,2,0,0,0,0");
    CHECK_EQ(listener.left, std::vector<CreatureId>{1});
    CHECK_EQ(game.Texts("UICharacterIconSet/NameLabel"),  // the last one of the team is still listed
             Strings{XwCharacterDataMgr::GetNameByCard(*XwCharacterDataMgr::GetPbCard(2))});
    CHECK(!XwCharacterDataMgr::IsPetPveFormationing(*XwCharacterDataMgr::GetPbCard(1)));
}

TEST("The level of a bond depends on the weakest of its creatures") {
    Game game;
    game.server.player.info.level = 20;
    Own(game, {Named::REEDHAT, Named::BURRBALL, Named::CONE_FOX},
        "1,0,0,0,0,0");  // the first has evolved, and still counts
    game.server.player.FindCard(2)->level = 9;
    XwFetterWin::CreateWin();
    game.Settle();
    game.ExpectTextShown("FETTER_ACTIVE_CONDITION");
    CHECK(!game.ShowsText("FETTER_UPGRADE_CONDITION"));
    game.TapText("FETTER_SUM");
    game.ExpectTextShown("FETTER_ADD_EFFECT_NONE");
    game.TapAt("CloseButton");
    game.server.player.FindCard(2)->level = 30;
    for (Card& card : game.server.player.cards) card.level = std::max(card.level, 20);
    XwFetterWin::CreateWin();
    game.Settle();
    game.ExpectTextShown("FETTER_UPGRADE_CONDITION");
    game.ExpectShown(Text("FETTER_LV_TIP", 2));
}

TEST("The longest names of creatures with a bond don't overlap") {
    Game game;
    game.server.player.info.level = 20;
    Own(game, {Named::LEAFWRAP, Named::BURRBALL, Named::CONE_FOX}, "1,0,0,0,0,0");
    for (Card& card : game.server.player.cards) card.name = "一二三四五六七八";
    game.LogIn();
    XwFetterWin::CreateWin();
    game.Settle();
    const auto names = game.Find("UICharacterIconSet/NameLabel");
    const auto getX = [&](size_t member, float side) {
        const Rect rect = names.at(member)->Get<KitLabel>()->GetRect();
        return names[member]->ToWorld({rect.x + rect.width * side, 0, 0}).x;
    };
    CHECK(getX(0, 1) <= getX(1, 0));
    CHECK(getX(1, 1) <= getX(2, 0));
}

TEST("A bond works from the level at which its page opens") {
    const int level = SharedTables::Property->m_PetdexFettersList.at(0).m_uclockLv;
    for (const bool isOpen : {false, true}) {
        Game game;
        game.server.player.info.level = isOpen ? level : level - 1;
        Own(game, {Named::LEAFWRAP, Named::BURRBALL, Named::CONE_FOX}, "1,0,0,0,0,0");
        XwFetterWin::CreateWin();
        game.Settle();
        game.TapText("FETTER_SUM");
        CHECK_EQ(game.ShowsText("FETTER_ADD_EFFECT_NONE"), !isOpen);
    }
}

TEST("Equal bonuses of several bonds are shown as one sum") {
    Game game;
    game.server.player.info.level = 20;
    Own(game,
        {Named::LEAFWRAP, Named::BURRBALL, Named::CONE_FOX, Named::PARASOL_JELLY, Named::NIGHTCUP, Named::EAVES_LIZARD},
        "1,0,0,0,0,0");
    XwFetterWin::CreateWin();
    game.Settle();
    game.TapText("FETTER_SUM");
    const Object& gains = Engine::FindOne<XwFetterAddWin>()->GetObject().GetBelow<KitGrid>()->GetObject();
    CHECK_EQ(gains.GetOfChildren<KitLabel>().size(), 1u);
}

TEST("A bond counts stars from before a second awakening, and the better of two equal creatures") {
    Game game;
    game.server.player.info.level = 80;
    game.server.player.items = {{.itemId = Named::BELL_CHIPS, .itemCount = 200},
                                {.itemId = Player::GOLD, .itemCount = 100'000}};
    Own(game, {Named::RINGSTONE + 2, Named::BURRBALL, Named::SPROUT_TURTLE, Named::BURRBALL}, "1,0,0,0,0,0");
    for (Card& card : game.server.player.cards) {
        card.level = 70;
        card.star = card.id == 4 ? 1 : 6;
    }
    game.server.player.FindCard(4)->level = 75;
    game.server.player.FindCard(1)->awakenLevel = 6;
    game.LogIn();
    for (const int stars : {6, 1}) {
        CHECK_EQ(game.server.player.FindCard(1)->star, stars);
        XwFetterWin::CreateWin();
        game.Settle();
        game.Tap("同路的");
        game.ExpectShown(Text("FETTER_LV_TIP", 3));
        game.TapAt("CloseButton");
        HttpMgr::HttpCmdRequest(CardAwakenAgainCS{.cardId = 1});
        game.Settle();
    }
}

TEST("The storage leads to the collection, where enough fragments summon a creature") {
    Game game;
    Own(game, {Named::LEAFWRAP}, "1,0,0,0,0,0");
    const auto& finch = *XwCharacterDataMgr::GetLocalCharacter(Named::FINCH);
    game.server.player.AddItem({.itemId = finch.m_summonItemId, .itemCount = finch.m_summonItemCount});
    game.LogIn();
    XwHeroesWindow::Create();
    game.Settle();
    game.TapAt("Rows/1/SummonItem(Clone)/UICharacterReviewSlot");  // opens the creature
    game.TapText("COMPUTER");
    game.TapAt("Collection");
    game.TapText("HEROES_HANDBOOK");
    KitBox::On(game.Find("UICharacterHandbookSlot(Clone)")[1]).Click();  // the player hasn't met it yet
    game.ExpectTextShown("HOME_TITLE");
    game.TapAt("CloseHome");
    game.TapText("HEROES_LIST");
    game.Tap(XwCharacterDataMgr::GetLocalCharacter(Named::BURRBALL)->m_name);  // too few of its fragments
    game.TapText("GET_FIE");
    game.ExpectTextShown("HOME_TITLE");
    game.TapAt("CloseHome");
    game.TapText("HEROES_SUMMON");
    CHECK_EQ(game.server.player.cards.size(), 2u);
    CHECK_EQ(game.server.player.cards[1].cardId, Named::FINCH);
    CHECK_EQ(game.server.player.CountItem(finch.m_summonItemId), 0);
}

TEST("A book improves the move that two families share; without one, its sources are shown") {
    Game game;
    game.server.player.info.level = 10;
    Own(game, {Named::SAILEAR, Named::CONE_FOX}, "1,2,0,0,0,0");
    game.server.player.AddItem({.itemId = Player::GOLD, .itemCount = 10'000});
    const int book = XwItem::ID::E_S_SKILL_BOOK;
    for (const int books : {0, 1}) {
        if (books) game.server.player.AddItem({.itemId = book, .itemCount = books});
        game.LogIn();
        XwHeroesWindow::CreateAndShowFetterWindow(0);
        game.TapAt("Upgrade");
        CHECK_EQ(game.ShowsText("ITEM_SOURCES"), !books);
        CHECK_EQ(XwCharacterDataMgr::Instance->m_fetterIntimacyList.at(0).level, 1 + books);
        if (!books) Keys::Press("Escape");
    }
}

TEST("The list of personalities scrolls to the creature's own") {
    Game game;
    const int last = XwCharacterDataMgr::m_data->m_personalityList.back().m_personalityId;
    XwCharacterSetShowWindow::Create(Card{.cardId = Named::LEAFWRAP, .personalityId = last});
    game.Frames(2);
    CHECK_EQ(Engine::FindOne<XwCharacterSetShowWindow>()->GetObject().GetBelow<KitScroll>()->GetProgress(), 1.0f);
}

TEST("The handbook counts species that have left or evolved since") {
    Game game;
    Own(game, {Named::LEAFWRAP, Named::FINCH}, "1,0,0,0,0,0");
    HttpMgr::HttpCmdRequest(CardDecomposeCS{.usingCardIds = {2}});
    game.Settle();
    XwHeroesWindow::Create();
    game.TapText("HEROES_HANDBOOK");
    game.ExpectShown(Format("2/{0}", XwCharacterDataMgr::GetHandbookTotalAmount()));
}

TEST("The handbook counts the species of other servers, which send them as text") {
    Game game;
    Own(game, {Named::LEAFWRAP}, "1,0,0,0,0,0");
    game.server.edit = [](Frames::Record& record) {
        if (record.msgId != GetPetIllustrationsSC::MESSAGE) return;
        record.body = rec::Encode(
            GetPetIllustrationsSC{.petIds = {std::to_string(Named::LEAFWRAP), std::to_string(Named::FINCH)}});
    };
    XwHeroesWindow::Create();
    game.TapText("HEROES_HANDBOOK");
    game.ExpectShown(Format("2/{0}", XwCharacterDataMgr::GetHandbookTotalAmount()));
}

TEST("A creature that can be summoned is offered, unless the player has just summoned it") {
    for (const bool calls : {false, true}) {
        Game game(Game::IN_THE_WORLD);
        Own(game, {Named::LEAFWRAP}, "1,0,0,0,0,0");
        game.Wait(5);
        game.Settle();
        const auto& finch = *XwCharacterDataMgr::GetLocalCharacter(Named::FINCH);
        const ItemMsg fragments{.itemId = finch.m_summonItemId, .itemCount = finch.m_summonItemCount};
        game.server.player.AddItem(fragments);
        game.server.player.Push(UpdataItemMsgSC{.itemList = {fragments}});
        game.Poll();
        XwHeroesWindow::Create();
        game.Frames();
        if (calls) {
            game.TapText("HEROES_SUMMON");
            Keys::Press("Escape");
        }
        XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_HEROES);
        game.Wait(5);
        game.Settle();
        CHECK_EQ(game.ShowsText("NEW_SUMMON_CHARACTER_TIP"), !calls);
    }
}

TEST("Creatures blink unless they are asleep") {
    for (const auto& [row, looks] : {std::pair("creature-window", 2), {"battle-boards", 1}}) {
        Show show;
        ShowcaseRow::Find(row)->open(show);
        const Ref<KitQuad> figure = Engine::FindOne<XwEyes>()->GetObject().GetBelow<KitQuad>(true);
        std::set<ImagePtr> seen;
        for (int i = 0; i < 480; ++i) {
            Engine::Frame(1.0f / 60);
            seen.insert(figure->GetTexture());
        }
        CHECK_EQ(int(seen.size()), looks);
        Engine::Reset();
    }
}

TEST("In windows, the light of a creature's lantern is drawn right above the creature, below the texts") {
    Game game;
    XwGetCharacterWindow::Create(SampleCreature(Named::NIGHTCUP + 2, 40), "", {});
    const Object& window = Engine::FindOne<XwGetCharacterWindow>()->GetObject();
    const SceneView view(*window.GetBelow<KitCamera>(), SceneView::Drawn);
    const auto creature = std::ranges::find_if(
        view.GetItems(), [](const SceneItem& item) { return item.component->GetObject().GetName() == "Picture"; });
    CHECK_EQ(creature[1].component->GetObject().GetParent()->GetName(), "Around_lamp(Clone)");
}

TEST("The notice about a team that has grown counts up from its previous strength") {
    Show show;
    ShowcaseRow::Find("creature-stars")->open(show);
    const auto getPower = [] { return XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE); };
    const auto getShown = [] {
        return Engine::FindOne<XwCombatPowerUpdateWindow>()->GetObject().GetBelow<KitLabel>()->GetText();
    };
    const int before = getPower();
    show.TapText("GROW");
    const int shown = std::stoi(getShown());
    CHECK(shown > before && shown <= getPower(), before, shown);
    show.Wait(0.5f);
    CHECK_EQ(getShown(), std::to_string(getPower()));
}
