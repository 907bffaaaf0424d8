// Fights between players.
#include <thread>

#include "Bots.h"
#include "CombatPlatformWindow.h"
#include "Creatures.h"
#include "Fights.h"
#include "HttpMgr.h"
#include "Named.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "TcpLcMgr.h"
#include "XwFriendFightWaiting.h"
#include "XwFriendFightWindow.h"
#include "XwInstanceItem.h"
#include "XwInteractionDataMgr.h"
#include "XwJdlsWindow.h"
#include "XwPVPRewardWindow.h"
#include "XwPVPRoadMuseumWindow.h"
#include "XwPeakPvpWindow.h"
#include "XwPvpExplain.h"
#include "XwRealPvpWindow.h"
#include "XwRingPvpWindow.h"
#include "XwRoadMuseumChartWindow.h"
#include "XwRoyalPvpEntityMgr.h"
#include "XwSceneDataMgr.h"
#include "XwTeamPvpUIWindow.h"
#include "XwTeamsData.h"
#include "XwUIPVPAttributeGymsWindow.h"
#include "XwUIRoyalSettlement.h"
#include "XwUIRoyalTips.h"

namespace {

void LineUp(Show& show, std::initializer_list<int> formations, int level = 30, int count = 6) {
    Player& player = show.player;
    player.info.level = level;
    player.cards.clear();
    std::string ids;
    constexpr int FAMILIES[] = {0, 10, 20, 31, 61, 81, 40, 50, 90};
    for (int i = 0; i < count; ++i) {
        const int species = FAMILIES[i];
        player.cards.push_back(MakeCreature(show.server, Named::LEAFWRAP + species, level));
        ids += (ids.empty() ? "" : ",") + std::to_string(player.cards.back().id);
    }
    player.formations.clear();
    for (const int type : formations) player.formations.push_back({.type = type, .info = ids});
    show.LogIn();
    show.Wait(3), show.Settle();
}

// Waits until the player has to choose a move.
void WaitForTurn(Show& show) {
    show.Until([&] {
        show.Frames(10);
        return XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking();
    });
    show.Wait(2);
}

// Starts a fight of four players, and waits until the player has to choose a move.
void Fight(Show& show, PvpKind kind) {
    LineUp(show, {6, 7}, 30, 3);
    int index = 0;
    const auto other = [&](int person) {
        PVPPlayer side = DescribeSide(show.server, person, kind, 30, 3);
        side.battleIndex = ++index;
        return side;
    };
    PVPPlayer own = DescribeSide(show.server, show.player, kind, GetLineUp(show.player, 6));
    own.battleIndex = ++index;
    PVPGetBattleSC fight{.teams = {{.players = {own}}}, .dmScores = {30, 10, -5, -15}};
    if (kind == TEAM) {
        fight.teams[0].players.push_back(other(900003));
        fight.teams.push_back({.players = {other(900002), other(900010)}});
    } else {
        for (const int person : {900003, 900002, 900010}) fight.teams.push_back({.players = {other(person)}});
    }
    BeginFight(show.server, "four", fight, kind);
    TcpLcMgr::LuanchTcpLC("127.0.0.1", show.server.GetFightPort(), show.server.MakeFightToken(show.player, "four"));
    XwInstanceItem::m_matchSeed = 4;
    kind == TEAM ? XwInstanceItem::GoTeamPvpBattle(fight) : XwInstanceItem::GoRoyalBattle(fight, false);
    WaitForTurn(show);
}

void OpenTeamHall(Show& show, int partner = 0) {
    LineUp(show, {7}, 30, 4);
    const auto describe = [](const PVPPlayer& player) {
        return Team2PInfo{.rank = player.ranking,
                          .score = player.score,
                          .rankLevel = player.pvpLevel,
                          .remainingChallengeTimes = 10,
                          .level = player.level,
                          .formation = player.defCards,
                          .id = player.playerId,
                          .name = player.name,
                          .icon = player.iconUrl};
    };
    const Team2PInfo own = describe(DescribeSide(show.server, show.player, TEAM, GetLineUp(show.player, 7)));
    XwTeamPvpUIWindow::Create({.info = own});
    show.Settle();
    if (!partner) return;
    show.player.Push(
        Team2PJoinSC{.playerId = own.id, .mate = {own, describe(DescribeSide(show.server, partner, TEAM, 30, 4))}});
    show.Poll();
}

}  // namespace

SHOWCASE("pvp", "the kinds of fights, some of them closed") {
    LineUp(show, {2, 3}, 22);
    show.Open("XwEnterWinPVP");
}
SHOWCASE("pvp-real", "ready to look for somebody") {
    LineUp(show, {3});
    XwRealPvpWindow::Create();
    show.Settle();
}
SHOWCASE("pvp-real-search", "nobody yet") {
    LineUp(show, {3});
    XwRealPvpWindow::Create();
    show.Settle();
    show.TapText("PVP_SEARCH");
    show.Frames(5);
}
SHOWCASE("pvp-real-found", "somebody has come") {
    LineUp(show, {3});
    XwRealPvpWindow::Create();
    show.Settle();
    show.TapText("PVP_SEARCH");
    show.Poll();
    show.Until([&] { return !show.ShowsText("PVP_NOBODY_YET"); });
    show.Wait(1);
}
SHOWCASE("pvp-ranks", "what a rank takes and brings") {
    LineUp(show, {3});
    XwPvpExplain::Create(XwPvpExplain::REAL);
}
SHOWCASE("arena", "three rivals and the own team") {
    LineUp(show, {1, 2});
    show.Open("XwArena");
}
SHOWCASE("rankings", "all boards") {
    LineUp(show, {1}, 40);
    show.Open("XwArenaChart");
}
SHOWCASE("yards-all", "each yard with its elements, today's open") {
    XwUIPVPAttributeGymsWindow::Create();
    show.Settle();
}
SHOWCASE("yards", "today's yard, and who is best there") {
    LineUp(show, {5});
    XwPVPRoadMuseumWindow::Create();
    show.Settle();
}
SHOWCASE("yards-rewards", "what the places bring") { XwPVPRewardWindow::Create(2); }
SHOWCASE("yards-ranking", "the list of a yard") {
    XwRoadMuseumChartWindow::Create(1);
    show.Settle();
}
SHOWCASE("yards-match", "waiting in the yard") {
    LineUp(show, {5});
    XwPVPRoadMuseumWindow::Create();
    show.Settle();
    show.TapText("ROAD_MUSEUM_JOIN");
}
SHOWCASE("pve", "the challenges against the game") {
    LineUp(show, {1}, 24);
    show.Open("XwEnterWinPVE");
}
SHOWCASE("royal", "the hall of four") {
    LineUp(show, {6}, 30, 3);
    show.Open("XwRoyalMatch");
}
SHOWCASE("royal-before", "four step forward") {
    LineUp(show, {6}, 30, 3);
    show.Open("XwRoyalMatch");
    show.TapText("PVP_SEARCH");
    show.Poll();
    show.Until([&] { return !show.ShowsText("PVP_NOBODY_YET"); });
    show.Wait(3.2f);
    std::this_thread::sleep_for(std::chrono::milliseconds(2000));
    show.Frames(20);
}
SHOWCASE("team-fight-hall", "the captain and his friend") { OpenTeamHall(show, 900003); }
SHOWCASE("team-fight-ranking", "who fights best beside somebody") {
    OpenTeamHall(show);
    show.TapText("ARENA_RANKING");
}
SHOWCASE("royal-barred", "who ran away waits") { XwUIRoyalTips::F_Create(95); }
SHOWCASE("team-fight-invite", "whom one can call") {
    OpenTeamHall(show);
    show.TapText("TEAM_PVP_INVITE");
}
SHOWCASE("rings", "rooms where somebody waits") {
    LineUp(show, {3});
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    show.Settle();
}
SHOWCASE("rings-room", "a room of the ring") {
    LineUp(show, {3});
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    show.Settle();
    show.Tap("晒谷场");
}
SHOWCASE("friend-fight", "against somebody one knows") {
    LineUp(show, {3});
    XwInteractionDataMgr::SendFriendFightMessage(900003);
    show.Settle();
}
SHOWCASE("friend-fight-asked", "who asks the player") {
    LineUp(show, {3});
    FriendFightStatusSC states;
    for (const auto& [id, seconds] : {std::pair{900003, 0}, {900001, 47}}) {
        const PlayerInfo who = SummaryOf(show.server, id);
        states.askMsg.push_back({.attackeId = who.id,
                                 .defendId = show.player.info.id,
                                 .lastTime = seconds,
                                 .name = who.name,
                                 .level = who.lv,
                                 .fightingCapacity = who.fightingCapacity,
                                 .iconUrl = who.iconUrl,
                                 .indexId = id});
    }
    show.player.Push(ProtocolId::E_FRIEND_FIGHT_STATES_5231, states);
    show.Poll();
    XwFriendFightWindow::Create();
}
SHOWCASE("friend-fight-waiting", "will he come?") {
    XwFriendFightWaiting::Create({.lastTime = 60});
    show.Wait(0.5f);
}
SHOWCASE("friend-fight-rings", "rings where somebody waits") {
    XwFriendFightWindow::CtrateRingWindow();
    show.Settle();
}
SHOWCASE("friend-fight-ring", "a ring of one's own, before somebody comes") {
    LineUp(show, {3});
    XwRingPvpWindow::Create(12, "树下", nullptr, false);
    show.Settle();
}
SHOWCASE("ring-settings", "how a room is to be") {
    XwFriendFightWindow::CtrateRingWindow();
    show.Settle();
    show.TapText("RING_CREATE");
}
SHOWCASE("rings-room-own", "the owner's room") {
    LineUp(show, {3});
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    show.Settle();
    show.TapText("RING_CREATE");
    show.Type("RoomName", "树下");
    show.TapText("CONFIRM");
    show.Poll(), show.Poll(), show.Poll();
}
SHOWCASE("borrowed", "which one to borrow?") {
    LineUp(show, {1});
    show.player.Get<BalanceBattleInfoSC>().info = BalanceBattleInfo{.state = 1};
    HttpMgr::HttpCmdRequest(ProtocolId::E_JDLS_PVP_251124, 0);
    show.Settle();
    XwJdlsWindow::CreatWindow();
    show.Settle();
    show.TapText("JDLS_TAKE");
}
SHOWCASE("borrowed-moves", "with which moves it fights") {
    BalanceBattleInfo run{.state = 1};
    for (int i = 0; i < 6; ++i) run.cards.push_back(MakeCreature(show.server, Named::LEAFWRAP + 10 * i, 50));
    show.player.Get<BalanceBattleInfoSC>().info = run;
    HttpMgr::HttpCmdRequest(ProtocolId::E_JDLS_PVP_251124, 0);
    show.Settle();
    XwJdlsWindow::CreatWindow();
    show.Settle();
    show.TapAt("slot_01");
}
SHOWCASE("rings-chat", "what is said in the hall") {
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    show.Settle();
    show.TapText("RING_CHAT");
    for (const char* words : {"谁来两下？", "我手上都是面。", "洗了手来！"}) {
        show.Type("Words", words);
        show.TapText("CHAT_SEND");
    }
}
SHOWCASE("peak", "three teams") {
    LineUp(show, {27}, 60, 9);
    XwPeakPvpWindow::CreatWindow();
    show.Settle();
}
SHOWCASE("royal-fight", "everybody against everybody") { Fight(show, ROYAL); }
SHOWCASE("royal-fight-aim", "whom does it hit?") {
    Fight(show, ROYAL);
    show.TapAt("skillBtn00");
    show.Wait(0.5f);
}
SHOWCASE("team-fight", "two against two") { Fight(show, TEAM); }
SHOWCASE("royal-result", "how it ended") {
    Fight(show, ROYAL);
    rec::List<PVPBattleResultItem> items;
    for (const auto& [name, icon, gain] : {std::tuple("风很大", "VN2_Hero_Shi", 30),
                                           {"阿麦", "VN2_Hero_Mai", 10},
                                           {"别踩麦子", "VN2_Hero_Yan", -5},
                                           {"忘了什么", "VN2_Hero_Geng", -15}})
        items.push_back({.playerId = gain == 10 ? show.player.info.id : 0,
                         .name = name,
                         .level = 30,
                         .iconUrl = icon,
                         .gainScore = gain,
                         .score = 1195,
                         .result = gain == 30 ? 1 : 2,
                         .killedNum = 3 - int(items.size()),
                         .livingNum = gain > 0,
                         .dan = 3,
                         .battleScore = 30 - 10 * int(items.size())});
    XwUIRoyalSettlement::Show(items);
}
SHOWCASE("valley-fight", "two against the wild ones") {
    LineUp(show, {8}, 30, 3);
    XwInstanceItem::Info info;
    info.m_type = XwInstanceType::E_PVE_DOUBLE;
    info.m_npcInfo = XwSceneDataMgr::GetNpcInfo(Named::XIAO_MAN);
    info.m_playerCardList = XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_TEAM_PVE).GetCards();
    info.m_pvePlayerList = {DescribeSide(show.server, 900003, TEAM, 30, 3)};
    XwInstanceItem::GoBattle(info);
    WaitForTurn(show);
}
