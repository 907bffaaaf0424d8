// Two players in the valley for two, each with their own client.
// test_stopped.cpp runs these tests, too.
#include "BattleSim.h"
#include "Battles.h"
#include "Clock.h"
#include "Engine.h"
#include "FightKind.h"
#include "HttpMgr.h"
#include "Interruption.h"
#include "KitCamera.h"
#include "Messenger.h"
#include "NpcType.h"
#include "OpenUIStyle.h"
#include "SafariWin.h"
#include "SampleCreatures.h"
#include "Sound.h"
#include "Template.h"
#include "Travel.h"
#include "Trips.h"
#include "TwoPlayers.h"
#include "World.h"
#include "WorldMapWindow.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEvolutionWindow.h"
#include "XwCharacterWindow.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMgr.h"
#include "XwGetCharacterWindow.h"
#include "XwMainPlayerController.h"
#include "XwNpcControllerBase.h"
#include "XwOtherPlayerController.h"
#include "XwPhantomTowerWindow.h"
#include "XwPlayer.h"
#include "XwQuickRecoveryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwShowBoxReward.h"
#include "XwSkillActionReviewMgr.h"
#include "XwSoundMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTeamInfoPanel.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUserAccountUpgradeWindow.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "npc_tables.h"
#include "team_party.h"
#include "valley_for_two.h"

static bool StandsBeside(const Ref<XwPlayerControllerBase>& other) {
    const float away = other ? other->CheckTargetDistance(&XwMainPlayerController::m_self->GetObject()) : 0;
    return away > 0.9f && away < 3;
}
TEST("In the valley, both players stand side by side, and the teammate sees the captain walk on") {
    TwoPlayers two;
    two.her.Get<World>().visible = 0;  // she wants to see no strangers
    ArriveInValley(two);
    CHECK(StandsBeside(XwSceneMgr::Instance->GetTeamMeberById(two.her.info.id)));
    const SecondClient::Action look = [](Driver&, const std::string& captain) {
        return std::string(StandsBeside(XwSceneMgr::Instance->GetControllerById(PlayerId(std::stoi(captain))))
                               ? "beside"
                               : "not beside");
    };
    CHECK_EQ(two.other.Do(look, std::to_string(two.own.info.id)), "beside");

    // The captain has walked up to a boss. The teammate must see that, even while the captain reads a long dialogue.
    XwDupMgr::GetInstance()->GoTo(XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id);
    Play(two.game, 5);
    const World& told = two.own.Get<World>();
    const auto& me = *XwMainPlayerController::m_self;
    const int behind = std::abs(told.column - me.GetCurrCol()) + std::abs(told.row - me.GetCurrRow());
    CHECK(behind == 1 || (interrupt && behind == 0), behind);
}

TEST("In the valley, no way but its own exit parts the players, and windows whose buttons lead away stay open") {
    TwoPlayers two;
    CHECK(Hero().SeekNpc(XwSceneMgr::Instance->GetAllNpcSceneInfo().at(0)->GetNpcId(), true));  // as to a fight
    Hero().StopMove(XwMainPlayerController::CharacterState::IDLE);
    ArriveInValley(two);
    two.game.TapAt("CityTaskItem(Clone)/Go");
    two.game.ExpectTextShown("TEAM_STAYS_ON_MAP");
    two.game.TapAt("MiniMap/Panel/Back");
    CHECK(two.game.Visible("MiniMap/Panel/Back"));
    Hero().MoveToGuildWarTarget({}, Named::TOWN);
    const auto stays = [&](const char* button) {
        two.game.Settle();
        two.game.TapText(button);
        two.game.ExpectTextShown(button);
    };
    WorldMapWindow::Create(Named::TOWN);
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_AREA, Named::TOWN);  // as the page of a species does
    stays("MAP_GO_THERE");
    XwPhantomTowerWindow::Create();
    stays("TOWER_WALK");
    XwQuickRecoveryWindow::Create();
    stays("RETURN_TO_TOWN");
    SafariWin::Create();
    stays("SAFARI_ENTER");
    CHECK(!two.game.ShowsText("AMOUNT_ALL"));  // no ticket is sold
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_HOMELAND);
    stays("HOMELAND_GO");
    XwTeamInfoPanel::CreateWin();
    stays("TEAM_LEAVE");
    two.game.TapText("CANCEL");
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    two.other.Do([](Driver& hers) {
        hers.TapAt("CityTaskItem(Clone)/Go");
        hers.ExpectTextShown("TEAM_FOLLOWS_CAPTAIN");
        Play(hers, 3);
    });
    Play(two.game, 3);
    CHECK(XwDupMgr::IsIn() && StandsBeside(XwSceneMgr::Instance->GetTeamMeberById(two.her.info.id)));

    two.other.Do([](Driver& hers) {  // the captain is free to go once the teammate has left the team
        HttpMgr::HttpCmdRequest(TeamOverCS{});
        hers.Settle();
    });
    Play(two.game, 3);
    Travel::TransmitNearByTown();
    Play(two.game, 3);
    CHECK(!XwDupMgr::IsIn());
}

TEST("In the valley, both players play the same fight, and leave once both agree") {
    TwoPlayers two;
    // The teammate has no line-up for the valley.
    std::erase_if(two.her.formations.Own(), [](const Formation& team) { return team.type == 8; });
    GoToValley(two);
    FightTogether(two);
    const auto getState = [](Driver&, const std::string&) { return std::to_string(BattleSim::HashState()); };
    CHECK_EQ(two.other.Do(getState), getState(two.game, ""));

    two.game.TapText("BATTLE_RS_BACK");
    two.other.Do([](Driver& hers) {
        hers.TapText("BATTLE_RS_BACK");
        // This has no effect, as the captain hasn't proposed to leave.
        HttpMgr::HttpCmdRequest(DoubleZoneFinishConfirmCS{.confirm = true});
        hers.Settle();
    });
    Play(two.game, 8);
    CHECK(XwDupMgr::IsIn());
    two.game.TapText("DUNGEON_LEAVE");
    two.game.TapText("CONFIRM");
    two.other.Do([](Driver& hers) {
        Make("Windows/Tutorial_UI_Root");  // received items cover even this, and the question covers them
        XwShowBoxReward::CreatWindow({{.itemId = Named::GOLD, .itemCount = 30}});
        Play(hers, 8);
        hers.ExpectTextShown("DUNGEON_LEAVE_AS_MATE");
        hers.TapText("CONFIRM");
    });
    two.WaitUntil([&] { return !XwDupMgr::IsIn(); });
    CHECK_EQ(two.her.Get<World>().area, two.own.Get<World>().area);
    Play(two.game, 3);
    CHECK(!two.game.ShowsText("DUNGEON_LEAVE_AS_CAPTAIN") && !two.other.Shows(Text("DUNGEON_LEAVE_AS_MATE")));
}

TEST("A valley boss beaten by only one of two players is back until the other one leaves") {
    TwoPlayers two;
    const int boss = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id;
    const int withoutChest =
        FindRow(XwSceneDataMgr::GetAllLocalNpcInfo(), &XwLocalNpc::m_type, int(NpcType::NpcType_DupMonster))->m_id;
    two.own.Get<Valley>().beaten = {boss, withoutChest};
    ArriveInValley(two);
    const auto stands = [&] { return IsActive(XwSceneMgr::Instance->GetNpcController(boss)); };
    CHECK(stands() && XwDupMgr::IsOnlyForTeammate(withoutChest));
    XwDupMgr::GetInstance()->GoTo(boss);
    CHECK(two.game.Until([&] { return two.game.ShowsText("DUP_BOSS_WAITS_FOR_MATE"); }));
    two.game.TapText("TALK_LEAVE");
    two.other.Do([](Driver& hers) {
        HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{});
        hers.Settle();
    });
    Play(two.game, 5);
    CHECK(XwDupMgr::IsIn() && !stands());
}

TEST("A player whom the captain removes from the team for the valley is told so") {
    TwoPlayers two;
    CreateParty<Trip>(two.server, two.own.info.id).members.push_back({two.her.info.id});
    two.game.Poll();
    HttpMgr::HttpCmdRequest(TeamKickOffCS{.id = two.her.info.id});
    two.game.Settle();
    CHECK(XwTeamDataMgr::IsCaptain() && !two.game.ShowsText("TEAM_PVP_REPLACED"));
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("TEAM_PVP_REPLACED"));
        CHECK(!XwTeamDataMgr::IsInTeam());
    });
}

// Accepts a proposal that the captain has just withdrawn, before the teammate's client hears of that. While
// test_stopped.cpp interrupts the game it may have heard already, so the button may be gone.
static void AcceptWithdrawn(Driver& hers, const char* yes) {
    const auto fail = Driver::fail;
    if (interrupt) Driver::fail = [](const std::string&) {};
    hers.TapText(yes);
    Driver::fail = fail;
}
TEST("If the captain withdraws the proposal to go to the valley, accepting it has no effect") {
    TwoPlayers two;
    ProposeValley(two);
    two.game.TapText("TEAM_NOT_NOW");
    two.other.Do([](Driver& hers) {
        AcceptWithdrawn(hers, "TEAM_COMING");
        Play(hers, 5);
    });
    Play(two.game, 5);
    CHECK(!XwDupMgr::IsIn() && two.her.Get<World>().area != Named::VALLEY_FOR_TWO);
}

TEST("If the captain withdraws the proposal to leave the valley, accepting it has no effect") {
    TwoPlayers two;
    ArriveInValley(two);
    for (const bool hasHeard : {true, false}) {
        two.game.TapText("DUNGEON_LEAVE");
        two.game.TapText("CONFIRM");
        two.other.Do([](Driver& hers) {
            Play(hers, 3);
            hers.ExpectTextShown("DUNGEON_LEAVE_AS_MATE");
        });
        two.game.TapText("CANCEL");
        if (hasHeard) two.other.Do([](Driver& hers) { Play(hers, 3); });
        CHECK_EQ(two.other.Shows(Text("DUNGEON_LEAVE_AS_MATE")), !hasHeard);
    }
    two.other.Do([](Driver& hers) {
        AcceptWithdrawn(hers, "CONFIRM");
        Play(hers, 5);
    });
    Play(two.game, 5);
    CHECK(XwDupMgr::IsIn() && two.her.Get<World>().area == Named::VALLEY_FOR_TWO);
}

TEST("A teammate who leaves the valley right after arriving no longer follows the captain") {
    TwoPlayers two;
    ProposeValley(two);
    const std::string state = two.other.Do([](Driver& hers, const std::string&) {
        hers.TapText("TEAM_COMING");
        for (int i = 0; i < 100 && !XwDupMgr::IsIn(); ++i) {
            hers.Wait(0.1f);
            hers.Settle();
        }
        HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{});
        Play(hers, 5);
        return std::string(XwDupMgr::IsIn()                                 ? "there"
                           : XwMainPlayerController::m_self->IsTeamMember() ? "led"
                                                                            : "free");
    });
    CHECK_EQ(state, "free");
}

TEST("A player who waits for a teammate for the valley hears of applications in any window") {
    TwoPlayers two;
    HttpMgr::HttpCmdRequest(TeamCreateCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1});
    two.game.Settle();
    XwTeamInfoPanel::CreateWin();
    const SecondClient::Action apply = [](Driver& hers, const std::string& trip) {
        HttpMgr::HttpCmdRequest(TeamApplyCS{.id = std::stoi(trip)});
        hers.Settle();
        return std::string();
    };
    two.other.Do(apply, std::to_string(FindParty<Trip>(two.server, two.own.info.id)->id));
    two.game.WaitFor(Text("CHAT_CALLED", "石榴", "同行谷带上我？我在队伍的名单里等着。"));
}

TEST("If the captain starts a valley fight, a teammate in another fight ends that one and is paid") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
        Play(hers, 3);
    });
    StartBossFight(two, 0);
    FightTogether(two);
    CHECK_EQ(two.her.Get<Battles>().wins.size(), 1u);
}

TEST("If the captain starts a valley fight, a teammate who just won another is paid and comes along") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
        Play(hers, 3);
    });
    StartBossFight(two, 0);
    two.other.Do([](Driver& hers) {
        XwBattleDataMgr::GetKind().report(*XwBattleEntityManager::m_self, true);
        // Not all kinds of reports contain the used items, so a request for them follows.
        XwBattleDataMgr::UpdateUsingItem(Named::MULBERRY, 1);
        hers.Settle();
    });
    FightTogether(two);
    CHECK_EQ(two.her.Get<Battles>().wins.size(), 1u);
    CHECK_EQ(two.her.Get<Valley>().beaten.size(), 1u);
}

TEST("If the captain starts a valley fight, the teammate's preview of moves gives way to it") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        XwSkillActionReviewMgr::Open(*XwCharacterDataMgr::GetLocalCharacter(Named::BONFIRE_FOX));
        hers.ExpectTextShown("ACTION_HIT");
    });
    StartBossFight(two, 0);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        hers.ExpectTextShown("BATTLE_RUN");
        CHECK(!hers.ShowsText("ACTION_HIT"));
    });
    FightTogether(two);
}

TEST("If the captain starts a valley fight, an evolution that the teammate watches gives way to it") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        XwCharacterWindow::Create();
        const CardPtr young = XwTeamsData::GetPveTeamCardList().at(0);
        XwCharacterEvolutionWindow::Create(young, *young, young->cardId, 0);
        hers.Frames(5);
        CHECK(hers.Visible("EvolutionPanel(Clone)"));
    });
    StartBossFight(two, 0);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        hers.ExpectTextShown("BATTLE_RUN");
        CHECK(!hers.Visible("EvolutionPanel(Clone)"));
        XwCombatPowerUpdateWindow::Create(0, 1);  // the reply to an earlier request may arrive only now
        CHECK_EQ(hers.Count("CombatPowerUpdateWindow_UI Root(Clone)"), 0);
    });
    FightTogether(two);
}

TEST("If the captain starts a valley fight, the introduction of the teammate's new creature gives way to it") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        XwGetCharacterWindow::Create(SampleCreature(Named::BONFIRE_FOX, 9), "", {});
        Play(hers, 2);
        CHECK(hers.Visible("AcquirePetEffectPanel(Clone)"));
    });
    StartBossFight(two, 0);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        hers.ExpectTextShown("BATTLE_RUN");
        CHECK_EQ(hers.Count("AcquirePetEffectPanel(Clone)") + hers.Count("GetPetWindow_UI_Root(Clone)"), 0);
        XwSoundMgr::SetMusicMute(true);
        XwSoundMgr::StopSoundEffect();
        Sound::Step(1);                                   // both fade out
        CHECK_EQ(std::ranges::max(Sound::Step(1)), 0.f);  // the fanfare has ended, too
    });
    FightTogether(two);
}

TEST("If the captain starts a valley fight, the teammate's new level is announced again after it") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        --XwPlayer::Instance->m_announcedLv;
        XwUserAccountUpgradeWindow::Create();
        Play(hers, 1);
        hers.ExpectTextShown("LEVEL_UP_TITLE");
    });
    StartBossFight(two, 0);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        hers.ExpectTextShown("BATTLE_RUN");
        CHECK(!hers.ShowsText("LEVEL_UP_TITLE"));
    });
    FightTogether(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 1);
        hers.ExpectTextShown("LEVEL_UP_TITLE");
    });
}

TEST("If the captain starts a valley fight, a teammate who still reads the last result comes along") {
    TwoPlayers two;
    GoToValley(two);
    FightTogether(two);
    two.game.TapText("BATTLE_RS_BACK");
    Play(two.game, 1);
    StartBossFight(two, 1);
    two.other.Do([](Driver& hers) { Play(hers, 5); });
    FightTogether(two);
    CHECK_EQ(two.her.Get<Valley>().beaten.size(), 2u);
}

TEST("If the teammate leaves during a valley fight and the player wins, the boss counts as beaten") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        hers.TapText("DUNGEON_LEAVE");
        hers.ExpectTextShown("SINGLE_DUP_EXIT_TIP");
    });
    StartBossFight(two, 0);
    Play(two.game, 5);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        CHECK(!hers.ShowsText("SINGLE_DUP_EXIT_TIP"));  // closed, as the fight has its own button to leave
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        Play(hers, 5);
        HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{});
        hers.Settle();
    });
    // During the fight, the client hears that the teammate has left, and which bosses are beaten so far.
    two.game.Poll();
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
    two.game.TapText("BATTLE_RS_BACK");
    Play(two.game, 8);
    two.game.ExpectShown(Text("DUP_READY_KILL_BOSS", "1/3"));
}

TEST("When the captain starts a valley fight, the teammate is no longer asked whether to leave the team") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        XwTeamInfoPanel::CreateWin();
        hers.Settle();
        hers.TapText("TEAM_LEAVE");
        hers.ExpectTextShown("TEAM_LEAVE_VALLEY_ASK");
    });
    StartBossFight(two, 0);
    Play(two.game, 5);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        CHECK(XwBattleDataMgr::IsInBattleScene());
        CHECK(!hers.ShowsText("TEAM_LEAVE_VALLEY_ASK"));
    });
}

TEST("Two players who leave the valley at the same time see each other outside") {
    TwoPlayers two;
    GoToValley(two);
    const auto leave = [](Driver& game) {
        HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{});
        game.Settle();
    };
    Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        Play(hers, 5);
    });
    Play(two.game, 5);
    two.other.Do(leave);
    leave(two.game);
    two.other.Do([](Driver& hers) { Play(hers, 3); });
    Play(two.game, 5);
    const auto figure = XwSceneMgr::Instance->GetControllerById(two.her.info.id);
    CHECK(figure && std::abs(figure->GetCurrRow() - two.her.Get<World>().row) <= 1);
}

TEST("A teammate who leaves the valley later appears next to the player, even with a result open") {
    TwoPlayers two;
    for (Player* player : {&two.own, &two.her})
        for (const auto& boss : XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO))
            player->Get<Valley>().beaten.push_back(boss->m_id);
    ArriveInValley(two);
    two.game.TapText("DUNGEON_LEAVE");
    Play(two.game, 12);
    two.other.Do([](Driver& hers) { hers.TapText("DUNGEON_LEAVE"); });
    Play(two.game, 3);
    CHECK(!XwDupMgr::IsIn() && StandsBeside(XwSceneMgr::Instance->GetControllerById(two.her.info.id)));
}

TEST("A teammate who runs away leaves the valley fight to the other player, and isn't past the boss") {
    TwoPlayers two;
    two.other.Do([](Driver& hers) {  // the teammate can join from another area, too
        Travel::TransmitToArea(Named::SOFT_SLOPE);
        Play(hers, 5);
    });
    GoToValley(two);
    CHECK(XwSceneMgr::Instance->GetTeamMeberById(two.her.info.id)->GetPlayerInfo());  // has the teammate's appearance
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        Play(hers, 3);
        CHECK(XwDupMgr::IsIn());
    });
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
    two.game.TapText("BATTLE_RS_BACK");
    Play(two.game, 8);
    two.game.ExpectShown(Text("DUP_READY_KILL_BOSS", "0/3"));  // the boss still blocks the teammate's way

    // The captain may start another fight while the teammate is still in the last one.
    const auto meet = [&](size_t boss) {
        XwDupMgr::RequestBattle(XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(boss)->m_id, {});
        Play(two.game, 3);
    };
    meet(1);
    two.other.Do([](Driver& hers) { Play(hers, 5); });
    Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
    Play(two.game, 3);
    meet(2);
    FightTogether(two);

    two.other.Do([](Driver& hers) {  // the teammate leaves, so the captain needs no agreement any more
        hers.TapText("BATTLE_RS_BACK");
        HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{});
        Play(hers, 5);
    });
    two.game.TapText("BATTLE_RS_BACK");
    Play(two.game, 12);
    two.game.TapText("DUNGEON_LEAVE");
    two.game.ExpectTextShown("SINGLE_DUP_EXIT_TIP");
}

TEST("A player who beats the last valley boss without the teammate isn't told that all have been beaten") {
    TwoPlayers two;
    const auto bosses = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO);
    for (Player* player : {&two.own, &two.her}) player->Get<Valley>().beaten = {bosses.at(1)->m_id, bosses.at(2)->m_id};
    GoToValley(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        Play(hers, 3);
    });
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
    two.game.TapText("BATTLE_RS_BACK");
    for (int second = 0; second < 8; ++second) {
        Play(two.game, 1);
        CHECK(!two.game.ShowsText("DUP_BOSS_ALL_KILL_TIP"));
    }
    two.game.ExpectShown(Text("DUP_READY_KILL_BOSS", "2/3"));
}

TEST("If the teammate's client sends an unreadable decision in a valley fight, the player goes on alone") {
    TwoPlayers two;
    GoToValley(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        HttpMgr::HttpCmdRequest(DoubleZoneBroadcastCS{.battbleIndex = 2, .msg = "?"});
        hers.Settle();
    });
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
}

TEST("If the request to run away from a valley fight fails, the player is asked to try again") {
    TwoPlayers two;
    GoToValley(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        const std::string server = std::exchange(HttpMgr::m_staCmdUrl, "http://127.0.0.1:9/");
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        HttpMgr::m_staCmdUrl = server;
        hers.WaitFor(Text("PLEASE_TRY_AGAIN"));
    });
}

TEST("A teammate who restarts the game while changing the line-up doesn't keep the captain waiting") {
    SecondClient again;
    TwoPlayers two;
    GoToValley(two);
    FightTogether(two);
    two.game.TapText("BATTLE_RS_BACK");
    two.other.Do([](Driver& hers) {
        hers.TapText("BATTLE_RS_BACK");
        Play(hers, 8);
        hers.TapText("DUNGEON_LINE_UP");
    });
    two.WaitUntil([] { return XwDupMgr::GetChangeFormationState(); });
    const int64_t left = Clock::UnixMs();
    two.other.Kill();
    again.Join(two.game.server, "石榴");
    again.Do([](Driver& hers) { Play(hers, 5); });
    Play(two.game, 3);
    CHECK(!XwDupMgr::GetChangeFormationState());
    CHECK(two.her.Get<Valley>().since < left);  // both have the same starting time
}

static void DropOutOfValleyFight(bool isBackAtOnce) {
    SecondClient again;
    TwoPlayers two;
    GoToValley(two);
    two.other.Do([](Driver& hers) { Play(hers, 5); });
    Play(two.game, 5);
    // The map's own widgets are hidden.
    CHECK(!Engine::FindOne<XwDupMgr>()->GetObject().GetBelow<KitCamera>(true)->IsEnabled());
    two.other.Kill();
    const auto comeBack = [&] {
        again.Join(two.server, "石榴");
        again.Do([](Driver& hers) {
            Play(hers, 5);
            hers.ExpectShown(Text("DUP_READY_KILL_BOSS", "0/3"));
        });
    };
    if (isBackAtOnce) comeBack();
    else two.her.lastRequest -= 25'000;  // the last request was 25 s ago
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
    two.game.TapText("BATTLE_RS_BACK");
    if (!isBackAtOnce) comeBack();
    Play(two.game, 8);
    two.game.ExpectShown(Text("DUP_READY_KILL_BOSS", "0/3"));  // the boss still blocks the teammate's way
}
TEST("If a player disconnects from a valley fight, the other one goes on and ends it") { DropOutOfValleyFight(false); }
TEST("If a player restarts the game in a valley fight, the other one goes on and ends it") {
    DropOutOfValleyFight(true);
}
