// Fights between players.
#include <thread>

#include "Bots.h"
#include "CombatPlatformWindow.h"
#include "Creatures.h"
#include "HttpMgr.h"
#include "LiveFights.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "TcpLcMgr.h"
#include "XwFriendFightWaiting.h"
#include "XwFriendFightWindow.h"
#include "XwInstanceItem.h"
#include "XwInteractionDataMgr.h"
#include "XwJdlsWindow.h"
#include "XwMatchWindow.h"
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
#include "named_creatures.h"
#include "named_people.h"

using enum TeamType;

namespace {

void LineUp(Show& show, std::initializer_list<TeamType> formations, int level = 30, int count = 6) {
    Player& player = show.player;
    player.info.level = level;
    player.cards.clear();
    std::string ids;
    constexpr int FAMILIES[] = {0, 10, 20, 31, 61, 81, 40, 50, 90};
    for (int i = 0; i < count; ++i) {
        const SpeciesId species(Named::LEAFWRAP + FAMILIES[i]);
        Card card = MakeCreature(show.server, species, level - i);
        card.star = 2 + i % 5;
        card.quality = 4 + i;
        Recover(card);
        player.cards.push_back(card);
        ids += (ids.empty() ? "" : ",") + std::to_string(player.cards.back().id);
    }
    player.formations.clear();
    for (const int type : formations) player.formations.push_back({.type = type, .info = ids});
    show.LogIn();
    show.Wait(3);
    show.Settle();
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
    LineUp(show, {E_TYPE_RoYAL, E_TYPE_TEAM_PVP}, 30, 3);
    int index = 0;
    const auto other = [&](PlayerId botId) {
        PVPPlayer side = DescribeSide(show.server, botId, kind, 30, 3);
        side.battleIndex = ++index;
        return side;
    };
    PVPPlayer own = DescribeSide(show.server, show.player, kind, GetLineUp(show.player, E_TYPE_RoYAL));
    own.battleIndex = ++index;
    PVPGetBattleSC fight{.teams = {{.players = {own}}}, .dmScores = {30, 10, -5, -15}};
    if (kind == TEAM) {
        fight.teams[0].players.push_back(other(900003));
        fight.teams.push_back({.players = {other(900002), other(900010)}});
    } else {
        for (const int botId : {900003, 900002, 900010}) fight.teams.push_back({.players = {other(PlayerId(botId))}});
    }
    BeginFight(show.server, "four", fight, kind);
    TcpLcMgr::LuanchTcpLC("127.0.0.1", show.server.GetFightPort(), show.server.MakeFightToken(show.player, "four"));
    XwMatchWindow::m_matchSeed = 4;
    kind == TEAM ? XwMatchWindow::GoTeamPvpBattle(fight) : XwMatchWindow::GoRoyalBattle(fight, false);
    WaitForTurn(show);
}

void OpenTeamHall(Show& show, PlayerId partner = 0) {
    LineUp(show, {E_TYPE_TEAM_PVP}, 30, 4);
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
    const Team2PInfo own =
        describe(DescribeSide(show.server, show.player, TEAM, GetLineUp(show.player, E_TYPE_TEAM_PVP)));
    XwTeamPvpUIWindow::Create({.info = own});
    show.Settle();
    if (!partner) return;
    show.player.Push(
        Team2PJoinSC{.playerId = own.id, .mate = {own, describe(DescribeSide(show.server, partner, TEAM, 30, 4))}});
    show.Poll();
}

}  // namespace

SHOWCASE("pvp", "the kinds of fights between players; some aren't open yet") {
    LineUp(show, {E_TYPE_PVP, E_TYPE_REAL_PVP}, 41);
    show.Open("XwEnterWinPVP");
}
SHOWCASE("pvp-real", "the window of live fights") {
    LineUp(show, {E_TYPE_REAL_PVP});
    XwRealPvpWindow::Create();
    show.Settle();
}
SHOWCASE("pvp-real-search", "searching for an opponent for a live fight") {
    LineUp(show, {E_TYPE_REAL_PVP});
    XwRealPvpWindow::Create();
    show.Settle();
    show.TapText("PVP_SEARCH");
    show.Frames(5);
}
SHOWCASE("pvp-real-found", "an opponent was found for a live fight") {
    LineUp(show, {E_TYPE_REAL_PVP});
    XwRealPvpWindow::Create();
    show.Settle();
    show.TapText("PVP_SEARCH");
    show.Poll();
    show.Until([&] { return !show.ShowsText("PVP_NOBODY_YET"); });
    show.Wait(1);
}
SHOWCASE("pvp-ranks", "the ranks of live fights, with requirements and rewards") {
    LineUp(show, {E_TYPE_REAL_PVP});
    HttpMgr::HttpCmdRequest(PVPBattleCS{});
    show.Settle();
    XwPvpExplain::Create(XwPvpExplain::REAL);
}
SHOWCASE("arena", "the arena: three opponents and the player's team") {
    LineUp(show, {E_TYPE_PVE, E_TYPE_PVP});
    show.Open("XwArena");
}
SHOWCASE("arena-ranks", "the ranks of the arena, with requirements and rewards") {
    LineUp(show, {E_TYPE_PVE, E_TYPE_PVP});
    show.Open("XwArena");
    XwPvpExplain::Create(XwPvpExplain::ARENA);
}
SHOWCASE("rankings", "the window of all rankings; that of the arena is selected") {
    LineUp(show, {E_TYPE_PVE}, 40);
    show.Open("XwArenaChart");
    show.TapText("RANKS_ARENA");
}
SHOWCASE("yards-all", "all yards of the road museum with their elements; today's is open") {
    XwUIPVPAttributeGymsWindow::Create();
    show.Settle();
}
SHOWCASE("yards", "today's yard of the road museum, with its ranking") {
    LineUp(show, {E_TYPE_ROAD_MUSEUM_PVP});
    XwPVPRoadMuseumWindow::Create();
    show.Settle();
}
SHOWCASE("yards-rewards", "the rewards for the ranks of a yard") { XwPVPRewardWindow::Create(2); }
SHOWCASE("yards-ranking", "the ranking of a yard") {
    XwRoadMuseumChartWindow::Create(1);
    show.Settle();
}
SHOWCASE("yards-match", "searching for an opponent in a yard") {
    LineUp(show, {E_TYPE_ROAD_MUSEUM_PVP});
    XwPVPRoadMuseumWindow::Create();
    show.Settle();
    show.TapText("ROAD_MUSEUM_JOIN");
}
SHOWCASE("pve", "the challenges against the game") {
    LineUp(show, {E_TYPE_PVE}, 31);
    show.Open("XwEnterWinPVE");
}
SHOWCASE("royal", "the hall of the royal match, which has four players") {
    LineUp(show, {E_TYPE_RoYAL}, 30, 3);
    show.Open("XwRoyalMatch");
}
SHOWCASE("royal-before", "the four players of a royal match before it begins") {
    LineUp(show, {E_TYPE_RoYAL}, 30, 3);
    show.Open("XwRoyalMatch");
    show.TapText("PVP_SEARCH");
    show.Poll();
    show.Until([&] { return !show.ShowsText("PVP_NOBODY_YET"); });
    show.Wait(3.2f);
    std::this_thread::sleep_for(std::chrono::milliseconds(2000));
    show.Frames(20);
}
SHOWCASE("team-fight-hall", "the hall for two against two, with the captain and a friend") {
    OpenTeamHall(show, 900003);
}
SHOWCASE("team-fight-ranking", "the ranking of fights of two against two") {
    OpenTeamHall(show);
    show.TapText("ARENA_RANKING");
}
SHOWCASE("royal-barred", "the waiting time after running away from a royal match") { XwUIRoyalTips::F_Create(95); }
SHOWCASE("team-fight-invite", "choosing a friend to invite to a fight of two against two") {
    OpenTeamHall(show);
    show.TapText("TEAM_PVP_INVITE");
}
SHOWCASE("rings", "the list of rings in which players wait for an opponent") {
    LineUp(show, {E_TYPE_REAL_PVP});
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    show.Settle();
}
SHOWCASE("rings-room", "a ring with a waiting player") {
    LineUp(show, {E_TYPE_REAL_PVP});
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    show.Settle();
    show.Tap("晒谷场");
}
SHOWCASE("friend-fight", "inviting a friend to a friendly fight") {
    LineUp(show, {E_TYPE_REAL_PVP});
    XwInteractionDataMgr::SendFriendFightMessage(900003);
    show.Settle();
}
SHOWCASE("friend-fight-asked", "invitations to a friendly fight from other players") {
    LineUp(show, {E_TYPE_REAL_PVP});
    FriendFightStatusSC states;
    for (const auto& [id, seconds] : {std::pair<PlayerId, int>{900003, 0}, {900001, 47}}) {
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
    show.player.Push(FriendFightStatusSC::MESSAGE, states);
    show.Poll();
    XwFriendFightWindow::Create();
}
SHOWCASE("friend-fight-waiting", "waiting for the answer to an invitation") {
    XwFriendFightWaiting::Create({.lastTime = 60});
    show.Wait(0.5f);
}
SHOWCASE("friend-fight-rings", "the list of rings, opened from the friendly fights") {
    XwFriendFightWindow::CtrateRingWindow();
    show.Settle();
}
SHOWCASE("friend-fight-ring", "the player's own ring before an opponent joins") {
    LineUp(show, {E_TYPE_REAL_PVP});
    XwRingPvpWindow::Create(12, "树下", nullptr, false);
    show.Settle();
}
SHOWCASE("ring-settings", "the settings of a new ring") {
    XwFriendFightWindow::CtrateRingWindow();
    show.Settle();
    show.TapText("RING_CREATE");
}
SHOWCASE("rings-room-own", "the player's own ring, with the owner's options") {
    LineUp(show, {E_TYPE_REAL_PVP});
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    show.Settle();
    show.TapText("RING_CREATE");
    show.Type("RoomName", "树下");
    show.TapText("CONFIRM");
    show.Poll();
    show.Poll();
    show.Poll();
}
SHOWCASE("borrowed", "the balance battle: choosing a borrowed creature") {
    LineUp(show, {E_TYPE_PVE});
    show.player.Get<BalanceBattleInfoSC>().info = BalanceBattleInfo{.buyNum = 2, .winNineNumTimes = 6, .state = 1};
    HttpMgr::HttpCmdRequest(BalanceBattleInfoCS{});
    show.Settle();
    XwJdlsWindow::CreatWindow();
    show.Settle();
    show.TapText("JDLS_TAKE");
}
SHOWCASE("borrowed-moves", "the balance battle: choosing the moves of a borrowed creature") {
    BalanceBattleInfo run{.winNum = 4, .defeatNum = 2, .winNineNumTimes = 6, .state = 1};
    for (int i = 0; i < 6; ++i) run.cards.push_back(MakeCreature(show.server, SpeciesId(Named::LEAFWRAP + 10 * i), 50));
    show.player.Get<BalanceBattleInfoSC>().info = run;
    HttpMgr::HttpCmdRequest(BalanceBattleInfoCS{});
    show.Settle();
    XwJdlsWindow::CreatWindow();
    show.Settle();
    show.TapAt("slot_01");
}
SHOWCASE("rings-chat", "the chat of the rings") {
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    show.Settle();
    show.TapText("RING_CHAT");
    for (const char* words : {"谁来两下？", "我手上都是面。", "洗了手来！"}) {
        show.Type("Words", words);
        show.TapText("CHAT_SEND");
    }
}
SHOWCASE("peak", "the window of peak fights, with three teams") {
    LineUp(show, {E_TYPE_PREAK}, 60, 9);
    XwPeakPvpWindow::CreatWindow();
    show.Settle();
}
SHOWCASE("royal-fight", "a royal match: four players, each against all others") { Fight(show, ROYAL); }
SHOWCASE("royal-fight-aim", "a royal match: choosing the target of a move") {
    Fight(show, ROYAL);
    show.TapAt("skillBtn00");
    show.Wait(0.5f);
}
SHOWCASE("team-fight", "a fight of two against two") { Fight(show, TEAM); }
SHOWCASE("royal-result", "the result of a royal match") {
    Fight(show, ROYAL);
    rec::List<PVPBattleResultItem> items;
    for (const auto& [name, icon, gain] : {std::tuple("风很大", "VN2_Hero_Shi", 30),
                                           {"阿麦", "VN2_Hero_Mai", 10},
                                           {"别踩麦子", "VN2_Hero_Yan", -5},
                                           {"忘了什么", "VN2_Hero_Geng", -15}})
        items.push_back({.playerId = gain == 10 ? show.player.info.id : PlayerId(),
                         .name = name,
                         .level = 34 - int(items.size()),
                         .iconUrl = icon,
                         .gainScore = gain,
                         .score = 1225 - 30 * int(items.size()),
                         .result = gain == 30 ? 1 : 2,
                         .killedNum = 3 - int(items.size()),
                         .livingNum = gain > 0,
                         .dan = 3,
                         .battleScore = 30 - 10 * int(items.size())});
    XwUIRoyalSettlement::Show(items);
}
SHOWCASE("valley-fight", "a fight in the valley for two, against a boss") {
    LineUp(show, {E_TYPE_TEAM_PVE}, 30, 3);
    XwInstanceItem::Info info;
    info.m_type = XwInstanceType::E_PVE_DOUBLE;
    info.m_npcInfo = XwSceneDataMgr::GetNpcInfo(Named::XIAO_MAN);
    info.m_playerCardList = XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_TEAM_PVE).GetCards();
    info.m_pvePlayerList = {DescribeSide(show.server, 900003, TEAM, 30, 3)};
    XwInstanceItem::GoBattle(info);
    WaitForTurn(show);
}
