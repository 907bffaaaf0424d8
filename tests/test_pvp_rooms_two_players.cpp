// Friendly fights and the rooms of the rings, with two players who each have their own client.
// test_stopped.cpp runs these tests, too.
#include "Clock.h"
#include "CombatPlatformChat.h"
#include "CombatPlatformWindow.h"
#include "Engine.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "OnReply.h"
#include "Pvp.h"
#include "TwoPlayers.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwChatPanel.h"
#include "XwInteractionDataMgr.h"
#include "XwRealPvpWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTeamsData.h"
#include "XwUICharacterBaseSlot.h"
#include "combat_platform.h"
#include "live_fight_matching.h"
#include "named_people.h"

// Reduces the other player's line-up to one creature.
static void LineUpOneCreature(Driver& hers) {
    const std::string first = std::to_string(XwTeamsData::GetRealPvpTeamCardList().at(0)->id);
    HttpMgr::HttpCmdRequest(UpdateFormationCS{.formations = {{TeamType::E_TYPE_REAL_PVP, first + ",0,0,0,0,0"}}});
    Play(hers, 3);
}
static void CheckOneCreatureShown(TwoPlayers& two) {
    CHECK(two.game.Until([] {
        const auto slots = Engine::FindOne<XwRealPvpWindow>()->GetObject().GetAllBelow<XwUICharacterBaseSlot>();
        return std::ranges::count_if(slots, [](const auto& slot) { return bool(slot->GetCardInfo()); }) == 3 + 1;
    }));
}
static void GetReadyWithOneCreature(TwoPlayers& two) {
    two.other.Do(&LineUpOneCreature);
    CheckOneCreatureShown(two);  // has to be visible before either player is ready
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    two.game.TapText("TEAM_PVP_READY");
}

TEST("An invitation to a friendly fight can be withdrawn, refused or accepted") {
    TwoPlayers two;
    const SecondClient::Action close = [](Driver& hers, const std::string&) {
        Play(hers, 3);
        hers.TapAt("CloseButton");
        return std::string(hers.Visible("TmInviteBtn") ? "still calls" : "");
    };
    Invite(two);
    two.game.TapText("PVP_CANCEL");
    CHECK(!XwInteractionDataMgr::GetIsRequest());  // the player can invite others again
    CHECK_EQ(two.other.Do(close), "");
    Invite(two);
    two.other.Do([](Driver& hers) { hers.TapText("REFUSE"); });
    two.WaitUntil([&] { return two.game.ShowsText("INVITE_REFUSE_TIPS"); });
    two.game.Wait(5);
    CHECK_EQ(two.other.Do(close), "");
    MeetToFight(two);
    GetReadyWithOneCreature(two);
    FightTogether(two);
    CHECK_EQ(GetSeason(two.own, REAL).fights + GetSeason(two.her, REAL).fights, 0);
}

TEST("An invitation to a friendly fight is still open when the other player's present fight is over") {
    TwoPlayers two;
    two.other.Do([](Driver& hers) {
        CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
        Play(hers, 3);
    });
    XwInteractionDataMgr::SendFriendFightMessage(two.her.info.id);
    constexpr int LONG_FIGHT = 150;  // seconds
    for (int passed = 0; passed < LONG_FIGHT; passed += 10) {
        Play(two.game, 10);
        two.other.Do([](Driver& hers) { Play(hers, 10); });
    }
    two.other.Do([](Driver& hers) {
        FightToTheEnd(hers, "");
        hers.TapText("BATTLE_RS_BACK");
        Play(hers, 5);
        hers.TapAt("TmInviteBtn");
        hers.TapText("FIGHT_COME");
    });
    two.WaitUntil([&] { return two.game.ShowsText("TEAM_PVP_READY"); });
}

TEST("The result of a friendly fight tells that the opponent has left") {
    TwoPlayers two;
    MeetToFight(two);
    GetReadyWithOneCreature(two);
    two.WaitUntil([] { return XwBattleDataMgr::now.m_staBattleStarted; });
    two.other.Kill();
    CHECK(two.game.Until([&] { return two.game.ShowsText("BATTLE_RS_BACK"); }));
    two.game.ExpectTextShown("REAL_PVP_OP_QUIT");
}

TEST("Two players who invite each other to a friendly fight meet at once") {
    TwoPlayers two;
    XwInteractionDataMgr::SendFriendFightMessage(two.her.info.id);
    two.game.Settle();
    two.game.ExpectTextShown("FIGHT_CALLING");
    const SecondClient::Action ask = [](Driver& hers, const std::string& him) {
        XwInteractionDataMgr::SendFriendFightMessage(PlayerId(std::stoi(him)));
        Play(hers, 3);
        hers.ExpectTextShown("TEAM_PVP_READY");
        return std::to_string(XwInteractionDataMgr::GetIsRequest());  // 0: others can be invited later
    };
    CHECK_EQ(two.other.Do(ask, std::to_string(two.own.info.id)), "0");
    two.WaitUntil([&] { return two.game.ShowsText("TEAM_PVP_READY"); });
    CHECK(!two.game.ShowsText("FIGHT_CALLING"));
}

TEST("An invitation to a friendly fight that is withdrawn too late still brings both together") {
    TwoPlayers two;
    Invite(two);
    two.other.Do([](Driver& hers) { hers.TapText("FIGHT_COME"); });
    two.game.TapText("PVP_CANCEL");
    two.WaitUntil([&] { return two.game.ShowsText("TEAM_PVP_READY"); });
    two.other.Do([](Driver& hers) { hers.TapAt("CloseButton"); });
    two.WaitUntil([&] { return two.game.ShowsText("REAL_PVP_OP_QUIT"); });
}

TEST("If the inviting player is in another fight when the guest arrives, the guest is told") {
    TwoPlayers two;
    Invite(two);
    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
    Play(two.game, 3);
    two.other.Do([](Driver& hers) { hers.TapText("FIGHT_COME"); });
    Play(two.game, 3);
    CHECK(!two.game.ShowsText("TEAM_PVP_READY"));
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("REAL_PVP_OP_QUIT"));
        CHECK(!hers.ShowsText("TEAM_PVP_READY"));
    });
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
}

TEST("Another player finds a player's ring, and they can fight there several times") {
    TwoPlayers two;
    MeetInRing(two);
    for (int fight = 0; fight < 2; ++fight) {
        Play(two.game, 3);
        two.game.ExpectShown("石榴");
        GetReadyWithOneCreature(two);
        FightTogether(two);
        two.game.TapText("BATTLE_RS_BACK");
        two.other.Do([](Driver& hers) { hers.TapText("BATTLE_RS_BACK"); });
    }
}

namespace {
class CancelWhenFound : public Component {
    void Created() override { OnReply(&CancelWhenFound::OnFound); }
    void OnFound(const PVPMatchResultSC&) { Engine::FindOne<XwRealPvpWindow>()->OnClickCancelMatch(); }
    XW_TEMPLATE(CancelWhenFound, Component)
};
XW_COMPONENT(CancelWhenFound)
}  // namespace

TEST("Cancelling in a ring when the fight has just been found is too late: both fight") {
    TwoPlayers two;
    MeetInRing(two);
    Play(two.game, 3);
    Object::Create("thoughts").Add<CancelWhenFound>();
    GetReadyWithOneCreature(two);
    CHECK(two.game.Until([] { return bool(XwBattleEntityManager::m_self); }));
}

TEST("A guest who never gets ready is removed from the ring, and the owner keeps it") {
    TwoPlayers two;
    MeetInRing(two);
    two.game.TapText("TEAM_PVP_READY");
    for (int i = 0; i < 3; ++i) {
        Clock::Set(Clock::UtcNow().AddSeconds(16));
        two.other.Do([](Driver& hers) { Play(hers, 11); });
        Play(two.game, 11);
    }
    two.other.Do([](Driver& hers) { hers.ExpectTextShown("RING_TIME_OVER"); });
    two.game.ExpectTextShown("PVP_NOBODY_YET");
    CHECK(!two.game.ShowsText("RING_TIME_OVER"));
    Clock::Release();
}

TEST("A ring with a password gets no bot; an invited friend can enter, chat, and be removed") {
    TwoPlayers two;
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    two.game.Settle();
    two.game.TapText("RING_CREATE");
    two.game.Type("RoomName", "树下");
    two.game.Type("RoomCode", "麦子");
    two.game.TapText("CONFIRM");
    Play(two.game, 20);
    two.game.ExpectTextShown("PVP_NOBODY_YET");  // no bot comes either
    two.game.TapText("RING_SHARE");
    two.game.Type("Words", "石榴");
    two.game.TapText("CONFIRM");
    two.other.Do([](Driver& hers) {
        hers.Open("XwEnterWinPVP");  // this window leads to all rooms
        Play(hers, 3);
        XwChatPanel::Create();
        hers.Settle();
        hers.TapText("CHAT_PRIVATE");
        hers.Tap("「树下」空着，来两下？");
        Play(hers, 3);
        hers.ExpectShown("阿麦");
        HttpMgr::HttpCmdRequest(PVPRingTalkCS{.content = "开打吧", .type = CombatPlatformChat::E_Private});
        hers.Settle();
    });
    two.WaitUntil([&] { return two.game.Shows(Text("CHAT_CALLED", "石榴", "开打吧")); });
    two.game.TapText("RING_CHAT");
    two.game.TapText("RING_CHAT_ROOM");
    two.game.ExpectShown("石榴: 开打吧");
    Keys::Press("Escape");
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    HttpMgr::HttpCmdRequest(PVPRingModifyCS{.name = "树下", .password = "麦子", .petsNumLimit = 1});
    two.game.Settle();
    two.other.Do([](Driver& hers) { CHECK(hers.Until([&] { return hers.ShowsText("RING_OTHER_RULES"); })); });
    two.game.TapText("RING_KICK");
    two.WaitUntil([&] { return two.game.ShowsText("RING_GUEST_SENT"); });
    two.other.Do([](Driver& hers) { CHECK(hers.Until([&] { return hers.ShowsText("RING_SHOWN_OUT"); })); });
}

static void MeetInHall(TwoPlayers& two) {
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    two.game.Settle();
    two.game.TapText("RING_CREATE");
    two.game.Type("RoomName", "树下");
    two.game.TapText("CONFIRM");
    two.other.Do([](Driver& hers) {
        CombatPlatformWindow::CreateCombatPlatformHallWin();
        hers.Settle();
        hers.Tap("树下");
        hers.ExpectShown("阿麦");
    });
}

// Checks that the other player, who was away for too long, sees the text `told` when they are back.
static void CheckMessageAfterAbsence(void (*meet)(TwoPlayers&), const char* told) {
    TwoPlayers two;
    meet(two);
    two.her.lastRequest -= 25'000;
    Play(two.game, 11);
    const SecondClient::Action look = [](Driver& hers, const std::string& told) {
        return std::to_string(hers.Until([&] { return hers.ShowsText(told); }));
    };
    CHECK_EQ(two.other.Do(look, told), "1");
}

TEST("A player who was away for too long is told that the pair has ended") {
    CheckMessageAfterAbsence(&MeetAsPair, "TEAM_PVP_OVER");
}
TEST("A player who was away for too long is told that they are out of the ring") {
    CheckMessageAfterAbsence(&MeetInRing, "RING_TIME_OVER");
}
TEST("A player who was away for too long is told that they are out of the room in the hall") {
    CheckMessageAfterAbsence(&MeetInHall, "COMBATPLATFORM_SESSIONOUT");
}
TEST("A player who was away for too long is told that the friendly fight is off") {
    CheckMessageAfterAbsence(&MeetToFight, "REAL_PVP_OP_QUIT");
}
