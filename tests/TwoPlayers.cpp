#include "TwoPlayers.h"

#include "Clock.h"
#include "Drops.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "TcpLcMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMgr.h"
#include "XwFriendFightWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwRoyalPvpEntityMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTeamInfoPanel.h"
#include "XwUITeamPvpWindow.h"
#include "named_places.h"
#include "team_party.h"
#include "two_player_team_pvp.h"

Player& TwoPlayers::Begin() {
    GiveTeam(server, server.player, 45);
    GetDice(server).Seed(3);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    Player& player = other.Join(server, "石榴");
    other.Do([](Driver& hers) {
        hers.Wait(3);
        hers.Settle();
    });
    return player;
}
bool TwoPlayers::WaitUntil(const std::function<bool()>& holds) {
    for (int i = 0; i < 60 && !holds(); ++i) {
        game.Wait(0.5f);
        game.Settle();
        other.Do([](Driver& hers) {
            hers.Wait(0.5f);
            hers.Settle();
        });
    }
    CHECK(holds());
    return holds();
}

void Play(Driver& game, float seconds) {
    for (float lived = 0; lived < seconds; lived += 0.5f) {
        game.Wait(0.5f);
        game.Settle();
    }
}

// ---- Ways to meet

void AcceptInvitation(Driver& hers, const std::string& line) {
    Play(hers, 8);
    hers.TapAt("TmInviteBtn");
    hers.Tap(line);
}

void Invite(TwoPlayers& two) {
    XwInteractionDataMgr::SendFriendFightMessage(two.her.info.id);
    two.game.Settle();
    two.game.ExpectTextShown("FIGHT_CALLING");
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("FIGHT_CALLED", "阿麦"));
        hers.TapAt("TmInviteBtn");  // leads to the invitation
        hers.ExpectShown("阿麦");
    });
}
void MeetToFight(TwoPlayers& two) {
    Invite(two);
    two.other.Do([](Driver& hers) { hers.TapText("FIGHT_COME"); });
    two.WaitUntil([&] { return two.game.ShowsText("TEAM_PVP_READY"); });
}

void MeetInRing(TwoPlayers& two) {
    XwFriendFightWindow::CtrateRingWindow();
    two.game.Settle();
    two.game.TapText("RING_CREATE");
    two.game.Type("RoomName", "树下");
    two.game.Type("RoomCode", "麦子");
    two.game.TapText("CONFIRM");
    two.game.ExpectTextShown("PVP_NOBODY_YET");
    two.other.Do([](Driver& hers) {
        XwFriendFightWindow::CtrateRingWindow();
        hers.Settle();
        hers.ExpectShown("树下");
        hers.TapText("RING_ENTER");
        hers.Type("Words", "麦子");
        hers.TapText("CONFIRM");
        hers.ExpectShown("阿麦");
    });
}

void MeetAsPair(TwoPlayers& two) {
    XwUITeamPvpWindow::OpenWindowReq();
    two.game.Settle();
    HttpMgr::HttpCmdRequest(Team2PInviteCS{.id = two.her.info.id});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        AcceptInvitation(hers, "两个人打两个人，缺个伴，来吗？私语里点这句就来。");
        hers.ExpectTextShown("TEAM_PVP_READY");
    });
}

void ProposeValley(TwoPlayers& two) {
    HttpMgr::HttpCmdRequest(TeamCreateCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1});
    two.game.Settle();
    HttpMgr::HttpCmdRequest(TeamInviteCS{.id = two.her.info.id});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        AcceptInvitation(hers, "去同行谷，缺个伴，来吗？私语里点这句就来。");
        hers.TapText("TEAM_ADVEN_BEGIN");
    });
    two.WaitUntil([&] { return XwTeamDataMgr::IsReady(); });
    XwTeamInfoPanel::CreateWin();
    two.game.Settle();
    two.game.TapText("TEAM_BEGIN_ADVENTURE");
    two.game.TapText("DUP_BTN_ENTER");
    two.other.Do([](Driver& hers) { Play(hers, 3); });
}
void ArriveInValley(TwoPlayers& two) {
    ProposeValley(two);
    two.other.Do([](Driver& hers) {
        hers.TapText("TEAM_COMING");
        Play(hers, 5);
    });
    two.WaitUntil([&] { return XwDupMgr::IsIn(); });
    Play(two.game, 5);
    two.other.Do([](Driver& hers) { Play(hers, 3); });
}
void StartBossFight(TwoPlayers& two, size_t boss) {
    XwDupMgr::RequestBattle(XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(boss)->m_id, {});
    two.game.Settle();
}
void GoToValley(TwoPlayers& two) {
    ArriveInValley(two);
    StartBossFight(two, 0);
}

// ---- Live fights

void PassTimeInFight(Driver& game, int seconds) {
    constexpr int HEARTBEAT = 3;
    for (int passed = 0; passed < seconds; passed += HEARTBEAT) {
        Clock::Start(Clock::UtcNow().AddSeconds(HEARTBEAT));
        TcpLcMgr::SendCmdWaitingRequest(PVPHeartBeatCS{});
        game.Frames();
    }
}

constexpr float MAX_FIGHT = 1000;  // seconds of game time; a fight on the peak takes some 400

std::string FightOn(Driver& game, const std::string& state) {
    if (state == FOUGHT) return state;
    game.Wait(STEP);
    game.Settle();
    const bool isIn = XwBattleEntityManager::m_self || XwRoyalPvpEntityMgr::m_self;
    XwBattleDataMgr::m_staIsAutoPlay = true;
    if ((XwBattleEntityManager::m_self && XwBattleEntityManager::m_self->m_isInSelectingSkill) ||
        (XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking()))
        Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
    CHECK(!game.ShowsText("BATTLE_STANDS_STILL"));  // the game itself has closed a fight in which nothing happened
    if (!isIn) return state == NOT_BEGUN ? NOT_BEGUN : FOUGHT;
    return game.ShowsText("BATTLE_RS_BACK") ? FOUGHT : FIGHTING;
}

std::string FightToTheEnd(Driver& game, const std::string&) {
    std::string state = NOT_BEGUN;
    for (float passed = 0; passed < MAX_FIGHT && state != FOUGHT; passed += STEP) state = FightOn(game, state);
    return state;
}

void FightTogether(TwoPlayers& two) {
    std::string own = NOT_BEGUN, hers = NOT_BEGUN;
    for (float passed = 0; passed < MAX_FIGHT && (own != FOUGHT || hers != FOUGHT); passed += STEP) {
        two.other.Begin(&FightOn, hers);
        own = FightOn(two.game, own);
        hers = two.other.End();
    }
    CHECK_EQ(own, FOUGHT);
    CHECK_EQ(hers, FOUGHT);
}
