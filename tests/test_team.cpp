#include "ActivityType.h"
#include "Battles.h"
#include "Bots.h"
#include "CameraMgr.h"
#include "Clock.h"
#include "Creatures.h"
#include "DialogueMgr.h"
#include "Drops.h"
#include "Errands.h"
#include "FakeClock.h"
#include "Game.h"
#include "Homes.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitPanel.h"
#include "KitQuad.h"
#include "KitSprite.h"
#include "Limits.h"
#include "LiveFights.h"
#include "Messenger.h"
#include "NpcType.h"
#include "ProtocolId.h"
#include "RedPointKind.h"
#include "RequestTest.h"
#include "SampleCreatures.h"
#include "SceneView.h"
#include "SecondClient.h"
#include "Tables.h"
#include "Tasks.h"
#include "TestClient.h"
#include "Transfer.h"
#include "Travel.h"
#include "TreasureHunt.h"
#include "Trips.h"
#include "World.h"
#include "XwActivityMgr.h"
#include "XwBattleManager.h"
#include "XwBlockNpcController.h"
#include "XwChampionChest.h"
#include "XwCharacterDataMgr.h"
#include "XwCreateTeamPanel.h"
#include "XwDupEntSeleWin.h"
#include "XwDupMgr.h"
#include "XwInstanceType.h"
#include "XwLocalActivityDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwPhantomTowerWindow.h"
#include "XwPlayer.h"
#include "XwPvePrePareWindow.h"
#include "XwRealPvpWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSetRedPoint.h"
#include "XwShowNameController.h"
#include "XwTeamDataMgr.h"
#include "XwTeamInfoPanel.h"
#include "XwTeamLists.h"
#include "XwTeamsData.h"
#include "XwTopDialog.h"
#include "XwTreasure.h"
#include "XwUISystem.h"
#include "XwUIWindowMgr.h"
#include "XwUserAccountUpgradeWindow.h"
#include "chat.h"
#include "errand.h"
#include "friends.h"
#include "game_session.h"
#include "home_land_scene.h"
#include "masters.h"
#include "mounts.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "npc_tables.h"
#include "send_task_root.h"
#include "team_party.h"
#include "valley_for_two.h"
#include "xwSendTaskMain.h"

namespace {

constexpr int BOT = 900003;

struct Fixture : Game {
    explicit Fixture(int area = Named::TOWN, int level = 40) {
        server.player.info.level = level;
        for (int id = 1; id <= 3; ++id) {
            server.player.cards.push_back(SampleCreature(Named::BONFIRE_FOX, 30));
            server.player.cards.back().id = CreatureId(id);
        }
        for (const TeamType type : {TeamType::E_TYPE_PVE, TeamType::E_TYPE_TEAM_PVE})
            server.player.formations.push_back({.type = type, .info = "1,2,3,0,0,0"});
        server.player.Get<World>() = {.area = area};
        LogIn();
        Wait(2);
    }
};

}  // namespace

TEST("A team has two members, and only players who may go to its place can be invited") {
    Fixture game;
    CHECK(!XwTeamDataMgr::IsInTeam());
    XwMakeTeamWin::CreateWin();
    game.Settle();
    game.TapText("TEAM_CREATE");
    game.TapText("CONFIRM");
    CHECK(XwTeamDataMgr::IsInTeam());
    CHECK(XwTeamDataMgr::IsCaptain());
    CHECK(!XwTeamDataMgr::IsExist(BOT));
    HttpMgr::HttpCmdRequest(TeamMasterChangeCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1, .levelLimit = 33});
    game.Settle();
    game.TapText("TEAM_CHANGE");
    game.ExpectShown("33");
    game.TapAt("MoreButton");
    game.ExpectShown("34");
    game.TapText("CANCEL");

    game.server.Next(TestServer::REFUSED, TeamInvitePlayerListCS::MESSAGE);
    XwInviteWin::CreateWin();
    game.Settle();
    game.TapText("PLEASE_TRY_AGAIN");  // instead of an empty list, which would mean that no players can come
    Player& child = game.server.GetPlayer("阿禾");
    game.server.CreateAvatar(child, "阿禾", "VN2_Hero_Du");
    child.lastRequest = Clock::UnixMs();
    Trip& trip = *EditParty<Trip>(game.server, game.server.player.info.id);
    game.server.player.Get<Valley>().maxDifficulty = 2;
    const auto isAsked = [&](int level, int diff) {
        child.info.level = level;
        trip.diff = diff;
        HttpMgr::HttpCmdRequest(TeamInviteCS{.id = child.info.id});
        game.Settle();
        return !trip.invited.empty();
    };
    // Both level and difficulty must be open to the invited player.
    CHECK(!isAsked(1, 1) && !isAsked(40, 2) && isAsked(40, 1));
    HttpMgr::HttpCmdRequest(TeamInviteCS{.id = BOT});
    game.Settle();
    CHECK(XwTeamDataMgr::IsExist(BOT));
    HttpMgr::HttpCmdRequest(TeamKickOffCS{.id = BOT});
    game.Settle();
    CHECK(XwTeamDataMgr::IsInTeam() && !XwTeamDataMgr::IsExist(BOT));
    game.server.player.Get<World>().area = Named::VALLEY_FOR_TWO;
    HttpMgr::HttpCmdRequest(TeamOverCS{});
    game.Settle();
    CHECK(!XwTeamDataMgr::IsInTeam());
    CHECK_EQ(game.server.player.Get<World>().area, Named::TOWN);
}

TEST("Invitations by offline players don't count, and a player with a teammate can't accept any") {
    Fixture game;
    Player& her = game.server.GetPlayer("石榴");
    game.server.CreateAvatar(her, "石榴", "VN2_Hero_Du");
    Trip& trip = CreateParty<Trip>(game.server, her.info.id);
    trip.invited = {game.server.player.info.id};
    const auto calls = [&](int id) {
        XwBeInviteWin::CreateWin();
        game.Settle();
        const bool isListed = game.Shows("石榴");
        HttpMgr::HttpCmdRequest(TeamAcceptInvitedCS{.id = id});
        game.Settle();
        game.TapAway("CloseButton");
        return isListed && XwTeamDataMgr::IsExist(her.info.id);
    };
    CHECK(!calls(trip.id));
    her.lastRequest = Clock::UnixMs();
    CreateParty<Trip>(game.server, BOT).members.push_back({game.server.player.info.id});
    CHECK(!calls(trip.id));
    game.ExpectShown("先和眼下的伴说一声。");
    CHECK(!calls(her.info.id));  // an invitation to a pair's fight, which has ended
    game.ExpectShown("他已经不等了。");
    HttpMgr::HttpCmdRequest(TeamOverCS{});
    CHECK(calls(trip.id));
}

TEST("Blocked players can't invite the player to a team") {
    const FakeClock noon(DateTime(2026, 3, 4, 12));
    Game game(Game::IN_THE_WORLD);
    game.server.player.info.level = 40;
    game.LogIn();
    FakeClock::Set(DateTime(2026, 3, 4, 13));
    const auto isCalled = [&] {
        for (int i = 0; i < 10; ++i) {
            game.Wait(1);
            game.Poll();
        }
        return game.Visible("TmInviteBtn");
    };
    CHECK(isCalled());  // a bot does so each day
    for (const Bot& bot : Bots()) {
        HttpMgr::HttpCmdRequest(SetBlacklistCS{.playerId = bot.id, .enable = 1});
        game.Settle();
    }
    CHECK(!isCalled());
    XwBeInviteWin::CreateWin();
    game.Settle();
    game.ExpectTextShown("TEAM_NOBODY");
}

TEST("A player can't join their own party for the valley for two") {
    FightRequestTest fighter;
    const PlayerId playerId = fighter.player.info.id;
    const auto findParty = [&] { return EditParty<Trip>(fighter.game.server, playerId); };
    fighter.Ask(TeamCreateCS{.diff = 1});
    CHECK(fighter.IsRefused(TeamApplyCS{.id = findParty()->id}));
    findParty()->applied.insert(playerId);
    CHECK(fighter.IsRefused(AgreeApplyCS{.id = playerId}));
    CHECK_EQ(findParty()->members.size(), 1U);
}

TEST("A team sets out to the valley together, and can leave it again") {
    Fixture game;
    XwMakeTeamWin::CreateWin();
    game.Settle();
    game.TapText("TEAM_APPLY_BTN_NAME");
    CHECK(XwTeamDataMgr::IsInTeam() && !XwTeamDataMgr::IsCaptain());
    CHECK(!XwDupMgr::IsIn());
    game.TapText("TEAM_ADVEN_BEGIN");  // a bot doesn't ask again
    game.Wait(4);
    game.Settle();
    CHECK(XwDupMgr::IsIn());
    game.TapText("DUNGEON_LEAVE");
    game.TapText("CONFIRM");  // the bot agrees at once
    game.Wait(4);
    game.Settle();
    CHECK(!XwDupMgr::IsIn());
    CHECK_EQ(game.server.player.Get<World>().area, Named::TOWN);
}

TEST("A captain can set out again with the same teammate, and beaten bosses let the player pass") {
    Fixture game;
    const int boss = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id;
    HttpMgr::HttpCmdRequest(TeamCreateCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1});
    game.Settle();
    HttpMgr::HttpCmdRequest(TeamInviteCS{.id = BOT});
    game.Settle();
    for (int trip = 0; trip < 2; ++trip) {
        XwTeamInfoPanel::CreateWin();
        game.Settle();
        game.TapText("TEAM_BEGIN_ADVENTURE");
        game.TapText("DUP_BTN_ENTER");
        game.Wait(5);
        game.Settle();
        CHECK(XwDupMgr::IsIn());
        const auto guard = XwSceneMgr::Instance->GetNpcController(boss)->Get<XwBlockNpcController>();
        CHECK(!guard->PlayerEnterBlockArea());
        game.server.player.Push(DoubleZoneEnterInfoSC{.ids = {boss}, .boxIds = {boss}});
        game.Poll();
        CHECK(guard->PlayerEnterBlockArea());
        CHECK(Engine::FindOne<XwChampionChest>());
        game.TapText("DUNGEON_LEAVE");
        game.TapText("CONFIRM");
        game.Wait(5);
        game.Settle();
        CHECK(!XwDupMgr::IsIn() && !Engine::FindOne<XwChampionChest>());
    }
    CHECK_EQ(game.server.player.Get<Valley>().trips, 2);
    CHECK_EQ(game.server.player.Get<Valley>().escapes, 0);  // leaving a bot early doesn't count
}

TEST("A captain whose teammate doesn't answer the call to the valley is told so") {
    Fixture game;
    Player& her = game.server.GetPlayer("石榴");
    game.server.CreateAvatar(her, "石榴", "VN2_Hero_Du");
    CreateParty<Trip>(game.server, game.server.player.info.id).members.push_back({her.info.id, true});
    game.Poll();
    XwTeamInfoPanel::SetOut();
    game.Wait(21);
    game.Settle();
    game.ExpectTextShown("INVITE_BUSY_TIPS");
    CHECK(!game.ShowsText("TEAM_SET_OUT"));
    XwTeamInfoPanel::SetOut();
    game.Wait(1);
    game.Settle();
    game.ExpectTextShown("TEAM_SET_OUT");
    Leave<Trip>(game.server, her.info.id);
    game.Poll();
    game.Wait(2);
    game.Settle();
    CHECK(!game.ShowsText("TEAM_SET_OUT"));
}

TEST("A captain can't choose a difficulty that isn't open to the teammate yet") {
    Fixture game;
    game.server.player.Get<Valley>().maxDifficulty = 2;
    Player& her = game.server.GetPlayer("石榴");
    game.server.CreateAvatar(her, "石榴", "VN2_Hero_Du");
    CreateParty<Trip>(game.server, game.server.player.info.id).members.push_back({her.info.id, true});
    game.Poll();
    XwDupEntSeleWin::CreateWin();
    game.Settle();
    game.TapText("DUP_PATTERN_STR_2");
    game.ExpectShown("他还没走到那一档。");
    CHECK_EQ(XwTeamDataMgr::GetTeam()->diff, 1);
}

TEST("A player who fights or searches for a fight isn't called away by the team's captain") {
    constexpr int GRASS = 302;
    for (void (*const begin)() : {+[] { XwBattleManager::OnTriggerVN(GRASS); }, &XwRealPvpWindow::Create}) {
        Fixture game(Named::SOFT_SLOPE);
        CreateParty<Trip>(game.server, BOT).members.push_back({game.server.player.info.id});
        game.Poll();
        begin();
        game.Wait(5);
        game.Settle();
        game.server.player.Push(TeamProposeStartCS::MESSAGE);
        game.Poll();
        game.ExpectTextShown("TEAM_CALLS_YOU");
        CHECK(!game.ShowsText("TEAM_SET_OUT"));
        CHECK(!game.server.Last<TeamConfirmCS>().confirm);  // refused automatically
    }
}

TEST("A team can enter the valley even if the server says first that it is under way") {
    Fixture game;
    Player& captain = game.server.player;
    captain.Push(TeamInfoSC{.info = TeamInfo{.masterId = captain.info.id, .start = true}});
    captain.Push(TeamConfirmSC{.confirm = true});
    game.Poll();
    game.Wait(5);
    game.Settle();
    CHECK(XwDupMgr::IsIn());
}

TEST("A team member whom the captain has left behind can walk freely") {
    Fixture game;
    Trip& trip = CreateParty<Trip>(game.server, BOT);
    trip.members.push_back({game.server.player.info.id});
    trip.isUnderWay = true;
    game.Poll();
    game.Wait(2);
    CHECK(XwTeamDataMgr::IsInTeam() && !XwMainPlayerController::m_self->IsTeamMember());
}

TEST("The team's call to the valley can be answered whatever else is open, but never interrupts a scripted dialogue") {
    Fixture game;
    CreateParty<Trip>(game.server, BOT).members.push_back({game.server.player.info.id});
    game.Poll();
    const auto isAsked = [&] { return game.Visible("AdvenConfirmWin(Clone)"); };
    const auto call = [&] {
        game.server.player.Push(TeamProposeStartCS::MESSAGE);
        game.Poll();
    };
    call();
    CHECK(isAsked());
    game.Wait(21);  // a player who doesn't answer in time can be called again
    CHECK(!isAsked());
    call();
    XwTopDialog::Show({}, {"嘘。"});
    game.TapText("TEAM_NOT_NOW");
    CHECK(!isAsked());
    XwTopDialog::SharedInstance()->CloseDialogWindow();
    XwPlayer::Instance->m_announcedLv = 1;
    XwUserAccountUpgradeWindow::Create();
    call();
    game.TapText("TEAM_NOT_NOW");
    CHECK(!isAsked());
    DialogueMgr::F_Start("UICinema(true)\nCameraMove((24.5*-16*0),9)\n");
    call();
    CHECK(!isAsked());
}

TEST("Players who arrive later also see that one team member follows the other") {
    Fixture game;
    std::vector<PlayerId> pair;
    for (const char* name : {"阿禾", "石榴"}) {
        Player& who = game.server.GetPlayer(name);
        game.server.CreateAvatar(who, name, "VN2_Hero_Du");
        who.Get<World>().area = Named::TOWN;
        who.lastRequest = who.Get<World>().seen = Clock::UnixMs();
        pair.push_back(who.info.id);
    }
    Trip& trip = CreateParty<Trip>(game.server, pair[0]);
    trip.members.push_back({pair[1]});
    trip.follower = pair[1];
    game.server.player.Get<GetFriendListSC>().friendList = {{.friendId = pair[0]}};
    game.Wait(3);
    game.Settle();
    const auto first = XwSceneMgr::Instance->GetControllerById(pair[0]);
    const auto second = XwSceneMgr::Instance->GetTeamMeberById(pair[1]);
    CHECK(second);
    CHECK_EQ(first->GetPlayerInfo()->type, 1);  // marked as a friend

    // The follower moves at the captain's speed, even if only one of them rides. Alone, each has their own speed.
    constexpr int CLOUD_MOUNT = 1;
    const float onFoot = second->GetMoveSpeed();
    first->Ride(CLOUD_MOUNT);
    CHECK(first->GetMoveSpeed() > onFoot);
    CHECK_EQ(second->GetMoveSpeed(), first->GetMoveSpeed());
    first->Ride(0);
    game.server.player.Push(MountSC{pair[1], CLOUD_MOUNT});
    game.Poll();
    CHECK_EQ(second->GetMoveSpeed(), onFoot);
    second->SetTeamState(false, false, {});
    CHECK(second->GetMoveSpeed() > onFoot);
}

TEST("Leaving the valley for two ends the team's trip, even if the player goes to the home land") {
    Fixture game;
    HttpMgr::HttpCmdRequest(TeamCreateCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1});
    game.Settle();
    HttpMgr::HttpCmdRequest(TeamInviteCS{.id = BOT});
    game.Settle();
    // Our client offers neither of these ways there, but others may.
    const std::function<void()> ways[] = {[] { HttpMgr::HttpCmdRequest(EnterSceneCS{.sceneId = Named::TOWN}); },
                                          [] { Travel::SendHomeLandTransmitMessage(1, 0, 0, {}); }};
    for (const auto& leave : ways) {
        XwTeamInfoPanel::CreateWin();
        game.Settle();
        game.TapText("TEAM_BEGIN_ADVENTURE");
        game.TapText("DUP_BTN_ENTER");
        game.Wait(5);
        game.Settle();
        CHECK(XwDupMgr::IsIn() && XwTeamDataMgr::GetTeam()->start);
        game.TapAt("MapBtn");
        game.ExpectTextShown("DUNGEON_MAP");
        leave();
        game.Wait(4);
        game.Settle();
        CHECK(!XwDupMgr::IsIn() && !XwTeamDataMgr::GetTeam()->start);
        CHECK(!game.ShowsText("DUNGEON_MAP"));
    }
}

TEST("A bot that comes along to the valley for two is visible there, and hides neither the player nor a boss") {
    for (const size_t one : {0, 6}) {  // half of the bots are in the valley anyway
        Fixture game;
        const PlayerId mate = Bots()[one].id;
        CreateParty<Trip>(game.server, game.server.player.info.id).members.push_back({.id = mate, .isReady = true});
        HttpMgr::HttpCmdRequest(TeamInfoCS{});
        game.Settle();
        XwTeamInfoPanel::CreateWin();
        game.Settle();
        game.TapText("TEAM_BEGIN_ADVENTURE");
        game.TapText("DUP_BTN_ENTER");
        game.Wait(5);
        game.Settle();
        const auto figure = XwSceneMgr::Instance->GetTeamMeberById(mate);
        CHECK(figure && figure->GetPlayerInfo());
        Hero().MoveToTarget(Hero().GetCurrRow() - 2, Hero().GetCurrCol());
        game.Wait(4);
        CHECK(!XwMainPlayerController::IsHiddenBy({figure->GetCurrRow(), figure->GetCurrCol()}));

        const auto boss =
            XwSceneMgr::Instance->GetNpcController(XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id);
        Hero().InitPos(boss->GetCurrRow(), boss->GetCurrCol() + 1, PXDirection::E_LEFT);
        game.Wait(2);
        CHECK(figure->CheckTargetDistance(&boss->GetObject()) >= 1);
    }
}

TEST("What teammates in the valley say to each other appears above them, with faces") {
    Fixture game(Named::VALLEY_FOR_TWO);
    const PlayerId own = game.server.player.info.id;
    CreateParty<Trip>(game.server, own).members.push_back({PlayerId(BOT)});
    game.Poll();
    const auto bar = Hero().GetNameController();
    bar->ShowPlayerHeadTitle(1);
    Messenger::Broadcast(XwMacro::E_DUP_PRI_CHAT,
                         std::vector<ChatMsg>{{.chatStr = "走吧{微笑}", .sendID = own, .recvID = PlayerId(BOT)}});
    const Ref<Object> face = bar->GetObject().FindDeep("Face(Clone)"), badge = bar->GetObject().FindDeep("Badge");
    CHECK(IsActive(face) && IsActive(badge));
    const float badgeTop =
        badge->GetPosition().y + badge->GetScale().y * float(badge->Get<KitSprite>()->GetHeight()) / 2;
    CHECK(face->GetPosition().y > badgeTop);
    const SceneView drawn(*CameraMgr::SharedInstance()->Camera(), SceneView::Drawn);
    CHECK(&drawn.GetItems().back().component->GetObject() == &*face);  // in front of all names

    const auto bubble = face->GetAbove<KitPanel>();
    game.Wait(5);
    CHECK_EQ(bubble->GetAlpha(), 0);
    bar->ShowTopChat("快点");
    game.Wait(2);
    CHECK_EQ(bubble->GetAlpha(), 1);
}

TEST("An absent teammate has no shadow in the valley for two") {
    Fixture game(Named::VALLEY_FOR_TWO);
    TestClient mate{game.server, game.server.GetPlayer("石榴")};
    game.server.CreateAvatar(mate.player, "石榴", "VN2_Hero_Du");
    mate.player.Get<World>().area = Named::VALLEY_FOR_TWO;
    Trip& trip = CreateParty<Trip>(game.server, game.server.player.info.id);
    trip.members.push_back({mate.player.info.id});
    trip.isUnderWay = true;
    const auto hasShadow = [&] {
        game.Wait(5);
        game.Settle();
        const auto figure = XwSceneMgr::Instance->GetTeamMeberById(mate.player.info.id);
        return figure->GetObject().FindDeep("CharacterShadow")->Get<KitQuad>()->IsEnabled();
    };
    CHECK(!hasShadow());
    mate.LogIn();
    CHECK(hasShadow());
}

TEST("A teammate who returns to the valley is taken to the captain, who has walked on, and sees them") {
    Fixture game(Named::VALLEY_FOR_TWO);
    const auto boss =
        XwSceneMgr::Instance->GetNpcController(XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(2)->m_id);
    TestClient captain{game.server, game.server.GetPlayer("石榴")};
    game.server.CreateAvatar(captain.player, "石榴", "VN2_Hero_Du");
    captain.player.Get<World>() = {
        .area = Named::VALLEY_FOR_TWO, .column = boss->GetCurrCol(), .row = boss->GetCurrRow()};
    captain.LogIn();
    Trip& trip = CreateParty<Trip>(game.server, captain.player.info.id);
    trip.members.push_back({game.server.player.info.id});
    trip.isUnderWay = true;
    game.Poll();
    game.Wait(5);
    game.Settle();
    CHECK(Hero().CheckTargetDistance(&boss->GetObject()) < 3);
    const auto eye = CameraMgr::SharedInstance();
    const Vec3 wanted = eye->GetPlaceOnMap(Hero().GetObject().GetPosition());
    CHECK(eye->GetObject().GetPosition().Flat() == wanted.Flat());
}

TEST("Others in the valley see who follows a captain, and no players who have left") {
    Fixture game(Named::VALLEY_FOR_TWO);
    std::vector<TestClient> others;
    for (const char* name : {"阿禾", "石榴", "核桃"}) {
        Player& who = game.server.GetPlayer(name);
        game.server.CreateAvatar(who, name, "VN2_Hero_Du");
        who.Get<World>().area = Named::VALLEY_FOR_TWO;
        others.push_back({game.server, who});
        others.back().LogIn();
    }
    const PlayerId follower = others[1].player.info.id;
    const auto setOut = [&](TestClient& captain) {
        Leave<Trip>(game.server, follower);
        others[1].player.Get<World>().area = Named::VALLEY_FOR_TWO;
        Trip& trip = CreateParty<Trip>(game.server, captain.player.info.id);
        trip.members.push_back({follower});
        trip.isUnderWay = true;
        for (TestClient* who : {&captain, &others[1]}) who->Ask(PVPHeartBeatCS{});
        game.Wait(5);
        game.Settle();
    };
    const auto leave = [&](TestClient& who) {
        who.Ask(DoubleZoneLeaveCS{});
        game.Wait(5);
        game.Settle();
    };
    setOut(others[0]);
    CHECK(XwSceneMgr::Instance->GetTeamMeberById(follower));
    leave(others[1]);
    CHECK(!XwSceneMgr::Instance->GetOtherPlayer(follower));

    // The follower's former captain can leave without the follower.
    setOut(others[2]);
    leave(others[0]);
    CHECK(XwSceneMgr::Instance->GetTeamMeberById(follower));
}

TEST("A team member in a friendly fight isn't drawn into a fight in the valley") {
    Fixture game(Named::VALLEY_FOR_TWO);
    Player &own = game.server.player, &her = game.server.GetPlayer("石榴");
    game.server.CreateAvatar(her, "石榴", "VN2_Hero_Du");
    GiveTeam(game.server, her, 30);
    her.Get<World>().area = Named::VALLEY_FOR_TWO;
    her.lastRequest = Clock::UnixMs();
    Trip& trip = CreateParty<Trip>(game.server, own.info.id);
    trip.members.push_back({her.info.id});
    trip.isUnderWay = true;
    const auto meet = [&](size_t boss) {
        HttpMgr::HttpCmdRequest(
            DoubleZoneChallengeCS{.id = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(boss)->m_id, .diff = 1});
        game.Settle();
        return std::exchange(her.Get<Battles>().now, {}).kind;
    };
    CHECK_EQ(meet(0), int(XwInstanceType::E_PVE_DOUBLE));
    BeginFight(game.server, "duel", {.teams = {{.players = {{.playerId = her.info.id, .battleIndex = 1}}}}});
    CHECK_EQ(meet(1), 0);
}

namespace {

constexpr int SET_OUT = TeamProposeStartCS::MESSAGE, FIGHT = DoubleZoneChallengeSC::MESSAGE,
              DECISIONS = DoubleZoneBroadcastSC::MESSAGE;

// A team in the valley. The captain uses a modified client, which can send anything.
struct ModifiedCaptain {
    ModifiedCaptain() {
        server.CreateAvatar(captain.player, "石榴", "VN2_Hero_Du");
        for (TestClient* client : {&captain, &mate}) {
            GiveTeam(server, client->player, 30);
            client->player.Get<World>().area = Named::VALLEY_FOR_TWO;
            client->LogIn();
        }
        Trip& trip = CreateParty<Trip>(server, captain.player.info.id);
        trip.members.push_back({mate.player.info.id});
        trip.isUnderWay = true;
    }
    template <class T>
    bool GetsMessage(int message,
                     const T& request) {  // whether the reply to the teammate's request contains the message
        return std::ranges::any_of(mate.Ask(request),
                                   [=](const Frames::Record& one) { return one.msgId == message && !one.code; });
    }
    bool IsCalled(int to) {
        if (to == SET_OUT) captain.Ask(TeamProposeStartCS{});
        else captain.Ask(DoubleZoneChallengeCS{.id = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO)[0]->m_id});
        return GetsMessage(to, HeartBeatCS{});
    }
    TestServer server;
    TestClient captain{server, server.GetPlayer("captain")}, mate{server, server.player};
};

}  // namespace

TEST("A teammate can't send the captain to the valley by agreeing to a proposal of their own") {
    ModifiedCaptain two;
    two.mate.Ask(TeamProposeStartCS{});
    two.mate.Ask(TeamConfirmCS{.confirm = true});
    CHECK(!std::ranges::count(two.captain.Ask(HeartBeatCS{}), TeamConfirmSC::MESSAGE, &Frames::Record::msgId));
}

TEST("A teammate who arrives in the valley first doesn't follow the captain before they arrive, too") {
    ModifiedCaptain two;
    const auto follows = [&](int captainsArea) {
        two.captain.player.Get<World>().area = captainsArea;
        return Read<TeamInfoSC>(two.mate.Ask(TeamInfoCS{}), TeamInfoSC::MESSAGE).info->start;
    };
    CHECK(!follows(Named::TOWN) && follows(Named::VALLEY_FOR_TWO));
}

TEST("A late request from the home land doesn't part a player who has come to the valley from their teammate") {
    const DateTime morning(2026, 5, 1, 9);
    const FakeClock now(morning);
    ModifiedCaptain two;
    FakeClock::Set(morning.AddSeconds(1));
    two.mate.Ask(HomelandEnterSceneCS{.areaId = 1, .checkPointId = Named::OWN_STREET});
    CHECK(IsAtHome(two.mate.player));
    two.captain.Ask(TeamProposeStartCS{});
    two.mate.Ask(TeamConfirmCS{.confirm = true});
    two.mate.Ask(EnterSceneCS{.sceneId = Named::VALLEY_FOR_TWO});
    FakeClock::Set(morning.AddSeconds(2));
    two.mate.Ask(HomelandPosInfoCS{});  // other clients send it every two seconds until they receive the new scene
    FakeClock::Set(morning.AddSeconds(3));
    two.mate.Ask(ScenePosInfoCS{});
    CHECK(Read<TeamInfoSC>(two.mate.Ask(TeamInfoCS{}), TeamInfoSC::MESSAGE).info->start);
}

TEST("The hint that the captain is choosing a target disappears once they have chosen") {
    ModifiedCaptain two;
    const auto isChoosing = [](const std::vector<Frames::Record>& replies) {
        return Read<TeamMasterChangeStatusSC>(replies, TeamMasterChangeStatusSC::MESSAGE).status;
    };
    CHECK(isChoosing(two.captain.Ask(TeamMasterChangeStatusCS{.status = true})));
    CHECK(isChoosing(two.mate.Ask(HeartBeatCS{})));
    CHECK(!isChoosing(two.captain.Ask(TeamMasterChangeCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1})));
    CHECK(!isChoosing(two.mate.Ask(HeartBeatCS{})));
}

TEST("After two refusals or escapes, a captain can't call the teammate again until there was time to leave") {
    const DateTime morning(2026, 5, 1, 9);
    for (const int to : {SET_OUT, FIGHT}) {
        const FakeClock now(morning);
        ModifiedCaptain two;
        for (int i = 0; i < 2; ++i) {
            CHECK(two.IsCalled(to), to);
            if (to == SET_OUT) two.mate.Ask(TeamConfirmCS{.confirm = false});
            else two.mate.Ask(DoubleZoneBroadcastCS{.battbleIndex = 2});
        }
        CHECK(!two.IsCalled(to), to);
        FakeClock::Set(morning.AddSeconds(20));
        CHECK(two.IsCalled(to), to);
    }
}

TEST("The valley's difficulty is the team's or chosen by a lone player, and can't rise once begun") {
    const auto bosses = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO);
    ModifiedCaptain two;
    Trip& trip = *EditParty<Trip>(two.server, two.captain.player.info.id);
    Valley &his = two.captain.player.Get<Valley>(), &hers = two.mate.player.Get<Valley>();
    const auto meet = [&](int begun, int wished, int chosen) {
        his = {.diff = begun, .maxDifficulty = 4};
        if (begun) his.beaten = {bosses[0]->m_id};
        trip.diff = wished;
        for (TestClient* client : {&two.captain, &two.mate}) client->player.Get<Battles>() = {};
        for (const auto& one : two.captain.Ask(DoubleZoneChallengeCS{.id = bosses[1]->m_id, .diff = chosen}))
            if (one.msgId == FIGHT && !one.code) return int(rec::Decode<DoubleZoneChallengeSC>(one.body).diff);
        return 0;
    };
    constexpr int ANY = 0;
    const struct {
        int open;  // the highest difficulty open to the teammate; 0 if the teammate isn't in the valley
        int begun, wished, chosen, found;
    } cases[] = {{4, 0, 3, ANY, 3}, {2, 0, 3, ANY, 2}, {4, 2, 3, ANY, 2}, {4, 2, 1, ANY, 1}, {2, 0, 1, 4, 1},
                 {2, 0, 3, 4, 2},   {0, 0, 1, 4, 4},   {0, 2, 1, 4, 2},   {0, 0, 1, 5, 0}};
    for (const auto& one : cases) {
        hers.maxDifficulty = std::max(1, one.open);
        two.mate.player.Get<World>().area = one.open ? Named::VALLEY_FOR_TWO : Named::TOWN;
        CHECK_EQ(meet(one.begun, one.wished, one.chosen), one.found, &one - cases);
    }
    two.mate.player.Get<World>().area = Named::VALLEY_FOR_TWO;
    const auto earn = [&](int diff) {  // the teammate has already begun the day alone at the lowest difficulty
        hers = {.beaten = {bosses[0]->m_id}, .diff = 1, .maxDifficulty = 4};
        CHECK_EQ(meet(0, diff, ANY), diff);
        const int dew = two.mate.player.CountItem(Player::CRYSTAL);
        two.mate.Ask(DoubleZoneChallengeFinishCS{.id = bosses[1]->m_id, .win = true});
        return two.mate.player.CountItem(Player::CRYSTAL) - dew;
    };
    CHECK(earn(1) < earn(4));
}

TEST("In a team's fight in the valley, no player can decide for the other or send huge messages") {
    ModifiedCaptain two;
    CHECK(two.IsCalled(FIGHT));
    for (const int side : {1, 3, 4, 5}) two.captain.Ask(DoubleZoneBroadcastCS{.battbleIndex = side, .msg = "{}"});
    CHECK(!two.GetsMessage(DECISIONS, HeartBeatCS{}));
    CHECK(!two.GetsMessage(DECISIONS, DoubleZoneBroadcastCS{.battbleIndex = 2, .msg = std::string(100'000, 'x')}));
    CHECK(two.GetsMessage(DECISIONS, DoubleZoneBroadcastCS{.battbleIndex = 2, .msg = "{}"}));
}

TEST("In the valley, clients that can't share a fight get one each, and decide for all sides") {
    ModifiedCaptain two;
    const auto fight = [&](TestClient& client, const AnyRequest& request, const std::vector<int>& sides) {
        const auto start = Read<DoubleZoneChallengeSC>(client.Ask(request), FIGHT);
        CHECK_EQ(start.players.at(0).playerId, client.player.info.id);
        CHECK_EQ(start.players.size() + 2, sides.size());  // there are always two sides of enemies
        for (int turn = 0; turn < 2; ++turn)
            for (const int side : sides) {
                const auto replies = client.Ask(DoubleZoneBroadcastCS{.battbleIndex = side, .msg = "{}"});
                const bool isLast = side == sides.back();
                CHECK_EQ(std::ranges::count(replies, DECISIONS, &Frames::Record::msgId), int(isLast));
                if (isLast) CHECK_EQ(Read<DoubleZoneBroadcastSC>(replies, DECISIONS).msg.size(), sides.size());
            }
    };
    const DoubleZoneChallengeCS request{.id = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO)[0]->m_id, .diff = 1};
    for (TestClient* client : {&two.captain, &two.mate}) client->Ask(DoubleZoneEnterInfoCS{.teamType = 1});
    fight(two.captain, request, {1, 2, 3, 4});
    fight(two.mate, HeartBeatCS{}, {1, 2, 3, 4});
    two.captain.Ask(TeamOverCS{});
    fight(two.captain, request, {1, 3, 4});
    // Clients count a victory when the boss is removed. The state of the valley would remove it before that.
    const auto result = two.captain.Ask(DoubleZoneChallengeFinishCS{.id = request.id, .win = true});
    CHECK(!std::ranges::count(result, DoubleZoneEnterInfoSC::MESSAGE, &Frames::Record::msgId));
}

TEST("The valley for two remembers beaten bosses, and pays each chest once") {
    Fixture game(Named::VALLEY_FOR_TWO);
    CHECK(XwDupMgr::IsIn());
    const auto bosses = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO);
    CHECK(!bosses.empty());
    if (bosses.empty()) return;
    const int boss = bosses[0]->m_id, gold = game.server.player.CountItem(Player::GOLD);
    const auto open = [&] {
        HttpMgr::HttpCmdRequest(DoubleZoneBoxRewardCS{.id = boss});
        game.Settle();
        return game.server.player.CountItem(Player::GOLD) - gold;
    };
    CHECK_EQ(open(), 0);
    HttpMgr::HttpCmdRequest(DoubleZoneChallengeCS{.id = boss, .diff = 1});
    game.Settle();
    HttpMgr::HttpCmdRequest(DoubleZoneChallengeFinishCS{.id = boss, .win = true});
    game.Settle();
    const int paid = open();
    CHECK(paid > 0);
    CHECK_EQ(open(), paid);
}

// Requests the team's difficulty, as for fights that begin on the map. Only the window offers a choice.
constexpr int TEAMS_DIFFICULTY = 0;
static int WinAgainst(Game& game, int boss, int diff) {  // returns the dew earned
    const int dew = game.server.player.CountItem(Player::CRYSTAL);
    HttpMgr::HttpCmdRequest(DoubleZoneChallengeCS{.id = boss, .diff = diff});
    game.Settle();
    HttpMgr::HttpCmdRequest(DoubleZoneChallengeFinishCS{.id = boss, .win = true});
    game.Settle();
    return game.server.player.CountItem(Player::CRYSTAL) - dew;
}

TEST("At midnight the valley's bosses are back, also for a player who is there") {
    FakeClock now(DateTime(2026, 6, 3, 23));
    Fixture game(Named::VALLEY_FOR_TWO);
    const int boss = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id;
    const auto isThere = [&] { return IsActive(XwSceneMgr::Instance->GetNpcController(boss)); };
    WinAgainst(game, boss, 1);
    HttpMgr::HttpCmdRequest(DoubleZoneEnterInfoCS{});
    game.Settle();
    game.Wait(1);
    const auto isChest = [](const Ref<Object>& object) { return bool(object->Get<XwChampionChest>()); };
    const auto hasLeftOne = [&] { return std::ranges::any_of(game.Find(std::to_string(boss)), isChest); };
    CHECK(!isThere() && hasLeftOne());
    FakeClock::Set(DateTime(2026, 6, 4, 1));
    game.Poll();
    game.Wait(1);
    CHECK(isThere() && !hasLeftOne());
    game.ExpectShown(Text("DUP_READY_KILL_BOSS", "0/3"));
    HttpMgr::HttpCmdRequest(DoubleZoneFinishRewardCS{});
    game.Settle();
    game.ExpectShown("00:00:00");  // the time in the valley starts anew
}

TEST("Resetting or sweeping the valley takes effect at once for a player who is there") {
    Fixture game(Named::VALLEY_FOR_TWO);
    game.server.player.Get<Valley>().maxDifficulty = 2;
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 1000});
    const int boss = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id;
    const auto isThere = [&] {
        game.Settle();
        game.Wait(1);
        return IsActive(XwSceneMgr::Instance->GetNpcController(boss));
    };
    HttpMgr::HttpCmdRequest(DoubleZoneSweepCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1});
    CHECK(!isThere());
    HttpMgr::HttpCmdRequest(DoubleZoneRefreshCS{.checkPointId = Named::VALLEY_FOR_TWO});
    CHECK(isThere());
}

TEST("The main team also goes to the valley, until the player changes the line-up, which can be used at once") {
    Fixture game;
    std::erase_if(game.server.player.formations.Own(),
                  [](const Formation& team) { return team.type == TeamType::E_TYPE_TEAM_PVE; });
    game.StartAgain(Game::IN_THE_GAME);
    game.Wait(2);
    const auto getLineUp = [] {
        return XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_TEAM_PVE).m_FormationInfo;
    };
    CHECK_EQ(getLineUp(), "1,2,3,0,0,0");
    XwCreateTeamPanel::CreateWin();
    game.Settle();
    game.TapText("DUNGEON_LINE_UP");
    game.TapAt("LineUpCreature(Clone)/UICharacterReviewSlot");
    // The window below has to request the state before the new line-up is saved.
    Transfer::startsManually = true;
    game.TapAt("CloseButton");
    Transfer::startsManually = false;
    game.TapText("DUNGEON_FIGHT");
    CHECK_EQ(game.server.Last<DoubleZoneChallengeCS>().diff, 1);
    CHECK_EQ(getLineUp(), "0,2,3,0,0,0");
}

TEST("Every change of the valley line-up is saved, even back to the one that the server sent last") {
    Fixture game(Named::VALLEY_FOR_TWO);
    const Formation former{.type = TeamType::E_TYPE_TEAM_PVE, .info = "1,2,3,0,0,0"};
    game.server.player.Push(DoubleZoneEnterInfoSC{.formation = former});  // sent before the player changes it
    for (const std::string& team : {std::string("1,2,0,0,0,0"), std::string(former.info)}) {
        Messenger::Broadcast(XwMacro::CAST_TEAM_PVE_FORMATION, team);
        game.Settle();
        game.Wait(1);
        CHECK_EQ(game.server.Last<UpdateFormationCS>().formations.at(0).info, team);
    }
}

TEST("A beaten boss no longer blocks the way through the valley") {
    Fixture game(Named::VALLEY_FOR_TWO);
    game.server.player.Get<Valley>().maxDifficulty = 2;
    HttpMgr::HttpCmdRequest(DoubleZoneSweepCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1});
    game.Settle();
    game.Wait(1);
    const int boss = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id;
    const auto master = XwSceneMgr::Instance->GetNpcController(boss);
    Hero().InitPos(master->GetCurrRow() + 1, master->GetCurrCol(), PXDirection::E_UP);
    // the player opens the chest that the boss has left
    game.Wait(4);
    game.Settle();
    Keys::Hold("Up", true);
    game.Wait(1);
    Keys::ReleaseAll();
    CHECK(Hero().GetCurrRow() < master->GetCurrRow(), Hero().GetCurrRow());
}

TEST("Two opponents in the valley are optional, and only the rare one of them leaves a chest") {
    Fixture game(Named::VALLEY_FOR_TWO);
    const int& passed = game.server.player.Get<Valley>().passed;
    const auto beat = [&](NpcType kind) {
        const int id = FindRow(XwSceneDataMgr::GetAllLocalNpcInfo(), &XwLocalNpc::m_type, int(kind))->m_id;
        WinAgainst(game, id, 1);
        const int gold = game.server.player.CountItem(Player::GOLD);
        HttpMgr::HttpCmdRequest(DoubleZoneBoxRewardCS{.id = id});
        game.Settle();
        return game.server.player.CountItem(Player::GOLD) - gold;
    };
    CHECK_EQ(beat(NpcType::NpcType_DupMonster), 0);
    CHECK(beat(NpcType::NpcType_DupRareBoss) > 0);
    for (const XwLocalNpc* boss : XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO)) {
        CHECK_EQ(passed, int(Valley::NOT_YET));
        WinAgainst(game, boss->m_id, 1);
    }
    CHECK_EQ(passed, int(Valley::ALL_BEATEN));
    CHECK(XwSetRedPoint::IsSetByServer(WAITS_VALLEY));  // the last box is still closed
    HttpMgr::HttpCmdRequest(DoubleZoneBoxRewardCS{.id = Named::VALLEY_FOR_TWO});
    game.Settle();
    CHECK(!XwSetRedPoint::IsSetByServer(WAITS_VALLEY));
}

TEST("The last box of the valley shows its contents, and can't be opened twice") {
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    server.player.Get<Valley>().passed = Valley::ALL_BEATEN;
    const auto open = [&] { return client.Ask(DoubleZoneFinishBoxRewardCS{.id = Named::VALLEY_FOR_TWO}); };
    const auto replies = open();
    CHECK(!Read<DoubleZoneFinishBoxRewardSC>(replies, DoubleZoneFinishBoxRewardSC::MESSAGE).reward.empty());
    const auto news = Read<DoubleZoneInfoSC>(replies, DoubleZoneInfoSC::MESSAGE);
    CHECK(news.index && news.infos.at(0).isThrough == XwCreateTeamPanel::HASREWARD);
    CHECK_EQ(int(open().at(0).code), 1);
}

TEST("Valley bosses leave more at a higher difficulty") {
    Fixture game(Named::VALLEY_FOR_TWO);
    const auto beat = [&](int boss, int diff) { return WinAgainst(game, boss, diff); };
    const auto bosses = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO);
    const int easy = beat(bosses.at(0)->m_id, 1);
    for (const XwLocalNpc* boss : bosses) beat(boss->m_id, 1);
    HttpMgr::HttpCmdRequest(DoubleZoneRefreshCS{});
    game.Settle();
    CHECK(easy > 0 && beat(bosses[0]->m_id, 2) > easy);
}

TEST("A team fights in the valley at the difficulty shown, at most the one that the captain began") {
    Fixture game(Named::VALLEY_FOR_TWO);
    const auto bosses = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO);
    Valley& valley = game.server.player.Get<Valley>();
    valley.maxDifficulty = 4;
    WinAgainst(game, bosses.at(0)->m_id, 2);
    for (const Bot& bot : Bots()) {  // one of them has invited the player
        HttpMgr::HttpCmdRequest(TeamAcceptInvitedCS{.id = bot.id});
        game.Settle();
    }
    CHECK_EQ(XwTeamDataMgr::GetTeam()->diff, 2);
    Leave<Trip>(game.server, game.server.player.info.id);
    Trip& trip = CreateParty<Trip>(game.server, game.server.player.info.id);
    trip.members.push_back({BOT, true});
    for (const auto& [boss, wanted, found] : {std::tuple(1, 3, 2), {2, 1, 1}}) {
        trip.diff = wanted;
        game.Poll();
        CHECK_EQ(XwTeamDataMgr::GetTeam()->diff, found);
        WinAgainst(game, bosses.at(size_t(boss))->m_id, TEAMS_DIFFICULTY);
        CHECK_EQ(valley.diff, found);
    }
}

TEST("The difficulty that a captain begins alone also holds for the teammate they already have") {
    Fixture game(Named::VALLEY_FOR_TWO);
    Player& own = game.server.player;
    own.Get<Valley>().maxDifficulty = 3;
    Trip& trip = CreateParty<Trip>(game.server, own.info.id);
    trip.members.push_back({BOT, true});
    WinAgainst(game, XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id, 3);
    game.Poll();
    CHECK_EQ(XwTeamDataMgr::GetTeam()->diff, 3);
    Player& her = game.server.GetPlayer("石榴");
    game.server.CreateAvatar(her, "石榴", "VN2_Hero_Du");
    trip.members.back() = {her.info.id, true};
    game.Poll();
    CHECK_EQ(XwTeamDataMgr::GetTeam()->diff, 1);  // it isn't open to this teammate yet
}

TEST("A valley boss who is fought over midnight counts for the new day, at the same difficulty") {
    FakeClock now(DateTime(2026, 6, 3, 23, 59));
    Fixture game(Named::VALLEY_FOR_TWO);
    Valley& valley = game.server.player.Get<Valley>();
    valley.maxDifficulty = 3;
    const int boss = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id;
    HttpMgr::HttpCmdRequest(DoubleZoneChallengeCS{.id = boss, .diff = 3});
    game.Settle();
    FakeClock::Set(DateTime(2026, 6, 4, 0, 1));
    HttpMgr::HttpCmdRequest(DoubleZoneChallengeFinishCS{.id = boss, .win = true});
    game.Settle();
    CHECK(valley.IsUnderWay() && valley.diff == 3, valley.beaten, valley.diff);
}

TEST("The list of opponents offers to sweep an NPC only after the player has beaten it") {
    Fixture game;
    auto& wins = game.server.player.Get<Battles>().wins;
    wins[Named::XIAO_MAN] = 1;  // otherwise there is no list yet
    game.Poll();
    XwPvePrePareWindow::Create();
    game.Settle();
    game.Tap(XwSceneDataMgr::GetNpcInfo(Named::A_DOU)->m_name);
    CHECK(!game.ShowsText("PVE_SWEEP"));
    wins[Named::A_DOU] = 1;
    game.Poll();
    CHECK(game.ShowsText("PVE_SWEEP"));
}

TEST("An errand's success and duration depend on the creatures sent, and a new one follows") {
    constexpr int WINDMILL = 2;
    Clock::Set(DateTime(2026, 5, 1, 9));
    Fixture game;
    for (Card& card : game.server.player.cards) {
        card.cardId = Named::SAILEAR;
        card.level = 90;
        Recover(card);
    }
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = game.server.player.cards});
    game.Poll();
    game.server.player.Push(requestSendTaskInfoSC{
        .sendTaskInfos = {{.sendTaskId = WINDMILL, .cards = {game.server.player.cards[0]}, .remainTime = 2}}});
    game.Poll();
    CHECK(Errands::GetIsSendTask(1));
    game.Wait(3);
    CHECK(!Errands::GetIsSendTask(1));  // returned, without another request to the server

    xwSendTaskMain::CreatWindow();
    game.Settle();
    game.TapAt(std::to_string(WINDMILL) + "/Button");
    game.TapAt("Grid/*/UICharacterReviewSlot");
    const std::vector<CardPtr> party{XwCharacterDataMgr::GetPbCard(1)};
    const int chance = Errands::EvaluateParty(*Errands::GetRow(WINDMILL), party).outlook.chance;
    CHECK(game.Shows(Text("SEND_TASK_PROSPECT", chance, 1, 36)));  // 1:36 hours, a fifth less than two hours
    game.TapAt("XwEnterGameUI/CloseButton");                       // the player cancels
    CHECK(Errands::Instance->m_sendCards.empty());
    game.TapAt(std::to_string(WINDMILL) + "/Button");
    game.TapAt("Grid/*/UICharacterReviewSlot");
    game.TapText("LINE_UP_GO");
    CHECK_EQ(Errands::Instance->m_sendCards.size(), 1u);
    Clock::Set(DateTime(2026, 5, 1, 10, 37));
    xwSendTaskMain::m_self->Ask();
    game.Settle();
    game.TapText("SEND_TASK_TAKE");
    game.TapAt("CloseButton");
    CHECK(Errands::Instance->m_sendCards.empty());
    game.TapText("SEND_TASK_OTHER");
    game.TapText("CONFIRM");
    CHECK(!game.ShowsText("SEND_TASK_OTHER"));

    constexpr int TOFU = 1;
    game.TapAt(std::to_string(TOFU) + "/Button");
    game.TapAt("Grid/*/UICharacterReviewSlot");
    game.TapText("LINE_UP_GO");
    CHECK_EQ(Errands::CountReturned(), 0);
    Clock::Set(DateTime(2026, 5, 2, 20));
    xwSendTaskMain::m_self->Ask();
    game.Settle();
    CHECK_EQ(Errands::CountReturned(), 1);
    game.TapText("SEND_TASK_TAKE");
    game.TapAt("CloseButton");
    CHECK(!game.ShowsText("SEND_TASK_OTHER"));  // after a day, a new errand is there already
    CHECK_EQ(Errands::CountReturned(), 0);
    Clock::Release();
}

TEST("A player who chooses creatures until the errand has expired is told so") {
    Clock::Set(DateTime(2026, 5, 1, 1));
    Fixture game;
    xwSendTaskMain::CreatWindow();
    game.Settle();
    KitBox::On(*game.Find("Grid/*/Button").back()).Click();  // this errand expires after some hours
    game.TapAt("Grid/*/UICharacterReviewSlot");
    Clock::Set(DateTime(2026, 5, 1, 15));
    game.TapText("LINE_UP_GO");
    game.ExpectShown("来晚了，这件事已经不用跑了。");
    Clock::Release();
}

TEST("After six errands a day no others are offered, as no creature could go") {
    Fixture game;
    xwSendTaskMain::CreatWindow();
    for (const int hour : {1, 7, 13}) {
        Clock::Set(DateTime(2026, 5, 1, hour));
        xwSendTaskMain::m_self->Ask();
        game.Settle();
        for (int place = 0; place < 3 && game.ShowsText("SEND_TASK_TAKE"); ++place) {
            game.TapText("SEND_TASK_TAKE");
            game.TapAt("CloseButton");
        }
        for (int sent = 0; sent < 3 && hour < 13; ++sent) {
            if (hour > 1) {
                game.TapText("SEND_TASK_OTHER");
                game.TapText("CONFIRM");
            }
            game.TapText("SEND_TASK_GO");
            game.TapAt("Grid/*/UICharacterReviewSlot");
            game.TapText("LINE_UP_GO");
        }
    }
    game.TapText("SEND_TASK_OTHER");
    game.ExpectTextShown("SEND_TASK_ENOUGH_TODAY");
    Clock::Release();
}

TEST("A player who does all errands gets each of them within some days") {
    DateTime now(2026, 5, 1, 1, 0);  // 9:00 in the game's time zone
    Clock::Set(now);
    RequestTest asker;
    asker.game.server.player.cards = {{.id = 2, .cardId = Named::LEAFWRAP, .level = 5},
                                      {.id = 3, .cardId = Named::LEAFWRAP, .level = 5},
                                      {.id = 4, .cardId = Named::LEAFWRAP, .level = 5},
                                      {.id = 5, .cardId = Named::LEAFWRAP, .level = 5}};
    const auto look = [&] {
        asker.Ask(requestSendTaskInfoCS{});
        return asker.Get<requestSendTaskInfoSC>().sendTaskInfos;
    };
    std::set<int> seen;
    for (int day = 0; day < 9; ++day, now = now.AddSeconds(14 * 3600), Clock::Set(now)) {
        int64_t who = 2;
        for (const SendTaskInfo& errand : look()) {
            seen.insert(errand.sendTaskId);
            asker.Ask(startSendTaskCS{.sendTaskId = errand.sendTaskId, .cardIdList = {CreatureId(who++)}});
        }
        Clock::Set(now = now.AddSeconds(10 * 3600));
        for (const SendTaskInfo& errand : look()) asker.Ask(getSendTaskRewardCS{.sendTaskId = errand.sendTaskId});
    }
    CHECK_EQ(seen.size(), GetTable<XwSendInfo>("SendTask").m_SendList.size());
    Clock::Release();
}

TEST("Creatures that are too weak for an errand return with nothing, and a new errand follows") {
    constexpr int DROPS = 3;
    Clock::Set(DateTime(2026, 5, 1, 9));
    Fixture game;
    GetDice(game.server).Seed(4);
    const int gold = game.server.player.CountItem(Player::GOLD);
    xwSendTaskMain::CreatWindow();
    game.Settle();
    game.TapAt(std::to_string(DROPS) + "/Button");
    game.TapAt("Grid/*/UICharacterReviewSlot");
    game.TapText("LINE_UP_GO");
    Clock::Set(DateTime(2026, 5, 1, 13, 1));
    xwSendTaskMain::m_self->Ask();
    game.Settle();
    game.ExpectTextShown("SEND_TASK_FAILED");
    CHECK(Errands::Instance->m_sendCards.empty());
    const int asked = game.server.Count(requestSendTaskInfoCS::MESSAGE);
    game.TapText("SEND_TASK_OTHER");
    game.TapText("CONFIRM");
    CHECK(!game.Visible(std::to_string(DROPS) + "/Button"));
    CHECK(game.server.Count(requestSendTaskInfoCS::MESSAGE) > asked);  // other servers may not send the list unasked
    CHECK_EQ(game.server.player.CountItem(Player::GOLD), gold);
    Clock::Release();
}

TEST("Beaten NPCs can be swept for rewards, up to a daily limit that dew can raise") {
    constexpr int ACTION_POINTS_EACH = 5;
    Clock::Set(DateTime(2026, 5, 1, 9));
    Fixture game;
    game.server.player.Get<Battles>().wins[Named::XIAO_MAN] = 1;
    const auto visit = [&](int times) {
        const int gold = game.server.player.CountItem(Player::GOLD);
        HttpMgr::HttpCmdRequest(StartWipeCS{.levelId = Named::XIAO_MAN, .n = times});
        game.Settle();
        return game.server.player.CountItem(Player::GOLD) > gold;
    };
    const int energy = game.server.player.CountItem(Player::ACTION_POINTS);
    const int experience = game.server.player.CountItem(Player::EXPERIENCE);
    CHECK(!visit(6));
    CHECK(visit(5));
    CHECK_EQ(game.server.player.CountItem(Player::EXPERIENCE), experience + 25);  // less than two real fights give
    CHECK(!visit(1));  // the daily limit is reached, and can be raised for dew
    HttpMgr::HttpCmdRequest(BuyLevelAttackTimesCS{.levelId = Named::XIAO_MAN});
    game.Settle();
    CHECK(visit(5));
    CHECK(!visit(1));
    CHECK_EQ(game.server.player.CountItem(Player::ACTION_POINTS), energy - 10 * ACTION_POINTS_EACH);
    Clock::Set(DateTime(2026, 5, 2, 9));
    CHECK(visit(1));
    // They have regenerated overnight.
    CHECK(game.server.player.CountItem(Player::ACTION_POINTS) > energy - 10 * ACTION_POINTS_EACH);
    CHECK_EQ(game.server.player.Get<Battles>().wins[Named::XIAO_MAN], 1 + 5 + 5 + 1);

    XwPvePrePareWindow::Create();
    game.Settle();
    XwPlayer::Instance->m_ap = 3 * ACTION_POINTS_EACH + 1;
    game.TapText("PVE_SWEEP_SEVERAL");
    CHECK_EQ(game.server.Last<StartWipeCS>().n, 3);  // as many as the action points allow
}

TEST("A request for too many sweeps gives the possible ones; the list of fights follows their number") {
    TestServer server;
    TestClient client{server, server.player};
    for (const int person : {Named::XIAO_MAN, Named::A_DOU}) server.player.Get<Battles>().wins[person] = 1;
    client.LogIn();
    const auto sweep = [&](int person, int times) {
        const auto replies = client.Ask(StartWipeCS{.levelId = person, .n = times});
        return int(Read<StartWipeSC>(replies, StartWipeSC::MESSAGE).wipeResults.size());
    };
    constexpr int PER_NPC = 5, PER_DAY = 10;
    CHECK_EQ(sweep(Named::XIAO_MAN, PER_NPC), PER_NPC);
    CHECK_EQ(sweep(Named::A_DOU, 2), 2);
    client.Ask(BuyLevelAttackTimesCS{.levelId = Named::A_DOU});
    CHECK_EQ(sweep(Named::A_DOU, 2 * PER_NPC - 2), PER_DAY - PER_NPC - 2);
    // Other clients add the last sweeps to the list when they get their number, so the list has to follow.
    const auto replies = client.Ask(WipeInfoCS{});
    const auto find = [&](int message) { return std::ranges::find(replies, message, &Frames::Record::msgId); };
    CHECK(find(WipeInfoSC::MESSAGE) < find(GetChaptersSC::MESSAGE) && find(GetChaptersSC::MESSAGE) < replies.end());
}

TEST("A treasure bean points to a place, until the player gives it up") {
    Game game;
    game.server.player.AddItem({.itemId = Named::TREASURE_BEAN, .itemCount = 2});
    EndStory(game.server.player);
    game.LogIn();
    XwTreasure::CreatWindow();
    game.Settle();
    game.TapText("TREASURE_BEGIN");
    CHECK(TreasureHunt::GetCurrTreasurePointId() != 0);
    CHECK_EQ(game.server.player.CountItem(Named::TREASURE_BEAN), 1);
    game.TapText("TREASURE_GO");  // the window stays open, as there is no way to the place
    game.TapText("TREASURE_STOP");
    game.TapText("CONFIRM");
    CHECK_EQ(TreasureHunt::GetCurrTreasurePointId(), 0);
}

TEST("A player who logs in at the treasure's place can dig, even if the server tells about it late") {
    Game game(Game::IN_THE_GAME);
    game.server.player.AddItem({.itemId = Named::TREASURE_BEAN, .itemCount = 1});
    game.server.player.info.level = 60;
    game.server.player.Get<World>() = {.area = Named::TOWN};
    EndStory(game.server.player);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    XwTreasure::CreatWindow();
    game.Settle();
    game.TapText("TREASURE_BEGIN");
    game.TapText("TREASURE_GO");
    CHECK(!game.ShowsText("TREASURE_STOP"));
    Hero().SeekTreasureArea(true);
    game.Wait(3);
    game.Settle();
    WaitUntilIdle(game);
    game.Wait(2);  // the client reports the position
    game.Settle();
    game.server.Next(TestServer::HANGING, GetTreasureInfoCS::MESSAGE);
    game.StartAgain(Game::IN_THE_GAME);
    game.Wait(4);
    game.server.Release();
    game.Settle();
    game.Frames(2);
    CHECK(Hero().IsInTreasureArea() && game.Visible("InteractionBtn"));
}

TEST("When an NPC's daily fights or all sweeps are used up, the player reads so before anything happens") {
    Fixture game;
    for (const int person : {Named::XIAO_MAN, Named::A_DOU}) {
        game.server.player.Get<Battles>().wins[person] = 1;
        HttpMgr::HttpCmdRequest(StartWipeCS{.levelId = person, .n = 5});
        game.Settle();
    }
    XwPvePrePareWindow::Create();
    game.Settle();
    for (const char* way : {"PVE_GO", "PVE_SWEEP"}) {
        game.TapText(way);
        game.Wait(1);
        Keys::Press("Enter");  // Enter spends no dew
        game.Settle();
        game.ExpectShown(Text("CHALLENGE_BUY_CONTENT", 10, 5, 1) + "\n" + Text("PVE_ONLY_ON_FOOT"));
        game.TapText("CANCEL");
    }
    const int dew = std::exchange(XwPlayer::Instance->m_crystal, 0);
    game.TapText("PVE_GO");
    game.ExpectShown(Text("DEW_GET_MORE_ASK", 10));
    XwPlayer::Instance->m_crystal = dew;
}

TEST("The find that fills the treasure box switches on the red dots that lead to it") {
    Game game;
    Player& player = game.server.player;
    player.vipLv = 3;  // VIPs of this level may dig often enough in a day
    player.info.level = 60;
    player.AddItem({.itemId = Named::TREASURE_BEAN, .itemCount = Limits::FINDS_PER_BOX});
    EndStory(player);
    game.LogIn();
    XwTreasure::CreatWindow();
    game.Settle();
    for (int find = 0; find < Limits::FINDS_PER_BOX; ++find) {
        CHECK(!XwSetRedPoint::IsOn("TrainingBtn"), find);
        game.TapText("TREASURE_BEGIN");
        player.Get<World>().area = XwSceneDataMgr::GetMapIdByTreasurePoint(TreasureHunt::GetCurrTreasurePointId());
        HttpMgr::HttpCmdRequest(TreasureEventCS{});
        game.Settle();
    }
    CHECK(XwSetRedPoint::IsOn("TrainingBtn"));
    game.TapAt("CloseButton");
    game.Open("XwEnterWinPVE");
    game.TapText("MODE_BOX");  // can only be tapped if it is visible
    CHECK(game.Visible("BoxBtn"));
}

TEST("Windows of opponents who give double rewards for a while show the doubled amounts") {
    Fixture game;
    game.server.player.Get<Battles>().wins[Named::XIAO_MAN] = 1;
    game.LogIn();
    const std::pair<int, void (*)(Game&)> givers[] = {
        {ActivityType::E_DOUBLE_DROPS, [](Game&) { XwPvePrePareWindow::Create(); }},
        {ActivityType::E_MORE_FROM_MASTERS, [](Game& them) { them.Open("XwFourkings"); }}};
    for (const auto& [activity, open] : givers) {
        int plain = 0, more = 0;
        for (int* const shown : {&plain, &more}) {
            XwLocalActivityDataMgr::Instance->m_activitySwitchInfo = {
                .actSwitchInfo = {{.type = activity, .isOpen = shown == &more}}};
            open(game);
            game.Settle();
            for (const std::string& amount : game.Texts("AmountLabel")) *shown += std::atoi(amount.c_str());
            XwUIWindowMgr::SharedInstance()->CloseAll();
            game.Wait(1);
        }
        CHECK(plain > 0 && more == 2 * plain, activity, plain, more);
    }
}

TEST("One of the four masters can be fought at a time; changing to the next is free once, then costs dew") {
    Game game;
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
    game.LogIn();
    const int dew = game.server.player.CountItem(Player::CRYSTAL);
    game.Open("XwFourkings");
    const auto& raid = XwUISystem::Mgr<XwActivityMgr>().m_DragonDate1;
    const int first = raid.quadrelRaid ? raid.quadrelRaid->id : 0;
    CHECK(first >= 1 && first <= 4);
    game.TapText("RAID_OTHER");
    CHECK_EQ(raid.quadrelRaid->id, first % 4 + 1);
    CHECK_EQ(game.server.player.CountItem(Player::CRYSTAL), dew);
    game.TapText("RAID_OTHER");
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.player.CountItem(Player::CRYSTAL), dew - 10);
    CHECK_EQ(raid.refreshNum, 2);
}
