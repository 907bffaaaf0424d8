// Two who go together: players, or one with company from the valley, which comes when it is called and is always ready;
// and the valley where they go.
#include "Activities.h"
#include "Battles.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "Guilds.h"
#include "Letters.h"
#include "Named.h"
#include "Parties.h"
#include "People.h"
#include "PlayerLevels.h"
#include "Privileges.h"
#include "Pvp.h"
#include "Table.h"
#include "Tables.h"
#include "Tasks.h"
#include "World.h"
#include "champion_expedition.h"
#include "friends.h"
#include "realtime_pvp_matching.h"
#include "scene_npcs_creatures.h"
#include "scene_players.h"
#include "scene_table.h"
#include "story_levels_sweeps.h"
#include "team_dungeon.h"
#include "team_party.h"
#include "vip_levels_privileges.h"

namespace {

constexpr auto LINE_UP = TeamType::E_TYPE_TEAM_PVE;
constexpr int ESCAPE = 8, BOSS = 5, HARDEST = 5;
constexpr int SPLINTERS = 1030000012;
constexpr size_t CREATURES = 3;  // of who comes along
constexpr int IN_CHAT = 5;       // a line that leads to a team
enum Passed { NOT_YET, ALL_BEATEN, BOX_TAKEN };

struct Trip : Party {
    int area = Named::VALLEY_FOR_TWO, diff = 1, levelLimit = 0;
    bool isSecret = false;  // whom the captain hasn't called stays away
    bool isUnderWay = false;
    bool isSeen = false;                   // by others, as two
    std::set<int> inside;                  // who has been seen in the valley
    std::set<int> applied;                 // players
    int fight = 0;                         // of two players; 0: none
    int fightsOn = 0;                      // who does so alone after the other one has run away
    std::map<int, std::string> decisions;  // in it, by battle index
    static constexpr const char* NAME = "trips";
    template <class V>
    void Each(V& v) {
        v(id, members, area, diff, levelLimit, isSecret, isUnderWay, inside);
    }
};

struct Valley {
    std::vector<int> beaten, opened;
    int diff = 0;  // of the latest fight; who has beaten somebody goes on with it
    int open = 1;  // the hardest that may be tried
    int passed = NOT_YET, refreshed = 0;
    int64_t since = 0;
    int best = 0;                // the hardest that was passed
    int trips = 0, escapes = 0;  // with somebody; left in the middle
    bool isLeaving = false;      // both have agreed to
    static constexpr const char* NAME = "valley for two";
    template <class V>
    void Each(V& v) {
        v(beaten, opened, diff, open, passed, refreshed, since, gone, best, trips, escapes);
    }
    bool IsUnderWay() const { return !beaten.empty(); }
    int GetBest() const { return std::max(best, open - 1); }  // older players' aren't kept
    Valley Anew() const {
        return {.open = open, .refreshed = refreshed, .best = best, .trips = trips, .escapes = escapes};
    }
};

// ---- Company

// Who has time is another one each day: three wait for somebody, one would like to come along, one asks by himself.
enum { WAITING = 3, WANTS_TO_COME = 3, ASKS, HAVE_TIME };
const Person& OfToday(int which) {
    const auto people = People();
    return people[size_t(Days::Today() * HAVE_TIME + which) % people.size()];
}
int GetNeededLevel(const Person& person) { return std::min(person.level / 2, 15); }

struct Company {               // of a day
    std::set<int> turnedDown;  // by the player
    bool isAsked = false;      // somebody has written to him
    static constexpr const char* NAME = "company";
    template <class V>
    void Each(V& v) {
        v(turnedDown, isAsked, gone);
    }
};

TeamPlayer Describe(const PlayerInfo& who) {
    return {.id = who.id,
            .name = who.name,
            .level = who.lv,
            .icon = who.iconUrl,
            .model = who.modelName,
            .vip = who.vipLv,
            .fight = who.fightingCapacity,
            .pet = who.followedId};
}
TeamPlayer Describe(const Person& person) {
    TeamPlayer player = Describe(Summary(person));
    player.challenge = 5 + person.level;
    player.escape = Fate(person.id, 0, ESCAPE, player.challenge / 2);
    return player;
}
TeamPlayer Describe(Player& who) {
    TeamPlayer player = Describe(who.Summary());
    player.challenge = who.Get<Valley>().trips, player.escape = who.Get<Valley>().escapes;
    return player;
}

TeamPlayer Describe(Server& server, int id) {
    if (const Person* person = FindPerson(id)) return Describe(*person);
    Player* player = server.FindPlayer(id);
    return player ? Describe(*player) : TeamPlayer{.id = id};
}
TeamInfo Describe(Server& server, const Trip& trip) {
    TeamInfo info{.id = trip.id,
                  .masterId = trip.GetLeader(),
                  .checkPointId = trip.area,
                  .levelLimit = trip.levelLimit,
                  .start = trip.isUnderWay,
                  .diff = trip.diff};
    for (const Party::Member& member : trip.members) info.players.push_back(Describe(server, member.id));
    return info;
}

Trip* FindTrip(Session& session) { return FindParty<Trip>(session.server, session.player.info.id); }
bool IsPair(const Trip* trip) { return trip && trip->members.size() > 1; }
bool Leads(Session& session, const Trip* trip) { return trip && trip->GetLeader() == session.player.info.id; }
// The other player; none when he is alone or with somebody of the valley.
Player* GetMate(Session& session, const Trip* trip) {
    return trip ? session.server.FindPlayer(trip->GetOther(session.player.info.id)) : nullptr;
}
TeamInfoSC DescribeTeam(Session& session) {
    TeamInfoSC team;
    if (const Trip* trip = FindTrip(session)) team.info = Describe(session.server, *trip);
    return team;
}
TeamMateReadySC DescribeReady(Session& session) {
    const Trip* trip = FindTrip(session);
    return IsPair(trip) ? TeamMateReadySC{.id = trip->members[1].id, .confirm = trip->members[1].isReady}
                        : TeamMateReadySC{};
}

TeamInfo LedBy(const Person& captain, int diff) {
    return {.id = captain.id,
            .masterId = captain.id,
            .checkPointId = Named::VALLEY_FOR_TWO,
            .levelLimit = GetNeededLevel(captain),
            .players = {Describe(captain)},
            .diff = diff};
}
bool IsOpen(Session& session, int diff) {
    if (diff <= session.player.Get<Valley>().open) return true;
    session.Error("先把前一档走通。");
    return false;
}
// Those who wait want to go as far as the player can, or less far.
int GetWish(const Valley& valley, int which) { return std::max(1, valley.open - which % valley.open); }

void Follow(Session& session, const Person& captain, int diff) {
    if (IsPair(FindTrip(session))) return session.Error("先和眼下的伴说一声。");
    Leave<Trip>(session.server, session.player.info.id);
    Trip& trip = Found<Trip>(session.server, captain.id);
    trip.diff = diff, trip.levelLimit = GetNeededLevel(captain);
    trip.members.push_back({session.player.info.id});
}
void Join(Session& session, Trip* trip, int who) {
    Player* player = session.server.FindPlayer(who);
    if (!player && !FindPerson(who)) return session.Error("他没听见。");
    if (!trip || IsPair(trip)) return session.Error("两个人正好。");
    if (player) {
        if (IsPair(FindParty<Trip>(session.server, who))) return session.Error("他已经有伴了。");
        Leave<Trip>(session.server, who);
    }
    trip->members.push_back({who, !player});
    trip->invited.clear(), trip->applied.clear();
}
std::vector<const Trip*> ListInvitations(Session& session) {
    std::vector<const Trip*> trips;
    for (const auto& [id, trip] : GetParties<Trip>(session.server))
        if (trip.invited.contains(session.player.info.id) && !IsPair(&trip)) trips.push_back(&trip);
    return trips;
}

// ---- The valley

const rec::List<XwLocalNpc>& Npcs() { return GetTable<XwLocalSceneInfo>("scene").m_NpcList; }
const XwLocalNpc* FindBoss(int id) {
    const auto npc = std::ranges::find(Npcs(), id, &XwLocalNpc::m_id);
    return npc == Npcs().end() || npc->m_type != BOSS ? nullptr : &*npc;
}
int GetDrop(const XwLocalNpc& boss, int diff) {
    const int drops[] = {boss.m_dropListId, boss.m_dropListId2, boss.m_dropListId3, boss.m_dropListId4,
                         boss.m_dropListId5};
    return drops[std::clamp(diff, 1, HARDEST) - 1];
}
int CountBosses() {
    return int(std::ranges::count_if(
        Npcs(), [](const XwLocalNpc& npc) { return npc.m_areaId == Named::VALLEY_FOR_TWO && npc.m_type == BOSS; }));
}

DoubleZoneInfo DescribeValley(const Valley& valley) {
    DoubleZoneInfo info{.id = Named::VALLEY_FOR_TWO,
                        .diff = valley.open,
                        .curDiff = valley.IsUnderWay() ? valley.diff : 0,
                        .isThrough = valley.passed};
    info.npcIds.assign(valley.beaten.begin(), valley.beaten.end());
    return info;
}
// Who has come along without choosing anybody for the valley brings the first of his main team.
rec::List<Card> GetTeam(Player& player) {
    rec::List<Card> team = ::GetLineUp(player, LINE_UP);
    if (team.empty())
        for (const Card* card : player.GetTeam())
            if (team.size() < CREATURES) team.push_back(*card);
    return team;
}
Formation GetLineUp(const Player& player) {
    const auto team = std::ranges::find(player.formations, LINE_UP, &Formation::type);
    return team == player.formations.end() ? Formation{.type = LINE_UP, .info = "0,0,0,0,0,0"} : *team;
}
void Pass(Valley& valley) {
    valley.passed = ALL_BEATEN;
    valley.best = std::max(valley.best, valley.diff);
    valley.open = std::max(valley.open, std::min(HARDEST, valley.diff + 1));
}
rec::List<ItemMsg> OpenChests(const Valley& valley, int count) {
    const int hard = std::max(1, valley.diff) * count;
    return {{.itemId = Player::GOLD, .itemCount = 300 * hard}, {.itemId = SPLINTERS, .itemCount = 5 * hard}};
}
// Those who bar the way come back. What they had left there is sent after the player.
void BeginAnew(Session& session) {
    Valley& valley = session.player.Get<Valley>();
    const auto left = int(valley.beaten.size() - valley.opened.size()) + (valley.passed == ALL_BEATEN);
    if (left > 0)
        SendMail(session.server, session.player, "忘在同行谷的",
                 "你走的时候，还有" + std::to_string(left) + "只箱子没开。", OpenChests(valley, left));
    valley = valley.Anew();
}
void GoHome(Session& session) {
    session.player.Get<World>().area = Named::TOWN;
    session.player.Get<World>().column = session.player.Get<World>().row = 0;
}

// ---- Two players there. Each has his own chests; who bars the way of one of them bars it for both.

bool IsThere(Player& player) { return player.IsHere() && player.Get<World>().area == Named::VALLEY_FOR_TWO; }
Player* GetCompanion(Session& session, const Trip* trip) {
    Player* mate = trip && trip->isUnderWay ? GetMate(session, trip) : nullptr;
    return mate && IsThere(*mate) && IsThere(session.player) ? mate : nullptr;
}
std::vector<int> GetBeaten(Session& session) {
    std::vector<int> beaten = session.player.Get<Valley>().beaten;
    if (Player* mate = GetCompanion(session, FindTrip(session)))
        std::erase_if(beaten, [&](int npc) { return !std::ranges::count(mate->Get<Valley>().beaten, npc); });
    return beaten;
}
void BeginFight(Player& player, int boss, int diff) {
    Valley& valley = player.Get<Valley>();
    valley.diff = valley.IsUnderWay() ? std::min(valley.diff, diff) : diff;
    BeginBattle(player, {.kind = XwInstanceType::E_PVE_DOUBLE, .against = boss});
}

// Others around see who walks behind whom.
void ShowFollowing(Session& session, Trip& trip) {
    Player* mate = trip.members.size() > 1 ? session.server.FindPlayer(trip.members[1].id) : nullptr;
    const bool isSeen = mate && trip.isUnderWay && trip.inside.size() > 1;
    if (!mate || std::exchange(trip.isSeen, isSeen) == isSeen) return;
    TeamChangeFollowSC change{.id = trip.GetLeader()};
    if (isSeen) change.players = {DescribePlayer(*mate)};
    else change.playerId = {mate->info.id};
    for (Player* other : GetPlayersAround(session))
        if (!trip.Has(other->info.id)) other->Push(ProtocolId::E_TEMA_CHANGE_STATE_251031, change);
}

void LiveOn(Session& session) {
    if (std::exchange(session.player.Get<Valley>().isLeaving, false) && IsThere(session.player)) {
        GoHome(session);
        TellScene(session);
    }
    Trip* trip = FindTrip(session);
    if (!trip) return;
    if (trip->fight && !GetCompanion(session, trip)) trip->fight = 0;  // he has gone in the middle of it
    // Who has left the valley, by whatever way, no longer walks as one of two.
    const int own = session.player.info.id;
    if (session.player.Get<World>().area == Named::VALLEY_FOR_TWO) trip->inside.insert(own);
    else if (trip->inside.erase(own)) trip->isUnderWay = false;
    ShowFollowing(session, *trip);
}

void BeginDay(Session& session, int) {
    session.player.Get<Company>() = {};
    session.player.Get<Valley>().refreshed = 0;
    BeginAnew(session);
}
void AskAlong(Session& session, int) {
    constexpr int TEAMS = 25;
    Company& company = session.player.Get<Company>();
    if (company.isAsked || IsPair(FindTrip(session)) || session.player.info.level < GetOpeningLevel(TEAMS)) return;
    company.isAsked = true;
    Whisper(session.player, OfToday(ASKS), "去同行谷，缺个伴，来吗？点这句就来。",
            {.msgType = IN_CHAT, .teamId = OfToday(ASKS).id});
}
TeamHasInvitedSC TellInvited(Session& session) {
    const Company& company = session.player.Get<Company>();
    return TeamHasInvitedSC{.hasInvited = !IsPair(FindTrip(session)) &&
                                          ((company.isAsked && !company.turnedDown.contains(OfToday(ASKS).id)) ||
                                           !ListInvitations(session).empty() ||
                                           !ListPairs(session.server, session.player.info.id).empty())};
}
TeamOfflineSC TellWhoIsAway(Session& session) {
    const Trip* trip = FindTrip(session);
    const Player* mate = trip && trip->isUnderWay ? GetMate(session, trip) : nullptr;
    return mate ? TeamOfflineSC{.offline = !mate->IsHere(), .id = mate->info.id} : TeamOfflineSC{};
}

// ---- Finding somebody

void ShowTeam(Session& session) {
    session.Reply(DescribeTeam(session));
    session.Push(ProtocolId::E_TEAM_MEMBER_READY_251058, DescribeReady(session));
}
void Create(Session& session, const TeamCreateCS& request) {
    if (IsPair(FindTrip(session))) return session.Error("先和眼下的伴说一声。");
    if (!IsOpen(session, request.diff)) return;
    Leave<Trip>(session.server, session.player.info.id);
    Trip& trip = Found<Trip>(session.server, session.player.info.id);
    trip.area = request.checkPointId, trip.levelLimit = request.levelLimit;
    trip.diff = std::max(1, request.diff), trip.isSecret = request.secret;
    session.Reply();
}
void ListWaiting(Session& session, const TeamWaitingListCS&) {
    const Valley& valley = session.player.Get<Valley>();
    const int own = session.player.info.id;
    TeamWaitingListSC list{.diff = valley.open};
    for (const auto& [id, trip] : GetParties<Trip>(session.server)) {
        const Player* captain = session.server.FindPlayer(trip.GetLeader());
        if (captain && captain->IsHere() && !trip.isSecret && !IsPair(&trip) && captain->info.id != own)
            list.infos.push_back({.info = Describe(session.server, trip), .apply = trip.applied.contains(own)});
    }
    for (int i = 0; i < WAITING; ++i) list.infos.push_back({.info = LedBy(OfToday(i), GetWish(valley, i))});
    session.Reply(list);
}
void Apply(Session& session, const TeamApplyCS& request) {
    for (int i = 0; i < WAITING; ++i) {
        const Person& captain = OfToday(i);
        if (captain.id != request.id) continue;
        if (session.player.info.level < GetNeededLevel(captain)) return session.Error("他说，再练练。");
        Follow(session, captain, GetWish(session.player.Get<Valley>(), i));
        return session.Reply(TeamApplySC{.id = request.id});
    }
    auto& trips = GetParties<Trip>(session.server);
    const auto trip = trips.find(request.id);
    Player* captain = trip == trips.end() ? nullptr : session.server.FindPlayer(trip->second.GetLeader());
    if (!captain || IsPair(&trip->second)) return session.Error("他已经走了。");
    if (IsPair(FindTrip(session))) return session.Error("先和眼下的伴说一声。");
    if (session.player.info.level < trip->second.levelLimit) return session.Error("他说，再练练。");
    if (!IsOpen(session, trip->second.diff)) return;
    if (trip->second.applied.insert(session.player.info.id).second)
        Whisper(session.player, *captain, "同行谷带上我？我在队伍的名单里等着。");
    session.Reply(TeamApplySC{.id = request.id});
}
void ListInvitable(Session& session) {
    const Trip* trip = FindTrip(session);
    const auto add = [&](rec::List<TeamInviteInfo>& list, int id) {
        const Player* player = session.server.FindPlayer(id);
        if (id != session.player.info.id && (player ? player->IsHere() : FindPerson(id) != nullptr))
            list.insert(player ? list.begin() : list.end(),  // those who play now come first
                        {.player = Describe(session.server, id), .invite = trip && trip->invited.contains(id)});
    };
    TeamInvitePlayerListSC list;
    for (const FriendData& one : session.player.Get<GetFriendListSC>().friendList) add(list.friendInfos, one.friendId);
    if (const Guild* guild = FindGuild(session.server, session.player.info.id))
        for (const Guild::Member& member : guild->members) add(list.guildInfos, member.id);
    session.Reply(list);
}
void Invite(Session& session, const TeamInviteCS& request) {
    Trip* trip = FindTrip(session);
    Player* player = session.server.FindPlayer(request.id);
    session.Reply(TeamInviteSC{.id = request.id});
    if (!player) return Join(session, trip, request.id);
    if (!trip || IsPair(trip) || player == &session.player) return session.Error("两个人正好。");
    if (!player->IsHere()) return session.Error("他没听见。");
    if (trip->invited.insert(request.id).second)
        Whisper(session.player, *player, "去同行谷，缺个伴，来吗？点这句就来。",
                {.msgType = IN_CHAT, .teamId = trip->id});
}
void ListApplicants(Session& session) {
    const Person& person = OfToday(WANTS_TO_COME);
    const Trip* trip = FindTrip(session);
    TeamApplyListSC list;
    if (trip)
        for (const int id : trip->applied) list.players.push_back(Describe(session.server, id));
    if (trip && !trip->isSecret && !session.player.Get<Company>().turnedDown.contains(person.id))
        list.players.push_back(Describe(person));
    session.Reply(list);
}
void Admit(Session& session, const AgreeApplyCS& request) {
    Trip* trip = FindTrip(session);
    if (request.id != OfToday(WANTS_TO_COME).id && !(trip && trip->applied.contains(request.id)))
        return session.Error("他等不及，走了。");
    session.Reply();
    Join(session, trip, request.id);
}
void TurnDown(Session& session, const RefuseApplyCS& request) {
    if (Trip* trip = FindTrip(session)) trip->applied.erase(request.id);
    session.player.Get<Company>().turnedDown.insert(request.id);
    session.Reply(RefuseApplySC{.id = request.id});
}
void ShowInvitations(Session& session) {
    constexpr int DOUBLE_BATTLE = 1;
    const Person& person = OfToday(ASKS);
    TeamInvitedListSC list;
    for (const Trip* trip : ListInvitations(session)) list.info.push_back(Describe(session.server, *trip));
    for (const int captain : ListPairs(session.server, session.player.info.id))
        list.info.push_back({.id = captain,
                             .masterId = captain,
                             .players = {Describe(session.server, captain)},
                             .type = DOUBLE_BATTLE});
    if (!session.player.Get<Company>().turnedDown.contains(person.id)) list.info.push_back(LedBy(person, 1));
    session.Reply(list);
}
void Accept(Session& session, const TeamAcceptInvitedCS& request) {
    const Person& captain = OfToday(ASKS);
    if (JoinPair(session, request.id)) return session.Reply(TeamAcceptInvitedSC{});
    if (captain.id == request.id) {
        Follow(session, captain, 1);
        return session.Reply(TeamAcceptInvitedSC{.doubleZone = true});
    }
    auto& trips = GetParties<Trip>(session.server);
    const auto trip = trips.find(request.id);
    if (trip == trips.end() || !trip->second.invited.contains(session.player.info.id))
        return session.Error("他们已经出发了。");
    if (!IsOpen(session, trip->second.diff)) return;
    Join(session, &trip->second, session.player.info.id);
    session.Reply(TeamAcceptInvitedSC{.doubleZone = true});
}
void Decline(Session& session, const RefuseInviteCS& request) {
    auto& trips = GetParties<Trip>(session.server);
    if (const auto trip = trips.find(request.teamId); trip != trips.end())
        trip->second.invited.erase(session.player.info.id);
    session.player.Get<Company>().turnedDown.insert(request.teamId);
    session.Reply(RefuseInviteSC{.teamId = request.teamId});
}

// ---- Being one

void GetReady(Session& session, const TeamMateReadyCS& request) {
    Trip* trip = FindTrip(session);
    if (!trip) return session.Error("队都散了。");
    trip->Find(session.player.info.id)->isReady = request.confirm;
    session.Reply(TeamMateReadySC{.id = session.player.info.id, .confirm = request.confirm});
    if (request.confirm && FindPerson(trip->GetLeader()))
        session.Push(ProtocolId::E_TEAM_OPEN_ADVEN_251029);  // the neighbour has only waited for that
}
void ShowChanging(Session& session, const TeamMasterChangeStatusCS& request) {
    const TeamMasterChangeStatusSC status{.status = request.status};
    if (const Trip* trip = FindTrip(session))
        trip->TellOthers(session.server, session.player.info.id, ProtocolId::E_TEMA_DUP_CHANGE_251059, status);
    session.Reply(status);
}
void Change(Session& session, const TeamMasterChangeCS& request) {
    Trip* trip = FindTrip(session);
    if (!Leads(session, trip)) return session.Error("队都散了。");
    if (!IsOpen(session, request.diff)) return;
    if (Player* mate = GetMate(session, trip); mate && mate->Get<Valley>().open < request.diff)
        return session.Error("他还没走到那一档。");
    trip->area = request.checkPointId, trip->diff = std::max(1, request.diff);
    trip->levelLimit = request.levelLimit, trip->isSecret = request.secret;
    const TeamMasterChangeSC change{
        .checkPointId = request.checkPointId, .diff = request.diff, .levelLimit = request.levelLimit};
    trip->TellOthers(session.server, session.player.info.id, ProtocolId::E_TEAM_DUP_CHANGE_COMFIRM_251060, change);
    session.Reply(change);
}
void SendAway(Session& session, const TeamKickOffCS& request) {
    Trip* trip = FindTrip(session);
    if (!Leads(session, trip)) return session.Error("你说了不算。");
    std::erase_if(trip->members, [&](const Party::Member& member) {
        return member.id == request.id && member.id != session.player.info.id;
    });
    session.Reply();
}
// With its captain the team is over. Who has waited for somebody in the valley doesn't stay there alone.
void Dissolve(Session& session, const TeamOverCS& request) {
    const bool wasThere = session.player.Get<World>().area == Named::VALLEY_FOR_TWO;
    if (request.escape) ++session.player.Get<Valley>().escapes;
    if (wasThere) GoHome(session);
    if (Trip* trip = FindTrip(session); Leads(session, trip)) {
        trip->TellOthers(session.server, session.player.info.id, ProtocolId::E_TEAM_DISSOLVE_251023);
        GetParties<Trip>(session.server).erase(trip->id);
    } else {
        Leave<Trip>(session.server, session.player.info.id);
    }
    session.Reply();
    if (wasThere) TellScene(session);
}
void SetOut(Server& server, Trip& trip) {
    trip.isUnderWay = true;
    for (Player* player : trip.GetPlayers(server)) ++player->Get<Valley>().trips;
    for (Party::Member& member : trip.members) member.isReady = FindPerson(member.id);
}
void ProposeToGo(Session& session) {
    Trip* trip = FindTrip(session);
    if (!IsPair(trip)) return session.Error("一个人不算结伴。");
    session.Reply();
    if (GetMate(session, trip))  // he is asked
        return trip->TellOthers(session.server, session.player.info.id, ProtocolId::E_TEAM_OPEN_ADVEN_251029);
    SetOut(session.server, *trip);
    session.Push(TeamConfirmSC{.id = trip->members.back().id, .confirm = true, .start = true});
}
void AnswerToGo(Session& session, const TeamConfirmCS& request) {
    Trip* trip = FindTrip(session);
    const int own = session.player.info.id;
    const TeamConfirmSC answer{.id = own, .confirm = request.confirm, .start = request.confirm};
    if (request.confirm && !IsPair(trip)) return session.Error("队都散了。");
    if (request.confirm && Leads(session, trip)) return session.Error("等他点头。");
    if (request.confirm) {
        SetOut(session.server, *trip);
        if (FindPerson(trip->GetLeader())) std::ranges::reverse(trip->members);  // neighbours would rather follow
    }
    if (trip) trip->TellOthers(session.server, own, ProtocolId::E_TEAM_ADVEN_OPERATE_251030, answer);
    session.Reply(answer);
}

// ---- What happens there

void ShowValley(Session& session) {
    const Valley& valley = session.player.Get<Valley>();
    session.Reply(DoubleZoneInfoSC{
        .infos = {DescribeValley(valley)}, .formation = GetLineUp(session.player), .refreshNum = valley.refreshed});
}
void EnterValley(Session& session, const DoubleZoneEnterInfoCS&) {
    Valley& valley = session.player.Get<Valley>();
    valley.since = Clock::UnixMs();
    if (Trip* trip = FindTrip(session); trip && trip->fightsOn == session.player.info.id) trip->fightsOn = 0;
    DoubleZoneEnterInfoSC info{.formation = GetLineUp(session.player), .pets = session.player.cards};
    const std::vector<int> beaten = GetBeaten(session);
    info.ids.assign(beaten.begin(), beaten.end());
    info.drawBoxIds.assign(valley.opened.begin(), valley.opened.end());
    for (const int npc : beaten)
        if (!std::ranges::count(valley.opened, npc)) info.boxIds.push_back(npc);
    session.Reply(info);
}
void Challenge(Session& session, const DoubleZoneChallengeCS& request) {
    Trip* trip = FindTrip(session);
    Player* mate = GetCompanion(session, trip);
    if (mate && (GetTeam(*mate).empty() || trip->fightsOn == mate->info.id)) mate = nullptr;  // he has no time
    const Valley& valley = session.player.Get<Valley>();
    if (!FindBoss(request.id) || std::ranges::count(GetBeaten(session), request.id))
        return session.Error("他已经让开了。");
    if (mate && !Leads(session, trip)) return session.Error("听队长的。");
    if (!valley.IsUnderWay() && !IsOpen(session, request.diff)) return;
    const int diff = std::clamp(valley.IsUnderWay() ? valley.diff : int(request.diff), 1, HARDEST);
    BeginFight(session.player, request.id, diff);
    DoubleZoneChallengeSC reply{.id = request.id, .diff = diff};
    reply.players.push_back(DescribeSide(session.server, session.player, TEAM, GetTeam(session.player)));
    if (mate) {  // both play it, and each decides for himself
        BeginFight(*mate, request.id, diff);
        reply.players.push_back(DescribeSide(session.server, *mate, TEAM, GetTeam(*mate)));
        trip->fight = int(session.server.NewId());
        trip->decisions.clear();
        for (PVPPlayer& player : reply.players) player.teamId = trip->fight;
        mate->Push(ProtocolId::E_DUP_BATTLE_251033, reply);
    } else if (const Person* person =
                   trip && trip->isUnderWay ? FindPerson(trip->GetOther(session.player.info.id)) : nullptr) {
        reply.players.push_back(DescribeSide(session.server, person->id, TEAM, session.player.info.level, CREATURES));
    }
    session.Reply(reply);
}
// What each side of such a fight does; once all is there, both hear it. The captain speaks for the wild ones.
void PassOn(Session& session, const DoubleZoneBroadcastCS& decision) {
    constexpr int MATE = 2;  // of the battle indices
    constexpr size_t SIDES = 4;
    Trip* trip = FindTrip(session);
    const int own = session.player.info.id;
    if (trip && decision.msg.empty()) {  // he runs away
        const bool isFirst = std::exchange(trip->fight, 0);
        trip->fightsOn = isFirst ? trip->GetOther(own) : 0;
        if (isFirst) trip->TellOthers(session.server, own, ProtocolId::E_DUP_BATTLE_251037, DoubleZoneBroadcastSC{});
        EndBattle(session, {XwInstanceType::E_PVE_DOUBLE});
        return session.Reply();
    }
    if (!trip || !trip->fight) return session.Error("他先回去了。");
    if ((decision.battbleIndex == MATE) == Leads(session, trip)) return session.Error("他的事他自己定。");
    trip->decisions[decision.battbleIndex] = decision.msg;
    if (trip->decisions.size() < SIDES) return;
    DoubleZoneBroadcastSC all;
    for (const auto& [index, message] : std::exchange(trip->decisions, {})) all.msg.push_back(message);
    trip->TellOthers(session.server, 0, ProtocolId::E_DUP_BATTLE_251037, all);
}
// One of them looks through his creatures: nobody is disturbed meanwhile.
void ShowBusy(Session& session, const DoubleZoneStatusBroadcastCS& status) {
    if (const Trip* trip = FindTrip(session))
        trip->TellOthers(session.server, session.player.info.id, ProtocolId::E_DUP_CHANGE_FORMATION_251063, status);
}
void EndFight(Session& session, const DoubleZoneChallengeFinishCS& report, const Battle& battle) {
    if (Trip* trip = FindTrip(session); trip && trip->fightsOn == session.player.info.id) trip->fightsOn = 0;
    Valley& valley = session.player.Get<Valley>();
    const XwLocalNpc* boss = FindBoss(battle.against);
    DoubleZoneChallengeFinishSC result{.win = report.win};
    if (boss && report.win && !std::ranges::count(valley.beaten, battle.against)) {
        valley.beaten.push_back(battle.against);
        CountTask(session.player, TaskKind::VALLEY);
        session.Give(result.reward = RollDrop(session.server, GetDrop(*boss, valley.diff)));
        if (int(valley.beaten.size()) >= CountBosses()) Pass(valley);
    }
    session.Reply(result);
}
void Refresh(Session& session, const DoubleZoneRefreshCS&) {
    constexpr int PRICES[] = {0, 20, 20, 40, 40, 60, 60};
    Valley& valley = session.player.Get<Valley>();
    if (valley.refreshed >= std::min(int(std::size(PRICES)), GetPrivileges(session.player).m_doubleCopySweepPayTimes))
        return session.Error("今天不能再从头走了。");
    if (PRICES[valley.refreshed] && !session.Pay(Player::CRYSTAL, PRICES[valley.refreshed])) return;
    ++valley.refreshed;
    BeginAnew(session);
    session.Reply();
}
void Sweep(Session& session, const DoubleZoneSweepCS& request) {
    Valley& valley = session.player.Get<Valley>();
    if (request.diff < 1 || request.diff > valley.GetBest()) return session.Error("没走通过，跑不了。");
    if (valley.passed == BOX_TAKEN) return session.Error("今天走通了，明天再来。");
    DoubleZoneSweepSC result;
    for (const XwLocalNpc& boss : Npcs()) {
        if (boss.m_areaId != Named::VALLEY_FOR_TWO || boss.m_type != BOSS ||
            std::ranges::count(valley.beaten, boss.m_id))
            continue;
        valley.beaten.push_back(boss.m_id);
        result.npcIds.push_back(boss.m_id);
        for (const ItemMsg& item : RollDrop(session.server, GetDrop(boss, request.diff))) result.reward.push_back(item);
    }
    valley.diff = request.diff;
    CountTask(session.player, TaskKind::VALLEY, 0, int(result.npcIds.size()));
    Pass(valley);
    session.Give(result.reward);
    session.Reply(result);
}
void TellPassed(Session& session, const DoubleZoneFinishInfoCS&) {
    const Valley& valley = session.player.Get<Valley>();
    session.Reply(DoubleZoneFinishInfoSC{
        .integral = 100 * valley.diff, .diff = valley.diff, .killNum = int(valley.beaten.size())});
}
// A chest that somebody has left, or one of the boxes at the end.
void OpenChest(Session& session, const DoubleZoneBoxRewardCS& request) {
    Valley& valley = session.player.Get<Valley>();
    const XwLocalNpc* boss = FindBoss(request.id);
    const bool isChest =
        boss && std::ranges::count(valley.beaten, request.id) && !std::ranges::count(valley.opened, request.id);
    if (!isChest && (request.id != Named::VALLEY_FOR_TWO || valley.passed != ALL_BEATEN))
        return session.Error("里面空了。");
    if (isChest) valley.opened.push_back(request.id);
    else valley.passed = BOX_TAKEN;
    session.Give(OpenChests(valley, 1));
    session.Reply(DoubleZoneBoxRewardSC{.id = request.id});
}
void Finish(Session& session) {
    const Valley& valley = session.player.Get<Valley>();
    const int seconds = int((Clock::UnixMs() - valley.since) / 1000);
    session.Reply(DoubleZoneFinishRewardSC{.score = 100 * valley.diff,
                                           .diff = std::max(1, valley.diff),
                                           .kill = int(valley.beaten.size()),
                                           .time = seconds,
                                           .grade = seconds < 600 ? 1 : 2});
    GoHome(session);
}
// The captain asks whether it is time to go; company from the valley leaves that to him.
void ProposeToLeave(Session& session) {
    session.Reply();
    if (const Trip* trip = FindTrip(session))
        trip->TellOthers(session.server, session.player.info.id, ProtocolId::E_DUP_FINISH_TIP_ENTER_251054);
}
void AnswerToLeave(Session& session, const DoubleZoneFinishConfirmCS& answer) {
    Trip* trip = FindTrip(session);
    const DoubleZoneFinishConfirmSC all{.finish = answer.confirm};
    session.Reply(all);
    if (!trip) return;
    trip->TellOthers(session.server, session.player.info.id, ProtocolId::E_DUP_FINISH_TIP_251055, all);
    if (!answer.confirm) return;
    for (Player* player : trip->GetPlayers(session.server)) player->Get<Valley>().isLeaving = true;
}
void LeaveAtOnce(Session& session) {
    Valley& valley = session.player.Get<Valley>();
    const Trip* trip = FindTrip(session);
    if (IsPair(trip) && trip->isUnderWay && valley.passed == NOT_YET) ++valley.escapes;
    GoHome(session);
    session.Reply();
    TellScene(session);
}

}  // namespace

SERVER_ROWS(team) {
    table.OnNewDay(&BeginDay);
    table.OnNewHour(&AskAlong);
    table.Tells<TeamHasInvitedSC>(&TellInvited);
    table.Tells<TeamInfoSC>(&DescribeTeam);
    table.Tells<TeamMateReadySC>(&DescribeReady);
    table.Tells<TeamOfflineSC>(&TellWhoIsAway);

    // ---- Finding somebody
    table.On(ProtocolId::E_TEAM_INFO_251012, &ShowTeam);
    table.On(&Create);
    table.On(&ListWaiting);
    table.On(&Apply);
    table.On(ProtocolId::E_TEAM_INVITE_PLAYER_LIST_251017, &ListInvitable);
    table.On(&Invite);
    table.On(ProtocolId::E_TEAM_APPLYFOR_LIST_251015, &ListApplicants);
    table.On(&Admit);
    table.On(&TurnDown);
    table.On(ProtocolId::E_TEAM_BE_INVITE_LIST_251020, &ShowInvitations);
    table.On(&Accept);
    table.On(&Decline);

    // ---- Being one
    table.On(&GetReady);
    table.On(&ShowChanging);
    table.On(&Change);
    table.On(&SendAway);
    table.On(&Dissolve);
    table.On(ProtocolId::E_TEAM_OPEN_ADVEN_251029, &ProposeToGo);
    table.On(&AnswerToGo);

    // ---- The valley
    table.On(ProtocolId::E_TEAM_CREATE_ALL_INFO_251032, &ShowValley);
    table.On(&EnterValley);
    table.On(&Challenge);
    table.On(&PassOn);
    table.On(&ShowBusy);
    table.OnBattleEnd({XwInstanceType::E_PVE_DOUBLE}, ProtocolId::E_DUP_BATTLE_FINISH_251034, &EndFight);
    table.On(&Refresh);
    table.On(&Sweep);
    table.On(&TellPassed);
    table.On(&OpenChest);
    table.On(ProtocolId::E_DUP_FINISH_INFO_251039, &Finish);
    table.On(ProtocolId::E_DUP_FINISH_TIP_ENTER_251054, &ProposeToLeave);
    table.On(&AnswerToLeave);
    table.After(&LiveOn);
    table.On(ProtocolId::E_DUP_IMMEDIATE_251066, &LeaveAtOnce);
}
