// Figures on the maps: how the player and others walk, and what the player can do there.
#include "Battles.h"
#include "CameraMgr.h"
#include "Creatures.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Fighter.h"
#include "Files.h"
#include "HttpMgr.h"
#include "JoystickCross.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "Messenger.h"
#include "PixelSceneMgr.h"
#include "ResourceMgr.h"
#include "Scramble.h"
#include "SecondClient.h"
#include "SharedTables.h"
#include "Tables.h"
#include "Tasks.h"
#include "Template.h"
#include "TestClient.h"
#include "TestLog.h"
#include "Touch.h"
#include "Travel.h"
#include "World.h"
#include "XwBattleDataMgr.h"
#include "XwBattleManager.h"
#include "XwCharacterControllerMgr.h"
#include "XwFollowerController.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwShowNameController.h"
#include "XwTeamsData.h"
#include "XwTopDialog.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "areas.h"
#include "creature.h"
#include "creature_growth_tables.h"
#include "elf_center_root.h"
#include "masters.h"
#include "mount_tables.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_places.h"
#include "personality_root.h"
#include "scene_root.h"
#include "treasure_hunt.h"
#include "wild_encounters.h"

namespace {

using Maps = PixelSceneDataMgr;

std::string At(int row, int column) { return std::to_string(row) + "," + std::to_string(column); }

// A map drawn as text, with the player at the @ and a joystick. `.` land, `#` not walkable, `~` water, `-` shore,
// `^v<>` ledges, `"` grass.
struct MapGame : Game {
    explicit MapGame(const Strings& picture, SpeciesId pet = 0) {
        PixelMapContext map{
            .m_id = Named::SOFT_SLOPE, .m_maxRow = int(picture.size()), .m_maxCol = int(picture[0].size())};
        map.m_cameraBorderTopLeft = PixelMapTileBaseInfo{.m_row = 0, .m_col = 0};
        map.m_cameraBorderBottomRight = PixelMapTileBaseInfo{.m_row = map.m_maxRow, .m_col = map.m_maxCol};
        PixelMapGrassAreaInfo grass;
        TilePos born;
        for (int row = 0; row < map.m_maxRow; ++row)
            for (int col = 0; col < map.m_maxCol; ++col) {
                const char tile = picture[size_t(row)][size_t(col)];
                const std::string values = "#.~^v<>";
                const auto value = values.find(tile);
                const int kind = tile == '~' ? 2 : tile == '"' ? 3 : tile == '-' ? 4 : 1;
                map.m_walkableInfoList.push_back(
                    {.m_row = row, .m_col = col, .m_type = kind, .m_value = value == values.npos ? 1 : int(value)});
                if (tile == '@') born = {row, col};
                if (tile == '"') grass.m_grassInfoList.push_back({.m_row = row, .m_col = col});
            }
        grass.m_grassAreaInfo = PixelMapObjectInfo{.m_id = 301,
                                                   .m_x = float(map.m_maxCol) / 2,
                                                   .m_y = float(-map.m_maxRow) / 2,
                                                   .m_width = float(map.m_maxCol),
                                                   .m_height = float(map.m_maxRow)};
        if (!grass.m_grassInfoList.empty()) map.m_grassAreaInfoList = {grass};
        map.m_bornPoint = PixelMapObjectInfo{.m_row = born.row, .m_col = born.col};
        std::string bytes = rec::Encode(map);
        Scramble(bytes, TABLE_SCRAMBLE);
        Files::Write("/Xml/MapsPb/110600003.pb", bytes);

        Object::Create("PixelScene").Add<PixelSceneMgr>();
        Make("Showcase/Joystick");
        XwPlayer::Instance->m_lv = 20;
        XwPlayer::Instance->m_id = 7;
        XwSceneDataMgr::Instance->m_firstEnterScenePos = {float(born.col), float(born.row), 0};
        XwCharacterControllerMgr::CreateMainPlayerEntity(
            {.id = 7, .name = "阿麦", .modelName = "VN2_Hero_Mai", .followingPetId = pet});
        Maps::Instance->SwitchMap(Named::SOFT_SLOPE, "");
        Frames(5);
    }

    XwMainPlayerController& Player() { return *XwMainPlayerController::m_self; }
    Vec3 Place() { return Player().GetObject().GetPosition(); }
    std::string Tile() {
        const TilePos at = Maps::GetTileRowCol(Place());
        return At(at.row, at.col);
    }
    bool InTheMiddle() {
        const TilePos at = Maps::GetTileRowCol(Place());
        return (Place() - Maps::GetTilePosition(at.row, at.col)).Flat().Length() < 0.01f;
    }
    void Hold(Vec2 way) {
        const Vec2 middle = XwUtils::GetScreenPos(&JoystickCross::m_self->GetObject()).Flat();
        if (!JoystickCross::m_self->IsHolding()) Touch::Down(middle);
        Frames();
        Touch::Move(middle + way * 60);
    }
    void Tap(int row, int column) {
        const Vec3 at = CameraMgr::SharedInstance()->Camera()->WorldToScreen(Maps::GetTilePosition(row, column));
        Messenger::Broadcast(XwMacro::CST_PLAYER_ON_TOUCH_SCREEN, at, false);
    }
    void LetGo() { Touch::Up(Touch::GetPosition()); }
};

struct WorldGame : FightingGame {
    explicit WorldGame(const World& at = {}) : FightingGame(IN_THE_GAME) {
        server.player.Get<World>() = at;
        EndStory(server.player);
        LogIn();
        Wait(3);
        Settle();
    }
    XwMainPlayerController& Player() { return *XwMainPlayerController::m_self; }
    std::string Tile() { return At(Player().GetCurrRow(), Player().GetCurrCol()); }
    bool WaitUntil(const std::function<bool()>& isSo) {
        for (int i = 0; i < 300 && !isSo(); ++i) {
            Wait(0.1f);
            Settle();
        }
        return isSo();
    }
    bool WaitUntilIdle() {
        Wait(0.2f);
        return WaitUntil([&] { return Player().CheckState(XwCharacterControllerBase::CharacterState::IDLE); });
    }
    bool Ask(const AnyRequest& request) {
        HttpMgr::HttpCmdRequest(request);
        Settle();
        return true;
    }
};
constexpr Vec2 NORTH{0, 1}, SOUTH{0, -1}, WEST{-1, 0}, EAST{1, 0};

}  // namespace

TEST("A held joystick moves the player evenly, also on slow machines; once released, no further step follows") {
    for (const int framesPerSecond : {60, 40, 25, 15}) {
        MapGame game({"@...................."});
        game.Hold(EAST);
        std::vector<float> steps;
        for (int i = 0; i < 2 * framesPerSecond; ++i) {
            const float before = game.Place().x;
            Engine::Frame(1 / float(framesPerSecond));
            if (i > 3) steps.push_back(game.Place().x - before);
        }
        const auto [least, most] = std::ranges::minmax(steps);
        CHECK(least * float(framesPerSecond) > 4.5f && most < least * 1.05f, framesPerSecond, least, most);
        const TilePos last{game.Player().GetCurrRow(), game.Player().GetCurrCol()};
        game.LetGo();
        game.Frames(40);
        CHECK_EQ(game.Tile(), At(last.row, last.col));
        CHECK(game.InTheMiddle());
    }
}

TEST("Joystick: turns happen at the next tile, walls block or lead aside, ledges lead only down") {
    MapGame game({
        "@...#",
        ".....",
        ".vvv.",
        ".....",
    });
    const auto push = [&](Vec2 way, float seconds) {
        game.Hold(way);
        game.Wait(seconds);
        game.LetGo();
        game.Wait(0.5f);
        return game.Tile();
    };
    game.Hold(EAST);
    game.Frames(2);
    game.Hold(SOUTH);  // in the middle of a step
    game.Frames(2);
    CHECK_EQ(game.Place().y, -0.5f);
    game.LetGo();
    game.Wait(1);
    CHECK_EQ(game.Tile(), At(0, 1));
    CHECK_EQ(push(EAST, 2), At(0, 3));
    CHECK_EQ(int(game.Player().GetCurrDirection()), int(PXDirection::E_RIGHT));
    CHECK_EQ(push(SOUTH, 0.1f), At(1, 3));
    CHECK_EQ(push(SOUTH, 0.1f), At(3, 3));
    CHECK_EQ(push(NORTH, 1), At(3, 3));
    CHECK_EQ(push({-0.2f, 0.9f}, 1), At(3, 3));
    CHECK_EQ(push({-0.6f, 0.7f}, 3), At(0, 0));  // along the ledge, then past its end
}

TEST("The player stops when a fight or window opens, even if the joystick is still held") {
    MapGame game({"@...................."});
    game.Hold(EAST);
    game.Wait(0.5f);
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CREATE_STOP, XwWindowID::E_WINDOW_ID_MAX);
    const int column = game.Player().GetCurrCol();
    game.Wait(1);
    CHECK_EQ(game.Player().GetCurrCol(), column);
}

TEST("LookAtTarget turns the player towards the target, also towards a diagonal one") {
    MapGame game({"...", ".@.", "..."});
    const Ref<Object> somebody = Object::Create("Somebody");
    struct Case {
        int row, column;
        PXDirection looks;
    };
    for (const auto& [row, column, looks] : {Case{1, 2, PXDirection::E_RIGHT}, Case{0, 1, PXDirection::E_UP},
                                             Case{2, 0, PXDirection::E_DOWN}, Case{0, 2, PXDirection::E_UP}}) {
        somebody->SetPosition({float(column) + 0.5f, -float(row) - 0.5f});
        game.Player().LookAtTarget(somebody);
        CHECK_EQ(int(game.Player().GetCurrDirection()), int(looks), row);
    }
}

TEST("A follower walks in the player's steps and is hidden while the player surfs") {
    MapGame game(
        {
            "@........",
            ".....-~~.",
            ".....~~~.",
            ".....~~~.",
        },
        Named::LEAFWRAP);
    const auto follower = [&] {
        const auto pet = Engine::FindOne<XwFollowerController>();
        if (!IsActive(pet)) return std::string("none");
        const TilePos at = Maps::GetTileRowCol(pet->GetObject().GetPosition());
        return At(at.row, at.col);
    };
    game.Player().MoveToTarget(1, 4);
    std::vector<std::string> way;
    for (int i = 0; i < 120; ++i) {
        game.Frames();
        if (way.empty() || way.back() != game.Tile()) way.push_back(game.Tile());
    }
    CHECK_EQ(game.Tile(), At(1, 4));
    CHECK_EQ(follower(), way[way.size() - 2]);

    // The joystick leads only to the shore; surfing starts with a button.
    game.Hold(EAST);
    game.Wait(1);
    CHECK_EQ(game.Tile(), At(1, 5));
    game.Player().DoSurfing({6, 1, PXDirection::E_RIGHT});
    game.LetGo();
    game.Wait(3);
    CHECK_EQ(game.Tile(), At(1, 6));
    CHECK(game.Visible("Board") && follower() == "none");
    game.Hold(SOUTH);
    game.Wait(1);
    game.LetGo();
    game.Wait(0.5f);
    CHECK_EQ(game.Tile(), At(3, 6));
    // A tap on land leads back there.
    game.Player().MoveToTarget(0, 2);
    game.Wait(5);
    CHECK_EQ(game.Tile(), At(0, 2));
    CHECK(!game.Visible("Board") && follower() != "none");
}

TEST("Another player who is hidden by a dialogue while jumping into the water can go on afterwards") {
    MapGame game({
        "..@...",
        "..-~~~",
    });
    const auto figure = XwCharacterControllerMgr::CreateOtherPlayerEntity({.id = PlayerId(8), .x = 1, .y = 1});
    figure->Init({.id = PlayerId(8), .name = "石榴", .modelName = "VN2_Hero_Du", .x = 1, .y = 1});
    figure->UpdatePosition({.x = 4, .y = 1});
    for (int i = 0; i < 200 && !figure->IsSurfing(); ++i) game.Frames();
    CHECK(figure->IsSurfing());
    Messenger::Broadcast(XwMacro::SHOW_TOP_DIALOG, true);
    CHECK(!IsActive(figure));
    Messenger::Broadcast(XwMacro::SHOW_TOP_DIALOG, false);
    figure->UpdatePosition({.x = 5, .y = 1});
    game.Wait(3);
    CHECK_EQ(figure->GetCurrCol(), 5);
}

TEST("A tap walks around water to the nearest reachable tile; another tap stops the player") {
    MapGame game({
        "@~~....",
        ".~~..##",
        ".......",
    });
    game.Tap(0, 3);
    game.Wait(4);
    CHECK_EQ(game.Tile(), At(0, 3));
    game.Tap(1, 6);
    game.Wait(4);
    CHECK_EQ(game.Tile(), At(0, 6));
    game.Tap(2, 0);
    game.Wait(0.3f);
    game.Tap(0, 3);
    game.Wait(0.1f);
    const std::string stopped = game.Tile();
    game.Wait(2);
    CHECK_EQ(game.Tile(), stopped);
    CHECK(game.InTheMiddle());
}

TEST("A tap on a statue leads to it, and a tap beside it to that place") {
    WorldGame game({.area = Named::TOWN, .column = 27, .row = 24});
    TapTile(game, 21, 28);
    game.WaitUntilIdle();
    CHECK(game.Visible("IntercationBtn2"), game.Tile());
    const Ref<Object> like = game.Find("IntercationBtn2").at(0);
    like->GetAbove<XwShowNameController>()->ClickIntercationBtn(*like);
    game.Wait(1);
    CHECK(!game.Visible("IntercationBtn2"));
    TapTile(game, 21, 28);
    game.Wait(1);
    CHECK(game.Visible("IntercationBtn2"));
    TapTile(game, 22, 29);
    game.WaitUntilIdle();
    CHECK_EQ(game.Tile(), At(22, 29));
}

TEST("Without a team, the player walks through grass without encounters") {
    MapGame game({"@\"\"\"\"\"\"\"\"."});
    game.Hold(EAST);
    game.Wait(3);
    CHECK_EQ(game.Tile(), At(0, 9));
}

TEST("After a login in tall grass, the first encounter comes with the first step, not before") {
    const PixelMapTileBaseInfo& grass = GetMap(Named::SOFT_SLOPE).m_grassAreaInfoList[0].m_grassInfoList[0];
    WorldGame game({.area = Named::SOFT_SLOPE, .column = grass.m_col, .row = grass.m_row});
    GiveTeam(game.server, game.server.player, 9, {1});
    const float usual = std::exchange(XwSceneMgr::EncounterRate, 1);
    game.StartAgain(Game::IN_THE_GAME);
    game.Wait(3);
    game.Settle();
    CHECK_EQ(game.server.Count(EnemyAppearedCS::MESSAGE), 0);
    Keys::Hold("Right", true);
    game.Wait(1);
    game.Settle();
    Keys::ReleaseAll();
    CHECK_EQ(game.server.Count(EnemyAppearedCS::MESSAGE), 1);
    XwSceneMgr::EncounterRate = usual;
}

TEST("A player who opens a window during a step through tall grass meets no creature") {
    const PixelMapTileBaseInfo& grass = GetMap(Named::SOFT_SLOPE).m_grassAreaInfoList[0].m_grassInfoList[0];
    // 0 and 5 frames: before and after the avatar touches the next tile
    for (const auto& [frames, button] : {std::pair{0, "MailboxBtn"}, {5, "MailboxBtn"}, {0, "ChatBtn"}}) {
        WorldGame game({.area = Named::SOFT_SLOPE, .column = grass.m_col, .row = grass.m_row});
        GiveTeam(game.server, game.server.player, 9, {1});
        const float usual = std::exchange(XwSceneMgr::EncounterRate, 1);
        game.StartAgain(Game::IN_THE_GAME);
        game.Wait(3);
        Keys::Hold("Right", true);
        while (game.Player().IsMovedToCurrTargetPos()) game.Frames();
        game.Frames(frames);
        CHECK(!game.Player().IsMovedToCurrTargetPos());
        KitBox::On(*game.Find(button).at(0)).Click();
        Keys::ReleaseAll();
        game.Wait(1);
        game.Settle();
        CHECK(!game.server.Count(EnemyAppearedCS::MESSAGE), frames, button);
        XwSceneMgr::EncounterRate = usual;
    }
}

TEST("After a login, nobody stands where they hide the player") {
    constexpr int ROW = 20, COLUMN = 22;
    Game game;
    Player &player = game.server.player, &neighbour = game.server.GetPlayer("neighbour");
    constexpr int UP = 2;  // the player's creature would be behind them, which is in front of them on the screen
    player.Get<World>() = {
        .area = Named::TOWN, .column = COLUMN, .row = ROW, .facing = UP, .following = Named::LEAFWRAP};
    game.server.CreateAvatar(neighbour, "小满", "VN2_Hero_Mai");
    TestClient{game.server, neighbour}.LogIn();
    neighbour.Get<World>() = {
        .area = Named::TOWN, .column = COLUMN, .row = ROW + 1, .facing = UP, .following = Named::LEAFWRAP};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    CHECK(XwSceneMgr::Instance->GetOtherPlayer(neighbour.info.id));
    for (const auto& figure : Engine::FindAll<XwCharacterControllerBase>(false)) {
        const bool isInFront = figure->GetCurrCol() == COLUMN && figure->GetCurrRow() == ROW + 1;
        CHECK(!isInFront, figure->GetObject().GetName());
    }
}

TEST("Treasure hunt: an arrow leads to the place, and digging there uncovers the chest") {
    WorldGame game({.area = Named::SOFT_SLOPE, .column = 9, .row = 29});
    const UseTreasureInfoSC CHEST{.eventId = 1, .treasurePointPosId = 105};
    game.server.NextReply(GetTreasureInfoSC{.info = TreasureInfo{.useTreasureInfoSC = CHEST}},
                          GetTreasureInfoCS::MESSAGE);
    game.Ask(GetTreasureInfoCS{});
    Messenger::Broadcast(XwMacro::CST_MAP_UPDATA_TREASURE_COLLIDER);
    game.Frames(2);
    game.TapText("HUD_DO_5");
    game.Wait(6);
    CHECK(game.Visible("ArrowRoot"));
    CHECK(game.Player().SeekTreasureArea(true));
    game.WaitUntilIdle();
    CHECK(!game.Visible("ArrowRoot"));
    game.server.NextReply(TreasureEventSC{}, TreasureEventCS::MESSAGE);
    game.TapText("HUD_DO_5");
    CHECK(game.WaitUntil([&] { return game.Visible("vnp_treasure_chest(Clone)"); }));
    CHECK(!game.ShowsText("HUD_DO_5"));
}

TEST("A treasure is uncovered even if the server ends the hunt before it replies") {
    WorldGame game;
    game.server.player.AddItem({.itemId = Named::GOLDEN_TREASURE_BEAN, .itemCount = 1});  // finds only chests
    game.Ask(UseTreasureInfoCS{.itemId = Named::GOLDEN_TREASURE_BEAN});
    game.Ask(GetTreasureInfoCS{});
    CHECK(game.Player().SeekTreasureArea(true));
    CHECK(game.WaitUntil([&] { return game.ShowsText("HUD_DO_5"); }));
    game.WaitUntilIdle();
    game.server.movesReplies = true;
    game.TapText("HUD_DO_5");
    CHECK(game.WaitUntil([&] { return game.Visible("vnp_treasure_chest(Clone)"); }));
}

TEST("A player whose creatures can't fight is offered a rest instead of digging up a wild one") {
    WorldGame game({.area = Named::SOFT_SLOPE, .column = 9, .row = 29});
    GiveTeam(game.server, game.server.player, 9, {1});
    for (Card& card : game.server.player.cards) card.hp = 0;
    game.StartAgain(Game::IN_THE_GAME);
    game.Wait(3);
    game.Settle();
    const UseTreasureInfoSC BEAST{.eventId = 2, .treasurePointPosId = 105};
    game.server.NextReply(GetTreasureInfoSC{.info = TreasureInfo{.useTreasureInfoSC = BEAST}},
                          GetTreasureInfoCS::MESSAGE);
    game.Ask(GetTreasureInfoCS{});
    Messenger::Broadcast(XwMacro::CST_MAP_UPDATA_TREASURE_COLLIDER);
    game.Frames(2);
    CHECK(game.Player().SeekTreasureArea(true));
    game.WaitUntilIdle();
    game.TapText("HUD_DO_5");
    game.Wait(6);
    game.Settle();
    CHECK_EQ(game.server.Count(TreasureEventCS::MESSAGE), 0);
    game.ExpectTextShown("REST_HERE");
    game.TapText("RETURN_TO_TOWN");
    CHECK(game.WaitUntil(&XwTeamsData::IsPveFormationUsable));
    CHECK_EQ(game.server.Count(CardResumeCS::MESSAGE), 0);  // towns heal without using a free rest
}

TEST("If a fight begins while the player digs, the treasure stays buried") {
    WorldGame game({.area = Named::SOFT_SLOPE, .column = 9, .row = 29});
    GiveTeam(game.server, game.server.player, 9, {1});
    game.StartAgain(Game::IN_THE_GAME);
    game.Wait(3);
    game.Settle();
    const UseTreasureInfoSC TRADER{.eventId = 3, .treasurePointPosId = 105};
    game.server.NextReply(GetTreasureInfoSC{.info = TreasureInfo{.useTreasureInfoSC = TRADER}},
                          GetTreasureInfoCS::MESSAGE);
    game.Ask(GetTreasureInfoCS{});
    CHECK(game.Player().SeekTreasureArea(true));
    game.WaitUntilIdle();
    game.TapText("HUD_DO_5");
    game.Wait(1);
    XwBattleManager::OnTriggerVN(301);
    CHECK(game.WaitUntil(&XwBattleDataMgr::IsInBattleScene));
    game.Wait(6);
    CHECK_EQ(game.server.Count(TreasureEventCS::MESSAGE), 0);
}

TEST("Every avatar has a picture on every mount") {
    Game game;
    for (const auto& mount : XwPersonalityDataMgr::m_data->m_MountList)
        for (const auto& figure : SharedTables::ElfCenter->m_CharacterSkinList) {
            const std::string rider = Format("{0}_{1}", mount.m_mountResource, figure.m_SkinOrder);
            CHECK(ResourceMgr::CreateCharacterAvatarTexture(rider), rider);
        }
}

TEST("Old Ji leads a new player to three bells and lets them choose a first creature") {
    WorldGame game({.area = Named::TOWN, .column = 9, .row = 8});
    TapTile(game, 6, 10);
    WaitForDialogue(game);
    FinishDialogue(game);
    CHECK(game.WaitUntil([&] { return game.Visible("TaskSelectBall(Clone)"); }));
    TapTile(game, 6, 10);  // old Ji says nothing more until the player has chosen
    CHECK(game.WaitUntil([&] { return game.ShowsText("PET_SELECT_TITLE"); }), game.Player().GetState());
    CHECK_EQ(game.Tile(), At(7, 13));
    CHECK_EQ(game.Count("TaskSelectBall(Clone)"), 3);
    game.TapAt("Bell1");
    CHECK(game.Shows("帆耳兔"));
    game.TapText("PET_SELECT_CHOOSE");
    game.Wait(3.5f);
    game.TapAt("Story");  // closes the introduction of the creature
    WaitForDialogue(game);
    CHECK(!game.ShowsText("PET_SELECT_TITLE"));
    CHECK_EQ(game.Count("TaskSelectBall(Clone)"), 0);
    CHECK(game.server.player.cards.size() == 1 && game.server.player.cards[0].cardId == Named::SAILEAR);
    FinishDialogue(game);
    // From now on Old Ji only talks, and leads nowhere.
    TapTile(game, 6, 10);
    WaitForDialogue(game);
    FinishDialogue(game);
    game.Wait(3);
    CHECK_EQ(game.Tile(), At(6, 9));
}

TEST("An item on the map can be picked up only once") {
    WorldGame game({.area = Named::TOWN, .column = 31, .row = 25});
    const int before = game.server.player.CountItem(Named::DEWBERRY_JUICE);
    const auto lies = [&] { return game.Count("PickUpItem/*"); };
    CHECK_EQ(lies(), 1);
    CHECK(!Maps::Instance->GetCurrMapWalkableTileInfo(25, 34).m_value);
    const auto passerBy = XwSceneMgr::Instance->GetOtherPlayers().begin()->second;
    passerBy->InitPos(26, 34, PXDirection::E_LEFT);
    passerBy->MoveToTarget(26, 28);
    TapTile(game, 25, 34);
    game.WaitUntilIdle();
    game.Wait(1);
    CHECK_EQ(lies(), 0);
    CHECK(Maps::Instance->GetCurrMapWalkableTileInfo(25, 34).m_value);
    CHECK_EQ(game.server.player.CountItem(Named::DEWBERRY_JUICE), before + 2);
    Travel::TransmitToArea(Named::SOFT_SLOPE);
    game.Wait(3);
    game.Settle();
    Travel::TransmitToArea(Named::TOWN);
    game.Wait(3);
    game.Settle();
    CHECK_EQ(lies(), 0);
}

TEST("A tap while the player picks a bud starts the walk once the bud is picked") {
    constexpr int BUD = 100950005;
    WorldGame game({.area = Named::THOUSAND_LAYERS, .column = 21, .row = 35});
    game.Player().PickUpGatherItem(
        PixelSceneMgr::Instance->GetGatherItemGo(std::to_string(Named::THOUSAND_LAYERS), BUD));
    game.Wait(3.9f);
    TapTile(game, 35, 24);
    game.Wait(1);
    game.WaitUntilIdle();
    CHECK_EQ(game.Tile(), At(35, 24));
}

TEST("An NPC who blocks the way sends the player a step back, even onto the NPC's own tile") {
    for (const auto& [from, to, back] :
         {std::tuple{World{.area = Named::SOFT_SLOPE, .column = 28, .row = 24}, TilePos{18, 28}, At(23, 28)},
          {{.area = Named::LONG_STAIRS, .column = 12, .row = 108}, {108, 14}, At(108, 12)}}) {
        WorldGame game(from);
        game.Player().MoveToTarget(to.row, to.col);
        WaitForDialogue(game);
        FinishDialogue(game);
        CHECK(game.WaitUntilIdle());
        CHECK_EQ(game.Tile(), back);
    }
}

TEST("An NPC who blocks the way waits until the player has closed a window that opened during the last step") {
    WorldGame game({.area = Named::SOFT_SLOPE, .column = 28, .row = 23});
    Keys::Hold("Up", true);
    while (game.Player().GetCurrRow() == 23) game.Frames();
    game.Open("XwMailbox");
    Keys::ReleaseAll();
    game.Wait(3);
    const std::string bubble = "TaskDialogWindow_UI_Root(Clone)/*/*/Dialog";
    CHECK(game.Visible("XwMailbox") && !game.Visible(bubble));
    Keys::Press("Escape");
    game.Wait(0.5f);
    CHECK(!game.Visible("XwMailbox") && game.Visible(bubble));
}

TEST("If a fight begins while an NPC stops the player, the NPC keeps quiet, and stops the player again afterwards") {
    WorldGame game({.area = Named::SOFT_SLOPE, .column = 28, .row = 24});
    GiveTeam(game.server, game.server.player, 9, {1});
    game.StartAgain(Game::IN_THE_GAME);
    game.Wait(3);
    game.Settle();
    game.Player().MoveToTarget(18, 28);
    CHECK(game.WaitUntil([&] { return game.Player().CheckState(XwCharacterControllerBase::CharacterState::BATTLE); }));
    XwBattleManager::OnTriggerVN(301);  // like a friend who accepts a fight just now
    CHECK(game.WaitUntil(&XwBattleDataMgr::IsInBattleScene));
    game.Wait(5);
    game.Settle();
    CHECK(XwTopDialog::IsInIdle());
    game.FightToTheEnd();
    CHECK(game.WaitUntil([&] { return game.Tile() == At(23, 28); }));
    game.WaitUntilIdle();
    game.Player().MoveToTarget(18, 28);
    WaitForDialogue(game);
}

TEST("A shopkeeper whom the player leaves for another room in the middle of a talk doesn't open the shop there") {
    constexpr int SHOPKEEPER = 110300105;
    WorldGame game({.area = Named::TOWN});
    game.server.player.info.level = 40;  // the shopkeeper offers a task
    game.LogIn();
    game.Wait(3);
    game.Settle();
    CHECK(game.Player().SeekNpc(SHOPKEEPER));
    WaitForDialogue(game);
    CHECK(Travel::TransmitToArea(Named::GRANNYS_HOUSE));
    game.Settle();
    game.Wait(3);
    game.Settle();
    CHECK(XwSceneDataMgr::IsCurScene(Named::GRANNYS_HOUSE) && XwUIWindowMgr::SharedInstance()->IsEmpty());
}

TEST("If the server refuses a fight with an NPC on the map, the player can walk on") {
    WorldGame game({.area = Named::SOFT_SLOPE, .column = 28, .row = 24});
    const Card companion = MakeCreature(game.server, Named::LEAFWRAP, 5);
    game.server.player.cards = {companion};
    game.server.player.formations = {
        {.type = TeamType::E_TYPE_PVE, .info = std::to_string(companion.id) + ",0,0,0,0,0"}};
    game.StartAgain();
    game.LogIn();
    game.Wait(3);
    game.Settle();
    game.server.NextError("今天不比。", StartLevelCS::MESSAGE);
    game.Player().MoveToTarget(18, 28);
    WaitForDialogue(game);
    FinishDialogue(game);
    CHECK(game.WaitUntilIdle());
    CHECK_EQ(game.server.Count(StartLevelCS::MESSAGE), 1);
    CHECK_EQ(game.Tile(), At(23, 28));
}

TEST("An NPC doesn't start talking after the player has turned away") {
    WorldGame game({.area = Named::TOWN, .column = 18, .row = 10});
    TapTile(game, 6, 10);  // old Ji
    game.Wait(0.5f);
    TapTile(game, 12, 18);
    game.Wait(0.5f);
    game.Player().MoveToTarget(game.Player().GetCurrRow() + 3, game.Player().GetCurrCol());
    game.WaitUntilIdle();
    game.Wait(1);
    game.Settle();
    CHECK_EQ(game.server.Count(VisitNPCCS::MESSAGE), 0);
}

TEST("Talking to an NPC on the way ends the walk") {
    WorldGame game({.area = Named::TOWN, .column = 18, .row = 7});
    game.Player().MoveToTarget(7, 6);  // past old Ji
    for (int i = 0; i < 300 && !game.Visible("InteractionBtn"); ++i) game.Frames();
    Keys::Press("Enter");
    WaitForDialogue(game);
    game.Wait(1);
    CHECK_EQ(game.Tile(), At(7, 10));
}

TEST("Encounters come from the creatures that live in the player's area; the one that is sought comes more often") {
    WorldGame game({.area = Named::SOFT_SLOPE, .column = 8, .row = 24});
    game.skipsSyncCheck = true;
    const Card companion = MakeCreature(game.server, Named::LEAFWRAP, 5);  // without a creature there are no encounters
    game.server.player.cards = {companion};
    game.server.player.formations = {
        {.type = TeamType::E_TYPE_PVE, .info = std::to_string(companion.id) + ",0,0,0,0,0"}};
    game.server.player.AddItem({.itemId = Player::TIRED, .itemCount = 2000});
    std::set<int> living, met;
    int sought = 0, soughtCame = 0;
    for (const auto& row : GetTable<XwLocalSceneInfo>("scene").m_AppearPetList)
        if (row.m_areaId == Named::SOFT_SLOPE) living.insert(row.m_id);
    Messenger::AddListener(XwMacro::CST_NETWORK_CMD, Callback<const RspMsgCntx&>([&](const RspMsgCntx& reply) {
                               if (reply.msgType != EnemyAppearedSC::MESSAGE) return;
                               for (const Enemy& enemy : reply.Read<EnemyAppearedSC>().enemy) {
                                   met.insert(enemy.enemyId);
                                   soughtCame += enemy.enemyId == sought;
                               }
                           }));
    for (int i = 0; i < 40; ++i) game.Ask(EnemyAppearedCS{.grassId = 301});
    CHECK(met.size() > 1 && std::ranges::includes(living, met), met.size(), living.size());

    sought = *met.rbegin();
    const auto count = [&](int soughtId) {
        soughtCame = 0;
        for (int i = 0; i < 400; ++i) game.Ask(EnemyAppearedCS{.grassId = 301, .soughtId = soughtId});
        return soughtCame;
    };
    const int usual = count(0), more = count(sought);
    CHECK(usual > 0 && more > 1.2 * usual, usual, more);
}

TEST("A search for a creature ends soon and goes on after a break; legends stay rare") {
    constexpr int BADGER = 120103112, SESAME = 120115110, WHALE = 120113130;  // enemy IDs
    FakeClock clock(DateTime(2026, 3, 4, 12));
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    const Card companion = MakeCreature(server, Named::LEAFWRAP, 5);
    server.player.cards = {companion};
    server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(companion.id) + ",0,0,0,0,0"}};
    int& area = server.player.Get<World>().area;
    area = Named::SUNNING_STONES;
    int grass = 601;
    const auto meet = [&](int sought) {
        server.player.AddItem({.itemId = Player::TIRED, .itemCount = 10});
        const auto replies = client.Ask(EnemyAppearedCS{.grassId = grass, .soughtId = sought});
        return Read<EnemyAppearedSC>(replies, EnemyAppearedSC::MESSAGE).enemy.at(0).petId;
    };
    int sum = 0, longest = 0;
    for (int search = 0; search < 100; ++search) {
        int count = 1;
        while (meet(BADGER) != Named::RINGSTONE) ++count;  // five percent of the creatures there
        sum += count;
        longest = std::max(longest, count);
    }
    CHECK(sum < 550 && longest < 12, sum, longest);

    const int& missed = server.player.Get<Battles>().search.missed;
    while (missed < 4) meet(BADGER);
    meet(0);
    client.LogIn();
    CHECK_EQ(missed, 4);
    meet(SESAME);
    CHECK(missed <= 1, missed);

    area = Named::MIRROR_LAKE;
    grass = 901;
    for (DateTime at(2026, 3, 5); !IsNightForWild(server) || GetWeather(server, area) != Named::RISING_FOG;
         clock.Set(at = at.AddSeconds(1800))) {}
    int met = 0;
    for (int i = 0; i < 300; ++i) met += meet(WHALE) == Named::BELLWHALE;
    CHECK(met > 5 && met < 45, met);
}
