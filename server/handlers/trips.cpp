// Pairs for the valley for two: two players, or a player and a bot. Bots come when they are invited, and are always
// ready.
#include "Trips.h"

#include "Bots.h"
#include "ChatLink.h"
#include "Clock.h"
#include "Guilds.h"
#include "Letters.h"
#include "PlayerLevels.h"
#include "Pvp.h"
#include "Router.h"
#include "World.h"
#include "friends.h"
#include "named_places.h"
#include "team_party.h"

const Trip* FindTrip(Session& session) { return FindParty<Trip>(session.server, session.player.info.id); }
Trip* EditTrip(Session& session) { return EditParty<Trip>(session.server, session.player.info.id); }
bool IsPair(const Trip* trip) { return trip && trip->members.size() > 1; }
bool Leads(Session& session, const Trip* trip) { return trip && trip->GetLeader() == session.player.info.id; }
void NoteRefusal(Trip& trip) { trip.refused = {Clock::UnixMs(), trip.refused[0]}; }
// True for REFUSAL_COOLDOWN after the second refusal within REFUSAL_WINDOW. After a single one, the teammate may only
// have been busy.
bool HasRefusedTwice(const Trip& trip) {
    constexpr int64_t REFUSAL_COOLDOWN = 15'000, REFUSAL_WINDOW = 60'000;
    const auto [last, before] = trip.refused;
    return last - before < REFUSAL_WINDOW && std::abs(Clock::UnixMs() - last) < REFUSAL_COOLDOWN;
}
Player* GetMate(Session& session, const Trip* trip) {
    return trip ? session.server.FindPlayer(trip->GetOther(session.player.info.id)) : nullptr;
}
int GetDiff(Server& server, const Trip& trip) {
    const auto players = trip.GetPlayers(server);  // the first is the captain, or will be
    int diff = players.empty() ? trip.diff : std::min(trip.diff, players[0]->Get<Valley>().ChooseDifficulty(trip.diff));
    for (Player* player : players) diff = std::min(diff, player->Get<Valley>().maxDifficulty);
    return diff;
}

namespace {

constexpr int ESCAPE = 8;  // seed for SeededRandom

// ---- Bots as company

// Every day, other bots have time: three wait for a player, one applies to join, and one invites the player.
enum { WAITING = 3, APPLYING = 3, INVITING, HAVE_TIME };
const Bot& GetBotOfToday(int which) {
    const auto bots = Bots();
    return bots[size_t(Days::Today() * HAVE_TIME + which) % bots.size()];
}
int GetNeededLevel(const Bot& bot) {  // at most the valley's own, or beginners would find no company
    return std::min(bot.level / 2, GetOpeningLevel(SystemType::E_DOUBLE_DUP));
}

struct BotInvitations {             // reset every day
    std::set<PlayerId> turnedDown;  // bots that the player has turned down
    bool isAsked = false;           // a bot has invited the player in the chat
    SAVED("company", turnedDown, isAsked)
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
TeamPlayer Describe(const Bot& bot) {
    TeamPlayer player = Describe(Summary(bot));
    player.challenge = 5 + bot.level;
    player.escape = SeededRandom(bot.id, 0, ESCAPE, player.challenge / 2);
    return player;
}
TeamPlayer Describe(Player& who) {
    TeamPlayer player = Describe(who.Summary());
    player.challenge = who.Get<Valley>().trips;
    player.escape = who.Get<Valley>().escapes;
    return player;
}

TeamPlayer Describe(Server& server, PlayerId id) {
    if (const Bot* bot = FindBot(id)) return Describe(*bot);
    Player* player = server.FindPlayer(id);
    return player ? Describe(*player) : TeamPlayer{.id = id};
}
TeamInfo Describe(Server& server, const Trip& trip) {
    TeamInfo info{.id = trip.id,
                  .masterId = trip.GetLeader(),
                  .checkPointId = trip.area,
                  .levelLimit = trip.levelLimit,
                  .start = trip.isUnderWay,
                  .diff = GetDiff(server, trip)};
    for (const Party::Member& member : trip.members) info.players.push_back(Describe(server, member.id));
    // Players follow the captain once both are in the valley. Other clients look for the captain's figure only once.
    for (Player* player : trip.GetPlayers(server))
        if (player->Get<World>().area != Named::VALLEY_FOR_TWO) info.start = false;
    return info;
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

TeamInfo DescribeBotTeam(const Bot& captain, int diff) {
    return {.id = captain.id,
            .masterId = captain.id,
            .checkPointId = Named::VALLEY_FOR_TWO,
            .levelLimit = GetNeededLevel(captain),
            .players = {Describe(captain)},
            .diff = diff};
}
// The difficulty that a waiting bot wants, at most the highest one that the player may try.
int GetWish(const Valley& valley, int which) {
    return std::max(1, valley.maxDifficulty - which % valley.maxDifficulty);
}

void Follow(Session& session, const Bot& captain, int diff) {
    if (IsPair(FindTrip(session))) return session.Error("先和眼下的伴说一声。");
    Leave<Trip>(session.server, session.player.info.id);
    Trip& trip = CreateParty<Trip>(session.server, captain.id);
    trip.diff = session.player.Get<Valley>().ChooseDifficulty(diff);
    trip.levelLimit = GetNeededLevel(captain);
    trip.members.push_back({session.player.info.id});
}
void Join(Session& session, Trip* trip, PlayerId who) {
    Player* player = session.server.FindPlayer(who);
    if (player ? !player->IsOnline() : !FindBot(who)) return session.Error("他没听见。");
    if (!trip || IsPair(trip) || trip->Has(who)) return session.Error("两个人正好。");
    if (player) {
        if (IsPair(FindParty<Trip>(session.server, who))) return session.Error("他已经有伴了。");
        Leave<Trip>(session.server, who);
    }
    trip->members.push_back({who, !player});
    trip->invited.clear();
    trip->applied.clear();
}
std::vector<const Trip*> ListInvitations(Session& session) {  // from players who are still online
    std::vector<const Trip*> trips;
    for (const auto& [id, trip] : GetParties<Trip>(session.server))
        if (trip.invited.contains(session.player.info.id) && !IsPair(&trip) && !trip.FindOffline(session.server) &&
            !IsBlocked(session.player, trip.GetLeader()))
            trips.push_back(&trip);
    return trips;
}
bool IsAskedByNeighbour(Session& session) {
    const PlayerId neighbour = GetBotOfToday(INVITING).id;
    return !session.player.Get<BotInvitations>().turnedDown.contains(neighbour) &&
           !IsBlocked(session.player, neighbour);
}

void BeginDay(Session& session, int) { session.player.Get<BotInvitations>() = {}; }
void AskAlong(Session& session, int) {
    BotInvitations& company = session.player.Get<BotInvitations>();
    if (company.isAsked || IsPair(FindTrip(session)) || !HasFeature(session.player, SystemType::E_DOUBLE_DUP)) return;
    company.isAsked = true;
    Whisper(session.player, GetBotOfToday(INVITING), "去同行谷，缺个伴，来吗？私语里点这句就来。",
            {.msgType = ChatLink::TEAM, .teamId = GetBotOfToday(INVITING).id});
}
TeamHasInvitedSC DescribeInvitation(Session& session) {
    const bool isAskedAlong = (session.player.Get<BotInvitations>().isAsked && IsAskedByNeighbour(session)) ||
                              !ListInvitations(session).empty();
    return TeamHasInvitedSC{.hasInvited = (isAskedAlong && !IsPair(FindTrip(session))) ||
                                          !ListPairs(session.server, session.player.info.id).empty()};
}
TeamOfflineSC DescribeAbsence(Session& session) {
    const Trip* trip = FindTrip(session);
    const Player* mate = trip && trip->isUnderWay ? GetMate(session, trip) : nullptr;
    return mate ? TeamOfflineSC{.offline = !mate->IsOnline(), .id = mate->info.id} : TeamOfflineSC{};
}

// ---- Finding a teammate

void ShowTeam(Session& session) {
    session.Reply(DescribeTeam(session));
    session.Push(DescribeReady(session));
}
void Create(Session& session, const TeamCreateCS& request) {
    if (IsPair(FindTrip(session))) return session.Error("先和眼下的伴说一声。");
    if (!MayTry(session, request.diff)) return;
    Leave<Trip>(session.server, session.player.info.id);
    Trip& trip = CreateParty<Trip>(session.server, session.player.info.id);
    trip.area = request.checkPointId;
    trip.levelLimit = request.levelLimit;
    trip.diff = std::max(1, request.diff);
    trip.isSecret = request.secret;
    session.Reply();
}
void ListWaiting(Session& session, const TeamWaitingListCS&) {
    const Valley& valley = session.player.Get<Valley>();
    const PlayerId own = session.player.info.id;
    TeamWaitingListSC list{.diff = valley.maxDifficulty};
    for (const auto& [id, trip] : GetParties<Trip>(session.server)) {
        const Player* captain = session.server.FindPlayer(trip.GetLeader());
        if (captain && captain->IsOnline() && !trip.isSecret && !IsPair(&trip) && captain->info.id != own)
            list.infos.push_back({.info = Describe(session.server, trip), .apply = trip.applied.contains(own)});
    }
    for (int i = 0; i < WAITING; ++i)
        list.infos.push_back({.info = DescribeBotTeam(GetBotOfToday(i), GetWish(valley, i))});
    session.Reply(list);
}
void Apply(Session& session, const TeamApplyCS& request) {
    for (int i = 0; i < WAITING; ++i) {
        const Bot& captain = GetBotOfToday(i);
        if (captain.id != request.id) continue;
        if (session.player.info.level < GetNeededLevel(captain)) return session.Error("他说，再练练。");
        Follow(session, captain, GetWish(session.player.Get<Valley>(), i));
        return session.Reply(TeamApplySC{.id = request.id});
    }
    auto& trips = EditParties<Trip>(session.server);
    const auto trip = trips.find(request.id);
    Player* captain = trip == trips.end() ? nullptr : session.server.FindPlayer(trip->second.GetLeader());
    if (!captain || captain == &session.player || IsPair(&trip->second)) return session.Error("他已经走了。");
    if (IsPair(FindTrip(session))) return session.Error("先和眼下的伴说一声。");
    if (session.player.info.level < trip->second.levelLimit) return session.Error("他说，再练练。");
    if (!MayTry(session, GetDiff(session.server, trip->second))) return;
    if (trip->second.applied.insert(session.player.info.id).second)
        Whisper(session.player, *captain, "同行谷带上我？我在队伍的名单里等着。", {.msgType = ChatLink::APPLICANT});
    session.Reply(TeamApplySC{.id = request.id});
}
void ListInvitable(Session& session) {
    const Trip* trip = FindTrip(session);
    const auto add = [&](rec::List<TeamInviteInfo>& list, PlayerId id) {
        const Player* player = session.server.FindPlayer(id);
        if (id != session.player.info.id && (player ? player->IsOnline() : FindBot(id) != nullptr))
            list.insert(player ? list.begin() : list.end(),  // players first, then bots
                        {.player = Describe(session.server, id), .invite = trip && trip->invited.contains(id)});
    };
    TeamInvitePlayerListSC list;
    for (const FriendData& one : session.player.Get<GetFriendListSC>().friendList) add(list.friendInfos, one.friendId);
    if (const Guild* guild = FindGuild(session.server, session.player.info.id))
        for (const Guild::Member& member : guild->members) add(list.guildInfos, member.id);
    session.Reply(list);
}
void Invite(Session& session, const TeamInviteCS& request) {
    Trip* trip = EditTrip(session);
    Player* player = session.server.FindPlayer(request.id);
    session.Reply(TeamInviteSC{.id = request.id});
    if (!player) return Join(session, trip, request.id);
    if (!trip || IsPair(trip) || player == &session.player) return session.Error("两个人正好。");
    if (!player->IsOnline()) return session.Error("他没听见。");
    if (!HasFeature(*player, SystemType::E_DOUBLE_DUP))
        return session.Error("他到" + std::to_string(GetOpeningLevel(SystemType::E_DOUBLE_DUP)) + "级才进得去。");
    if (player->Get<Valley>().maxDifficulty < GetDiff(session.server, *trip))
        return session.Error("他还没走到那一档。");
    if (trip->invited.insert(request.id).second)
        Whisper(session.player, *player, "去同行谷，缺个伴，来吗？私语里点这句就来。",
                {.msgType = ChatLink::TEAM, .teamId = trip->id});
}
void ListApplicants(Session& session) {
    const Bot& bot = GetBotOfToday(APPLYING);
    const Trip* trip = FindTrip(session);
    TeamApplyListSC list;
    if (trip)
        for (const PlayerId id : trip->applied) list.players.push_back(Describe(session.server, id));
    if (trip && !trip->isSecret && !session.player.Get<BotInvitations>().turnedDown.contains(bot.id))
        list.players.push_back(Describe(bot));
    std::erase_if(list.players, [&](const TeamPlayer& one) { return IsBlocked(session.player, one.id); });
    session.Reply(list);
}
void Admit(Session& session, const AgreeApplyCS& request) {
    Trip* trip = EditTrip(session);
    if (request.id != GetBotOfToday(APPLYING).id && !(trip && trip->applied.contains(request.id)))
        return session.Error("他等不及，走了。");
    session.Reply();
    Join(session, trip, request.id);
}
void TurnDown(Session& session, const RefuseApplyCS& request) {
    if (Trip* trip = EditTrip(session)) trip->applied.erase(request.id);
    if (FindBot(request.id)) session.player.Get<BotInvitations>().turnedDown.insert(request.id);
    session.Reply(RefuseApplySC{.id = request.id});
}
void ShowInvitations(Session& session) {
    constexpr int DOUBLE_BATTLE = 1;
    const Bot& bot = GetBotOfToday(INVITING);
    TeamInvitedListSC list;
    for (const Trip* trip : ListInvitations(session)) list.info.push_back(Describe(session.server, *trip));
    for (const PlayerId captain : ListPairs(session.server, session.player.info.id))
        list.info.push_back({.id = captain,
                             .masterId = captain,
                             .players = {Describe(session.server, captain)},
                             .type = DOUBLE_BATTLE});
    if (IsAskedByNeighbour(session)) list.info.push_back(DescribeBotTeam(bot, 1));
    session.Reply(list);
}
void Accept(Session& session, const TeamAcceptInvitedCS& request) {
    const Bot& captain = GetBotOfToday(INVITING);
    if (JoinPair(session, PlayerId(request.id))) return session.Reply(TeamAcceptInvitedSC{});
    if (captain.id == request.id) {
        Follow(session, captain, 1);
        return session.Reply(TeamAcceptInvitedSC{.doubleZone = true});
    }
    const auto trips = ListInvitations(session);
    const auto trip = std::ranges::find(trips, request.id, &Trip::id);
    if (trip == trips.end()) return session.Error("他已经不等了。");
    if (IsPair(FindTrip(session))) return session.Error("先和眼下的伴说一声。");
    if (!MayTry(session, GetDiff(session.server, **trip))) return;
    Join(session, &EditParties<Trip>(session.server).at(request.id), session.player.info.id);
    session.Reply(TeamAcceptInvitedSC{.doubleZone = true});
}
void Decline(Session& session, const RefuseInviteCS& request) {
    auto& trips = EditParties<Trip>(session.server);
    if (const auto trip = trips.find(request.teamId); trip != trips.end())
        trip->second.invited.erase(session.player.info.id);
    const PlayerId captain(request.teamId);  // of a team for a fight, or a bot; else the number of a party
    TurnDownPair(session, captain);
    if (FindBot(captain)) session.player.Get<BotInvitations>().turnedDown.insert(captain);
    session.Reply(RefuseInviteSC{.teamId = request.teamId});
}

// ---- Going together

void SetOut(Server& server, Trip& trip) {
    trip.isUnderWay = true;
    for (Player* player : trip.GetPlayers(server)) ++player->Get<Valley>().trips;
    for (Party::Member& member : trip.members) member.isReady = FindBot(member.id);
}
// Bots set out at once when the player is ready.
void SetOutWithBot(Session& session, Trip& trip) {
    SetOut(session.server, trip);
    if (FindBot(trip.GetLeader())) std::ranges::reverse(trip.members);  // bots prefer to follow
    session.Push(TeamConfirmSC{.id = trip.members.back().id, .confirm = true, .start = true});
}
void GetReady(Session& session, const TeamMateReadyCS& request) {
    Trip* trip = EditTrip(session);
    if (!trip) return session.Error("队都散了。");
    trip->Find(session.player.info.id)->isReady = request.confirm;
    session.Reply(TeamMateReadySC{.id = session.player.info.id, .confirm = request.confirm});
    if (request.confirm && FindBot(trip->GetLeader())) SetOutWithBot(session, *trip);
}
void ShowChanging(Session& session, const TeamMasterChangeStatusCS& request) {
    const TeamMasterChangeStatusSC status{.status = request.status};
    if (const Trip* trip = FindTrip(session)) trip->SendToOthers(session.server, session.player.info.id, status);
    session.Reply(status);
}
void Change(Session& session, const TeamMasterChangeCS& request) {
    Trip* trip = EditTrip(session);
    if (!Leads(session, trip)) return session.Error("队都散了。");
    if (!MayTry(session, request.diff)) return;
    if (request.diff > session.player.Get<Valley>().ChooseDifficulty(request.diff))
        return session.Error("今天已经开了头，不能换更难的。");
    if (Player* mate = GetMate(session, trip); mate && mate->Get<Valley>().maxDifficulty < request.diff)
        return session.Error("他还没走到那一档。");
    trip->area = request.checkPointId;
    trip->diff = std::max(1, request.diff);
    trip->levelLimit = request.levelLimit;
    trip->isSecret = request.secret;
    const TeamMasterChangeSC change{
        .checkPointId = request.checkPointId, .diff = request.diff, .levelLimit = request.levelLimit};
    trip->SendToOthers(session.server, session.player.info.id, change);
    session.Reply(change);
    trip->SendToOthers(session.server, 0, TeamMasterChangeStatusSC{});  // hides the hint that the captain is choosing
}
void SendAway(Session& session, const TeamKickOffCS& request) {
    Trip* trip = EditTrip(session);
    if (!Leads(session, trip)) return session.Error("你说了不算。");
    if (request.id != session.player.info.id && trip->Has(request.id)) {
        trip->SendToOthers(session.server, session.player.info.id, TeamKickOffCS::MESSAGE);
        trip->members.resize(1);
    }
    session.Reply();
}
// Leaves the pair, or ends it if the player is the captain. Players who are in the valley go home.
void Dissolve(Session& session, const TeamOverCS& request) {
    const bool wasThere = session.player.Get<World>().area == Named::VALLEY_FOR_TWO;
    if (request.escape) ++session.player.Get<Valley>().escapes;
    if (wasThere) GoHome(session);
    if (Trip* trip = EditTrip(session); Leads(session, trip)) {
        trip->SendToOthers(session.server, session.player.info.id, TeamOverCS::MESSAGE);
        EditParties<Trip>(session.server).erase(trip->id);
    } else {
        Leave<Trip>(session.server, session.player.info.id);
    }
    session.Reply();
    if (wasThere) SendScene(session);
}
void ProposeToGo(Session& session) {
    Trip* trip = EditTrip(session);
    if (!IsPair(trip)) return session.Error("一个人不算结伴。");
    const Player* const mate = GetMate(session, trip);
    if (mate && !Leads(session, trip)) return session.Error("听队长的。");
    session.Reply();
    if (!mate) return SetOutWithBot(session, *trip);
    if (HasRefusedTwice(*trip)) return session.Push(TeamConfirmSC{.id = mate->info.id});
    trip->isProposed = true;  // the other player has to agree
    trip->SendToOthers(session.server, session.player.info.id, TeamProposeStartCS::MESSAGE);
}
void AnswerToGo(Session& session, const TeamConfirmCS& request) {
    Trip* trip = EditTrip(session);
    const PlayerId own = session.player.info.id;
    const TeamConfirmSC answer{.id = own, .confirm = request.confirm, .start = request.confirm};
    if (request.confirm && !IsPair(trip)) return session.Error("队都散了。");
    if (request.confirm && Leads(session, trip)) return session.Error("等他点头。");
    const bool isProposed = trip && std::exchange(trip->isProposed, false);
    if (isProposed && !request.confirm && !Leads(session, trip)) NoteRefusal(*trip);
    // The captain has withdrawn the proposal. The client learns that with this reply.
    if (request.confirm && !isProposed) return session.Reply();
    if (request.confirm) SetOut(session.server, *trip);
    if (isProposed)  // a refusal that comes too late has no effect
        trip->SendToOthers(session.server, own, answer);
    session.Reply(answer);
}

}  // namespace

SERVER_HANDLERS(trips) {
    router.OnNewDay(&BeginDay);
    router.OnNewHour(&AskAlong);
    router.PushOnChange<TeamHasInvitedSC>(&DescribeInvitation);
    router.PushOnChange<TeamInfoSC>(&DescribeTeam);
    router.PushOnChange<TeamMateReadySC>(&DescribeReady);
    router.PushOnChange<TeamOfflineSC>(&DescribeAbsence);

    // ---- Finding a teammate
    router.On<TeamInfoCS>(&ShowTeam);
    router.On(&Create);
    router.On(&ListWaiting);
    router.On(&Apply);
    router.On<TeamInvitePlayerListCS>(&ListInvitable);
    router.On(&Invite);
    router.On<TeamApplyListCS>(&ListApplicants);
    router.On(&Admit);
    router.On(&TurnDown);
    router.On<TeamInvitedListCS>(&ShowInvitations);
    router.On(&Accept);
    router.On(&Decline);

    // ---- Going together
    router.On(&GetReady);
    router.On(&ShowChanging);
    router.On(&Change);
    router.On(&SendAway);
    router.On(&Dissolve);
    router.On<TeamProposeStartCS>(&ProposeToGo);
    router.On(&AnswerToGo);
}
