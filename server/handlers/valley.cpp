// The valley for two: its bosses, their chests, and how two players fight there together.
#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "Homes.h"
#include "Letters.h"
#include "LiveFights.h"
#include "NpcType.h"
#include "Privileges.h"
#include "Pvp.h"
#include "RedPointKind.h"
#include "RedPoints.h"
#include "Router.h"
#include "Tables.h"
#include "Tasks.h"
#include "Trips.h"
#include "World.h"
#include "named_currencies.h"
#include "named_places.h"
#include "npc_tables.h"
#include "scene_root.h"
#include "team_party.h"
#include "tile_map.h"
#include "valley_for_two.h"
#include "vip_tables.h"

bool MayTry(Session& session, int diff) {
    if (diff <= session.player.Get<Valley>().maxDifficulty) return true;
    session.Error("先把前一档走通。");
    return false;
}
void GoHome(Session& session) {
    World& world = session.player.Get<World>();
    world.area = Named::TOWN;
    const auto& gate = GetMap(world.area).m_bornPoint;  // others see the player there before the client has loaded it
    world.column = gate->m_col;
    world.row = gate->m_row;
}

namespace {

using enum Valley::Passed;
constexpr auto LINE_UP = TeamType::E_TYPE_TEAM_PVE;
constexpr int HARDEST = 5;
constexpr size_t BOT_CREATURES = 3;

// How a player's client plays its fights here; not saved.
struct ValleyFights {
    bool canShare = true;                  // play the same fight as the teammate's client; assumed until it arrives
    size_t sides = 0;                      // of the present fight, if this client decides for all of them; else 0
    std::map<int, std::string> decisions;  // for the present turn of that fight, by battle index
    void Begin(size_t sideCount) {
        sides = sideCount;
        decisions.clear();
    }
};

const rec::List<XwLocalNpc>& Npcs() { return GetTable<XwLocalSceneInfo>("scene").m_NpcList; }
RowPtr<XwLocalNpc> FindBoss(int id) {
    const auto npc = std::ranges::find(Npcs(), id, &XwLocalNpc::m_id);
    return npc == Npcs().end() || npc->m_areaId != Named::VALLEY_FOR_TWO ? nullptr : &*npc;
}
// Whether this boss has to be beaten to pass the valley. The others are optional.
bool IsRequiredBoss(const XwLocalNpc& npc) {
    return npc.m_areaId == Named::VALLEY_FOR_TWO && npc.m_type == NpcType::NpcType_DupBoss;
}
bool LeavesChest(int boss) { return FindBoss(boss) && FindBoss(boss)->m_type != NpcType::NpcType_DupMonster; }
int GetDrop(const XwLocalNpc& boss, int diff) {
    const int drops[] = {boss.m_dropListId, boss.m_dropListId2, boss.m_dropListId3, boss.m_dropListId4,
                         boss.m_dropListId5};
    return drops[std::clamp(diff, 1, HARDEST) - 1];
}
int GetLevel(const XwLocalNpc& boss, int diff) {  // of the strongest opponent
    const int teams[] = {boss.m_petListId, boss.m_petListId3, boss.m_petListId5, boss.m_petListId7, boss.m_petListId9};
    const auto team = FindRow(GetTable<XwLocalSceneInfo>("scene").m_NpcPetList, &XwLocalNpcPet::m_petListId,
                              teams[std::clamp(diff, 1, HARDEST) - 1]);
    return team ? GetStrongestLevel(team->m_pet) : 0;
}
int CountBeaten(const Valley& valley) {
    return int(
        std::ranges::count_if(valley.beaten, [](int id) { return FindBoss(id) && IsRequiredBoss(*FindBoss(id)); }));
}

DoubleZoneInfo DescribeValley(const Valley& valley) {
    DoubleZoneInfo info{.id = Named::VALLEY_FOR_TWO,
                        .diff = valley.maxDifficulty,
                        .curDiff = valley.IsUnderWay() ? valley.diff : 0,
                        .isThrough = valley.passed,
                        .lastDiff = valley.diff};
    info.npcIds.assign(valley.beaten.begin(), valley.beaten.end());
    return info;
}
rec::List<Card> GetTeam(Player& player) { return ::GetLineUp(player, LINE_UP); }
Formation GetLineUp(const Player& player) {
    const auto team = std::ranges::find(player.formations, LINE_UP, &Formation::type);
    return team == player.formations.end() ? Formation{.type = LINE_UP, .info = "0,0,0,0,0,0"} : *team;
}
void Pass(Valley& valley) {
    valley.passed = ALL_BEATEN;
    valley.best = std::max(valley.best, valley.diff);
    valley.maxDifficulty = std::max(valley.maxDifficulty, std::min(HARDEST, valley.diff + 1));
}
rec::List<ItemMsg> OpenChests(const Valley& valley, int count) {
    const int factor = std::max(1, valley.diff) * count;
    return {{.itemId = Player::GOLD, .itemCount = 300 * factor},
            {.itemId = Named::DEW_SPLINTERS, .itemCount = 5 * factor}};
}
// Brings all bosses back. The player gets the contents of unopened chests by mail.
void BeginAnew(Session& session) {
    Valley& valley = session.player.Get<Valley>();
    const auto left = int(std::ranges::count_if(valley.beaten, &LeavesChest)) - int(valley.opened.size()) +
                      (valley.passed == ALL_BEATEN);
    if (left > 0)
        SendMail(session.server, session.player, "忘在同行谷的",
                 "你走的时候，还有" + std::to_string(left) + "只箱子没开。", OpenChests(valley, left));
    valley = valley.Restarted();
    valley.since = Clock::UnixMs();
}

// ---- Two players in the valley. Each has their own chests. A boss is there until both have beaten it.

bool IsThere(Player& player) {
    return player.IsOnline() && player.Get<World>().area == Named::VALLEY_FOR_TWO && !IsAtHome(player);
}
Player* GetCompanion(Session& session, const Trip* trip) {
    Player* mate = trip && trip->isUnderWay ? GetMate(session, trip) : nullptr;
    return mate && IsThere(*mate) && IsThere(session.player) ? mate : nullptr;
}
std::vector<int> GetBeaten(Player& player, Player* mate) {
    std::vector<int> beaten = player.Get<Valley>().beaten;
    if (mate) std::erase_if(beaten, [&](int npc) { return !std::ranges::count(mate->Get<Valley>().beaten, npc); });
    return beaten;
}
DoubleZoneEnterInfoSC DescribeVisit(Player& player, Player* mate) {
    const Valley& valley = player.Get<Valley>();
    DoubleZoneEnterInfoSC info{.formation = GetLineUp(player), .pets = player.cards};
    const std::vector<int> beaten = GetBeaten(player, mate);
    info.ids.assign(beaten.begin(), beaten.end());
    for (const int npc : valley.beaten) {
        // Bosses without a chest are listed as opened, so that the client knows all that this player has beaten.
        const bool isClosed = LeavesChest(npc) && !std::ranges::count(valley.opened, npc);
        (isClosed ? info.boxIds : info.drawBoxIds).push_back(npc);
    }
    return info;
}
void SendVisit(Session& session) {  // to both players, if they are in the valley
    if (!IsThere(session.player)) return;
    Player* mate = GetCompanion(session, FindTrip(session));
    session.Push(DescribeVisit(session.player, mate));
    if (mate) mate->Push(DescribeVisit(*mate, &session.player));
}
bool IsFighting(Player& player) { return player.Get<Battles>().now.kind == XwInstanceType::E_PVE_DOUBLE; }
void BeginFight(Server& server, Player& player, int boss, int diff) {
    Valley& valley = player.Get<Valley>();
    if (!std::ranges::count(valley.beaten, boss))  // otherwise the player only helps the teammate
        valley.diff = valley.IsUnderWay() ? std::min(valley.diff, diff) : diff;
    const Battle before = IsFighting(player) ? Battle() : player.Get<Battles>().now;
    rec::List<ItemMsg> reward = RollDrop(server, GetDrop(*FindBoss(boss), diff));
    AddFightExperience(reward, player, GetLevel(*FindBoss(boss), diff), boss);
    BeginBattle(player, {.kind = XwInstanceType::E_PVE_DOUBLE, .opponent = boss, .reward = reward});
    player.Get<Battles>().before = before;
}
// The teammate goes on alone. A player who was called away from another fight returns to it.
void LeaveFight(Session& session) {
    Battles& battles = session.player.Get<Battles>();
    if (IsFighting(session.player)) battles.now = std::exchange(battles.before, {});
    Trip* trip = EditTrip(session);
    if (trip && !Leads(session, trip)) NoteRefusal(*trip);
    if (trip && std::exchange(trip->fight, 0))
        trip->SendToOthers(session.server, session.player.info.id, DoubleZoneBroadcastSC{});
}

// Shows the other players in the valley who follows the captain.
void ShowFollowing(Session& session, Trip& trip) {
    Player* follower = GetCompanion(session, &trip) ? session.server.FindPlayer(trip.members[1].id) : nullptr;
    const PlayerId before = std::exchange(trip.follower, follower ? follower->info.id : PlayerId());
    if (before == trip.follower) return;
    TeamChangeFollowSC change{.id = trip.GetLeader()};
    if (follower) change.players = {DescribePlayer(*follower)};
    else change.playerId = {before};
    for (Player* other : session.server.GetPlayers())
        if (IsThere(*other) && !trip.Has(other->info.id)) other->Push(change);
}

// Bosses that only this player has beaten disappear once the teammate has left, but not during a fight.
void UpdateAfterMateLeft(Session& session) {
    bool& wasTogether = session.player.Get<Valley>().wasTogether;
    if (GetCompanion(session, FindTrip(session))) wasTogether = true;
    else if (!IsFighting(session.player) && std::exchange(wasTogether, false) && IsThere(session.player))
        session.Push(DescribeVisit(session.player, nullptr));
}

void UpdateTrip(Session& session) {
    if (std::exchange(session.player.Get<Valley>().isLeaving, false) && IsThere(session.player)) {
        GoHome(session);
        SendScene(session);
    }
    if (!IsThere(session.player)) session.player.Get<Valley>().since = Clock::UnixMs();  // time starts on arrival
    Trip* trip = EditTrip(session);
    if (!trip) return;
    if (trip->fight && !GetCompanion(session, trip)) trip->fight = 0;  // one of them left during the fight
    // When one of them leaves the valley or the team, in whatever way, they no longer go together.
    const PlayerId playerId = session.player.info.id;
    if (IsThere(session.player)) trip->inside.insert(playerId);
    else if (trip->inside.erase(playerId)) trip->isUnderWay = false;
    if (!IsPair(trip)) trip->isUnderWay = false;
    ShowFollowing(session, *trip);
}
void BeginDay(Session& session, int) {
    session.player.Get<Valley>().refreshed = 0;
    BeginAnew(session);
    SendVisit(session);
}

// ---- Requests

void SendProgress(Session& session) {
    constexpr int SINGLE = 1;  // replaces only this entry of the list in the window
    const Valley& valley = session.player.Get<Valley>();
    session.Push(DoubleZoneInfoSC{.infos = {DescribeValley(valley)}, .refreshNum = valley.refreshed, .index = SINGLE});
}
void ShowValley(Session& session) {
    const Valley& valley = session.player.Get<Valley>();
    session.Reply(DoubleZoneInfoSC{
        .infos = {DescribeValley(valley)}, .formation = GetLineUp(session.player), .refreshNum = valley.refreshed});
}
void EnterValley(Session& session, const DoubleZoneEnterInfoCS& request) {
    session.player.Get<ValleyFights>().canShare = request.sharesFights;
    Player* mate = GetCompanion(session, FindTrip(session));
    // The time goes on while the teammate is there, even if this player had to restart the game.
    int64_t& since = session.player.Get<Valley>().since;
    since = mate ? std::max(since, mate->Get<Valley>().since) : Clock::UnixMs();
    session.Reply(DescribeVisit(session.player, mate));
    if (mate) mate->Push(DescribeVisit(*mate, &session.player));
}
void Challenge(Session& session, const DoubleZoneChallengeCS& request) {
    Trip* trip = EditTrip(session);
    Player* companion = GetCompanion(session, trip);
    const bool canJoin = companion && !HasRefusedTwice(*trip) && !GetTeam(*companion).empty() &&
                         !IsFighting(*companion) && !::IsFighting(session.server, companion->info.id);
    Player* mate = canJoin ? companion : nullptr;
    const Valley& valley = session.player.Get<Valley>();
    if (!FindBoss(request.id) || std::ranges::count(GetBeaten(session.player, companion), request.id))
        return session.Error("他已经让开了。");
    if (mate && !Leads(session, trip)) return session.Error("听队长的。");
    if (!valley.IsUnderWay() && !MayTry(session, request.diff)) return;
    // Fights that begin in the window have the difficulty chosen there, those on the map the one of the pair.
    const bool isAlone = !trip || (request.diff && !mate);
    const int diff = isAlone ? valley.ChooseDifficulty(request.diff) : GetDiff(session.server, *trip);
    BeginFight(session.server, session.player, request.id, diff);
    DoubleZoneChallengeSC reply{.id = request.id, .diff = diff};
    reply.players.push_back(DescribeSide(session.server, session.player, TEAM, GetTeam(session.player)));
    if (mate) {
        BeginFight(session.server, *mate, request.id, diff);
        reply.players.push_back(DescribeSide(session.server, *mate, TEAM, GetTeam(*mate)));
        // Both clients play the same fight, and each player controls their own creatures. If one of the clients can't
        // do that, each plays a fight of its own and decides for the other player's creatures, too.
        const bool canMateShare = mate->Get<ValleyFights>().canShare;
        if (canMateShare && session.player.Get<ValleyFights>().canShare)
            reply.sharedFight = int(session.server.NewId());
        trip->fight = reply.sharedFight;
        trip->decisions.clear();
        DoubleZoneChallengeSC call = reply;
        if (!canMateShare) std::ranges::reverse(call.players);  // other clients control the first side
        mate->Push(call);
    } else if (const Bot* bot = trip && trip->isUnderWay ? FindBot(trip->GetOther(session.player.info.id)) : nullptr) {
        reply.players.push_back(DescribeSide(session.server, bot->id, TEAM, session.player.info.level, BOT_CREATURES));
    }
    constexpr size_t ENEMY_SIDES = 2;
    const size_t sides = reply.sharedFight ? 0 : reply.players.size() + ENEMY_SIDES;
    session.player.Get<ValleyFights>().Begin(sides);
    if (mate) mate->Get<ValleyFights>().Begin(sides);
    session.Reply(reply);
}
// Collects the decisions of all sides in a fight, and sends them to its players once they are complete. In a shared
// fight, the captain's client decides for the enemies. Clients that play a fight alone decide for all sides. Ours
// doesn't need the server for that, but others do.
void RelayDecisions(Session& session, const DoubleZoneBroadcastCS& decision) {
    constexpr int MATE = 2;  // battle index of the teammate
    constexpr size_t SIDES = 4, MAX_MESSAGE_SIZE = 1000;
    if (decision.msg.empty()) {  // the player runs away
        LeaveFight(session);
        return session.Reply();
    }
    if (decision.battbleIndex < 1 || decision.battbleIndex > int(SIDES) || decision.msg.size() > MAX_MESSAGE_SIZE)
        return session.Error("听不懂。");
    Trip* trip = EditTrip(session);
    const bool isShared = trip && trip->fight;
    ValleyFights& own = session.player.Get<ValleyFights>();
    if (!isShared && !own.sides) return session.Error("他先回去了。");
    if (isShared && (decision.battbleIndex == MATE) == Leads(session, trip)) return session.Error("他的事他自己定。");
    auto& decisions = isShared ? trip->decisions : own.decisions;
    decisions[decision.battbleIndex] = decision.msg;
    if (decisions.size() < (isShared ? SIDES : own.sides)) return;
    DoubleZoneBroadcastSC all;
    for (const auto& [index, message] : std::exchange(decisions, {})) all.msg.push_back(message);
    if (isShared) trip->SendToOthers(session.server, 0, all);
    else session.Push(all);
}
// Tells the teammate whether this player is busy choosing creatures and shouldn't be disturbed.
void ShowBusy(Session& session, const DoubleZoneStatusBroadcastCS& status) {
    if (const Trip* trip = FindTrip(session)) trip->SendToOthers(session.server, session.player.info.id, status);
}
void EndUnfinishedFight(Session& session) {  // after a restart, the player is neither busy nor in a fight
    ShowBusy(session, {.status = false});
    if (IsFighting(session.player)) LeaveFight(session);
}
bool EndFight(Session& session, const DoubleZoneChallengeFinishCS& report, const Battle& battle) {
    Valley& valley = session.player.Get<Valley>();
    const auto boss = FindBoss(battle.opponent);
    DoubleZoneChallengeFinishSC result{.win = report.win};
    if (boss && report.win && !std::ranges::count(valley.beaten, battle.opponent)) {
        Trip* trip = EditTrip(session);
        if (trip && !valley.IsUnderWay() && trip->GetPlayers(session.server)[0] == &session.player)
            trip->diff = valley.diff;  // the pair continues at this difficulty
        valley.beaten.push_back(battle.opponent);
        CountTask(session.player, TaskKind::VALLEY);
        session.Give(result.reward = battle.reward, SHOWN_ELSEWHERE);
        if (IsRequiredBoss(*boss) && CountBeaten(valley) == std::ranges::count_if(Npcs(), &IsRequiredBoss))
            Pass(valley);
    }
    session.Reply(result);
    Player* mate = GetCompanion(session, FindTrip(session));
    if (mate && IsFighting(*mate)) return report.win;
    // Clients remove a beaten boss by themselves. But a teammate may bring it back, and at midnight the client was told
    // that all are there.
    if (mate || battle.isOld) session.Push(DescribeVisit(session.player, mate));
    if (mate) mate->Push(DescribeVisit(*mate, &session.player));
    return report.win;
}
void Refresh(Session& session, const DoubleZoneRefreshCS&) {
    const XwLocalVipPrivilegeData& privileges = GetPrivileges(session.player);
    Valley& valley = session.player.Get<Valley>();
    if (valley.refreshed >= privileges.m_doubleCopySweepPayTimes) return session.Error("今天不能再从头走了。");
    if (!session.Pay(Player::CRYSTAL, GetPrice(privileges.m_doubleCopySweepCostNum, valley.refreshed))) return;
    ++valley.refreshed;
    BeginAnew(session);
    session.Reply();
    SendProgress(session);
    SendVisit(session);
}
void Sweep(Session& session, const DoubleZoneSweepCS& request) {
    Valley& valley = session.player.Get<Valley>();
    const int diff = valley.ChooseDifficulty(request.diff);
    if (diff > valley.GetBest()) return session.Error("没走通过，跑不了。");
    if (valley.passed == BOX_TAKEN) return session.Error("今天走通了，明天再来。");
    DoubleZoneSweepSC result;
    for (const XwLocalNpc& boss : Npcs()) {
        if (!IsRequiredBoss(boss) || std::ranges::count(valley.beaten, boss.m_id)) continue;
        valley.beaten.push_back(boss.m_id);
        result.npcIds.push_back(boss.m_id);
        AddItems(result.reward, RollDrop(session.server, GetDrop(boss, diff)));
    }
    valley.diff = diff;
    CountTask(session.player, TaskKind::VALLEY, 0, int(result.npcIds.size()));
    Pass(valley);
    session.Give(result.reward, SHOWN_ELSEWHERE);
    session.Reply(result);
    SendVisit(session);
}
void SendPassed(Session& session, const DoubleZoneFinishInfoCS&) {
    const Valley& valley = session.player.Get<Valley>();
    session.Reply(
        DoubleZoneFinishInfoSC{.integral = 100 * valley.diff, .diff = valley.diff, .killNum = CountBeaten(valley)});
}
// Opens the chest of a beaten boss, or the box at the end.
void OpenChest(Session& session, const DoubleZoneBoxRewardCS& request) {
    Valley& valley = session.player.Get<Valley>();
    const bool isChest = LeavesChest(request.id) && std::ranges::count(valley.beaten, request.id) &&
                         !std::ranges::count(valley.opened, request.id);
    if (!isChest && (request.id != Named::VALLEY_FOR_TWO || valley.passed != ALL_BEATEN))
        return session.Error("里面空了。");
    const rec::List<ItemMsg> items = OpenChests(valley, 1);
    session.Give(items);
    if (isChest) {
        valley.opened.push_back(request.id);
        return session.Reply(DoubleZoneBoxRewardSC{.id = request.id});
    }
    valley.passed = BOX_TAKEN;
    SendProgress(session);
    session.Reply(DoubleZoneFinishBoxRewardSC{.reward = items});
}
void Finish(Session& session) {
    const Valley& valley = session.player.Get<Valley>();
    const int seconds = int((Clock::UnixMs() - valley.since) / 1000);
    session.Reply(DoubleZoneFinishRewardSC{.score = 100 * valley.diff,
                                           .diff = std::max(1, valley.diff),
                                           .kill = CountBeaten(valley),
                                           .time = seconds,
                                           .grade = seconds < 600 ? 1 : 2});
    GoHome(session);
}
// The captain proposes to leave. Bots agree at once.
void ProposeToLeave(Session& session) {
    session.Reply();
    Trip* trip = EditTrip(session);
    if (!Leads(session, trip)) return;
    if (!GetMate(session, trip)) return void(session.player.Get<Valley>().isLeaving = true);
    trip->isProposed = true;
    trip->SendToOthers(session.server, session.player.info.id, DoubleZoneProposeFinishCS::MESSAGE);
}
void AnswerToLeave(Session& session, const DoubleZoneFinishConfirmCS& answer) {
    Trip* trip = EditTrip(session);
    const DoubleZoneFinishConfirmSC all{.finish = answer.confirm};
    session.Reply(all);
    if (!trip || (answer.confirm && Leads(session, trip))) return;  // the captain can only withdraw the proposal
    if (!std::exchange(trip->isProposed, false)) return;            // nothing was proposed, or it was withdrawn
    trip->SendToOthers(session.server, session.player.info.id, all);
    if (!answer.confirm) return;
    for (Player* player : trip->GetPlayers(session.server)) player->Get<Valley>().isLeaving = true;
}
void LeaveAtOnce(Session& session) {
    Valley& valley = session.player.Get<Valley>();
    const Trip* trip = FindTrip(session);
    if (GetMate(session, trip) && trip->isUnderWay && valley.passed == NOT_YET) ++valley.escapes;
    GoHome(session);
    session.Reply();
    SendScene(session);
}

const RedPoint s_lastBox(WAITS_VALLEY,
                         [](Session& session) { return session.player.Get<Valley>().passed == ALL_BEATEN; });

}  // namespace

SERVER_HANDLERS(valley) {
    router.OnEnter(&EndUnfinishedFight);
    router.OnNewDay(&BeginDay);
    router.AfterRequest(&UpdateTrip);
    router.AfterRequest(&UpdateAfterMateLeft);
    router.On<DoubleZoneInfoCS>(&ShowValley);
    router.On(&EnterValley);
    router.On(&Challenge);
    router.On(&RelayDecisions);
    router.On(&ShowBusy);
    router.OnBattleEnd({XwInstanceType::E_PVE_DOUBLE}, &EndFight);
    router.On(&Refresh);
    router.On(&Sweep);
    router.On(&SendPassed);
    router.On(&OpenChest);
    router.On<DoubleZoneFinishRewardCS>(&Finish);
    router.On<DoubleZoneProposeFinishCS>(&ProposeToLeave);
    router.On(&AnswerToLeave);
    router.On<DoubleZoneLeaveCS>(&LeaveAtOnce);
}
