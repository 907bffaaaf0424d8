// Replies that change the player's data, whatever window is open.
#include "Game.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "UnionDataLogic.h"
#include "XwChatPanel.h"
#include "XwSceneDataMgr.h"
#include "combat_platform.h"
#include "gold_month_card_stamina_purchases.h"
#include "guild_war.h"
#include "incense_lures.h"
#include "realtime_pvp_fight.h"

namespace {

void Ask(Game& game, int msgId = ProtocolId::E_GET_SETTING_PUSH_MSG_6005) {
    HttpMgr::HttpCmdWaitingRequest(ProtocolId(msgId), 0);
    game.Settle();
}

class ReplyWindow : public Component {
public:
    rec::List<int32_t> m_seen;
    void Created() override { OnReply(ProtocolId::E_INSCENSE_DIS_APPEAR_1468, &ReplyWindow::Look); }
    void Look() { m_seen = XwSceneDataMgr::UnCatchPetList; }
    XW_TEMPLATE(ReplyWindow, Component)
};
XW_COMPONENT(ReplyWindow)

}  // namespace

TEST("Stores handle a reply before windows do") {
    Game game;
    ReplyWindow& window = Object::Create("window").Add<ReplyWindow>();
    game.server.player.Push(DisappearSC{.petIds = {7, 8}});
    Ask(game);
    CHECK_EQ(window.m_seen, (rec::List<int32_t>{7, 8}));
}

TEST("A dialog reports purchases and fights that were broken off") {
    Game game;
    const auto push = [&](int id, const auto& record) {
        game.server.player.Push(id, record);
        Ask(game);
    };
    push(ProtocolId::E_RECHARGE_MONTHCARD_MSG_7105, BugMonthCardCS{.type = 3});
    CHECK(!game.ShowsText("CONFIRM"));
    push(ProtocolId::E_RECHARGE_MONTHCARD_MSG_7105, BugMonthCardCS{.type = 1});
    CHECK(game.ShowsText("CHARGING_MONTH_CARD_TIP_2"));
    push(ProtocolId::E_BATTLE_ERROR_EXIT_22008, FightError{.content = "the other one left"});
    CHECK(game.Shows("the other one left"));
}

TEST("Replies announce the start, the end and the rewards of the guild war") {
    static std::string s_heard;
    struct Listener {
        static void Ends(int) { s_heard += "ended "; }
        static void Left(int seconds) { s_heard += std::to_string(seconds) + " "; }
    };
    Game game;
    Messenger::AddListener(XwMacro::E_GULID_WAR_OPEN, &Listener::Ends);
    Messenger::AddListener(XwMacro::E_GULID_WAR_TIME, &Listener::Left);
    const auto ask = [&](const GuildWarPointInfoSC& war) {
        game.server.NextReply(war, ProtocolId::E_GULID_WAR_251110);
        game.server.NextReply(GetGuildWarRemainSC{.remain = 2, .infos = {{.canGetReward = 2}, {.canGetReward = 1}}},
                              ProtocolId::E_GULID_WAR_251111);
        Ask(game, ProtocolId::E_GULID_WAR_251110);
    };
    ask({.surplusTime = 60, .isOpen = 1});
    CHECK_EQ(std::exchange(s_heard, {}), "60 ");
    CHECK(UnionDataLogic::Instance->m_warFightsLeft == 2 && UnionDataLogic::Instance->m_isWarRed);
    ask({});
    CHECK_EQ(std::exchange(s_heard, {}), "ended 0 ");
    Messenger::Cleanup();
}

TEST("The ring's server is asked up to seven times whether it is ready, and then for the room") {
    constexpr int READY = ProtocolId::E_COMBATPLATFORM_SERVER_READY_3000001;
    Game game;
    const auto logIn = [&] {
        HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingLoginCS{});
        for (int i = 0; i < 10; ++i) {
            game.Settle();
            game.Wait(0.5f);
        }
        game.Settle();
    };
    for (int i = 0; i < 7; ++i) game.server.NextReply(PVPRingLoadSC{.isServerReady = false}, READY);
    logIn();
    CHECK_EQ(game.server.Count(READY), 7);

    XwChatPanel::Create()->m_JoinInfo.ringId = 5;
    game.server.NextReply(PVPRingLoadSC{.isServerReady = false}, READY);
    game.server.NextReply(PVPRingJoinSC{.rs = 1, .msg = "full"}, ProtocolId::E_COMBATPLATFORM_JOIN_PLATFORM_3000023);
    logIn();
    CHECK_EQ(game.server.Count(READY), 9);
    CHECK_EQ(game.server.Count(ProtocolId::E_COMBATPLATFORM_JOIN_PLATFORM_3000023), 1);
}
