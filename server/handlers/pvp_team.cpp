// Fights of two against two. Invited players have to accept; bots join at once.
#include "Bots.h"
#include "ChatLink.h"
#include "Letters.h"
#include "LiveFights.h"
#include "Parties.h"
#include "PlayerLevels.h"
#include "Pvp.h"
#include "Router.h"
#include "live_fight_matching.h"
#include "two_player_team_pvp.h"

namespace {

constexpr auto LINE_UP = TeamType::E_TYPE_TEAM_PVP;
constexpr size_t CREATURES = 4;
constexpr int REQUESTS_UNTIL_BOT_READY = 2;  // leaves the captain time to choose another teammate

struct Duo : Party {
    int wait = 0;  // requests until a bot gets ready
};
const Duo* FindDuo(Session& session) { return FindParty<Duo>(session.server, session.player.info.id); }
Duo* EditDuo(Session& session) { return EditParty<Duo>(session.server, session.player.info.id); }
bool Leads(Session& session, const Duo* pair) { return pair && pair->GetLeader() == session.player.info.id; }

Team2PInfo Describe(const PVPPlayer& side, int left) {
    return {.rank = side.ranking,
            .score = side.score,
            .rankLevel = side.pvpLevel,
            .totalChallengeTimes = PvpSeasons::FIGHTS_PER_DAY,
            .remainingChallengeTimes = left,
            .winTimes = side.pvpWinStreak,
            .isSettlementTime = true,
            .model = side.modelName,
            .level = side.level,
            .formation = side.defCards,
            .id = side.playerId,
            .name = side.name,
            .icon = side.iconUrl};
}
PVPPlayer GetSide(Server& server, const Duo& pair, PlayerId id) {
    if (Player* player = server.FindPlayer(id)) return DescribeSide(server, *player, TEAM, GetLineUp(*player, LINE_UP));
    const Player* leader = server.FindPlayer(pair.GetLeader());
    return DescribeSide(server, id, TEAM, std::max(10, leader ? leader->info.level : 0), CREATURES);
}
int GetLeft(Server& server, PlayerId id) {
    Player* player = server.FindPlayer(id);
    return player ? GetSeason(*player, TEAM).GetLeft() : PvpSeasons::FIGHTS_PER_DAY;
}
Team2PJoinSC DescribeBoth(Server& server, const Duo& pair) {
    Team2PJoinSC both{.playerId = pair.GetLeader()};
    for (const Party::Member& member : pair.members)
        both.mate.push_back(Describe(GetSide(server, pair, member.id), GetLeft(server, member.id)));
    return both;
}

void Join(Server& server, Duo& pair, PlayerId playerId) {
    pair.members.push_back({playerId});
    pair.invited.clear();
    pair.wait = FindBot(playerId) ? REQUESTS_UNTIL_BOT_READY : 0;
    pair.SendToOthers(server, 0, DescribeBoth(server, pair));
}
// If the captain leaves, the pair ends. If the teammate leaves, the captain waits for another one.
void Leave(Server& server, PlayerId playerId) {
    Duo* pair = EditParty<Duo>(server, playerId);
    if (!pair) return;
    CancelMatch(server, *server.FindPlayer(pair->GetLeader()));
    if (pair->GetLeader() == playerId) {
        pair->SendToOthers(server, playerId, Team2PExitSC{.id = playerId});
        EditParties<Duo>(server).erase(pair->id);
    } else {
        pair->SendToOthers(server, playerId, Team2PKickOffSC{.id = playerId});
        ::Leave<Duo>(server, playerId);
    }
}
void Leave(Session& session) { Leave(session.server, session.player.info.id); }

void UpdatePair(Session& session) {
    Duo* pair = EditDuo(session);
    if (!pair) return;
    if (Player* absent = pair->FindOffline(session.server)) {
        absent->Push(Team2PExitSC{.id = pair->GetOther(absent->info.id)});
        return Leave(session.server, absent->info.id);
    }
    if (pair->wait > 0 && --pair->wait == 0) {
        pair->members.back().isReady = true;
        session.Push(Team2PReadySC{.id = pair->members.back().id, .ready = true});
    }
}

}  // namespace

void SendTeamScores(Server& server, Player& player) {
    Duo* pair = EditParty<Duo>(server, player.info.id);
    if (!pair) return;
    const auto isBack = [&](PlayerId id) { return id != player.info.id && !FindBot(id) && !IsFighting(server, id); };
    Party::Member& mate = pair->members.back();
    if (!isBack(mate.id)) mate.isReady = false;  // a teammate who came back earlier may be ready for the next fight
    if (FindBot(mate.id)) pair->wait = REQUESTS_UNTIL_BOT_READY;
    for (Player* member : pair->GetPlayers(server))
        if (member == &player || isBack(member->info.id)) member->Push(DescribeBoth(server, *pair));
}

std::vector<PlayerId> ListPairs(Server& server, PlayerId invited) {
    std::vector<PlayerId> pairs;
    for (const auto& [id, pair] : GetParties<Duo>(server))
        if (pair.invited.contains(invited) && !pair.FindOffline(server) &&
            !IsBlocked(*server.FindPlayer(invited), pair.GetLeader()))
            pairs.push_back(pair.GetLeader());
    return pairs;
}
bool JoinPair(Session& session, PlayerId captain) {
    const PlayerId playerId = session.player.info.id;
    if (!std::ranges::count(ListPairs(session.server, playerId), captain)) return false;
    Leave(session);
    Join(session.server, *EditParty<Duo>(session.server, captain), playerId);
    return true;
}
void TurnDownPair(Session& session, PlayerId captain) {
    if (Duo* pair = EditParty<Duo>(session.server, captain)) pair->invited.erase(session.player.info.id);
}
bool IsReadyForPair(Session& session) {
    const Duo* pair = FindDuo(session);
    return pair && !Leads(session, pair) && pair->members.back().isReady;
}

namespace {

std::optional<Team2PSyncFormation> DescribeTeamOfMate(Session& session) {
    const Duo* pair = FindDuo(session);
    const PlayerId mate = pair ? pair->GetOther(session.player.info.id) : PlayerId();
    Player* player = mate ? session.server.FindPlayer(mate) : nullptr;
    if (!player) return {};
    return Team2PSyncFormation{.playerId = mate, .formation = GetLineUp(*player, LINE_UP)};
}
void Open(Session& session) {
    Leave(session);
    const PlayerId playerId = session.player.info.id;
    const Duo& pair = CreateParty<Duo>(session.server, playerId);
    session.Reply(
        Team2PInfoSC{.info = Describe(GetSide(session.server, pair, playerId), GetLeft(session.server, playerId))});
}
void ListInvitable(Session& session) {
    Team2PInviteListSC list;
    const Duo* pair = FindDuo(session);
    for (Player* player : session.server.GetPlayers())
        if (player->IsOnline() && player != &session.player)
            list.infos.push_back({.id = player->info.id,
                                  .name = player->info.name,
                                  .icon = player->info.iconId,
                                  .level = player->info.level,
                                  .score = GetSeason(*player, TEAM).score,
                                  .invite = pair && pair->invited.contains(player->info.id),
                                  .dailyTimes = GetSeason(*player, TEAM).GetLeft()});
    for (const Bot& bot : Bots())
        list.infos.push_back({.id = bot.id,
                              .name = bot.name,
                              .icon = bot.model,
                              .level = bot.level,
                              .score = ScoreOf(bot, TEAM),
                              .dailyTimes = PvpSeasons::FIGHTS_PER_DAY});
    session.Reply(list);
}
void Invite(Session& session, const Team2PInviteCS& request) {
    Duo* pair = EditDuo(session);
    Player* other = session.server.FindPlayer(request.id);
    if (!Leads(session, pair) || pair->members.size() > 1) return session.Error("两个人正好。");
    if (!FindBot(request.id) && (!other || !other->IsOnline() || other == &session.player))
        return session.Error("没人应声。");
    if (other && !HasFeature(*other, SystemType::E_TEAM_PVP)) return session.Error("他还小，打不了两人场。");
    session.Reply();
    if (!other) return Join(session.server, *pair, request.id);
    pair->invited.insert(request.id);
    Whisper(session.player, *other, "两个人打两个人，缺个伴，来吗？私语里点这句就来。",
            {.msgType = ChatLink::TEAM, .teamId = session.player.info.id});
}
void Exit(Session& session) {
    Leave(session);
    session.Reply(Team2PExitSC{.id = session.player.info.id});
}
void SendAway(Session& session, const Team2PKickOffCS& request) {
    Duo* pair = EditDuo(session);
    if (!Leads(session, pair) || request.id == session.player.info.id) return session.Error("你说了不算。");
    CancelMatch(session.server, session.player);
    pair->SendToOthers(session.server, session.player.info.id, Team2PKickOffSC{.id = request.id});
    pair->members.resize(1);
    session.Reply(Team2PKickOffSC{.id = request.id});
}
void GetReady(Session& session, const Team2PReadyCS& request) {
    Duo* pair = EditDuo(session);
    if (!pair) return session.Error("队都散了。");
    const Team2PReadySC ready{.id = session.player.info.id, .ready = request.ready};
    pair->Find(ready.id)->isReady = ready.ready;
    Player& leader = *session.server.FindPlayer(pair->GetLeader());
    if (!ready.ready && IsSearching(leader, TEAM)) CancelMatch(session.server, leader);
    pair->SendToOthers(session.server, ready.id, ready);
    session.Reply(ready);
}
void SearchOthers(Session& session, const PVPRequestMultiMatchCS&) {
    const Duo* pair = FindDuo(session);
    if (!Leads(session, pair) || pair->members.size() < 2) return session.Error("你的伴呢？");
    if (!pair->members[1].isReady) return session.Error("你的伴还没准备好。");
    PVPTeam team;
    for (const Party::Member& member : pair->members) {
        if (!GetLeft(session.server, member.id)) return session.Error("今天打够了。");
        team.players.push_back(GetSide(session.server, *pair, member.id));
    }
    Match(session, TEAM, team, 1);
    pair->SendToOthers(session.server, session.player.info.id, PVPRequestMultiMatchCS{});
}

}  // namespace

SERVER_HANDLERS(pvp_team) {
    router.OnEnter(&Leave);
    router.OnNewDay([](Session& session, int) {  // the daily limits of both players start anew
        if (Duo* pair = EditDuo(session)) pair->SendToOthers(session.server, 0, DescribeBoth(session.server, *pair));
    });
    router.AfterRequest(&UpdatePair);
    router.PushOnChange<Team2PSyncFormation>(&DescribeTeamOfMate);
    router.On<Team2PInfoCS>(&Open);
    router.On<Team2PInviteListCS>(&ListInvitable);
    router.On(&Invite);
    router.On<Team2PExitCS>(&Exit);
    router.On(&SendAway);
    router.On(&GetReady);
    router.On(&SearchOthers);
}
