// Incense: which creatures it attracts, how all of them are caught or chased off at once, and what it costs.
#include "Creatures.h"
#include "FakeClock.h"
#include "Game.h"
#include "GameTimeMgr.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "Lures.h"
#include "Pvp.h"
#include "Tables.h"
#include "Tasks.h"
#include "TestClient.h"
#include "World.h"
#include "XwCharacterDataMgr.h"
#include "XwElfCenterHomeFindRun.h"
#include "XwInscenseWin.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwTaskDataMgr.h"
#include "backpack.h"
#include "encounter_tables.h"
#include "game_session.h"
#include "incense_lures.h"
#include "item_shops.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_places.h"
#include "named_tasks.h"
#include "scene_root.h"

namespace {

constexpr int GRASS = 301;

struct IncenseGame : Game {
    IncenseGame() : player(server.player) {
        player.Get<World>() = {.area = Named::SOFT_SLOPE, .column = 30, .row = 24};
        EndStory(player);
        player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100 - player.CountItem(Player::CRYSTAL)});
        Enter();
    }
    void Enter() {
        XwItemDataMgr::ClearPbItemList();  // as a new start of the client does
        LogIn();
        Wait(3);
        Settle();
    }
    void OpenIncense(int grass = GRASS) {
        XwInscenseWin::Create({{.grassId = grass}});
        Settle();
        Wait(1);
    }
    void Press(const std::string& key) {
        TapText(key);
        Wait(1);
        Settle();
    }
    void AddAttracted(int count, SpeciesId species = Named::BURRBALL) {
        Lure& lure = player.Get<Lure>();
        lure = {.area = Named::SOFT_SLOPE, .grass = {GRASS}};
        for (int id = 1; id <= count; ++id)
            lure.enemies.push_back({.id = id,
                                    .enemyId = 120104103,
                                    .personalityId = 1,
                                    .petId = species,
                                    .level = 3,
                                    .star = 1,
                                    .quality = 1});
    }
    int CountAttracted() { return Count("Lured/*"); }
    Player& player;
};

struct SavedStory {
    rec::List<TaskData> list;
    SAVED("tasks", list)
};

}  // namespace

TEST("Incense attracts six creatures, costs dew without an item, and keeps those that are there") {
    IncenseGame game;
    game.player.AddItem({.itemId = Named::LURE_INCENSE, .itemCount = 1});
    game.Enter();
    game.OpenIncense();
    game.ExpectTextShown("INCENSE_NOBODY");
    const int tired = game.player.CountItem(Player::TIRED);
    game.Press("INCENSE_BURN");
    game.Press("CONFIRM");
    CHECK_EQ(game.CountAttracted(), 6);
    CHECK(game.player.CountItem(Named::LURE_INCENSE) == 0 && game.player.CountItem(Player::CRYSTAL) == 100);
    CHECK_EQ(game.player.CountItem(Player::TIRED), tired - 10);
    game.TapAt("XwInsItem");  // the shop that sells more isn't open yet
    game.ExpectShown(Text("LACKS", "引铃香", 1));
    Keys::Press("Escape");
    game.Wait(1);

    game.Press("INCENSE_BURN");  // would cost dew, but there is no room for more
    game.ExpectTextShown("INCENSE_IS_FULL");
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), 100);
    const int first = game.player.Get<Lure>().enemies[0].id;
    for (int i = 1; i < 6; ++i) game.player.Get<Lure>().enemies[size_t(i)].state = Lure::BEATEN;
    game.OpenIncense();
    game.Press("INCENSE_BURN");
    game.Wait(1);
    Keys::Press("Enter");
    game.Settle();
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), 100);  // pressing Enter repeatedly spends no dew
    game.Press("CONFIRM");
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), 70);
    CHECK_EQ(game.player.Get<Lure>().enemies[0].id, first);
    CHECK_EQ(game.CountAttracted(), 6);

    game.TapAt("XwIncense(Clone)/CloseButton");
    game.ExpectTextShown("INCENSE_LEAVE_ASK");
    game.Press("CONFIRM");
    CHECK(!XwInscenseWin::instance && game.player.Get<Lure>().enemies.empty());

    game.AddAttracted(2);  // the player goes elsewhere without closing the window
    game.OpenIncense(302);
    CHECK_EQ(game.CountAttracted(), 2);
    game.player.Get<World>().area = Named::BARLEY_FIELD;
    game.OpenIncense(401);
    CHECK_EQ(game.CountAttracted(), 0);
    XwInscenseWin::Create({});  // away from all grass
    game.Settle();
    game.Press("INCENSE_BURN");
    CHECK(!game.ShowsText("INCENSE_USE_TIP"));
}

TEST("Incense works with servers that don't name the grass, and send the creatures only when asked or changed") {
    IncenseGame game;
    bool hasBurnt = false;
    game.server.edit = [&](Frames::Record& record) {
        if (record.msgId == IncenseUsingItemCS::MESSAGE) hasBurnt = true;
        if (record.msgId != IncenseInfoSC::MESSAGE) return;
        auto info = rec::Decode<IncenseInfoSC>(record.body);
        info.grassIds.clear();
        record.body = rec::Encode(info);
        if (std::exchange(hasBurnt, false)) record = {HeartBeatCS::MESSAGE};
    };
    game.OpenIncense();
    game.Press("INCENSE_BURN");
    game.Press("CONFIRM");
    CHECK_EQ(game.CountAttracted(), 6);
    Enemy& first = game.player.Get<Lure>().enemies[0];
    first.state = Lure::BEATEN;
    game.player.Push(IncenseInfoSC{.enemies = {first}, .optition = 2});
    game.Poll();
    game.Wait(1);
    CHECK_EQ(game.CountAttracted(), 6);
}

TEST("After a login, the incense window builds its list of creatures anew; later it updates them") {
    IncenseGame game;
    game.AddAttracted(6);
    TestClient client{game.server, game.player};
    const auto mustUpdate = [&] {
        const auto replies = client.Ask(IncenseInfoCS{.infos = {{.grassId = GRASS}}});
        return Read<IncenseInfoSC>(replies, IncenseInfoSC::MESSAGE).optition > 1;
    };
    for (int i = 0; i < 2; ++i) {
        client.LogIn();
        CHECK(!mustUpdate());
        CHECK(mustUpdate());
    }
}

TEST("Buying bells without enough gold is refused before the question for the amount") {
    IncenseGame game;
    game.OpenIncense();
    const int price = game.player.CountItem(Player::GOLD) + 1;
    const ShopItem bell{.id = 1, .itemId = Named::GRASS_BELL, .num = 5, .discountPrice = price, .pType = 1};
    game.player.Push(AdventurerShopSC{.itmes = {bell}});
    game.Poll();
    game.TapAt("UIBallControl(Clone)/BlueButton");
    CHECK(!game.ShowsText("AMOUNT_ALL"));
}

TEST("Incense that arrives while its window is open replaces the price in dew") {
    IncenseGame game;
    game.OpenIncense();
    const ItemMsg incense{.itemId = Named::LURE_INCENSE, .itemCount = 1};
    game.player.AddItem(incense);
    game.player.Push(UpdataItemMsgSC{.itemList = {incense}});
    game.Poll();
    game.ExpectShown(Text("AMOUNT_EX", 1));
}

TEST("Incense attracts a creature of which only one exists just once") {
    constexpr int LAKE_GRASS = 901, TIMES = 400;
    const DateTime first(2026, 5, 1);
    const FakeClock start(first);
    TestServer server;
    TestClient player{server, server.player};
    EndStory(player.player);
    player.player.Get<World>() = {.area = Named::MIRROR_LAKE};
    player.LogIn();
    for (int i = 0; i < TIMES; ++i) {  // includes foggy nights, when it appears
        FakeClock::Set(first.AddSeconds(i * 1800));
        player.player.AddItem({.itemId = Named::LURE_INCENSE, .itemCount = 1});
        player.player.AddItem({.itemId = Player::TIRED, .itemCount = 10});
        Lure& lure = player.player.Get<Lure>() = {.grass = {LAKE_GRASS}, .enemies = {{.petId = Named::BELLWHALE}}};
        player.Ask(IncenseUsingItemCS{});
        CHECK_EQ(std::ranges::count(lure.enemies, Named::BELLWHALE, &Enemy::petId), 1);
        CHECK_EQ(lure.enemies.size(), 6u);
    }
}

TEST("Incense attracts the creature that the story needs only once, so that others come, too") {
    constexpr int TASK = Named::COMPANY_FOR_GRANNY;  // asks for a creature of this species
    TestServer server;
    TestClient player{server, server.player};
    player.player.Load(player.player.Save());
    player.player.Get<SavedStory>() = {.list = {{.id = TASK, .type = 1, .taskId = TASK, .target = 1}}};
    player.player.Load(player.player.Save());
    player.player.Get<World>() = {.area = Named::SOFT_SLOPE};
    player.LogIn();
    CHECK(IsNeededNow(player.player, Named::BURRBALL));
    for (int i = 0; i < 20; ++i) {
        player.player.AddItem({.itemId = Named::LURE_INCENSE, .itemCount = 1});
        player.player.AddItem({.itemId = Player::TIRED, .itemCount = 10});
        Lure& lure = player.player.Get<Lure>() = {.grass = {GRASS}, .enemies = {{.petId = Named::BURRBALL}}};
        player.Ask(IncenseUsingItemCS{});
        CHECK_EQ(lure.enemies.size(), 6u);
        CHECK_EQ(std::ranges::count(lure.enemies, Named::BURRBALL, &Enemy::petId), 1);
    }
}

TEST("Creatures called at once from incense count for the week's ranking in the catching zone") {
    for (const auto& [area, found] : {std::pair(Named::CATCHING_ZONE, 2), {Named::SOFT_SLOPE, 0}}) {
        IncenseGame game;
        game.player.Get<World>().area = area;
        game.AddAttracted(2);
        HttpMgr::HttpCmdRequest(IncenseCatchAllCS{});
        game.Settle();
        CHECK_EQ(GetSeason(game.player, HUNT).score, found, area);
    }
}

TEST("Calling all attracted creatures takes a bell each; chasing off a rare one has to be confirmed") {
    IncenseGame game;
    const int bells = game.player.CountItem(Named::GRASS_BELL);
    game.AddAttracted(bells + 1);
    game.OpenIncense();
    CHECK_EQ(game.Texts("UIBallControl(Clone)/Needed").size(), 3u);
    CHECK_EQ(game.Texts("UIBallControl(Clone)/Needed")[0], ::Text("INCENSE_BELLS_NEEDED", bells + 1, bells));
    game.Press("INCENSE_CALL");  // a bell too few: shows where there are more
    game.Wait(0.6f);
    Keys::Press("Escape");
    game.Settle();
    CHECK(game.player.CountItem(Named::GRASS_BELL) == bells && game.player.CountItem(Player::CRYSTAL) == 100);

    game.player.Get<Lure>().enemies[0].state = Lure::BEATEN;
    constexpr int MORE_HEALTH = 22;
    for (Enemy& enemy : game.player.Get<Lure>().enemies) enemy.personalityId = MORE_HEALTH;
    const size_t owned = game.player.cards.size();
    game.ExpectTextShown("INCENSE_TAP");
    game.Press("INCENSE_CALL");
    CHECK(!game.ShowsText("INCENSE_TAP"));
    CHECK_EQ(game.player.cards.size(), owned + size_t(bells));
    CHECK_EQ(game.player.cards.back().hp, MaxHealth(game.player.cards.back()));
    CHECK(game.player.CountItem(Named::GRASS_BELL) == 0 && game.player.CountItem(Player::CRYSTAL) == 40);
    game.ExpectTextShown("INCENSE_SOME_CAUGHT");
    game.Press("INCENSE_CHASE");
    game.ExpectTextShown("INCENSE_CHASE_NOBODY");
    game.Press("INCENSE_CALL");  // there are no bells either, but this is told first
    game.ExpectTextShown("INCENSE_CALL_NOBODY");

    game.AddAttracted(2, Named::BELLWHALE);
    game.OpenIncense();
    game.Press("INCENSE_CHASE");
    CHECK_EQ(game.server.Count(IncenseKillAllCS::MESSAGE), 0);
    game.ExpectTextShown("INCENSE_CHASE_RARE_ASK");
    game.Press("CONFIRM");
    CHECK_EQ(game.player.Get<Lure>().enemies[1].state, int(Lure::BEATEN));
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), 20);
    game.Press("INCENSE_BURN");
    game.ExpectShown(Text("DEW_GET_MORE_ASK", 30));
}

TEST("Before incense is lit, the player reads how long the weather lasts") {
    IncenseGame game;
    const FakeClock evening(DateTime(2026, 3, 4, 18, 1, 40));  // weather changes every six minutes
    game.player.AddItem({.itemId = Named::LURE_INCENSE, .itemCount = 1});
    game.server.edit = [](Frames::Record& record) {
        if (record.msgId != GetWeatherSC::MESSAGE) return;
        auto sky = rec::Decode<GetWeatherSC>(record.body);
        for (Weather& weather : sky.weathers) weather.weatherId = Named::RISING_FOG;
        record.body = rec::Encode(sky);
    };
    game.Enter();
    game.OpenIncense();
    game.Press("INCENSE_BURN");
    const std::string weather = GameTimeMgr::Instance->DescribeWeather();
    CHECK(weather.find("起雾，还有4分") != std::string::npos, weather);
    game.ExpectShown(Text("INCENSE_USE_TIP") + weather);
    const int area = XwSceneDataMgr::Instance->m_CurrentSceneId;
    GameTimeMgr::Instance->SetCurrentWeather({{.checkPointId = area, .weatherId = Named::RISING_FOG}});
    CHECK_EQ(GameTimeMgr::Instance->DescribeWeather(), "");  // other servers don't tell how long it lasts
}

TEST("Of the attracted creatures, only those that are common in the area follow when all are called") {
    IncenseGame game;
    const auto& wild = XwSceneDataMgr::GetAllAppearPetList();
    const auto find = [&](const std::string& type) {
        return std::ranges::find_if(
            wild, [&](const auto& one) { return one.m_areaId == Named::MIST_FIRS && one.m_appearType == type; });
    };
    game.player.Get<World>().area = Named::MIST_FIRS;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    game.AddAttracted(3);
    Lure& lure = game.player.Get<Lure>();
    lure.area = Named::MIST_FIRS;
    lure.grass = {701};
    lure.enemies[0].enemyId = lure.enemies[2].enemyId = find("alone")->m_id;
    lure.enemies[1].enemyId = find("")->m_id;
    game.OpenIncense(701);
    game.ExpectTextShown("INCENSE_ALONE");
    const size_t owned = game.player.cards.size();
    game.Press("INCENSE_CALL");
    CHECK_EQ(game.player.cards.size(), owned + 1);
    CHECK_EQ(lure.enemies[1].state, int(Lure::CAUGHT));
    const int dew = game.player.CountItem(Player::CRYSTAL);
    game.Press("INCENSE_CALL");  // nothing to pay for
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), dew);
}

TEST("Without room for all attracted creatures, the player is warned, and can build more while they wait") {
    IncenseGame game;
    game.player.AddItem({.itemId = Named::LURE_INCENSE, .itemCount = 1});
    for (const auto& [room, warning] : {std::pair(0, Text("STORAGE_IS_FULL")), {2, Text("STORAGE_ROOM_LEFT", 2)}}) {
        game.player.AddItem(
            {.itemId = Player::CAPACITY,
             .itemCount = int(game.player.cards.size()) + room - game.player.CountItem(Player::CAPACITY)});
        game.Enter();
        game.OpenIncense();
        GameTimeMgr::Instance->SetCurrentWeather({{.checkPointId = XwSceneDataMgr::Instance->m_CurrentSceneId}});
        game.Press("INCENSE_BURN");
        game.ExpectShown(warning + Text("INCENSE_USE_TIP"));
        game.Press("CANCEL");
        game.TapAt("XwInsItem");
        game.ExpectShown(warning + Text("INCENSE_USE_TIP"));
        game.Press("CANCEL");
    }
    game.AddAttracted(3);
    game.OpenIncense();
    const size_t owned = game.player.cards.size();
    game.Press("INCENSE_CALL");
    CHECK_EQ(game.player.cards.size(), owned);
    game.Press("STORAGE_FOR_GOLD");
    game.Press("INCENSE_CALL");
    CHECK_EQ(game.player.cards.size(), owned + 3);
}

TEST("The task to burn incense leads to grass, and opens the window for a player who is there") {
    constexpr int BURN_ONE = 200200020;
    IncenseGame game;
    for (const bool isThere : {false, true}) {
        if (isThere) {
            CHECK(Hero().SeekGrass(GRASS));
            WaitUntilIdle(game);
        }
        XwMainPlayerController::JumpToTaskTarget(*XwTaskDataMgr::GetTaskItemInfo(BURN_ONE));
        game.Settle();
        CHECK(game.Visible("WorldMapWindow(Clone)") == !isThere && bool(XwInscenseWin::instance) == isThere, isThere);
    }
    game.Press("INCENSE_BURN");
    game.Press("CONFIRM");
    CHECK_EQ(game.CountAttracted(), 6);
}

TEST("The incense window lists when creatures appear, and omits those that can't be met any more") {
    constexpr int LAKE_GRASS = 901;
    IncenseGame game;
    game.OpenIncense(LAKE_GRASS);
    const auto setHour = [](int hour) {
        GameTimeMgr::Instance->SetGameTime({.hour = hour, .minute = 1, .timeRate = 60});
    };
    for (const auto& [hour, key] :
         {std::pair{5, "INCENSE_NIGHT"}, {6, "INCENSE_DAY"}, {18, "INCENSE_DAY"}, {19, "INCENSE_NIGHT"}}) {
        setHour(hour);
        game.Frames(2);
        CHECK(game.Shows(::Text("INCENSE_NOW", ::Text(key))));
    }
    const auto isListed = [&] { return std::ranges::count(game.Texts("XwInsMeetItem(Clone)/Name"), "钟鲸") == 1; };
    CHECK(isListed());
    const std::string onlyInFog = ::Text("INCENSE_ONLY_IN_WEATHER", "起雾");
    CHECK(game.Shows(::Text("INCENSE_ONLY_BY_NIGHT")) && game.Shows(onlyInFog));
    const auto whale =
        std::ranges::find_if(GetTable<XwLocalSceneInfo>("scene").m_AppearPetList, [](const XwLocalAppearPet& appear) {
            return XwCharacterDataMgr::GetLocalEnemyInfo(appear.m_id)->m_petId == Named::BELLWHALE;
        });
    const int fog = XwSceneDataMgr::GetAppearWeightById(whale->m_appearWeight)->m_weatherType;
    const std::string away = ::Text("SEEK_AWAY", ::Text("INCENSE_ONLY_BY_NIGHT") + "，" + onlyInFog);
    for (const auto& [hour, weather, told] : {std::tuple{12, fog, away}, {19, 0, away}, {19, fog, std::string()}}) {
        setHour(hour);
        GameTimeMgr::Instance->SetCurrentWeather({{.checkPointId = Named::MIRROR_LAKE, .weatherId = weather}});
        CHECK_EQ(GameTimeMgr::DescribeAbsence(*whale), told);
        XwElfCenterHomeFindRun::Create(Named::BELLWHALE);
        game.TapAt(std::to_string(Named::MIRROR_LAKE));
        game.ExpectShown(told + ::Text("HOME_GO_ASK"));
        game.TapText("CANCEL");
        game.TapAt("CloseHome");
    }
    const auto isOut = [&](const XwLocalAppearPet& wild, int hour) {  // in the weather that it needs
        const int weather = XwSceneDataMgr::GetAppearWeightById(wild.m_appearWeight)->m_weatherType;
        setHour(hour);
        GameTimeMgr::Instance->SetCurrentWeather({{.checkPointId = wild.m_areaId, .weatherId = weather}});
        return GameTimeMgr::DescribeAbsence(wild).empty();
    };
    for (const XwLocalAppearPet& wild : GetTable<XwLocalSceneInfo>("scene").m_AppearPetList)
        CHECK(isOut(wild, 12) || isOut(wild, 21), wild.m_id);
    game.player.cards.push_back(MakeCreature(game.server, Named::BELLWHALE, 30));
    game.Enter();
    game.OpenIncense(LAKE_GRASS);
    CHECK(!isListed());
    XwMainPlayerController::m_self->SeekCreature(Named::BELLWHALE, LAKE_GRASS);
    CHECK(game.Shows(::Text("SEEK_CAME_ALONG")));

    game.TapAt("XwInsMeetItem(Clone)/*/*/IconSprite");  // leads to where it lives
    game.Press("CONFIRM");
    CHECK(!XwInscenseWin::instance);
    CHECK_EQ(game.server.Count(IncenseCloseCS::MESSAGE), 1);
    CHECK(XwMainPlayerController::m_self->CheckState(XwCharacterControllerBase::CharacterState::ASTAR_PATH_FINDING));
}
