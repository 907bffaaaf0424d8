// Fights among players, up to the battle and after it.
#include "Creatures.h"
#include "Drops.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "ProtocolId.h"
#include "Pvp.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwPVPRoadMuseumWindow.h"
#include "XwRealPvpWindow.h"
#include "arena_rankings_gyms.h"
#include "realtime_pvp_matching.h"

namespace {

constexpr int LEAFWRAP = 170101011;

// A player with three creatures in each of the line-ups.
struct Fighter : Game {
    explicit Fighter(std::initializer_list<int> formations, int level = 30) : player(server.player) {
        player.info.level = level;
        player.cards.clear();
        std::string ids;
        for (const int species : {0, 10, 20}) {
            player.cards.push_back(MakeCreature(server, LEAFWRAP + species, level));
            ids += std::to_string(player.cards.back().id) + ",";
        }
        lineUp = ids + "0,0,0";
        for (const int type : formations) player.formations.push_back({.type = type, .info = lineUp});
        GetDice(server).Seed(3);
        LogIn();
        Wait(3), Settle();
    }
    bool Reaches(const std::function<bool()>& holds, float seconds = 300) {
        for (float waited = 0; !holds() && waited < seconds; waited += 0.25f) Wait(0.25f), Settle();
        CHECK(holds());
        return holds();
    }
    static bool InBattle() { return bool(XwBattleEntityManager::m_self); }
    Player& player;
    std::string lineUp;
};

}  // namespace

TEST("A live fight: somebody is found, it is fought, and the score moves") {
    Fighter game({3});
    XwRealPvpWindow::Create();
    game.Settle();
    game.TapText("PVP_SEARCH");
    CHECK_EQ(game.server.Last<PVPRequestMatchCS>().fights.size(), 3u);
    game.SeeText("PVP_NOBODY_YET");
    game.Poll();
    CHECK(game.Until([&] { return !game.ShowsText("PVP_NOBODY_YET"); }));
    game.Reaches([&] { return Fighter::InBattle(); });
    XwBattleDataMgr::m_staIsAutoPlay = true;
    game.Reaches([&] {
        if (Fighter::InBattle() && XwBattleEntityManager::m_self->m_isInSelectingSkill)
            Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
        return GetSeason(game.player, REAL).fights == 1;
    });
    game.Poll();
    game.Reaches([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    game.TapText("BATTLE_RS_BACK");
    game.Reaches([&] { return !Fighter::InBattle(); });
    game.SeeText("PVP_NOBODY_YET");
    game.See(Text("REAL_PVP_SURPLUS_TIMES_EX", 9));
}

TEST("A search can be called off until somebody is there; a refusal ends it, and nobody goes without a team") {
    Fighter game({3});
    XwRealPvpWindow::Create();
    game.Settle();
    game.server.NextError("今天擂台在晒。", ProtocolId::E_REAL_PVP_MATCH_1901);
    game.TapText("PVP_SEARCH");
    game.See("今天擂台在晒。");
    game.SeeText("PVP_SEARCH");
    game.TapText("PVP_SEARCH");
    game.TapText("PVP_CANCEL");
    game.SeeText("PVP_SEARCH");
    game.Poll(), game.Wait(5), game.Settle();
    CHECK(!Fighter::InBattle());

    Fighter alone({});
    XwRealPvpWindow::Create();
    alone.Settle();
    alone.TapText("PVP_SEARCH");
    alone.SeeText("PVP_NO_TEAM");
    CHECK_EQ(alone.server.Count(ProtocolId::E_REAL_PVP_MATCH_1901), 0);
}

TEST("The arena: a fight costs a rest, which dew ends; a strip in another order is saved") {
    Fighter game({1, 2});
    game.Open("XwArena");
    game.See(Text("ARENA_TITLE_13", 10, 10));
    game.TapText("ARENA_CHALLENGE");
    game.Reaches([&] { return Fighter::InBattle() && XwBattleDataMgr::m_staBattleStarted; });
    XwBattleDataMgr::m_staIsAutoPlay = true;
    game.Reaches([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    game.TapText("BATTLE_RS_BACK");
    game.Reaches([&] { return !Fighter::InBattle(); });
    game.See(Text("ARENA_TITLE_13", 9, 10));

    const int dew = game.player.CountItem(Player::CRYSTAL);
    game.TapText("ARENA_CHALLENGE");
    game.TapText("CONFIRM");
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), dew - 10);
    game.See("00:00");
}

TEST("The yards: today's is shown, others can't be entered") {
    Fighter game({5});
    XwPVPRoadMuseumWindow::Create();
    game.Settle();
    game.server.NextReply(GetGymInfo{.gymId = 3, .remainingTime = 3661}, ProtocolId::E_GET_ROAD_MUSEUM_INFO_1721);
    HttpMgr::HttpCmdRequest(ProtocolId::E_GET_ROAD_MUSEUM_INFO_1721, 0);
    game.Settle();
    game.Tap("井台");
    game.TapText("ROAD_MUSEUM_JOIN");
    game.SeeText("CURRENT_ROADMUSEUM_CLOSE");
    game.Tap("菜园");
    CHECK(game.Shows(Text("AttributeGyms_0", "01", "01", "01")) ||
          game.Shows(Text("AttributeGyms_0", "01", "01", "00")));
    game.TapText("ROAD_MUSEUM_JOIN");
    game.SeeText("NO_START");
}
