// Fights of two against two: both players of a pair, each with their own client.
// test_stopped.cpp runs these tests, too.
#include "Clock.h"
#include "HttpMgr.h"
#include "Interruption.h"
#include "Messenger.h"
#include "Pvp.h"
#include "TcpLcMgr.h"
#include "Trips.h"
#include "TwoPlayers.h"
#include "XwBattleDataMgr.h"
#include "XwRoyalPvpEntityMgr.h"
#include "XwTeamLists.h"
#include "XwUITeamPvpWindow.h"
#include "live_fight_matching.h"
#include "two_player_team_pvp.h"

TEST("A pair stays together while the server's machine is suspended") {
    TwoPlayers two;
    MeetAsPair(two);
    Clock::Start(Clock::UtcNow().AddSeconds(60));
    Play(two.game, 3);
    two.game.ExpectShown(two.her.info.name);
    Clock::Release();
}

TEST("A refused invitation to a pair disappears, and players of a low level get none") {
    TwoPlayers two;
    XwUITeamPvpWindow::OpenWindowReq();
    two.game.Settle();
    for (const int level : {5, 45}) {
        two.her.info.level = level;
        HttpMgr::HttpCmdRequest(Team2PInviteCS{.id = two.her.info.id});
        two.game.Settle();
        CHECK_EQ(ListPairs(two.server, two.her.info.id).size(), level < 39 ? 0u : 1u);
    }
    two.own.lastRequest -= 25'000;
    CHECK(ListPairs(two.server, two.her.info.id).empty());  // invitations by offline players aren't listed either
    two.game.Poll();
    two.other.Do([](Driver& hers) {
        const auto look = [&] {
            XwBeInviteWin::CreateWin();
            hers.Settle();
            return hers.ShowsText("DOUBLE_BATTLE_TIP");
        };
        CHECK(look());
        hers.TapText("REFUSE");
        hers.TapAt("CloseButton");
        CHECK(!look());
    });
}

TEST("A line-up that is changed while the pair ends is still saved") {
    TwoPlayers two;
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("PVP_TEAM"); });
    two.game.TapAt("CloseButton");
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("TEAM_PVP_OVER"));
        hers.TapAt("LineUpCreature(Clone)");  // removes one creature
        hers.TapAt("CloseButton");
    });
    CHECK_EQ(two.her.GetTeam(TeamType::E_TYPE_TEAM_PVP).size(), 2u);
}

TEST("A player who is led away from the window for pairs has left the pair") {
    TwoPlayers two;
    MeetAsPair(two);
    Play(two.game, 3);
    CHECK(!two.game.ShowsText("TEAM_PVP_INVITE"));
    two.other.Do([](Driver& hers) {
        hers.TapText("PVP_RANKS");
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);  // as when the player is led to a source of ore
        hers.Settle();
    });
    Play(two.game, 3);
    two.game.ExpectTextShown("TEAM_PVP_INVITE");
}

TEST("The captain of a pair can send the teammate away, but not one who is ready") {
    TwoPlayers two;
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Play(two.game, 3);
    two.game.TapAt("SendAway");
    two.game.ExpectTextShown("TEAM_PVP_MATE_IS_READY");
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_NOT_READY"); });
    Play(two.game, 3);
    two.game.TapAt("SendAway");
    two.game.ExpectTextShown("TEAM_PVP_INVITE");
    two.other.Do([](Driver& hers) { hers.WaitFor(Text("TEAM_PVP_REPLACED")); });
}

TEST("A captain who closes the window for pairs just when the teammate arrives isn't brought back") {
    TwoPlayers two;
    MeetAsPair(two);
    two.game.TapAt("CloseButton");
    Play(two.game, 3);
    CHECK(!two.game.ShowsText("TEAM_PVP_TITLE"));
}

TEST("A pair searches for opponents together and fights side by side") {
    TwoPlayers two;
    // They were in the valley for two before, which must not matter.
    CreateParty<Trip>(two.server, two.own.info.id).members.push_back({two.her.info.id});
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    two.game.Wait(3);
    two.game.Settle();
    two.game.ExpectShown("石榴");
    two.game.TapText("PVP_SEARCH");
    FightTogether(two);
    CHECK_EQ(GetSeason(two.own, TEAM).fights, 1);
    CHECK_EQ(GetSeason(two.own, TEAM).wins, GetSeason(two.her, TEAM).wins);
}

// Makes the other player the captain of a pair. This player is ready.
static void JoinAsMate(TwoPlayers& two) {
    const SecondClient::Action invite = [](Driver& hers, const std::string& him) {
        XwUITeamPvpWindow::OpenWindowReq();
        hers.Settle();
        HttpMgr::HttpCmdRequest(Team2PInviteCS{.id = PlayerId(std::stoi(him))});
        hers.Settle();
        return std::string();
    };
    two.other.Do(invite, std::to_string(two.own.info.id));
    AcceptInvitation(two.game, "两个人打两个人，缺个伴，来吗？私语里点这句就来。");
    two.game.TapText("TEAM_PVP_READY");
}

TEST("A teammate who hears of the pair's fight before hearing of the search still joins it") {
    TwoPlayers two;
    JoinAsMate(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 3);
        hers.TapText("PVP_SEARCH");
    });
    std::erase_if(two.own.outbox, [](const auto& one) { return one.msgId == PVPRequestMultiMatchCS::MESSAGE; });
    const SecondClient::Action wait = [](Driver& hers, const std::string&) {
        Play(hers, 12);
        return std::string();
    };
    two.other.Begin(wait);
    CHECK(two.game.Until([] { return bool(XwRoyalPvpEntityMgr::m_self); }));
    two.other.End();
}

TEST("A teammate who hears of the search's end before its start can still leave the pair") {
    TwoPlayers two;
    JoinAsMate(two);
    Player& third = two.server.GetPlayer("third");  // while others are online, the search takes some seconds
    two.server.CreateAvatar(third, "穗子", "VN2_Hero_Du");
    third.lastRequest = Clock::UnixMs();
    two.other.Do([](Driver& hers) {
        Play(hers, 3);
        hers.TapText("PVP_SEARCH");
        hers.TapText("PVP_CANCEL");
    });
    CHECK(two.own.outbox.size() > 1);
    std::ranges::reverse(two.own.outbox);
    two.game.Poll();
    two.game.TapAt("CloseButton");
    CHECK(!two.game.ShowsText("TEAM_PVP_TITLE"));
}

TEST("If a teammate is no longer ready just when the captain searches, the search ends for both") {
    TwoPlayers two;
    JoinAsMate(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 3);
        hers.TapText("PVP_SEARCH");
    });
    two.game.TapText("TEAM_PVP_NOT_READY");  // this client hasn't heard of the search yet
    two.game.ExpectTextShown("TEAM_PVP_READY");
    two.other.Do([](Driver& hers) {
        Play(hers, 3);
        hers.ExpectTextShown("PVP_SEARCH");
    });
}

static void FightAsPair(TwoPlayers& two) {  // returns when both can choose their first moves
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Play(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    const auto begin = [](Driver& game, const std::string&) {
        return std::to_string(
            game.Until([] { return XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking(); }));
    };
    two.other.Begin(begin);
    CHECK_EQ(begin(two.game, ""), "1");
    CHECK_EQ(two.other.End(), "1");
}

TEST("A player who loses the connection in a pair's fight is told so and leaves the fight") {
    cutsFight = true;
    TwoPlayers two;
    FightAsPair(two);
    two.her.lastRequest -= 25'000;
    Play(two.game, 5);
    two.other.Do([](Driver& hers) { hers.WaitFor(Text("TEAM_PVP_OVER")); });
    two.game.server.CloseFightConnections();
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("SERVER_DISCONNECTED"));
        hers.TapText("CONFIRM");
        Play(hers, 3);
        CHECK(!XwRoyalPvpEntityMgr::m_self);
    });
}

TEST("A player who dropped out of a pair's fight can get ready for the next one meanwhile") {
    TwoPlayers two;
    FightAsPair(two);
    two.other.Do([](Driver& hers) {
        TcpLcMgr::CloseNetwork();
        hers.Wait(1);
        hers.Settle();
    });
    two.game.WaitFor(Text("OFFLINE_PLAYED_ON", "石榴"));
    two.other.Do([](Driver& hers) {
        HttpMgr::HttpCmdRequest(Team2PReadyCS{.ready = true});
        hers.Settle();
    });
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
    Play(two.game, 5);
    two.game.TapText("BATTLE_RS_BACK");
    Play(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    const bool hasFound = two.game.Visible("LockScreenWindow_UI Root(Clone)");  // the match may already have begun
    CHECK(hasFound || two.game.ShowsText("PVP_CANCEL"));
}

TEST("If one player of a pair restarts the game, the other one no longer searches") {
    SecondClient again;
    TwoPlayers two;
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Play(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    two.game.ExpectTextShown("PVP_CANCEL");
    two.other.Kill();
    again.Join(two.game.server, "石榴");
    Play(two.game, 3);
    CHECK(!two.game.ShowsText("PVP_CANCEL"));
}

TEST("If one player of a pair restarts the game just before a fight, the other fights alone") {
    SecondClient again;
    TwoPlayers two;
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Play(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    CHECK(two.game.Until([&] { return two.game.Visible("LockScreenWindow_UI Root(Clone)"); }));  // shows the opponents
    two.other.Kill();
    again.Join(two.server, "石榴");
    PassTimeInFight(two.game, 20);
    CHECK(two.game.Until([] { return XwBattleDataMgr::now.m_staBattleStarted; }));
    Clock::Release();
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
    Play(two.game, 5);
    two.game.TapText("BATTLE_RS_BACK");
    two.game.ExpectShown(std::to_string(GetSeason(two.own, TEAM).score));
}
