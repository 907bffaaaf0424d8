// Fights that count for nothing: against a friend, and in the rooms of the ring, where the neighbours wait too.
#include "Clock.h"
#include "Drops.h"
#include "Letters.h"
#include "Names.h"
#include "People.h"
#include "PlayerLevels.h"
#include "Pvp.h"
#include "Table.h"
#include "combat_platform.h"
#include "friend_fights.h"

namespace {

constexpr int LINE_UP = 3, PLACES = 6;
enum Role { OWNER = 1, GUEST };

struct PublicRoom {
    int id;
    const char *name, *code;
    int owner, level;
};
constexpr PublicRoom ROOMS[] = {
    {1, "晒谷场", "", 900003, 1}, {2, "暗号是麦子", "麦子", 900006, 10}, {3, "来个厉害的", "", 900010, 25}};

// The room in which a player is.
struct RingRoom {
    PVPRing ring;     // id 0: none
    int guestIn = 0;  // requests until somebody comes along
    static constexpr const char* NAME = "ring";
    template <class V>
    void Each(V&) {}
};

PVPRingPlayer GetNeighbour(Session& session, int person, Role role) {
    const rec::List<Card> team = GetLineUp(session.player, LINE_UP);
    const int level = team.empty() ? session.player.info.level : std::ranges::max(team, {}, &Card::level).level;
    return {.player = DescribeSide(session.server, person, FRIENDLY, level, team.empty() ? PLACES : team.size()),
            .status = role,
            .isReady = true};
}
PVPRingPlayer GetOwn(Session& session, Role role) {
    return {.player = DescribeSide(session.player, FRIENDLY, GetLineUp(session.player, LINE_UP)), .status = role};
}
PVPRing Describe(Session& session, const PublicRoom& room) {
    return {.id = room.id,
            .name = room.name,
            .needPassword = *room.code != 0,
            .levelLimit = room.level,
            .petsNumLimit = PLACES,
            .players = {GetNeighbour(session, room.owner, OWNER)}};
}
PVPRingPlayer* FindOwn(Session& session) {
    for (PVPRingPlayer& player : session.player.Get<RingRoom>().ring.players)
        if (player.player->playerId == session.player.info.id) return &player;
    return nullptr;
}
void TellRoom(Session& session) {
    session.Push(ProtocolId::E_COMBATPLATFORM_UPDATE_PLATFORM_3000024,
                 PVPRingUpdateSC{.rings = {session.player.Get<RingRoom>().ring}});
}
void BeginRingFight(Session& session) {
    PVPGetBattleSC fight;
    for (PVPRingPlayer& player : session.player.Get<RingRoom>().ring.players) {
        fight.teams.push_back({.players = {*player.player}});
        std::erase_if(fight.teams.back().players[0].defCards, [](const Card& card) { return card.id == 0; });
    }
    FindOwn(session)->isReady = false;
    Match(session, FRIENDLY, fight);
}

}  // namespace

SERVER_ROWS(pvp_friends) {
    using enum ProtocolId;

    // ---- A friend
    table.On<FriendFightCS>(E_FRIEND_FIGHT_5230, [](Session& session, const FriendFightCS& request) {
        enum { REFUSES = 1, COMES = 6 };
        const Person* friend_ = FindPerson(request.targetId);
        if (!friend_) return session.Error("人不在，门口放着一双鞋。");
        const bool comes = friend_->level <= session.player.info.level + 15;
        session.Reply();
        session.Push(E_FRIEND_FIGHT_STATES_5231,
                     FriendFightStatusSC{.askMsg = {{.attackeId = session.player.info.id,
                                                     .defendId = friend_->id,
                                                     .status = comes ? COMES : REFUSES,
                                                     .indexId = int(session.server.NewId()),
                                                     .pvpInfo = GetNeighbour(session, friend_->id, GUEST).player}}});
    });
    table.On<FriendFightReplyCS>(E_FRIEND_FIGHT_REPLY_5232, [](Session& session, const FriendFightReplyCS& request) {
        enum { READY = 7 };
        if (request.replyType == READY && FindPerson(request.targetId))
            return Match(session, FRIENDLY,
                         {.teams = {{.players = {*GetOwn(session, OWNER).player}},
                                    {.players = {*GetNeighbour(session, request.targetId, GUEST).player}}}});
        CancelMatch(session.player);
        session.Reply();
    });

    // ---- The rooms
    table.OnNewDay([](Session& session, int) {  // some days an owner gets bored
        constexpr int RINGS = 22, IN_CHAT = 4, DAYS = 3;
        const PublicRoom& room = ROOMS[size_t(Days::Today()) % std::size(ROOMS)];
        if (session.player.info.level < std::max(room.level, GetOpeningLevel(RINGS)) ||
            Fate(room.owner, Days::Today(), session.player.info.id, DAYS))
            return;
        const std::string code = room.code;
        Whisper(session.player, *FindPerson(room.owner),
                "「" + std::string(room.name) + "」空着，来两下？" + (code.empty() ? "" : "暗号是" + code + "。"),
                {.msgType = IN_CHAT, .ringId = room.id, .ringPassword = code});
    });
    table.On<PVPRingGetListCS>(E_COMBATPLATFORM_GETALL_PLATFORM_3000021, [](Session& session, const PVPRingGetListCS&) {
        PVPRingGetListSC list;
        for (const PublicRoom& room : ROOMS) list.rings.push_back(Describe(session, room));
        session.Reply(list);
    });
    table.On<PVPRingCreateCS>(E_COMBATPLATFORM_CREATE_PLATFORM_3000022,
                              [](Session& session, const PVPRingCreateCS& request) {
                                  constexpr int PATIENCE = 2;
                                  if (!IsName(request.name) || request.password.size() > WIDEST_NAME)
                                      return session.Error("这个名字不行，换一个吧。");
                                  session.player.Get<RingRoom>() = {.ring = {.id = int(session.server.NewId()),
                                                                             .name = request.name,
                                                                             .needPassword = !request.password.empty(),
                                                                             .levelLimit = request.levelLimit,
                                                                             .petsNumLimit = request.petsNumLimit,
                                                                             .players = {GetOwn(session, OWNER)}},
                                                                    .guestIn = PATIENCE};
                                  session.Reply(PVPRingCreateSC{.ring = session.player.Get<RingRoom>().ring});
                              });
    table.On<PVPRingJoinCS>(E_COMBATPLATFORM_JOIN_PLATFORM_3000023, [](Session& session, const PVPRingJoinCS& request) {
        enum { JOINED, REFUSED, NEEDS_CODE };
        const auto room = std::ranges::find(ROOMS, request.ringId, &PublicRoom::id);
        if (room == std::end(ROOMS)) return session.Reply(PVPRingJoinSC{.rs = REFUSED, .msg = "擂台拆了。"});
        if (request.password != room->code) return session.Reply(PVPRingJoinSC{.rs = NEEDS_CODE});
        if (session.player.info.level < room->level)
            return session.Reply(PVPRingJoinSC{.rs = REFUSED, .msg = "他说你再长两级。"});
        PVPRing& ring = session.player.Get<RingRoom>().ring = Describe(session, *room);
        ring.players.push_back(GetOwn(session, GUEST));
        session.Reply(PVPRingJoinSC{.rs = JOINED, .ring = ring});
    });
    table.On<PVPRingUpdateFormationCS>(E_COMBATPLATFORM_UPDATE_FORMATION_3000025,
                                       [](Session& session, const PVPRingUpdateFormationCS& request) {
                                           if (request.cardPIds.size() > PLACES) return session.Error("站不下这么多。");
                                           if (PVPRingPlayer* own = FindOwn(session)) {
                                               own->player->defCards.clear();
                                               for (const int64_t id : request.cardPIds) {
                                                   const Card* card = session.player.FindCard(id);
                                                   own->player->defCards.push_back(card ? *card : Card());
                                               }
                                               TellRoom(session);
                                           }
                                           session.Reply();
                                       });
    table.On<PVPRingReadyCS>(E_COMBATPLATFORM_PREPARE_3000031, [](Session& session, const PVPRingReadyCS&) {
        PVPRingPlayer* own = FindOwn(session);
        if (!own) return session.Error("擂台拆了。");
        own->isReady = true;
        if (own->status == GUEST) return BeginRingFight(session);
        session.Reply();
        TellRoom(session);
    });
    table.On<PVPRingCancelReadyCS>(E_COMBATPLATFORM_CANCEL_PREPARE_3000032,
                                   [](Session& session, const PVPRingCancelReadyCS&) {
                                       CancelMatch(session.player);
                                       if (PVPRingPlayer* own = FindOwn(session)) own->isReady = false;
                                       session.Reply();
                                   });
    table.On<PVPRingStartCS>(E_COMBATPLATFORM_START_FIGHT_3000026, [](Session& session, const PVPRingStartCS&) {
        const auto& players = session.player.Get<RingRoom>().ring.players;
        if (players.size() == 2 && std::ranges::all_of(players, &PVPRingPlayer::isReady)) BeginRingFight(session);
        else session.Error("还差一个人。");
    });
    table.On<PVPRingExitCS>(E_COMBATPLATFORM_EXIT_3000027, [](Session& session, const PVPRingExitCS&) {
        session.player.Get<RingRoom>() = {};
        session.Reply();
    });
    table.After([](Session& session) {
        RingRoom& room = session.player.Get<RingRoom>();
        if (room.guestIn == 0 || --room.guestIn > 0) return;
        const auto people = People();
        const int guest = people[size_t(GetDice(session.server).Range(0, int(people.size())))].id;
        room.ring.players.push_back(GetNeighbour(session, guest, GUEST));
        TellRoom(session);
    });
}
