// Friendly fights, which don't count. The invited player joins the room, declines or doesn't answer.
#include "Bots.h"
#include "Clock.h"
#include "Drops.h"
#include "Parties.h"
#include "Pvp.h"
#include "Router.h"
#include "chat.h"
#include "friend_fights.h"
#include "friends.h"

namespace {

constexpr auto LINE_UP = TeamType::E_TYPE_REAL_PVP;
constexpr int INVITATION_TIMEOUT = 300;  // seconds; longer than most fights, since the invited player may be in one
enum Status { WAITING, REFUSED, ACCEPTED, WITHDRAWN = 4, NO_ANSWER, IN_THE_ROOM, READY, NOT_READY, GONE };

// The first member is the one who invites.
struct Duel : Party {
    int64_t until = 0;  // deadline for the answer, milliseconds
    bool isOpen = false;
    std::map<PlayerId, std::string> seen;  // the opponent, as last sent
};

PVPPlayer DescribeFighter(Server& server, PlayerId id, PlayerId against) {  // a bot's team is as strong as the player's
    if (Player* player = server.FindPlayer(id)) return DescribeSide(server, *player, REAL, GetLineUp(*player, LINE_UP));
    return DescribeOpponent(server, id, REAL, *server.FindPlayer(against), LINE_UP);
}

void SendStatus(Server& server, const Duel& duel, int status, PlayerId except = 0) {
    const PlayerInfo asker = SummaryOf(server, duel.GetLeader());
    for (Player* player : duel.GetPlayers(server)) {
        const PlayerId id = player->info.id;
        if (id == except) continue;
        FriendFightMsg message{.attackeId = asker.id,
                               .defendId = duel.GetOther(asker.id),
                               .status = status,
                               .lastTime = std::max<int64_t>(0, (duel.until - Clock::UnixMs()) / 1000),
                               .name = asker.name,
                               .level = asker.lv,
                               .fightingCapacity = asker.fightingCapacity,
                               .vipLevel = asker.vipLv,
                               .iconUrl = asker.iconUrl,
                               .indexId = duel.id};
        if (status == IN_THE_ROOM || status == READY || status == NOT_READY)  // the line-up may have changed since
            message.pvpInfo = DescribeFighter(server, duel.GetOther(id), id);
        player->Push(FriendFightStatusSC{.askMsg = {message}});
    }
}
void End(Server& server, int id, int status, PlayerId except) {
    const auto node = EditParties<Duel>(server).extract(id);
    if (node) SendStatus(server, node.mapped(), status, except);
}

Duel& Ask(Server& server, PlayerId asker, PlayerId asked) {
    Duel& duel = CreateParty<Duel>(server, asker);
    duel.members.push_back({asked});
    duel.until = Clock::UnixMs() + INVITATION_TIMEOUT * 1000;
    return duel;
}

void Invite(Session& session, const FriendFightCS& request) {
    Server& server = session.server;
    const PlayerId own = session.player.info.id;
    const Bot* bot = FindBot(request.targetId);
    Player* other = server.FindPlayer(request.targetId);
    if (!bot && (!other || !other->IsOnline() || other == &session.player))
        return session.Error("人不在，门口放着一双鞋。");
    if (other && (other->Get<FriendFightShieldCS>().shield ||
                  std::ranges::count(other->Get<GetBlacklistListSC>().list, own, &PlayerInfo::id)))
        return session.Error("他门上挂着牌子：今天不比。");
    if (session.player.cards.empty()) return session.Error("总得有谁上场，先去领一只。");
    if (other && other->cards.empty()) return session.Error("他还没有能上场的，过会儿再约。");
    std::vector<int> before;
    for (const auto& [id, duel] : GetParties<Duel>(server))
        if (duel.GetLeader() == own) before.push_back(id);
    for (const int id : before) End(server, id, WITHDRAWN, own);
    session.Reply();
    for (auto& [id, his] : EditParties<Duel>(server))  // the other player has already invited this one
        if (his.GetLeader() == request.targetId && his.Has(own) && !his.isOpen && Clock::UnixMs() < his.until) {
            his.isOpen = true;
            return SendStatus(server, his, IN_THE_ROOM);
        }
    Duel& duel = Ask(server, own, request.targetId);
    if (!bot) return SendStatus(server, duel, WAITING);
    duel.isOpen = bot->level <= session.player.info.level + 15;
    if (duel.isOpen) SendStatus(server, duel, IN_THE_ROOM);
    else End(server, duel.id, REFUSED, 0);
}

void GetReady(Session& session, Duel& duel) {
    const PlayerId own = session.player.info.id, other = duel.GetOther(own);
    duel.Find(own)->isReady = true;
    if (!FindBot(other) && !duel.Find(other)->isReady) return SendStatus(session.server, duel, READY, own);
    PVPGetBattleSC fight;
    for (const Party::Member& member : duel.members)
        fight.teams.push_back({.players = {DescribeFighter(session.server, member.id, own)}});
    for (const PVPTeam& team : fight.teams)
        if (team.players[0].defCards.empty()) return session.Error("总得有谁上场。");
    BeginMatch(session.server, FRIENDLY, fight);
    EditParties<Duel>(session.server).erase(duel.id);
}

void Answer(Session& session, const FriendFightReplyCS& request) {
    Server& server = session.server;
    const PlayerId own = session.player.info.id;
    auto& duels = EditParties<Duel>(server);
    const auto found = duels.find(request.indexId);
    const bool isThere = found != duels.end() && found->second.Has(own);
    if (request.replyType == NOT_READY) CancelMatch(server, session.player);
    const bool isLate = request.replyType == ACCEPTED && isThere && Clock::UnixMs() > found->second.until;
    if (isLate || (!isThere && (request.replyType == ACCEPTED || request.replyType == READY)))
        return session.Error("人家等不及，回去了。");
    session.Reply();
    if (!isThere) return;
    Duel& duel = found->second;
    switch (request.replyType) {
        case REFUSED:
        case WITHDRAWN:
        case NO_ANSWER:
            if (duel.isOpen) return;  // too late: both are in the room, and can only leave it
            return End(server, duel.id, request.replyType, request.replyType == NO_ANSWER ? PlayerId() : own);
        case GONE: return End(server, duel.id, GONE, own);
        case ACCEPTED:
            if (duel.GetLeader() == own || std::exchange(duel.isOpen, true)) return;
            return SendStatus(server, duel, IN_THE_ROOM);
        case READY: return duel.isOpen ? GetReady(session, duel) : void();
        case NOT_READY: duel.Find(own)->isReady = false; return SendStatus(server, duel, NOT_READY, own);
        default: return;
    }
}

}  // namespace

SERVER_HANDLERS(pvp_friends) {
    router.On<FriendFightCS>(&Invite);
    router.On<FriendFightReplyCS>(&Answer);
    router.On<FriendFightShieldCS>([](Session& session, const FriendFightShieldCS& request) {
        session.player.Get<FriendFightShieldCS>() = request;
        session.Reply(FriendFightShieldSC{.shield = request.shield});
    });
    router.PushOnChange<FriendFightShieldSC>(FriendFightShieldCS::MESSAGE, [](Session& session) {
        return std::optional(FriendFightShieldSC{.shield = session.player.Get<FriendFightShieldCS>().shield});
    });
    router.OnNewDay([](Session& session, int) { session.player.Get<FriendFightShieldCS>() = {}; });  // lasts for a day
    router.OnEnter([](Session& session) {  // the room's window is closed, but invitations by others still stand
        const PlayerId own = session.player.info.id;
        std::vector<int> left;
        for (const auto& [id, duel] : GetParties<Duel>(session.server)) {
            if (!duel.Has(own)) continue;
            if (duel.isOpen || duel.GetLeader() == own) left.push_back(id);
            else SendStatus(session.server, duel, WAITING, duel.GetLeader());
        }
        for (const int id : left) End(session.server, id, GONE, own);
    });
    router.AfterRequest([](Session& session) {      // ends duels whose players are absent or don't answer
        constexpr int64_t CLOCK_TOLERANCE = 5'000;  // milliseconds of tolerance for the client's clock
        const PlayerId own = session.player.info.id;
        for (const auto& [id, duel] : GetParties<Duel>(session.server)) {
            if (!duel.Has(own)) continue;
            if (duel.FindOffline(session.server))  // the absent player is told, too, when they come back
                return End(session.server, id, duel.isOpen ? GONE : NO_ANSWER, 0);
            if (!duel.isOpen && Clock::UnixMs() > duel.until + CLOCK_TOLERANCE)
                return End(session.server, id, NO_ANSWER, 0);
            for (const Player* player : duel.isOpen ? duel.GetPlayers(session.server) : std::vector<Player*>()) {
                const PlayerId id = player->info.id, other = duel.GetOther(id);
                const std::string now = rec::Encode(DescribeFighter(session.server, other, id));
                const std::string before = std::exchange(EditParties<Duel>(session.server).at(duel.id).seen[id], now);
                if (!before.empty() && before != now)  // the line-up has changed
                    SendStatus(session.server, duel, duel.Find(other)->isReady ? READY : NOT_READY, other);
            }
        }
    });
    // Bots among the player's friends invite them, too.
    router.OnNewHour([](Session& session, int) {
        // One invitation in HOURS_PER_INVITATION hours on average. INVITATION_SEED is a seed.
        constexpr int HOURS_PER_INVITATION = 3, INVITATION_SEED = 5230;
        const auto& friends = session.player.Get<GetFriendListSC>().friendList;
        const int64_t hour = Clock::UnixMs() / 3'600'000;
        if (friends.empty() || session.player.Get<FriendFightShieldCS>().shield ||
            SeededRandom(session.player.info.id, hour, INVITATION_SEED, HOURS_PER_INVITATION) ||
            GetLineUp(session.player, LINE_UP).empty())
            return;
        const PlayerId who = friends[size_t(hour) % friends.size()].friendId;
        if (FindBot(who)) SendStatus(session.server, Ask(session.server, who, session.player.info.id), WAITING);
    });
}
