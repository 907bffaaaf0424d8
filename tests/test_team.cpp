#include "Game.h"
#include "HttpMgr.h"
#include "SampleCreatures.h"
#include "World.h"
#include "XwChampionLoadMgr.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMgr.h"
#include "XwInstanceDataMgr.h"
#include "XwPvePrePareWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTeamInfoPanel.h"
#include "XwTeamLists.h"
#include "XwUIDataMgr.h"
#include "scene_npcs_creatures.h"
#include "team_dungeon.h"
#include "team_party.h"
#include "xwSendTaskMain.h"

namespace {

constexpr int VALLEY = 110600800, TOWN = 110600001, FOX = 170101073, NEIGHBOUR = 900004;

struct Fixture : Game {
    explicit Fixture(int area = TOWN, int level = 40) {
        server.player.info.level = level;
        for (int64_t id = 1; id <= 3; ++id) {
            server.player.cards.push_back(SampleCreature(FOX, 30));
            server.player.cards.back().id = id;
        }
        for (const int type : {1, 8}) server.player.formations.push_back({.type = type, .info = "1,2,3,0,0,0"});
        server.player.Get<World>() = {.area = area};
        LogIn();
        Wait(2);
    }
};

}  // namespace

TEST("A team is two: one asks, and they go when both want to") {
    Fixture game;
    CHECK(!XwTeamDataMgr::IsInTeam());
    XwMakeTeamWin::CreateWin();
    game.Settle();
    game.TapText("TEAM_CREATE");
    game.TapText("CONFIRM");
    CHECK(XwTeamDataMgr::IsInTeam());
    CHECK(XwTeamDataMgr::IsCaptain());
    CHECK(!XwTeamDataMgr::IsExist(NEIGHBOUR));

    HttpMgr::HttpCmdRequest(ProtocolId::E_TEAM_INVITE_SOME_ONE_251018, TeamInviteCS{.id = NEIGHBOUR});
    game.Settle();
    CHECK(XwTeamDataMgr::IsExist(NEIGHBOUR));
    HttpMgr::HttpCmdRequest(ProtocolId::E_TEAM_KICK_OFF_251022, TeamKickOffCS{.id = NEIGHBOUR});
    game.Settle();
    CHECK(XwTeamDataMgr::IsInTeam() && !XwTeamDataMgr::IsExist(NEIGHBOUR));
    HttpMgr::HttpCmdRequest(ProtocolId::E_TEAM_DISSOLVE_251023, TeamOverCS{});
    game.Settle();
    CHECK(!XwTeamDataMgr::IsInTeam());
}

TEST("The valley for two remembers who has made way, and pays each chest once") {
    Fixture game(VALLEY);
    CHECK(XwDupMgr::IsIn());
    const auto bosses = XwCreateTeamPanel::GetBosses(VALLEY);
    CHECK(!bosses.empty());
    if (bosses.empty()) return;
    const int boss = bosses[0]->m_id, gold = game.server.player.CountItem(Player::GOLD);
    const auto open = [&] {
        HttpMgr::HttpCmdRequest(ProtocolId::E_DUP_BoxReward_251056, DoubleZoneBoxRewardCS{.id = boss});
        game.Settle();
        return game.server.player.CountItem(Player::GOLD) - gold;
    };
    CHECK_EQ(open(), 0);
    HttpMgr::HttpCmdRequest(ProtocolId::E_DUP_BATTLE_251033, DoubleZoneChallengeCS{.id = boss, .diff = 1});
    game.Settle();
    HttpMgr::HttpCmdRequest(ProtocolId::E_DUP_BATTLE_FINISH_251034,
                            DoubleZoneChallengeFinishCS{.id = boss, .win = true});
    game.Settle();
    const int paid = open();
    CHECK(paid > 0);
    CHECK_EQ(open(), paid);
}

TEST("Masters who were beaten can be passed, for some strength") {
    Fixture game;
    const auto& people = XwSceneDataMgr::GetChapterNpcList(110600002);
    CHECK(!XwInstanceDataMgr::IsPassLevel(people.empty() ? 0 : people[0]->m_id));
    XwPvePrePareWindow::Create();
    game.Settle();
}

TEST("Creatures run errands, and bring something when their time is over") {
    Fixture game;
    xwSendTaskMain::CreatWindow();
    game.Settle();
    game.SeeText("SEND_TASK_GO");
    HttpMgr::HttpCmdRequest(ProtocolId::E_SEND_TASK_251145, startSendTaskCS{.sendTaskId = 1, .cardIdList = {2}});
    game.Settle();
    game.SeeText("SEND_TASK_RETURN");
    CHECK(XwUIDataMgr::GetIsSendTask(2) && !XwUIDataMgr::GetIsSendTask(1));
}

TEST("The champions' stairs want somebody who is awake") {
    XwChampionLoadMgr::cardList.clear();
    CHECK(!XwChampionLoadMgr::IsHavePetIn());
    auto card = std::make_shared<Card>(SampleCreature(FOX, 20));
    card->hp = 0;
    XwChampionLoadMgr::cardList = {card};
    CHECK(XwChampionLoadMgr::IsHavePetIn() && XwChampionLoadMgr::IsAllPetIsDeath());
    card->hp = 1;
    CHECK(!XwChampionLoadMgr::IsAllPetIsDeath());
    XwChampionLoadMgr::cardList.clear();
}
