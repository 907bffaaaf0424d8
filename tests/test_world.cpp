// Maps, routes, other players on the map, weather and time of day.
#include "CameraMgr.h"
#include "Clock.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Files.h"
#include "Game.h"
#include "GameTimeMgr.h"
#include "GridManager.h"
#include "Guilds.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitArea.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "PixelSceneMgr.h"
#include "PlayerInfoPanel.h"
#include "Scramble.h"
#include "Screen.h"
#include "SecondClient.h"
#include "Tasks.h"
#include "TestClient.h"
#include "TestLog.h"
#include "Texts.h"
#include "Touch.h"
#include "Travel.h"
#include "VnMapDataMgr.h"
#include "World.h"
#include "WorldMapWindow.h"
#include "XwCharacterDataMgr.h"
#include "XwFileUtils.h"
#include "XwMainPlayerController.h"
#include "XwMapWindow.h"
#include "XwOtherPlayerController.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwShowNameController.h"
#include "XwTagLayer.h"
#include "XwTopDialog.h"
#include "XwUIDataMgr.h"
#include "areas.h"
#include "guild.h"
#include "named_creatures.h"
#include "named_people.h"
#include "named_places.h"
#include "scene_players.h"
#include "species_tables.h"

namespace {

using Maps = PixelSceneDataMgr;
struct DrawnMap {
    explicit DrawnMap(const Strings& picture) : picture(picture) {
        auto map = std::make_shared<PixelMapContext>();
        map->m_maxRow = int(picture.size());
        map->m_maxCol = int(picture[0].size());
        for (int row = 0; row < map->m_maxRow; ++row)
            for (int col = 0; col < map->m_maxCol; ++col) {
                const char letter = picture[size_t(row)][size_t(col)];
                if (letter == 'A') from = {row, col};
                if (letter == 'B') to = {row, col};
                map->m_walkableInfoList.push_back({.m_row = row,
                                                   .m_col = col,
                                                   .m_type = letter == '~'   ? Maps::TileType::E_WATER
                                                             : letter == 'A' ? Maps::TileType::E_SURFING_POINT
                                                                             : Maps::TileType::E_GROUND,
                                                   .m_value = letter == '#'   ? 0
                                                              : letter == '~' ? 2
                                                                              : 1});
            }
        Maps::Instance->SetCurrEnterMapData(map);
    }
    Strings FindRoute() const {
        Strings drawn = picture;
        for (const NodeItem& step :
             GridManager::FindPathByIndex(from.row, from.col, to.row, to.col, Maps::AStarIgnoreType::E_MAIN_PLAYER, {}))
            if (char& letter = drawn[size_t(step.XIndex)][size_t(step.YIndex)]; letter != 'B') letter = 'o';
        return drawn;
    }
    Strings picture;
    TilePos from, to;
};

TilePos WherePlayerIs() {
    const auto& player = XwMainPlayerController::m_self;
    return player ? Maps::GetTileRowCol(player->GetObject().GetPosition()) : TilePos{-1, -1};
}
TilePos GetStartingPoint(int map) {
    const auto data = Maps::LoadPixelMapData(std::to_string(map));
    return {data->m_bornPoint->m_row, data->m_bornPoint->m_col};
}

struct WorldTest : Game {
    explicit WorldTest(const World& at = {}) : Game(IN_THE_GAME) {
        server.player.Get<World>() = at;
        EndStory(server.player);
        LogIn();
        Arrive();
    }
    void Arrive() {
        Wait(3);
        Settle();
    }
    int Map() { return Maps::Instance->GetCurrMapContext() ? Maps::Instance->GetCurrMapContext()->m_id : 0; }
};

}  // namespace

TEST("Routes lead around water and fences, with as few turns as possible") {
    Game game;
    TestLog log;
    struct Case {
        Strings map, way;
        int area = Named::TOWN, level = 1;
    };
    const Strings lake{"A~~~B", ".~~~.", "....."}, around{"A~~~B", "o~~~o", "ooooo"}, across{"AoooB", ".~~~.", "....."};
    for (const Case& c : {
             Case{{"A....", ".....", "....B"}, {"Aoooo", "....o", "....B"}},
             Case{{"A#...", ".#.#.", "...#B"}, {"A#ooo", "o#o#o", "ooo#B"}},
             Case{{"A.#..", "..#..", "..#.B"}, {"A.#..", "..#..", "..#.B"}},  // no route
             Case{lake, across},
             Case{lake, around, Named::MIRROR_LAKE},  // the player lacks the badge for this lake
             Case{lake, across, Named::MIRROR_LAKE, 70},
         }) {
        XwSceneDataMgr::Instance->m_CurrentSceneId = c.area;
        XwPlayer::Instance->m_lv = c.level;
        CHECK_EQ(DrawnMap(c.map).FindRoute(), c.way, c.area);
    }
    XwPlayer::Instance->m_lv = 1;
}

TEST("The camera leaves the map only where panels would hide the player, and centres small maps") {
    Game game;
    const DrawnMap map(Strings(20, std::string(30, '.')));
    for (const auto& [wanted, half, place] : {std::tuple{Vec3{12, -9, 5}, Vec2{4, 3}, Vec3{12, -9, 5}},
                                              {{1, -19, 5}, {4, 3}, {1, -17, 5}},
                                              {{29, -1, 5}, {4, 3}, {29, -1, 5}},
                                              {{1, -1, 5}, {8, 6}, {3, -2, 5}},
                                              {{1, -1, 5}, {20, 15}, {15, -10, 5}}})
        CHECK(Maps::Instance->GetCameraPlace(wanted, half) == place);
}

TEST("The camera stays within the map after the window has changed its shape") {
    WorldTest game({.area = Named::TOWN, .column = 24, .row = 1});
    for (const Size shape : {Size{1280, 960}, Size{1280, 720}}) {
        Screen::SetSize(shape);
        game.Frames(1);
        const auto eye = CameraMgr::SharedInstance();
        const Vec3 wanted = eye->GetPlaceOnMap(XwMainPlayerController::m_self->GetObject().GetPosition());
        CHECK_EQ(eye->GetObject().GetPosition().y, wanted.y);
    }
}

TEST("The player starts at the saved position, and after a teleport at the map's starting point") {
    WorldTest game({.area = Named::SOFT_SLOPE, .column = 28, .row = 30, .facing = 3});
    CHECK_EQ(game.Map(), Named::SOFT_SLOPE);
    CHECK(WherePlayerIs() == TilePos{30, 28});
    CHECK(Travel::TransmitToArea(Named::TOWN));
    game.Arrive();
    CHECK_EQ(game.Map(), Named::TOWN);
    CHECK(WherePlayerIs() == GetStartingPoint(Named::TOWN));
    // If the server refuses, the player stays there and can walk on.
    game.server.NextError("那边没有路。", EnterSceneCS::MESSAGE);
    Travel::TransmitToArea(Named::SOFT_SLOPE);
    game.Settle();
    CHECK(game.Shows("那边没有路。"));
    CHECK(game.Map() == Named::TOWN && XwMainPlayerController::m_finishTransmit);

    Travel::TransmitToTargetForSceneId(Named::MIST_FIRS);
    game.Arrive();
    Travel::TransmitNearByTown();
    game.Arrive();
    CHECK_EQ(game.Map(), Named::FERRY);
    CHECK(XwSceneMgr::Instance->CheckContainCheckPoint(Named::BRIDGE_HALL) &&
          !XwSceneMgr::Instance->CheckContainCheckPoint(Named::BELL_SHOP_BACK_ROOM));
}

TEST("A route to another map leads there through its portals, and back") {
    WorldTest game;
    for (const auto& [there, portal] : {std::pair{Named::SOFT_SLOPE, "110600003_110600001_01"},
                                        {Named::TOWN, "110600001_110600003_01"},
                                        {Named::BELL_SHOP_BACK_ROOM, "110600101_110600001_01"}}) {
        CHECK(XwSceneMgr::SeekTransmitPos(there));
        for (int i = 0; i < 60 && game.Map() != there; ++i) {
            game.Wait(0.5f);
            game.Settle();
        }
        game.Arrive();
        CHECK_EQ(game.Map(), there);
        const TilePos door = Maps::Instance->GetPortalPos(portal), at = WherePlayerIs();
        CHECK(std::abs(door.row - at.row) + std::abs(door.col - at.col) <= 2);
        CHECK_EQ(game.server.player.Get<World>().area, there);
    }
}

TEST("The long stairs begin at their foot, even after the player left a room or couldn't leave it") {
    for (const bool isLetOut : {true, false}) {
        WorldTest game({.area = Named::BELL_SHOP_BACK_ROOM});
        if (!isLetOut) game.server.NextError("那边没有路。", EnterSceneCS::MESSAGE);
        CHECK(XwSceneMgr::SeekTransmitPos(Named::TOWN));
        WaitUntilIdle(game);
        game.Arrive();
        CHECK_EQ(game.Map(), isLetOut ? Named::TOWN : Named::BELL_SHOP_BACK_ROOM);
        XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_GJZL);
        game.Arrive();
        CHECK_EQ(game.Map(), Named::LONG_STAIRS);
        CHECK(WherePlayerIs() == GetStartingPoint(Named::LONG_STAIRS));
    }
}

TEST("A player who was led to a fight far away can return, unless that costs another ticket") {
    for (const int from : {Named::TOWN, Named::CATCHING_ZONE}) {
        WorldTest game({.area = from});
        CHECK(Hero().SeekNpc(Named::FOURTH_DAY, true));
        game.Wait(1);
        if (from == Named::CATCHING_ZONE) game.TapText("CONFIRM");
        game.Arrive();
        CHECK_EQ(game.Map(), Named::FERRY);
        CHECK_EQ(Hero().m_isShowBackToLastPosBtn, from == Named::TOWN);
        Hero().BackToLastPos();
        game.Arrive();
        CHECK_EQ(game.Map(), from == Named::TOWN ? Named::TOWN : Named::FERRY);
    }
}

TEST("If a fight far away can't be reached yet, the player is told so and no way back is offered") {
    Game game(Game::IN_THE_WORLD);
    game.server.player.info.level = 45;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    game.Open("XwEnterWinPVP");
    KitBox::On(game.Find("ModeCard(Clone)").at(3)).Click();
    game.Settle();
    game.ExpectShown("去石桥渡的路还没通。");
    game.ExpectTextShown("MODE_LAST");
    CHECK(!Hero().m_isShowBackToLastPosBtn);
}

static void TeleportToTown() { Travel::SendTransmitMessage(Named::TOWN, {}, Named::TOWN); }

TEST("A player who interrupts a route over several maps, or goes home, isn't led on") {
    for (const std::function<void(Game&)> leave : {
             +[](Game& game) {
                 TapTile(game, Hero().GetCurrRow() + 2, Hero().GetCurrCol());
                 TeleportToTown();
             },
             +[](Game&) {
                 WorldMapWindow::Create(0);
                 TeleportToTown();
             },
             +[](Game&) { Travel::TransmitNearByTown(); },
         }) {
        WorldTest game({.area = Named::SOFT_SLOPE, .column = 28, .row = 30});
        CHECK(Hero().SeekArea(Named::BELL_SHOP_BACK_ROOM));
        game.Wait(0.5f);
        leave(game);
        game.Arrive();
        CHECK(game.Map() == Named::TOWN && Hero().CheckState(XwCharacterControllerBase::CharacterState::IDLE));
    }
}

TEST("A teleport home that begins just before a portal leads home, even if the reply is slow") {
    WorldTest game({.area = Named::SOFT_SLOPE});
    const auto door = Maps::Instance->GetCurrMapPortalInfo("110600003_110600004_01");
    const auto [row, column] = Maps::GetNextRowColByDirection(door->m_row, door->m_col, PXDirection(door->m_extValue));
    Hero().InitPos(row, column, PXDirection::E_DOWN);
    CHECK(XwSceneMgr::SeekTransmitPos(Named::BARLEY_FIELD));
    game.server.Next(TestServer::HANGING, EnterSceneCS::MESSAGE);
    Travel::TransmitNearByTown();
    game.Wait(2);
    game.server.Release();
    game.Arrive();
    CHECK(game.Map() == Named::TOWN && game.server.player.Get<World>().area == Named::TOWN);
}

TEST("A new destination replaces the one to which the player is walking") {
    WorldTest game;
    const int neighbour = Maps::Instance->GetCurrMapContext()->m_npcInfoList[0].m_npcInfo->m_id;
    CHECK(Hero().SeekNpc(neighbour));
    game.Wait(0.3f);
    CHECK(Hero().SeekNpc(Named::FOURTH_DAY));
    WaitForDialogue(game);
    CHECK_EQ(game.Map(), Named::FERRY);
}

TEST("A player whose team has fainted is told why no creatures appear in the grass") {
    constexpr int GRASS = 301;
    WorldTest game({.area = Named::SOFT_SLOPE});
    GiveTeam(game.server, game.server.player, 10);
    for (Card& card : game.server.player.cards) card.hp = 0;
    game.LogIn();
    game.Arrive();
    CHECK(Hero().SeekGrass(GRASS));
    WaitUntilIdle(game);
    game.ExpectTextShown("BATTLE_WHOLE_TEAM_IS_DOWN");
    CHECK(Hero().MoveToAppearGrassArea(*VnMapDataMgr::GetMainPlayCollistionAppearPet(GRASS).at(0)));
    CHECK(!game.ShowsText("SEEK_HERE"));
}

TEST("A player who looks for a creature that isn't out reads on arrival when it is, and the panel names it") {
    WorldTest game({.area = Named::MIST_FIRS});
    for (const auto& [name, area, grass] : {std::tuple("折扇蝠", Named::MIST_FIRS, 701),  // also lives elsewhere
                                            {"钟鲸", Named::MIRROR_LAKE, 901}}) {
        game.server.player.Get<World>() = {.area = area};
        game.LogIn();
        game.Arrive();
        GameTimeMgr::Instance->SetGameTime({.hour = 12, .timeRate = 1});
        const auto species = FindRow(XwCharacterDataMgr::GetLocalCharacterList(), &XwLocalCharacterInfo::m_name, name);
        const auto wild = Hero().FindCreature(species->m_id, grass);
        CHECK(Hero().MoveToAppearGrassArea(*wild), name);
        XwPopupWindow::HidePopupWindow();  // which has already said so
        WaitUntilIdle(game);
        game.ExpectShown(GameTimeMgr::DescribeAbsence(*wild));
        game.ExpectShown(::Text("HUD_MEET_SOUGHT", name));
    }
    XwSceneDataMgr::Instance->m_soughtEnemyId = 0;  // the player has caught it
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    game.ExpectTextShown("HUD_MEET");
}

TEST("A route into the grass that is over or was interrupted isn't resumed after a return") {
    constexpr int GRASS = 301;
    WorldTest game({.area = Named::SOFT_SLOPE});
    CHECK(Hero().SeekGrass(GRASS));
    WaitUntilIdle(game);
    game.ExpectTextShown("TASK_REACH");
    for (const bool isCalledAway : {false, true}) {
        if (isCalledAway) CHECK(Hero().SeekGrass(GRASS));
        for (const int area : {Named::TOWN, Named::SOFT_SLOPE}) {
            Travel::TransmitToArea(area);
            game.Arrive();
        }
        CHECK(WherePlayerIs() == GetStartingPoint(Named::SOFT_SLOPE), isCalledAway);
    }
}

TEST("A teleport in the middle of a dialogue ends the dialogue") {
    WorldTest game({.area = Named::FERRY});
    CHECK(Hero().SeekNpc(Named::FOURTH_DAY));
    WaitForDialogue(game);
    Travel::TransmitToArea(Named::SOFT_SLOPE);
    game.Arrive();
    CHECK(game.Map() == Named::SOFT_SLOPE && XwTopDialog::IsInIdle());
}

TEST("A player who walks on just before a dialogue begins stays for it") {
    WorldTest game({.area = Named::FERRY});
    CHECK(Hero().SeekNpc(Named::FOURTH_DAY));
    for (int i = 0; i < 2000 && !game.server.Count(VisitNPCCS::MESSAGE); ++i) game.Frames();
    const TilePos there = WherePlayerIs(), born = GetStartingPoint(Named::FERRY);
    Hero().MoveToTarget(born.row, born.col);
    WaitForDialogue(game);
    game.Wait(3);
    CHECK(std::abs(WherePlayerIs().row - there.row) + std::abs(WherePlayerIs().col - there.col) < 4);
    FinishDialogue(game);
    game.ExpectShown("打到晚要42级，小的该睡了。");  // about the feature that this NPC runs
}

TEST("After a teleport during an NPC's challenge or a jump into the lake, the player can walk") {
    for (const bool isAtLake : {false, true}) {
        WorldTest game(isAtLake ? World{.area = Named::MIRROR_LAKE, .column = 20, .row = 22}
                                : World{.area = Named::SOFT_SLOPE, .column = 28, .row = 24});
        if (isAtLake) Hero().DoSurfing({20, 23, PXDirection::E_DOWN});
        else Hero().MoveToTarget(18, 28);
        game.Wait(1.5f);
        Travel::TransmitToArea(Named::TOWN);
        game.Arrive();
        const auto [row, column] = GetStartingPoint(Named::TOWN);
        CHECK(WherePlayerIs() == TilePos(row, column), isAtLake);
        TapTile(game, row, column + 1);
        game.Wait(1);
        CHECK(WherePlayerIs() == TilePos(row, column + 1), isAtLake);
    }
}

TEST("The player's name is higher beside an NPC, and back in place after a teleport") {
    WorldTest game;
    const auto height = [] { return Hero().GetNameController()->GetObject().GetLocalPosition().y; };
    const PixelMapObjectInfo& person = *Maps::Instance->GetCurrMapContext()->m_npcInfoList[0].m_npcInfo;
    Hero().InitPos(person.m_row + 1, person.m_col, PXDirection::E_UP);
    game.Frames(5);
    CHECK(height() > 0);
    Travel::TransmitToArea(Named::SOFT_SLOPE);
    game.Arrive();
    CHECK_EQ(height(), 0.0f);
}

TEST("A portal in the middle of a map doesn't send the player back") {
    WorldTest game({.area = Named::REFORGING_TOWN, .column = 55, .row = 34});
    CHECK(XwSceneMgr::SeekTransmitPos(Named::QUILT_RIDGE));
    WaitUntilIdle(game);
    game.Arrive();
    CHECK_EQ(game.Map(), Named::QUILT_RIDGE);
}

TEST("A held key leads through a door once, even if the door on the other map faces the same way") {
    for (const auto& [from, to, portal] : {std::tuple{Named::MIRROR_LAKE, Named::CLOUD_BED, "110600009_110600013_01"},
                                           {Named::CLOUD_MILL, Named::MIST_FIRS, "110610003_110600007_01"}}) {
        WorldTest game({.area = from});
        const Vec3 before = Maps::Instance->GetPortalBornPoint(portal);
        Hero().InitPos(int(before.y), int(before.x), PXDirection::E_UP);
        for (const int map : {to, from}) {
            Keys::Hold("Up", true);
            game.Arrive();
            CHECK_EQ(game.Map(), map);
            Keys::ReleaseAll();
            game.Wait(0.5f);
        }
        CHECK_EQ(game.server.Count(EnterSceneCS::MESSAGE), 2);
    }
}

TEST("The server knows the player's position, even after the player has turned back") {
    WorldTest game({.area = Named::TOWN, .column = 24, .row = 19});
    for (int i = 0; i < 24; ++i) {  // positions are sent once a second, whatever the player does then
        const int column = i % 2 ? 24 : 27, back = i % 2 ? 1 : -1;
        Hero().MoveToTarget(19, column);
        while (Hero().GetCurrCol() != column) game.Frames();
        game.Frames(4);
        Hero().MoveToTarget(19, column + back);
        game.Frames(110);
        game.Settle();
        CHECK_EQ(game.server.player.Get<World>().column, WherePlayerIs().col, i);
    }
}

TEST("Chests and barriers that are gone don't block the way when the player comes back") {
    WorldTest game;
    World& world = game.server.player.Get<World>();
    const auto arrive = [&] {
        Travel::TransmitToArea(Named::SOFT_SLOPE);
        game.Arrive();
    };
    arrive();
    const PixelMapContext& map = *Maps::Instance->GetCurrMapContext();
    const PixelMapObjectInfo &chest = map.m_PickUpItemInfoList[0], &tree = map.m_barrierInfoList[0];
    const auto canWalk = [](const PixelMapObjectInfo& place) {
        return Maps::Instance->GetCurrMapWalkableTileInfo(place.m_row, place.m_col).m_value == 1;
    };
    CHECK(!canWalk(chest) && !canWalk(tree));
    world.found.push_back(chest.m_id);  // the player left before the client was told
    world.barriers.push_back(tree.m_id);
    arrive();
    CHECK(canWalk(chest) && canWalk(tree));
}

TEST("A player whose saved position is inside a wall starts at the map's starting point") {
    WorldTest game({.area = Named::TOWN, .column = 0, .row = 0});
    CHECK(WherePlayerIs() == GetStartingPoint(Named::TOWN));
}

TEST("If a map's file is damaged, the player returns to the last map") {
    WorldTest game;
    for (const std::string& bytes : {std::string("no map"), std::string()}) {
        TestLog log;
        Files::Write("/Xml/MapsPb/110600003.pb", bytes);
        Travel::TransmitToArea(Named::SOFT_SLOPE);
        Hero().SetTeamState(true, true, {});  // if the valley for two is damaged, its captain must return, too
        game.Settle();
        CHECK(game.ShowsText("MAP_NOT_OPEN"));
        game.Arrive();
        Hero().SetTeamState(false, false, {});
        CHECK(game.Map() == Named::TOWN && game.server.player.Get<World>().area == Named::TOWN);
        CHECK(log.Errors() > 0);
    }
}

TEST("Other players walk about with their names, at most as many as the player wants to see") {
    WorldTest game;
    const auto& others = XwSceneMgr::Instance->GetOtherPlayers();
    CHECK_EQ(others.size(), 12u);
    CHECK(game.Shows("一勺糖") && game.Shows("铃不离手"));
    const auto& [id, other] = *others.begin();
    const TilePos at = Maps::GetTileRowCol(other->GetObject().GetPosition()), born = GetStartingPoint(Named::TOWN);
    XwSceneMgr::Instance->UpdateOtherPlayerInfo({{.id = id, .x = float(born.col + 1), .y = float(born.row)}});
    game.Frames(30);
    CHECK(other && !(Maps::GetTileRowCol(other->GetObject().GetPosition()) == at));

    // A tap on another player opens a panel of interactions.
    other->StopMove();
    other->InitPos(born.row, born.col + 2, PXDirection::E_DOWN);
    other->ShowInteraction();
    game.Frames(2);
    const Vec3 button = other->GetNameController()->GetObject().FindDeep("IntercationBtn2")->GetPosition();
    const Ref<Object> statue = Object::Create("Behind");
    statue->SetLayer(XwTagLayer::Layer_Statue);
    statue->SetPosition(button);
    statue->Add<KitArea>().SetRadius(1);
    const Vec2 pixel = CameraMgr::SharedInstance()->Camera()->WorldToScreen(button).Flat();
    Touch::Down(pixel);
    game.Frames();
    Touch::Up(pixel);
    game.Frames(2);
    game.Settle();
    CHECK_EQ(game.server.Count(SeeOtherPlayerInfoCS::MESSAGE), 1);
    CHECK_EQ(Engine::FindAll<PlayerInfoPanel>(false).size(), 1u);
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    for (const bool isFriend : {false, true}) {  // friends have no button for a friend request
        other->SetMark(isFriend);
        other->ShowInteraction();
        CHECK_EQ(IsActive(other->GetNameController()->GetObject().FindDeep("IntercationBtn1")), !isFriend);
    }
    game.server.player.Get<World>().visible = 5;
    for (int i = 0; i < 10; ++i) {
        game.Wait(1);
        game.Settle();
    }
    CHECK_EQ(others.size(), 5u);
}

TEST("If not all other players can be shown, the nearest ones are") {
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    World& place = server.player.Get<World>();
    place.visible = 1;
    for (const char* name : {"a", "b", "c"}) {
        Player& other = server.GetPlayer(name);
        server.CreateAvatar(other, name, "VN2_Hero_Mai");
        other.lastRequest = Clock::UnixMs();
        const int away = *name == 'b' ? 1 : 20;
        other.Get<World>() = {.area = place.area, .column = place.column + away, .row = place.row};
    }
    std::vector<PlayerId> shown;
    for (const Frames::Record& reply : client.Ask(ScenePosInfoCS{}))
        if (reply.msgId == ScenePosInfoCS::MESSAGE)
            for (const PlayerPosInfo& other : rec::Decode<ScenePosInfoSC>(reply.body).playerPosInfo)
                shown.push_back(other.id);
    CHECK_EQ(shown, std::vector{server.GetPlayer("b").info.id});
}

TEST("Other players appear where they are now, even if their positions on the previous map arrive late") {
    WorldTest game;
    const auto& others = XwSceneMgr::Instance->GetOtherPlayers();
    const auto whereIs = [&](PlayerId id) { return Maps::GetTileRowCol(others.at(id)->GetObject().GetPosition()); };
    const PlayerId id = others.begin()->first;
    const TilePos at = whereIs(id), before{at.row > 20 ? 18 : 28, 20};
    XwSceneMgr::Instance->UpdateOtherPlayerInfo({});
    CHECK(others.empty());
    XwSceneMgr::Instance->UpdateOtherPlayerInfo({{.id = id, .x = float(before.col), .y = float(before.row)}});
    CHECK(whereIs(id) == before);
    game.Settle();
    CHECK(whereIs(id) == at);
}

TEST("Members of the player's guild are marked for as long as the player is a member") {
    const FakeClock peace(DateTime(2026, 5, 1, 9, 50));  // members can't leave during a guild war
    WorldTest game;
    const auto& others = XwSceneMgr::Instance->GetOtherPlayers();
    const auto isHere = [&](const Guild::Member& member) { return others.contains(member.id); };
    const auto countMarks = [&] {
        game.Poll();
        game.Wait(5);
        game.Settle();
        return std::ranges::count(Engine::FindAll<KitSprite>(false), "marking_2",
                                  [](const auto& sprite) { return sprite->GetSpriteName(); });
    };
    auto& guilds = GetGuilds(game.server);
    const auto guild =
        std::ranges::find_if(guilds, [&](const Guild& one) { return std::ranges::any_of(one.members, isHere); });
    CHECK_EQ(countMarks(), 0);
    JoinGuild(game.server, *guild, game.server.player.info.id);
    CHECK_EQ(countMarks(), std::ranges::count_if(guild->members, isHere));
    // The mark makes room for a longer name.
    const auto member = std::ranges::find_if(guild->members, isHere);
    const auto whereIsMark = [&] {
        const auto icons = others.at(member->id)->GetNameController()->GetObject().GetAllBelow<KitSprite>();
        return (*std::ranges::find(icons, "marking_2", &KitSprite::GetSpriteName))->GetObject().GetLocalPosition().x;
    };
    const float before = whereIsMark();
    others.at(member->id)->ChangeName("走了很远才到这里");
    CHECK(whereIsMark() < before, whereIsMark(), before);
    constexpr int LEAVE = 3;
    HttpMgr::HttpCmdRequest(AllianceOperationCS{.operType = LEAVE});
    game.Settle();
    CHECK_EQ(countMarks(), 0);
}

TEST("At night lamps are lit, and the world is darker") {
    Clock::Set(Clock::UtcNow());  // keeps the server from changing the hour
    WorldTest game;
    const auto shown = [&](int hour) {
        GameTimeMgr::Instance->SetGameTime({.hour = hour, .minute = 0, .timeRate = 60});
        return std::pair(game.Visible("lamp_light(Clone)"), GameTimeMgr::Instance->GetColorByTime().g);
    };
    CHECK(shown(12) == std::pair(false, 1.0f));
    CHECK(!shown(18).first);  // still in daylight
    CHECK(shown(23).first && shown(23).second < 0.7f);
    // An hour of game time lasts a minute.
    GameTimeMgr::Instance->SetGameTime({.hour = 23, .minute = 59, .timeRate = 60});
    game.Wait(1.1f);
    CHECK(GameTimeMgr::Instance->GetCurrentHour() == 0 && GameTimeMgr::Instance->GetCurrentMinute() == 0);
    Clock::Release();
}

TEST("Weather and time follow those of the server, even if the player stays in one place") {
    struct Time {
        DateTime now = Clock::UtcNow();
        void Pass(int seconds) { Clock::Set(now = now.AddSeconds(seconds)); }
        ~Time() { Clock::Release(); }
    } time;
    time.Pass(0);
    WorldTest game;
    std::set<int> skies;
    for (int i = 0; i < 20; ++i) {
        time.Pass(400);
        game.Poll();
        skies.insert(GetWeather(game.server, Named::SOFT_SLOPE));
        CHECK_EQ(GameTimeMgr::Instance->GetWeatherIdInArea(Named::SOFT_SLOPE),
                 GetWeather(game.server, Named::SOFT_SLOPE), i);
        CHECK_EQ(GameTimeMgr::IsNight(GameTimeMgr::Instance->GetCurrentHour()), IsNight(game.server), i);
    }
    CHECK(skies.size() > 1);
}

TEST("Blazing sun is announced until nightfall, even if the weather would change later") {
    const FakeClock noon(DateTime(2026, 5, 1, 12));  // a new weather has just begun
    WorldTest game({.area = Named::SOFT_SLOPE});
    GameTimeMgr& sky = *GameTimeMgr::Instance;
    sky.SetCurrentWeather({{.checkPointId = Named::SOFT_SLOPE, .weatherId = Named::BLAZING_SUN}}, 360);
    sky.SetGameTime({.hour = 17, .minute = 57, .timeRate = 60});
    CHECK_EQ(sky.DescribeWeather(), ::Text("INCENSE_WEATHER_LEFT", "大太阳", 0, 3));
}

TEST("The mark above an NPC shows the state of its task") {
    using Type = XwShowNameController::InteractionType;
    for (const auto& [task, mark] :
         {std::pair{TaskData{.type = 1, .progress = 0, .state = 0, .target = 1}, Type::TaskUnFinish},
          {TaskData{.type = 1, .progress = 1, .state = 0, .target = 1}, Type::TaskMainFinish},
          {TaskData{.type = 6, .progress = 1, .state = 0, .target = 1}, Type::TaskSideFinish},
          {TaskData{.type = 6, .progress = 0, .state = 3, .target = 1}, Type::TaskSideReceive},
          {TaskData{.type = 1, .progress = 1, .state = 1, .target = 1}, Type::None}})
        CHECK_EQ(int(XwShowNameController::GetInteractionType(&task)), int(mark));
}

TEST("The map of an area shows its rooms, and asks before it takes the player there") {
    WorldTest game;
    XwMapWindow::GuildWarCreate();
    game.Settle();
    CHECK(game.Shows("橡铃镇") && game.Shows("倒影湖"));
    game.TapText("MAP_OF_AREA");
    CHECK(!game.Shows("倒影湖"));
    game.TapText("MAP_PEOPLE");  // hides the list of NPCs
    game.Tap("许婆婆家");
    game.TapText("TRANSMIT");
    game.Arrive();
    CHECK_EQ(game.Map(), Named::GRANNYS_HOUSE);
    CHECK(!XwMapWindow::Instance);
    XwMapWindow::GuildWarCreate()->OpenMapCity();
    game.Settle();
    game.ExpectTextShown("MAP_NO_PEOPLE");
}

TEST("An NPC who strolls steps aside if the player stands in their place after the login") {
    constexpr int A_LOU = 110300801;
    WorldTest game({.area = Named::DRIPPING_CAVE});
    const TilePos home = Maps::GetTileRowCol(Maps::Instance->GetSceneNpcInfo(A_LOU)->GetBasePosition());
    game.server.player.Get<World>() = {.area = Named::DRIPPING_CAVE, .column = home.col, .row = home.row};
    game.LogIn();
    game.Arrive();
    CHECK(WherePlayerIs() == home);
    game.Wait(60);
    const Ref<Object> figure = Maps::Instance->GetSceneNpcInfo(A_LOU)->GetNpcGo();
    CHECK(Maps::GetTileRowCol(figure->GetPosition()) != home);
}

TEST("Other players by the lake find their routes on land") {
    WorldTest game({.area = Named::MIRROR_LAKE, .column = 8, .row = 10, .facing = 3});
    TestLog log;
    game.Wait(300);
    for (const std::string& line : log.Take()) CHECK(line.find("寻路报错") == line.npos, line);
}
