// Fights among players: what happens before and after the battle itself.
#include "Battles.h"
#include "Bots.h"
#include "Creatures.h"
#include "Engine.h"
#include "Eventually.h"
#include "FakeClock.h"
#include "Fighter.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitButton.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "KitScroll.h"
#include "KitSprite.h"
#include "KitToggle.h"
#include "LiveFights.h"
#include "MsgNode.h"
#include "OnReply.h"
#include "OpenUIStyle.h"
#include "ProtocolId.h"
#include "Pvp.h"
#include "RankingBoard.h"
#include "Show.h"
#include "Showcase.h"
#include "Tasks.h"
#include "TcpLcClient.h"
#include "TestClient.h"
#include "TestLog.h"
#include "Touch.h"
#include "World.h"
#include "XwCharacterShowItem.h"
#include "XwEnterGameUI.h"
#include "XwPVPRoadMuseumDataMgr.h"
#include "XwPVPRoadMuseumWindow.h"
#include "XwPeakPvpWindow.h"
#include "XwPlayer.h"
#include "XwRealPvpWindow.h"
#include "XwTeamsData.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIDataMgr.h"
#include "XwUIPVPAttributeGymsWindow.h"
#include "XwUIRoyalSettlement.h"
#include "XwUISystem.h"
#include "XwUtils.h"
#include "XwVipLocalDataMgr.h"
#include "arena.h"
#include "creature.h"
#include "formations.h"
#include "game_session.h"
#include "guild_boss.h"
#include "live_fight_matching.h"
#include "named_creatures.h"
#include "rankings.h"
#include "road_museum.h"
#include "wild_encounters.h"

TEST("The result of a fight on the peak shows all nine creatures, above the buttons") {
    Show show;
    ShowcaseRow::Find("battle-peak")->open(show);
    const auto pixel = [](const Object& at) {
        return at.GetAbove<KitCamera>()->WorldToScreen(at.GetPosition()).Flat();
    };
    const Object& back = *show.Find("Buttons").at(0);
    int above = 0;
    for (const auto& slot : Engine::FindAll<XwUICharacterBaseSlot>(false))
        above += pixel(slot->GetObject()).y - pixel(back).y > 80;
    CHECK_EQ(above, 9);
    Engine::Reset();
}

TEST("A tap anywhere leaves the result of a fight, also on a creature's picture") {
    for (const char* fight : {"battle-pvp", "battle-zone"}) {
        Show show;
        ShowcaseRow::Find(fight)->open(show);
        show.Frames(60);
        const auto slots = Engine::FindAll<XwUICharacterBaseSlot>(false);
        CHECK(!slots.empty(), fight);
        for (const auto& slot : slots) {
            const Object& at = slot->GetObject();
            const Vec2 pixel = at.GetAbove<KitCamera>()->WorldToScreen(at.GetPosition()).Flat();
            CHECK(Touch::FindAt(pixel)->HasListener(), fight);
        }
        Engine::Reset();
    }
}

// Once the result is shown, losing the connection to the fight server isn't reported.
static void BreakFightConnection(Game& game) {
    game.server.CloseFightConnections();
    game.Wait(1);
    game.Settle();
    CHECK(!game.ShowsText("SERVER_DISCONNECTED"));
}

TEST("A live fight finds an opponent, is fought to its end, and changes the score") {
    Fighter game({3});
    XwRealPvpWindow::Create();
    game.Settle();
    game.TapText("PVP_SEARCH");
    CHECK_EQ(game.server.Last<PVPRequestMatchCS>().fights.size(), 3u);
    game.ExpectTextShown("PVP_NOBODY_YET");
    game.Poll();
    CHECK(game.Until([&] { return !game.ShowsText("PVP_NOBODY_YET"); }));
    game.WaitFor([&] { return Fighter::InBattle(); });
    game.WaitFor([&] {
        return XwBattleEntityManager::m_self->m_isInSelectingSkill && game.Visible("SeleFaceRoot(Clone)/Say") &&
               !game.Visible("LockScreenWindow_UI Root(Clone)");
    });
    game.TapAt("SeleFaceRoot(Clone)/Say");
    game.Tap("好招");
    game.WaitFor([&] { return game.Shows("这招我回去也练。"); });
    game.TapText("BATTLE_RUN");
    game.ExpectTextShown("BATTLE_GIVE_UP_ASK");
    game.TapText("CANCEL");
    game.FightUntil([&] { return GetSeason(game.player, REAL).fights == 1; });
    game.Poll();
    game.WaitFor([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    CHECK(!game.ShowsText("BATTLE_RS_NOT_IN_TIME"));
    BreakFightConnection(game);
    game.TapText("BATTLE_RS_BACK");
    game.WaitFor([&] { return !Fighter::InBattle(); });
    game.ExpectTextShown("PVP_NOBODY_YET");
    game.ExpectShown(Text("REAL_PVP_SURPLUS_TIMES_EX", 9));
}

TEST("The opponents in a player's first live fights are among the three bots with the nearest scores") {
    for (int seed = 1; seed <= 3; ++seed) {
        Fighter game({3});
        GetDice(game.server).Seed(seed);
        XwRealPvpWindow::Create();
        game.Settle();
        game.TapText("PVP_SEARCH");
        game.Poll();
        game.WaitFor([&] { return Fighter::InBattle(); });
        const auto getGap = [](const Bot& bot) { return std::abs(ScoreOf(bot, REAL) - 1000); };
        const std::string& name = XwBattleDataMgr::m_currInstanceInfo.m_targetName;
        const auto opponent = std::ranges::find_if(Bots(), [&](const Bot& bot) { return bot.name == name; });
        CHECK(opponent != Bots().end(), name);
        CHECK(std::ranges::count_if(Bots(), [&](const Bot& bot) { return getGap(bot) < getGap(*opponent); }) < 3);
    }
}

TEST("Tapping a move just as the time runs out is one decision, and the live fight goes on") {
    Fighter game({3});
    XwRealPvpWindow::Create();
    game.Settle();
    game.TapText("PVP_SEARCH");
    game.Poll();
    const auto mayChoose = [&] {
        return Fighter::InBattle() && XwBattleEntityManager::m_self->m_isInSelectingSkill && game.Visible("skillBtn00");
    };
    game.WaitFor(mayChoose);
    game.Wait(1.2f);  // the bar slides in
    const int turn = XwBattleDataMgr::now.m_staTurnCount;
    game.TapAt("skillBtn00");
    Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
    game.WaitFor([&] { return mayChoose() && XwBattleDataMgr::now.m_staTurnCount > turn; }, 50);
}

TEST("A live fight that is stuck ends after a while, even if it waits for the player's choice") {
    Fighter game({3});
    XwRealPvpWindow::Create();
    game.Settle();
    game.TapText("PVP_SEARCH");
    game.Poll();
    game.WaitFor([&] { return Fighter::InBattle() && XwBattleEntityManager::m_self->m_isInSelectingSkill; });
    Messenger::Broadcast(XwMacro::RTP_HIDE_COUNT_DOWN);
    TestLog log;
    game.WaitFor([&] { return !Fighter::InBattle(); }, 130);
    CHECK_EQ(log.Errors(), 1);  // it describes the state of the fight
    CHECK(game.Until([&] { return GetSeason(game.player, REAL).fights == 1; }));
}

TEST("A fight begun while the last one's connection is open doesn't show the last one's defeat") {
    Fighter game({3});
    BeginFight(game.server, "old", {.teams = {{.players = {{.playerId = game.player.info.id, .battleIndex = 1}}}}});
    TcpLcClient old;
    old.Connect("127.0.0.1", game.server.GetFightPort());
    const PVPLoginCS login{.token = game.server.MakeFightToken(game.player, "old")};
    for (const AnyRequest& request : {AnyRequest(login), AnyRequest(PVPGetBattleCS{})}) {
        old.Send(request);
        CHECK(Eventually([&] { return old.Receive().has_value(); }));
    }
    XwRealPvpWindow::Create();
    game.Settle();
    game.TapText("PVP_SEARCH");
    game.Poll();
    game.WaitFor([&] { return Fighter::InBattle() && XwBattleEntityManager::m_self->m_isInSelectingSkill; });
    game.Poll();
    CHECK(!game.ShowsText("BATTLE_RS_BACK"));
    CHECK_EQ(GetSeason(game.player, REAL).fights, 1);  // the old fight still counts
}

TEST("Searching for an opponent can be cancelled, ends if it is refused, and requires a team") {
    Fighter game({3});
    XwRealPvpWindow::Create();
    game.Settle();
    game.server.NextError("今天擂台在晒。", PVPRequestMatchCS::MESSAGE);
    game.TapText("PVP_SEARCH");
    game.ExpectShown("今天擂台在晒。");
    game.ExpectTextShown("PVP_SEARCH");
    CHECK_EQ(game.server.Count(PVPCancelRequestMatchCS::MESSAGE), 0);  // some servers would never confirm it
    game.server.NextError("这支队伍站不齐。", UpdateFormationCS::MESSAGE);
    XwTeamsData::Save(TeamType::E_TYPE_REAL_PVP, "0,0,0,0,0,0");
    game.Settle();
    game.ExpectShown("这支队伍站不齐。");
    CHECK(!XwTeamsData::GetRealPvpTeamCardList().empty());
    for (const int request : {PVPRequestMatchCS::MESSAGE, HeartBeatCS::MESSAGE})
        game.server.Next(TestServer::CUT_OFF, request);  // the heartbeat asks for the unreadable reply again
    game.TapText("PVP_SEARCH");
    game.ExpectTextShown("ANSWER_UNREADABLE");
    game.ExpectTextShown("PVP_SEARCH");
    CHECK(!IsFighting(game.server, game.server.player.info.id));
    game.TapText("PVP_SEARCH");
    game.TapText("PVP_CANCEL");
    game.ExpectTextShown("PVP_SEARCH");
    game.Poll();
    game.Wait(5);
    game.Settle();
    CHECK(!Fighter::InBattle());

    Fighter alone({});
    XwRealPvpWindow::Create();
    alone.Settle();
    alone.TapText("PVP_SEARCH");
    alone.ExpectTextShown("PVP_NO_TEAM");
    CHECK_EQ(alone.server.Count(PVPRequestMatchCS::MESSAGE), 0);
}

TEST("In the arena, dragging changes the order, dew skips the rest, and leaving a fight loses it") {
    Fighter game({1, 2});
    game.Open("XwArena");
    game.ExpectShown(Text("ARENA_LEFT_TODAY", 10, 10));
    for (const Bot& one : Bots())
        if (game.Shows(one.name)) game.ExpectShown(Text("LEVEL", one.level));  // the bot's own level, as everywhere
    const auto places = game.Find("XwArenaPet(Clone)");
    const auto at = [&](size_t place) { return XwUtils::GetScreenPos(places.at(place)).Flat(); };
    const Vec2 first = at(0), third = at(2);
    Touch::Down(first);
    game.Frames(2);
    for (int step = 1; step <= 4; ++step) {
        Touch::Move(first + (third - first) * (float(step) / 4));
        game.Frames(2);
    }
    Touch::Up(third);
    game.Settle();
    Strings order = SplitText(game.lineUp, ",");
    std::rotate(order.begin(), order.begin() + 1, order.begin() + 3);  // the first was dropped on the third place
    CHECK_EQ(SplitText(game.server.Last<UpdateFormationCS>().formations.at(0).info, ","), order);
    game.TapText("ARENA_CHALLENGE");
    game.WaitFor([&] { return Fighter::InBattle() && XwBattleDataMgr::now.m_staBattleStarted; });
    XwBattleDataMgr::m_staIsAutoPlay = true;
    game.WaitFor([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    game.TapText("BATTLE_RS_BACK");
    game.WaitFor([&] { return !Fighter::InBattle(); });
    game.ExpectShown(Text("ARENA_LEFT_TODAY", 9, 10));

    const int dew = std::exchange(XwPlayer::Instance->m_crystal, 0);
    game.TapText("ARENA_CHALLENGE");
    game.ExpectTextShown("ARENA_OUT_OF_BREATH");
    XwPlayer::Instance->m_crystal = dew;
    game.TapText("ARENA_CHALLENGE");
    game.TapText("CONFIRM");
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), dew - 10);
    game.ExpectShown("00:00");

    const int wins = GetSeason(game.player, ARENA).wins;
    game.TapText("ARENA_CHALLENGE");
    game.WaitFor([&] { return Fighter::InBattle() && XwBattleDataMgr::now.m_staBattleStarted; });
    game.StartAgain(Game::IN_THE_GAME);  // leaves the fight
    CHECK_EQ(GetSeason(game.player, ARENA).fights, 2);
    CHECK_EQ(GetSeason(game.player, ARENA).wins, wins);

    // Even the highest VIP level has a limit of skips per day.
    XwPlayer::Instance->m_vipInfo.vipLv = XwVipLocalDataMgr::GetMaxVipLv() - 1;
    game.server.NextReply(ArenaInfoSC{.remainingChallengeTimes = 1, .remainingChallengeTime = 60, .resetTimes = 99},
                          ArenaInfoCS::MESSAGE);
    game.Open("XwArena");
    game.TapText("ARENA_NO_WAIT");
    game.ExpectTextShown("AP_BUY_NO_BUY_TIME");
    game.TapAt("CloseButton");

    while (GetSeason(game.player, ARENA).GetLeft()) Score(game.player, ARENA, false);
    HttpMgr::HttpCmdRequest(EndArenaRestCS{});
    game.Settle();
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), dew - 10);  // refused: there are no fights left today
    game.Open("XwArena");
    game.TapText("ARENA_NO_WAIT");
    game.ExpectTextShown("ARENA_ENOUGH_TODAY");
}

TEST("A creature that grows while another window covers those for pvp has its new level there afterwards") {
    Fighter game({1, 2});
    Card& grown = game.player.cards.front();
    grown.level = 70;
    for (const OpenUIStyle place : {OpenUIStyle::OPENUI_DZZX, OpenUIStyle::OPENUI_LMDS, OpenUIStyle::OPENUI_DFDJ}) {
        XwUIDataMgr::OpenUI(place);
        game.Settle();
        game.Open("XwMailbox");
        ++grown.level;
        game.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {grown}});
        game.Poll();
        XwUISystem::Instance->DelUI("XwMailbox");
        game.ExpectShown(Text("LEVEL", grown.level));
    }
}

TEST("The road museum shows today's yard, also after midnight; others can't be entered") {
    const FakeClock friday(DateTime(2026, 3, 6, 12));  // its yard isn't the one that NextReply sends
    Fighter game({5});
    for (int i = 0; i < 2; ++i) {  // its medals lead back here
        XwPVPRoadMuseumWindow::Create();
        game.Settle();
    }
    const auto isGray = [&](const char* button) { return game.Find(button).back()->Get<KitSprite>()->IsGray(); };
    CHECK(!isGray("GreenButton"));
    game.server.NextReply(GetGymInfo{.gymId = 3, .remainingTime = 3661}, GetGymInfoCS::MESSAGE);
    HttpMgr::HttpCmdRequest(GetGymInfoCS{});
    game.Settle();
    game.Tap("井台");
    CHECK(isGray("BlueButton"));
    CHECK(isGray("GreenButton"));
    game.TapText("ROAD_MUSEUM_JOIN");
    game.ExpectTextShown("CURRENT_ROADMUSEUM_CLOSE");
    game.Tap(Text("YARD_TODAY", "菜园"));
    CHECK(!isGray("BlueButton"));
    CHECK(game.Shows(Text("YARD_OPENS_IN", "01", "01", "01")) || game.Shows(Text("YARD_OPENS_IN", "01", "01", "00")));
    game.TapText("ROAD_MUSEUM_JOIN");
    game.ExpectTextShown("NO_START");
    FakeClock::Set(DateTime(2026, 3, 7, 8));
    game.Poll();
    CHECK(!game.Shows(Text("YARD_TODAY", "菜园")));
}

TEST("The list of all yards shows which one is open today, and leads to each of them") {
    Fighter game({5});
    XwUIPVPAttributeGymsWindow::Create();
    game.Settle();
    const auto& yards = XwPVPRoadMuseumDataMgr::m_data->m_RoadMuseum;
    CHECK_EQ(game.Find("AttributeGymsSelectItem(Clone)").size(), yards.size());
    game.ExpectTextShown("YARD_OPEN_TODAY");
    game.Tap(yards[5].m_RoadMuseumName);
    game.ExpectShown(yards[5].m_gymRule);
}

TEST("A player who has never fought has no place in the pvp rankings") {
    Fighter game({1, 3});
    XwRealPvpWindow::Create();
    game.Settle();
    game.ExpectTextShown("PVP_NO_RANK");
    Keys::Press("Escape");
    Player& other = game.server.GetPlayer("other");  // the nearest rival, who has never fought either
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    GiveTeam(game.server, other, game.player.info.level);
    game.Settle();
    game.Open("XwArena");
    game.ExpectTextShown("PVP_NO_RANK");
    game.TapAt("XwArenaRole(Clone)/Button");
    game.ExpectShown("这位是");
    for (const std::string& figure : game.Texts("Node/Text")) CHECK(figure.find("名") == figure.npos, figure);
}

TEST("Players with the same score have the same place in the rankings as in the window of the fights") {
    TestServer server;
    Player& other = server.GetPlayer("other");
    server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    TestClient clients[] = {{server, server.player}, {server, other}};
    for (TestClient& client : clients) client.LogIn();
    for (const TestClient& client : clients) Score(client.player, REAL, true);
    for (TestClient& client : clients) {
        const auto season = Read<PVPBattleSC>(client.Ask(PVPBattleCS{}), PVPBattleSC::MESSAGE);
        const auto board = Read<RankInfoSC>(client.Ask(RankInfoCS{.type = RankingBoard::REAL}), RankInfoSC::MESSAGE);
        CHECK_EQ(board.typeItems->rankingItems.at(0).ranking, season.ranking);
    }
}

TEST("Opened from the arena, the rankings begin with the arena's; each list begins at its top") {
    Fighter game({1, 3}, 22);  // the arena has just opened
    const auto chosen = [&] {
        game.Settle();
        for (const auto& tab : game.Find("XwArenaChart").at(0)->GetAllBelow<KitToggle>())
            if (tab->GetValue()) return tab->GetObject().GetBelow<KitLabel>()->GetText();
        return std::string();
    };
    game.Open("XwArenaChart");
    CHECK_EQ(chosen(), Text("RANKS_POWER"));
    XwUISystem::Instance->DelUI("XwArenaChart");
    game.Open("XwArena");
    game.TapText("ARENA_RANKING");
    CHECK_EQ(chosen(), Text("RANKS_ARENA"));
    const auto rows = game.Find("RankRows/Scroll").at(0)->Get<KitScroll>();
    rows->SetProgress(1);
    game.Frames(2);
    game.TapText("RANKS_POWER");
    game.Frames(2);
    CHECK_EQ(rows->GetProgress(), 0.0f);
}

TEST("Likes that a player sends in a ranking are still counted there after a look at another one") {
    Fighter game({1});
    game.Open("XwArenaChart");
    const std::string button = "XwRankRow(Clone)/Button/Label";
    const int likes = std::stoi(game.Texts(button).at(0));
    game.TapAt(button);
    for (const char* ranking : {"RANKS_REAL", "RANKS_POWER"}) game.TapText(ranking);
    CHECK_EQ(game.Texts(button).at(0), std::to_string(likes + 1));
}

TEST("A yard's ranking shows the player's score, and their place once they have fought there") {
    Fighter game({5});
    XwPVPRoadMuseumWindow::Create();
    game.Settle();
    game.TapText("ARENA_RANKING");
    CHECK_EQ(game.Texts("Sprite/Row/Text"), (Strings{Text("PVP_NO_RANK"), "1000"}));
    Keys::Press("Escape");
    game.Settle();
    game.TapText("ROAD_MUSEUM_JOIN");
    game.ExpectTextShown("PVP_SEARCH");
    for (const bool won : {true, true, false}) Score(game.player, GYM, won);
    GetSeason(game.player, GYM).score = 5000;  // the first player is shown with the creature that follows them
    game.player.Get<World>().following = game.player.cards[0].cardId;
    Keys::Press("Escape");
    game.Settle();
    CHECK_EQ(XwPVPRoadMuseumDataMgr::Instance->m_GymInfo.winTimes, 0);  // in a row
    game.TapText("ARENA_RANKING");
    CHECK(!game.ShowsText("PVP_NO_RANK"));
    CHECK_EQ(game.Text("Chosen/Text"), game.player.info.name);
    CHECK_EQ(game.Count("Chosen/Node/*"), 2);
}

TEST("The podium of a yard shows its first three players in the right places") {
    Fighter game({5});
    XwPVPRoadMuseumWindow::Create();
    game.Settle();
    const auto& list = XwPVPRoadMuseumDataMgr::Instance->m_AllRankingDict.begin()->second.itmes;
    const auto places = Engine::FindAll<XwCharacterShowItem>();
    CHECK_EQ(places.size(), 3u);
    for (const auto& place : places) {
        std::string medal;
        for (const auto& sprite : place->GetObject().GetAllBelow<KitSprite>())
            if (sprite->GetSpriteName().starts_with("medal_")) medal = sprite->GetSpriteName();
        const size_t rank = medal == "medal_1" ? 0 : medal == "medal_2" ? 1 : 2;
        CHECK(place->Shows(list.at(rank)), medal);
    }
}

TEST("The longest names of players are shown whole before a live fight and on a yard's podium") {
    Fighter game({3});
    game.player.info.name = "一二三四五六七八";
    GetSeason(game.player, GYM) = {.score = 5000, .fights = 1};
    game.LogIn();
    for (const auto open : {&XwRealPvpWindow::Create, &XwPVPRoadMuseumWindow::Create}) {
        open();
        game.Settle();
        game.ExpectShown(game.player.info.name);
        for (const auto& label : Engine::FindAll<KitLabel>(false))
            if (label->GetText() == game.player.info.name) CHECK_EQ(label->GetLetterCount(), 8);
    }
}

TEST("On the next day, a yard still shows the score that the player had there") {
    const FakeClock tuesday(DateTime(2026, 3, 3, 12));
    Fighter game({5});
    for (int i = 0; i < 15; ++i) Score(game.player, GYM, true);
    const std::string score = std::to_string(GetSeason(game.player, GYM).score);
    FakeClock::Set(DateTime(2026, 3, 4, 9));
    game.Poll();
    XwPVPRoadMuseumWindow::Create();
    game.Settle();
    game.ExpectTextShown("PVP_NO_RANK");
    game.Tap("井台");
    game.ExpectShown(score);
    CHECK(!game.ShowsText("PVP_NO_RANK"));
}

TEST("Fifteen wins in a day make a player the first of any yard, however long its bots have played") {
    const FakeClock march(DateTime(2026, 3, 3, 12));
    Fighter game({5});
    const auto& lists = XwPVPRoadMuseumDataMgr::Instance->m_AllRankingDict;
    for (int day = 1; day < 8; ++day) {
        FakeClock::Set(DateTime(2026, 6, day, 12));
        game.Poll();
        for (int i = 0; i < 15; ++i) Score(game.player, GYM, true);
        const int yard = XwPVPRoadMuseumDataMgr::m_data->m_RoadMuseum.at(size_t(day) - 1).m_RoadMuseumId;
        HttpMgr::HttpCmdRequest(GymRankingsCS{.gymId = yard});
        game.Settle();
        const RankingsItem& first = lists.at(yard).itmes.at(0);
        CHECK(first.pinfo->id == game.player.info.id, first.gymScore);
    }
}

TEST("The player selected in a yard's ranking stays selected when the ranking is refreshed") {
    const FakeClock tuesday(DateTime(2026, 3, 3, 12));  // the bots in a ranking depend on the yard
    Fighter game({5});
    XwPVPRoadMuseumWindow::Create();
    game.Settle();
    game.TapText("ARENA_RANKING");
    game.Tap("钓自己");
    // the yard's own window asks for the list every minute
    game.Wait(61);
    game.Settle();
    CHECK_EQ(game.Text("Chosen/Text"), "钓自己");
    game.Tap("厨房门");
    CHECK_EQ(game.Text("Chosen/Text"), "风很大");
}

TEST("A yard's ranking stays as it was at the end of its day, and the next yard's begins anew") {
    const FakeClock tuesday(DateTime(2026, 3, 3, 12));
    Fighter game({5});
    Player& other = game.server.GetPlayer("阿禾");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    Score(other, GYM, true);
    const auto& lists = XwPVPRoadMuseumDataMgr::Instance->m_AllRankingDict;
    const auto list = [&](size_t weekday) {
        const int yard = XwPVPRoadMuseumDataMgr::m_data->m_RoadMuseum.at(weekday).m_RoadMuseumId;
        HttpMgr::HttpCmdRequest(GymRankingsCS{.gymId = yard});
        game.Settle();
        std::string rows;
        for (const RankingsItem& row : lists.at(yard).itmes)
            rows += row.pinfo->name + ' ' + std::to_string(row.gymScore) + ' ';
        return rows;
    };
    const std::string before = list(1);
    CHECK(before.find("阿禾") != before.npos);
    FakeClock::Set(DateTime(2026, 3, 4, 12));
    game.Poll();
    CHECK_EQ(list(1), before);
    CHECK(list(2).find("阿禾") == before.npos);
}

TEST("A yard requires its elements; ten live fights a day change the score, tasks count all") {
    const FakeClock monday(DateTime(2026, 3, 2, 12));  // its yard is for fire and normal creatures
    Fighter game({3, 5});
    XwPVPRoadMuseumWindow::Create();
    game.Settle();
    game.TapText("ROAD_MUSEUM_JOIN");
    game.TapText("PVP_SEARCH");
    game.ExpectTextShown("YARD_WRONG_TEAM");
    game.TapText("PVP_TEAM");
    game.ExpectTextShown("LINE_UP_NOBODY_FITS");
    Keys::Press("Escape");
    game.Settle();
    CHECK_EQ(game.player.GetTeam(TeamType::E_TYPE_ROAD_MUSEUM_PVP).size(), 3u);  // the line-up is kept for other days
    for (int i = 0; i < 12; ++i) Score(game.player, REAL, true);
    CHECK_EQ(GetSeason(game.player, REAL).fights, 10);
    CHECK_EQ(CountDone(game.player, TaskKind::LIVE_FIGHT), 12);
    game.Open("XwEnterWinPVP");
    game.ExpectShown(Text("REAL_PVP_SURPLUS_TIMES_EX", 0));  // no more fights count, but more are possible
}

TEST("Bots, too, only bring creatures that the yard admits") {
    Game game;
    for (int day = 2; day < 9; ++day) {  // from Monday on
        const FakeClock noon(DateTime(2026, 3, day, 12));
        const XwLocalRoadMuseum& yard = XwPVPRoadMuseumDataMgr::m_data->m_RoadMuseum.at(size_t(day - 2));
        for (const Bot& bot : Bots())
            for (const int level : {22, 70})
                for (const Card& card : DescribeSide(game.server, bot.id, GYM, level, 6).defCards)
                    CHECK(XwEnterGameUI::HasOneOf(card, yard.m_Element), yard.m_RoadMuseumName + " " + bot.name);
    }
}

TEST("In a yard, a team of one strong and two weak creatures doesn't meet a stronger one") {
    const FakeClock wednesday(DateTime(2026, 3, 4, 12));  // its yard is for grass creatures
    Fighter game({5}, 60);
    auto& cards = game.player.cards;
    for (const size_t young : {1, 2}) {
        cards[young].cardId = cards[0].cardId;
        cards[young].level = 20;
    }
    game.LogIn();
    XwPVPRoadMuseumWindow::Create();
    game.Settle();
    game.TapText("ROAD_MUSEUM_JOIN");
    game.TapText("PVP_SEARCH");
    game.Poll();
    game.WaitFor([&] { return Fighter::InBattle(); });
    const auto getPower = [](const auto& team) {
        int sum = 0;
        for (const auto& card : team) sum += GetPower(*card);
        return sum;
    };
    const auto& fight = XwBattleDataMgr::m_currInstanceInfo;
    const int own = getPower(fight.m_playerCardList), other = getPower(fight.m_enemyList);
    CHECK(other > 0 && other <= own, other, own);
}

TEST("Searching for an opponent in a yard ends at midnight: the next yard admits others") {
    const FakeClock wednesday(DateTime(2026, 3, 4, 23, 59));  // its yard is for grass creatures
    Fighter game({5});
    game.player.formations[0].info = std::to_string(game.player.cards[0].id) + ",0,0,0,0,0";
    game.LogIn();
    XwPVPRoadMuseumWindow::Create();
    game.Settle();
    game.TapText("ROAD_MUSEUM_JOIN");
    game.TapText("PVP_REWARDS");
    game.ExpectShown("头名");
    game.TapAt("CloseButton");
    Player& other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    other.lastRequest = Clock::UnixMs();  // online, so the server waits for this player before it takes a bot
    game.TapText("PVP_SEARCH");
    FakeClock::Set(DateTime(2026, 3, 5, 0, 1));
    game.Poll();
    game.ExpectTextShown("MATCH_FAILED");
}

TEST("At midnight, all pvp windows show the full number of daily fights again") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 59));
    Fighter game({6}, 60);
    game.skipsSyncCheck = true;
    game.player.Get<World>().isAway = false;
    game.LogIn();
    game.Wait(3);
    constexpr struct {
        PvpKind kind;
        const char* text;
        void (*open)();
    } HALLS[] = {{REAL, "REAL_PVP_SURPLUS_TIMES_EX", [] { XwRealPvpWindow::Create(); }},
                 {ROYAL, "PVP_LEFT_TODAY", [] { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_ROYAL); }},
                 {PEAK, "PVP_LEFT_TODAY", [] { XwPeakPvpWindow::CreatWindow(); }},
                 {TEAM, "PVP_LEFT_TODAY", [] { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_TEAM_PVP); }},
                 {ARENA, "ARENA_LEFT_TODAY", [] { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_DZZX); }}};
    int day = 4;
    for (const auto& hall : HALLS) {
        Score(game.player, hall.kind, true);
        hall.open();
        game.Settle();
        game.ExpectShown(Text(hall.text, PvpSeasons::FIGHTS_PER_DAY - 1, PvpSeasons::FIGHTS_PER_DAY));
        FakeClock::Set(DateTime(2026, 3, day++, 0, 1));
        game.Poll();
        game.ExpectShown(Text(hall.text, PvpSeasons::FIGHTS_PER_DAY, PvpSeasons::FIGHTS_PER_DAY));
    }
}

TEST("A fight of everybody against everybody changes the score and leads back to its window") {
    Fighter game({6}, 38);
    game.Open("XwRoyalMatch");
    game.TapText("PVP_SEARCH");
    game.Poll();
    game.WaitFor([] { return XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking(); });
    {  // late replies that belong to other kinds of fights are ignored
        TestLog log;
        game.player.Push(endAllianceFightSC{});
        game.player.Push(CatchPetSC{.catchRs = false});
        game.Poll();
        CHECK_EQ(log.Errors(), 0);
    }
    game.Wait(1.2f);  // the bar slides in
    game.TapText("BATTLE_RUN");
    game.ExpectTextShown("BATTLE_GIVE_UP_ASK");
    game.TapText("CANCEL");
    game.TapAt("skillBtn00");
    game.TapAt("SelectTarget/Creature");
    CHECK(!XwRoyalPvpEntityMgr::m_self->IsAsking());
    game.Wait(1.2f);  // and slides out
    game.TapText("BATTLE_RUN");
    game.ExpectTextShown("BATTLE_GIVE_UP_ASK");
    game.TapText("CANCEL");
    game.WaitFor([] { return XwRoyalPvpEntityMgr::m_self->IsAsking(); });
    game.Wait(1.2f);
    game.TapText("BATTLE_PET");
    game.TapText("BATTLE_RUN");
    game.FightUntil([&] {
        CHECK(!game.ShowsText("AUTO_BATTLE_CANT_USE"));  // the player doesn't press anything
        return GetSeason(game.player, ROYAL).fights == 1;
    });
    game.WaitFor([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    CHECK(!game.ShowsText("BATTLE_GIVE_UP_ASK"));
    BreakFightConnection(game);
    game.Wait(1);
    const PVPBattleResult2 result{
        .battleType = ROYAL,
        .items = {{.playerId = game.player.info.id, .gainScore = 10}, {.gainScore = 30, .result = 1}}};
    Replies::Dispatch({.msgType = PVPBattleResult2::MESSAGE, .msg = rec::Encode(result)});  // as some other servers do
    CHECK(game.Shows("第2名") && !game.ShowsText("BATTLE_RS_LOSE"));  // gaining score isn't shown as a defeat
    game.TapText("BATTLE_RS_BACK");
    game.ExpectTextShown("ROYAL_TITLE");
    game.ExpectTextShown("PVP_SEARCH");
}

TEST("A team fight requires a teammate; only players who can join are marked as invited") {
    Fighter game({7});
    constexpr std::pair<const char*, int> OTHERS[] = {{"阿禾", 5}, {"石榴", 40}};
    for (const auto& [name, level] : OTHERS) {
        Player& other = game.server.GetPlayer(name);
        game.server.CreateAvatar(other, name, "VN2_Hero_Du");
        other.info.level = level;
        other.lastRequest = Clock::UnixMs();
    }
    game.server.CreateAvatar(game.server.GetPlayer("不在家"), "不在家", "VN2_Hero_Du");
    game.player.Get<World>().isAway = false;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_TEAM_PVP);
    game.Settle();
    game.TapText("PVP_SEARCH");
    game.ExpectTextShown("TEAM_PVP_NO_MATE");
    game.TapText("TEAM_PVP_INVITE");
    CHECK(!game.Shows("不在家"));
    const auto rows = game.Find("InviteFriendItem(Clone)");
    const auto shows = [](const Ref<Object>& row, const std::string& text) {
        return std::ranges::count(row->GetAllBelow<KitLabel>(), text,
                                  [](const auto& label) { return label->GetText(); });
    };
    for (const auto& [name, level] : OTHERS)
        for (const auto& row : rows)
            if (shows(row, name)) {
                KitBox::On(row->GetBelow<KitButton>()->GetObject()).Click();
                game.Settle();
            }
    for (const auto& row : rows) CHECK_EQ(shows(row, Text("TEAM_PVP_INVITED")), shows(row, OTHERS[1].first));
}

TEST("Both kinds of fights of four show their own score, also if one opens above the other") {
    Fighter game({6});
    Score(game.player, LAST_STANDING, true);
    SendScore(game.server, game.player, LAST_STANDING);
    game.Open("XwRoyalMatch");
    game.ExpectShown("1000");
    CHECK(!game.Shows("1020"));
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_XZDD);  // opens above the other window
    game.Settle();
    game.ExpectTextShown("ROYAL_TITLE_SD");
    game.ExpectShown("1020");
}

TEST("A fight on the peak has up to three rounds, each with the next three creatures of both") {
    constexpr int PEAK_TEAM = 27, OTHERS_TEAM = 3;
    Fighter game({OTHERS_TEAM});
    game.skipsSyncCheck = true;
    std::string ids;
    game.player.cards.clear();
    for (int i = 0; i < 9; ++i) {  // the first three are weak, so that the opponent's first three survive
        game.player.cards.push_back(MakeCreature(game.server, SpeciesId(Named::LEAFWRAP + i % 3 * 10), i < 3 ? 8 : 40));
        ids += (i ? "," : "") + std::to_string(game.player.cards.back().id);
    }
    game.player.formations.push_back({.type = PEAK_TEAM, .info = ids});
    game.LogIn();
    game.Wait(3);
    game.Settle();
    XwPeakPvpWindow::CreatWindow();
    game.Settle();
    game.TapText("PVP_SEARCH");
    game.TapAt("slot_03");  // the line-up can't be changed during the search
    CHECK(!game.ShowsText("LINE_UP_DEFENDERS"));
    game.Poll();
    game.WaitFor([&] { return Fighter::InBattle(); });
    game.FightUntil([&] { return GetSeason(game.player, PEAK).fights == 1; });
}

TEST("Running away from a live fight loses it; from a fight of four, it also bans for a while") {
    Fighter game({3, 6});
    XwRealPvpWindow::Create();
    game.Settle();
    const auto runAway = [&] {
        game.TapText("PVP_SEARCH");
        game.Poll();
        game.WaitFor([&] { return Fighter::InBattle() && XwBattleEntityManager::m_self->m_isInSelectingSkill; });
        game.TapText("BATTLE_RUN");
        game.ExpectTextShown("BATTLE_GIVE_UP_ASK");
        game.TapText("CONFIRM");
        game.WaitFor([&] {
            game.Poll();
            return game.ShowsText("BATTLE_RS_BACK");
        });
    };
    runAway();
    game.ExpectShown(Text("BATTLE_RS_SCORE_CHANGE", 990, "-10"));
    CHECK_EQ(GetSeason(game.player, REAL).fights, 1);
    CHECK_EQ(GetSeason(game.player, REAL).wins, 0);
    CHECK(!game.ShowsText("BATTLE_RS_NOT_IN_TIME"));
    while (GetSeason(game.player, REAL).GetLeft()) Score(game.player, REAL, false);
    game.TapText("BATTLE_RS_BACK");
    game.WaitFor([&] { return !Fighter::InBattle(); });
    game.TapText("CONFIRM");  // the hint that further fights don't count today
    runAway();
    game.ExpectTextShown("BATTLE_RS_NOT_IN_TIME");
    game.TapText("BATTLE_RS_BACK");
    game.WaitFor([&] { return !Fighter::InBattle(); });

    game.player.Get<Runaway>().until = Clock::UnixMs() + 30'000;
    game.Open("XwRoyalMatch");
    game.TapText("PVP_SEARCH");
    game.ExpectShown(Text("ROYAL_ESCAPE_TIPS", 0, 0, 0, 30));
}
