// The rings: rooms in which two players meet for a friendly fight. The client has two windows for the same rooms, the
// hall and the list of rings. Some rooms belong to bots, and a bot joins a player who waits alone.
#include "Bots.h"
#include "ChatLink.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "FindRow.h"
#include "Letters.h"
#include "LiveFights.h"
#include "Names.h"
#include "Parties.h"
#include "PlayerLevels.h"
#include "ProtocolId.h"
#include "Router.h"
#include "combat_platform.h"
#include "friend_fight_rings.h"

namespace {

using enum ProtocolId;
constexpr auto LINE_UP = TeamType::E_TYPE_REAL_PVP;
constexpr int PLACES = 6, MAX_LEVEL = 100, MAX_CODE_WIDTH = 12;

struct Room : Party {
    std::string name, code;
    int minLevel = 0, maxLevel = MAX_LEVEL;  // player levels
    int places = PLACES;                     // creatures per side
    bool isOfHall = false;                   // opened in the hall: the owner starts the fight
    bool isShownFighting = false;            // the lists show that its players fight
    std::map<PlayerId, PVPPlayer> sides;
    std::map<PlayerId, std::string> lineUps;  // as last saved
    std::set<PlayerId> playersWithOwnTeam;    // players who chose other creatures for this room only
    int requestsAlone = 0;                    // requests by the owner while alone
    int64_t readySince = 0;                   // when one of two players got ready, milliseconds; 0 if none is
    rec::List<PVPRingChatMsg> lines;
};

constexpr struct {
    int id;
    const char *name, *code;
    PlayerId owner;
    int minLevel;
} BOT_ROOMS[] = {
    {1, "晒谷场", "", 900003, 1}, {2, "暗号是麦子", "麦子", 900006, 10}, {3, "来个厉害的", "", 900010, 25}};

// Which of the two lists a player's client shows, as far as the server knows.
struct OpenLists {
    bool atHall = false;
    int ringUpdates = 0;  // how many more changes of rings the client gets
};

std::map<int, Room>& GetRooms(Server& server) {
    auto& rooms = EditParties<Room>(server);
    for (const auto& row : BOT_ROOMS) {
        if (rooms.contains(row.id)) continue;
        Room& room = rooms[row.id];
        room.id = row.id;
        room.name = row.name;
        room.code = row.code;
        room.minLevel = row.minLevel;
        room.members = {{row.owner, true}};
        room.sides[row.owner] = DescribeSide(server, row.owner, REAL, FindBot(row.owner)->level, PLACES);
    }
    return rooms;
}
// Newest first, those of bots last. Leaves out rooms of players who have closed the game.
std::vector<const Room*> ListRooms(Server& server) {
    std::vector<const Room*> list;
    for (const auto& [id, room] : GetRooms(server))
        if (!room.FindOffline(server)) list.insert(list.begin(), &room);
    return list;
}
const Room* FindRoom(Session& session) { return FindParty<Room>(session.server, session.player.info.id); }
Room* EditRoom(Session& session) { return EditParty<Room>(session.server, session.player.info.id); }

// The player's last invitation to everybody. The chat for these has few lines.
struct LastInvitation {
    static constexpr int64_t PAUSE = 30'000;  // milliseconds
    int64_t time = 0;
};

// The chat of the hall.
struct HallTalk {
    rec::List<PVPRingChatMsg> lines;
};

// Whether a player can join. A bot gives its place to a player unless the fight has begun.
bool HasPlace(Server& server, const Room& room) {
    return room.members.size() < 2 || (FindBot(room.members[1].id) && !IsFighting(server, room.GetLeader()));
}

// Returns a player's side, cut to the number of creatures that the room allows.
PVPPlayer GetSide(const Room& room, PlayerId playerId) {
    PVPPlayer side = room.sides.at(playerId);
    if (int(side.defCards.size()) <= room.places) return side;
    std::erase_if(side.defCards, [](const Card& card) { return card.id == 0; });
    side.defCards.resize(std::min(side.defCards.size(), size_t(room.places)));
    return side;
}

// ---- How the hall and the list of rings show a room

// `isInside`: for the players in the room. Others don't see a bot that would make room for them, since other clients
// only let their player join an owner who is alone.
PVPRing Describe(Server& server, const Room& room, bool isInside) {
    enum { WAITS, PREPARES, FIGHTS };
    enum { OWNER = 1, GUEST };
    PVPRing ring{.id = room.id,
                 .name = room.name,
                 .needPassword = !room.code.empty(),
                 .levelLimit = room.minLevel,
                 .petsNumLimit = room.places,
                 .state = HasPlace(server, room)                 ? WAITS
                          : IsFighting(server, room.GetLeader()) ? FIGHTS
                                                                 : PREPARES};
    for (const Party::Member& member : room.members)
        if (isInside || ring.state != WAITS || member.id == room.GetLeader())
            ring.players.push_back({.player = GetSide(room, member.id),
                                    .status = member.id == room.GetLeader() ? OWNER : GUEST,
                                    .isReady = member.isReady});
    return ring;
}
enum Change { CLOSED, OPENED, CHANGED };
Ring DescribeRing(const Room& room, Change change) {
    PVPPlayer owner = GetSide(room, room.GetLeader());
    owner.fightingCapacity = 0;  // of the creatures that fight here, not of the main team
    for (const Card& card : owner.defCards) owner.fightingCapacity += GetPower(card);
    owner.defCards.clear();  // the list doesn't show them
    return {.ringId = room.id,
            .playerId = room.GetLeader(),
            .challengeId = room.GetOther(room.GetLeader()),
            .levelLimitMin = room.minLevel,
            .levelLimitMax = room.maxLevel,
            .mlock = !room.code.empty(),
            .stat = change,
            .playerInfo = owner,
            .ringName = room.name};
}

// Tells the players in the room and those who look at one of the lists.
void SendChange(Server& server, const Room& room, Change change) {
    const bool isGone = room.members.empty();
    const auto describe = [&](bool isInside) {
        return isGone ? PVPRingUpdateSC{.deletes = {room.id}}
                      : PVPRingUpdateSC{.rings = {Describe(server, room, isInside)}};
    };
    const PVPRingUpdateSC inside = describe(true), outside = describe(false);
    const Ring ring = isGone ? Ring{.ringId = room.id} : DescribeRing(room, HasPlace(server, room) ? change : CLOSED);
    for (Player* player : server.GetPlayers()) {
        if (!player->IsOnline()) continue;
        const OpenLists& lists = std::as_const(*player).Get<OpenLists>();
        if (room.Has(player->info.id)) player->Push(inside);
        else if (lists.atHall) player->Push(outside);
        if (lists.ringUpdates < 1) continue;
        --player->Get<OpenLists>().ringUpdates;
        player->Push(E_RING_UPDATE_5258, RingListInfoSC{.rings = {ring}});
    }
}

// ---- Entering and leaving

void Quit(Server& server, Player& player) {
    const Room* room = FindParty<Room>(server, player.info.id);
    if (!room) return;
    const bool closes = room->isOfHall && room->GetLeader() == player.info.id;
    room->SendToOthers(server, player.info.id, QuitRingSC{.playerId = player.info.id});
    Room oldRoom = *room;
    Leave<Room>(server, player.info.id);
    const auto remaining = GetRooms(server).find(oldRoom.id);  // GetRooms reopens the bots' rooms
    if (remaining != GetRooms(server).end()) {
        remaining->second.readySince = 0;
        for (Party::Member& member : remaining->second.members) member.isReady = FindBot(member.id);
    }
    oldRoom.members.clear();
    SendChange(server, remaining == GetRooms(server).end() ? oldRoom : remaining->second, OPENED);
    if (!closes || remaining == GetRooms(server).end()) return;
    // Other clients can't turn a guest into an owner: they would show the player as the opponent.
    for (Player* guest : remaining->second.GetPlayers(server)) {
        guest->Push(PVPRingExitCS::MESSAGE, PVPRingExitSC{});
        Quit(server, *guest);
    }
}

Room& Open(Session& session, const std::string& name, const std::string& code) {
    Quit(session.server, session.player);
    Room& room = CreateParty<Room>(session.server, session.player.info.id);
    room.name = name;
    room.code = code;
    room.sides[room.GetLeader()] =
        DescribeSide(session.server, session.player, REAL, GetLineUp(session.player, LINE_UP));
    return room;
}

// Shows this player's side to the opponent.
void ShowSide(Server& server, const Room& room, PlayerId playerId) {
    room.SendToOthers(server, playerId,
                      RingFightMsg{.pvpInfo = GetSide(room, playerId), .ringId = room.id, .ringName = room.name});
}
void LetIn(Server& server, Room& room, PlayerId guest, const PVPPlayer& side) {
    room.members.push_back({guest, FindBot(guest) != nullptr});
    room.sides[guest] = side;
    room.playersWithOwnTeam.erase(guest);
    room.readySince = 0;
    ShowSide(server, room, guest);
    SendChange(server, room, CHANGED);
}

void RemoveBot(Server& server, Room& room) {  // removes a bot, to make room for a player
    if (room.members.size() < 2) return;
    const PlayerId botId = room.members[1].id;
    room.members.pop_back();
    room.SendToOthers(server, botId, QuitRingSC{.playerId = botId});
}

enum Entry { IN, REFUSED, NEEDS_CODE };
std::pair<Entry, const char*> Enter(Session& session, int id, const std::string& code) {
    const Room* current = FindRoom(session);
    if (current && current->id == id && current->GetLeader() != session.player.info.id)
        Quit(session.server, session.player);  // the player walked away from it, which closed the client's window
    auto& rooms = GetRooms(session.server);
    const auto found = rooms.find(id);
    const int level = session.player.info.level;
    if (found == rooms.end()) return {REFUSED, "擂台拆了。"};
    Room& room = found->second;
    if (!HasPlace(session.server, room)) return {REFUSED, "里头两个人了，站不下。"};
    if (room.Has(session.player.info.id)) return {REFUSED, "这就是你自己的擂台。"};
    if (code != room.code && !room.invited.contains(session.player.info.id))
        return {NEEDS_CODE, code.empty() ? "" : "暗号不对。"};
    if (level < room.minLevel) return {REFUSED, "他说你再长两级。"};
    if (level > room.maxLevel) return {REFUSED, "他说你太大个了。"};
    Quit(session.server, session.player);
    RemoveBot(session.server, room);
    if (const PlayerId owner = room.GetLeader(); FindBot(owner))
        room.sides[owner] = DescribeOpponent(session.server, owner, REAL, session.player, LINE_UP);
    LetIn(session.server, room, session.player.info.id,
          DescribeSide(session.server, session.player, REAL, GetLineUp(session.player, LINE_UP)));
    return {IN, ""};
}

// ---- The fight

bool IsReady(const Room& room) {
    return room.members.size() == 2 && std::ranges::all_of(room.members, [&](const Party::Member& member) {
               const auto& team = room.sides.at(member.id).defCards;
               return member.isReady && std::ranges::any_of(team, [](const Card& card) { return card.id != 0; });
           });
}
void Begin(Server& server, Room& room) {
    PVPGetBattleSC fight;
    for (Party::Member& member : room.members) {
        PVPPlayer& side = fight.teams.emplace_back().players.emplace_back(GetSide(room, member.id));
        std::erase_if(side.defCards, [](const Card& card) { return card.id == 0; });
        member.isReady = FindBot(member.id);
    }
    room.readySince = 0;
    BeginMatch(server, FRIENDLY, fight);
    room.isShownFighting = true;
    SendChange(server, room, CHANGED);
}
enum { READY = 7, NOT_READY };
void SetReady(Session& session, Room& room, bool isReady) {
    const PlayerId playerId = session.player.info.id;
    room.Find(playerId)->isReady = isReady;
    room.readySince = isReady ? Clock::UnixMs() : 0;
    room.SendToOthers(
        session.server, playerId,
        RingFightReadyStatus{.playerId = playerId, .ringId = room.id, .status = isReady ? READY : NOT_READY});
    if (!isReady) CancelMatch(session.server, session.player);
    const bool ownerStarts = room.isOfHall && !FindBot(room.GetLeader());
    if (IsReady(room) && !ownerStarts) Begin(session.server, room);
    else SendChange(session.server, room, CHANGED);
}

// Makes both players confirm again after the room's rules have changed.
void ResetReady(Server& server, Room& room) {
    room.readySince = 0;
    for (Player* player : room.GetPlayers(server))
        if (const PlayerId id = player->info.id; std::exchange(room.Find(id)->isReady, false))
            player->Push(RingFightReadyStatus{.playerId = id, .ringId = room.id, .status = NOT_READY});
}

// Removes a player who is absent or keeps the other one waiting for too long, and tells them.
void RemoveIdlePlayer(Server& server, Player& player) {
    player.Push(RingFightReadyStatus{.playerId = player.info.id});
    player.Push(E_COMBATPLATFORM_SESSION_OUT_3101000);  // for clients that came through the hall
    Quit(server, player);
}

// Shows a changed line-up to the opponent and in the lists, unless the player chose other creatures for this room.
void ShowLineUp(Session& session, Room& room) {
    const PlayerId playerId = session.player.info.id;
    const Formation* saved = FindRow(session.player.formations.Own(), &Formation::type, int(LINE_UP));
    const std::string team = saved ? std::string(saved->info) : "";
    const auto [known, isFirst] = room.lineUps.emplace(playerId, team);
    if (isFirst || std::exchange(known->second, team) == team || room.playersWithOwnTeam.contains(playerId)) return;
    room.sides[playerId] = DescribeSide(session.server, session.player, REAL, GetLineUp(session.player, LINE_UP));
    ShowSide(session.server, room, playerId);
    SendChange(session.server, room, CHANGED);
}

// Runs after each request of a player in a room. Removes players who keep the other one waiting, and lets a bot join an
// owner who is alone. Rooms with a password wait for a player.
void UpdateRoom(Session& session) {
    constexpr int REQUESTS_BEFORE_BOT = 2;     // requests of the owner before a bot comes
    constexpr int64_t READY_TIMEOUT = 30'000;  // milliseconds
    Room* room = EditRoom(session);
    if (!room) return;
    Server& server = session.server;
    if (room->isShownFighting && !IsFighting(server, room->GetLeader())) {
        room->isShownFighting = false;
        SendChange(server, *room, OPENED);  // the list of rings has left it out meanwhile
    }
    ShowLineUp(session, *room);
    if (Player* absent = room->FindOffline(server)) return RemoveIdlePlayer(server, *absent);
    if (room->readySince && !room->isOfHall && Clock::UnixMs() - room->readySince > READY_TIMEOUT)
        for (Player* player : room->GetPlayers(server))
            if (!room->Find(player->info.id)->isReady) return RemoveIdlePlayer(server, *player);
    if (room->members.size() > 1 || !room->code.empty() || ++room->requestsAlone <= REQUESTS_BEFORE_BOT) return;
    std::vector<PlayerId> wanted;
    for (const Bot& bot : Bots())
        if (bot.level >= room->minLevel && bot.level <= room->maxLevel && !IsBlocked(session.player, bot.id))
            wanted.push_back(bot.id);
    if (wanted.empty()) return;
    const PlayerId guest = wanted[size_t(GetDice(server).Range(0, int(wanted.size())))];
    LetIn(server, *room, guest, DescribeOpponent(server, guest, REAL, session.player, LINE_UP));
}

constexpr int ENTER_TIMEOUT = 5;  // seconds that the client waits for RingFightMsg
void SendRoomOwner(Session& session) {
    const Room& room = *FindRoom(session);
    const PlayerId owner = room.GetLeader();
    session.Push(RingFightMsg{.pvpInfo = GetSide(room, owner),
                              .ringId = room.id,
                              .ringName = room.name,
                              .opStatus = room.members[0].isReady});
}

// On some days a bot invites the player to its ring.
void SendBotInvitation(Session& session, int) {
    constexpr int DAYS = 3;
    const auto& room = BOT_ROOMS[size_t(Days::Today()) % std::size(BOT_ROOMS)];
    if (session.player.info.level < room.minLevel || !HasFeature(session.player, SystemType::E_RINGS) ||
        SeededRandom(room.owner, Days::Today(), session.player.info.id, DAYS))
        return;
    const std::string code = room.code;
    Whisper(session.player, *FindBot(room.owner),
            "「" + std::string(room.name) + "」空着，来两下？" + (code.empty() ? "" : "暗号是" + code + "。"),
            {.msgType = ChatLink::RING_ROOM, .ringId = room.id, .ringPassword = code});
}

// ---- The hall

void EnterHall(Session& session, const PVPRingGetListCS&) {
    Quit(session.server, session.player);  // the player may have walked away from a room
    session.player.Get<OpenLists>().atHall = true;
    PVPRingGetListSC list;
    for (const Room* room : ListRooms(session.server)) list.rings.push_back(Describe(session.server, *room, false));
    session.Reply(list);
}
void SearchByWords(Session& session, const PVPRingSearchCS& request) {
    PVPRingSearchSC found;
    const std::string words = request.words;
    for (const auto& [id, room] : GetRooms(session.server))
        if (room.name.find(words) != room.name.npos || std::to_string(id) == words ||
            room.sides.at(room.GetLeader()).name == words)
            found.rings.push_back(Describe(session.server, room, false));
    session.Reply(found);
}
void OpenRoom(Session& session, const PVPRingCreateCS& request) {
    if (!IsName(request.name) || Utf::Weight(request.password) > MAX_CODE_WIDTH)
        return session.Error("这个名字不行，换一个吧。");
    Room& room = Open(session, request.name, request.password);
    room.isOfHall = true;
    room.minLevel = std::clamp(int(request.levelLimit), 0, MAX_LEVEL);
    room.places = std::clamp(int(request.petsNumLimit), 1, PLACES);
    session.Reply(PVPRingCreateSC{.ring = Describe(session.server, room, true)});
    SendChange(session.server, room, OPENED);
}
void ChangeRoom(Session& session, const PVPRingModifyCS& request) {
    Room* room = EditRoom(session);
    if (!room || room->GetLeader() != session.player.info.id) return session.Error("这不是你的擂台。");
    if (!IsName(request.name) || Utf::Weight(request.password) > MAX_CODE_WIDTH)
        return session.Error("这个名字不行，换一个吧。");
    room->name = request.name;
    room->code = request.password;
    if (!room->code.empty() && HasPlace(session.server, *room)) RemoveBot(session.server, *room);
    const std::pair rules(room->minLevel, room->places);
    room->minLevel = std::clamp(int(request.levelLimit), 0, MAX_LEVEL);
    room->places = std::clamp(int(request.petsNumLimit), 1, PLACES);
    if (rules != std::pair(room->minLevel, room->places)) ResetReady(session.server, *room);
    session.Reply(PVPRingModifySC{});
    SendChange(session.server, *room, CHANGED);
}
void JoinRoom(Session& session, const PVPRingJoinCS& request) {
    const auto [entry, why] = Enter(session, request.ringId, request.password);
    PVPRingJoinSC joined{.rs = entry, .msg = why};
    if (entry == IN) joined.ring = Describe(session.server, *FindRoom(session), true);
    session.Reply(joined);
}
void ChangeTeam(Session& session, const PVPRingUpdateFormationCS& request) {
    if (request.cardPIds.size() > PLACES) return session.Error("站不下这么多。");
    if (Room* room = EditRoom(session)) {
        auto& team = room->sides[session.player.info.id].defCards;
        team.clear();
        for (const CreatureId id : request.cardPIds) {
            const Card* card = FindRow(team, &Card::id, id) ? nullptr : session.player.FindCard(id);  // no duplicates
            team.push_back(card ? *card : Card());
        }
        if (int(team.size()) == room->places && !FindRow(team, &Card::id, int64_t()))
            for (const Card& card : GetLineUp(session.player, LINE_UP))  // in reserve, if the room gets more places
                if (!FindRow(team, &Card::id, card.id)) team.push_back(card);
        room->playersWithOwnTeam.insert(session.player.info.id);
        SendChange(session.server, *room, CHANGED);
    }
    session.Reply();
}
void GetReady(Session& session, const PVPRingReadyCS&) {
    Room* room = EditRoom(session);
    if (!room) return session.Error("擂台拆了。");
    session.Reply();
    SetReady(session, *room, true);
}
void StandBack(Session& session, const PVPRingCancelReadyCS&) {
    session.Reply();
    if (Room* room = EditRoom(session)) SetReady(session, *room, false);
}
void Start(Session& session, const PVPRingStartCS&) {
    Room* room = EditRoom(session);
    if (!room || !IsReady(*room)) return session.Error("还差一个人。");
    session.Reply();
    Begin(session.server, *room);
}
void Kick(Session& session, const PVPRingKickoutCS&) {
    enum { SHOWN_OUT = 3 };
    Room* room = EditRoom(session);
    const PlayerId playerId = session.player.info.id, guest = room ? room->GetOther(playerId) : PlayerId();
    if (!guest || room->GetLeader() != playerId) return session.Error("没有谁可请的。");
    session.Reply();
    if (Player* player = session.server.FindPlayer(guest)) {
        room->invited.erase(guest);
        player->Push(PVPRingExitCS::MESSAGE, PVPRingExitSC{.op = SHOWN_OUT});
        return Quit(session.server, *player);
    }
    RemoveBot(session.server, *room);
    room->requestsAlone = 0;
    SendChange(session.server, *room, CHANGED);
}
void Exit(Session& session, const PVPRingExitCS& request) {
    enum { ROOM = 1 };
    Quit(session.server, session.player);
    if (request.op != ROOM) session.player.Get<OpenLists>().atHall = false;
    session.Reply();
}
void Invite(Session& session, const PVPRingShareCS& request) {
    enum { TO_ALL = 1 };
    Room* room = EditRoom(session);
    if (!room) return session.Error("擂台拆了。");
    const std::string text = "「" + room->name + "」空着，来两下？";
    ChatMsg link{.msgType = ChatLink::RING_ROOM, .ringId = room->id};
    if (request.type == TO_ALL) {
        int64_t& last = session.player.Get<LastInvitation>().time;
        if (std::abs(Clock::UnixMs() - last) < LastInvitation::PAUSE) return session.Error("刚喊过，歇口气再喊。");
        last = Clock::UnixMs();
        if (!room->code.empty()) link.ringPassword = "?";  // makes clients ask for the password
        Shout(session.server, session.player, text, link);
        return session.Reply();
    }
    for (Player* player : session.server.GetPlayers())
        if (player->info.id && player != &session.player && player->info.name == request.friend_) {
            room->invited.insert(player->info.id);
            Whisper(session.player, *player, text, link);
            return session.Reply();
        }
    const auto bots = Bots();
    const auto bot = std::ranges::find(bots, std::string(request.friend_), &Bot::name);
    if (bot == bots.end()) return session.Error("没有这个人。");
    if (room->members.size() > 1) return session.Error("里头两个人了，站不下。");
    LetIn(session.server, *room, bot->id, DescribeOpponent(session.server, bot->id, REAL, session.player, LINE_UP));
    session.Reply();
}
void ShowTalk(Session& session, const PVPRingGetChatListCS&) {
    PVPRingGetChatListSC said{.msgs = session.server.Get<HallTalk>().lines};
    if (const Room* room = FindRoom(session)) said.msgs.insert(said.msgs.end(), room->lines.begin(), room->lines.end());
    std::erase_if(said.msgs, [&](const PVPRingChatMsg& line) { return IsBlocked(session.player, line.senderId); });
    session.Reply(said);
}
void Talk(Session& session, const PVPRingTalkCS& said) {
    enum { TO_ALL = 1, IN_THE_ROOM };
    constexpr size_t MAX_CHAT_LINES = 40;
    constexpr int MAX_LENGTH = 40;
    Room* room = said.type == IN_THE_ROOM ? EditRoom(session) : nullptr;
    if (said.content.empty() || !IsLine(said.content, MAX_LENGTH)) return session.Error("太长了，喘口气。");
    if (said.type == IN_THE_ROOM && !room) return session.Error("擂台拆了。");
    const PVPRingChatMsg line{.senderId = session.player.info.id,
                              .senderName = session.player.info.name,
                              .content = said.content,
                              .type = room ? IN_THE_ROOM : TO_ALL};
    auto& lines = room ? room->lines : session.server.Edit<HallTalk>().lines;
    lines.push_back(line);
    if (lines.size() > MAX_CHAT_LINES) lines.erase(lines.begin());
    session.Reply(PVPRingTalkSC{});
    for (Player* player : session.server.GetPlayers()) {
        const bool isThere = room
                                 ? room->Has(player->info.id)
                                 : player->IsOnline() && (player == &session.player || player->Get<OpenLists>().atHall);
        if (isThere && !IsBlocked(*player, line.senderId)) player->Push(PVPRingGetChatListSC{.msgs = {line}});
    }
}

// ---- The list of rings

void ShowRings(Session& session, const RingListInfoCS& request) {
    constexpr int PAGE_SIZE = 15;
    constexpr int MAX_UPDATES = 300;       // clients don't report that they have closed the list
    Quit(session.server, session.player);  // the player may have walked away from a room
    session.player.Get<OpenLists>().ringUpdates = MAX_UPDATES;
    rec::List<Ring> open;
    for (const Room* room : ListRooms(session.server))
        if (HasPlace(session.server, *room)) open.push_back(DescribeRing(*room, CHANGED));
    const int pages = std::max(1, (int(open.size()) + PAGE_SIZE - 1) / PAGE_SIZE);
    const int first = (std::clamp(int(request.page), 1, pages) - 1) * PAGE_SIZE;
    RingListInfoSC list{.totalPage = pages, .perPageNum = PAGE_SIZE};
    for (int i = first; i < std::min(first + PAGE_SIZE, int(open.size())); ++i) list.rings.push_back(open[size_t(i)]);
    session.Reply(list);
}
void SetUpRing(Session& session, const SetupRingCS& request) {
    const std::string name = request.ringName, code = request.password;
    if (!IsName(name) || Utf::Weight(code) > MAX_CODE_WIDTH) return session.Error("这个名字不行，换一个吧。");
    if (request.levelLimitMin > request.levelLimitMax || request.levelLimitMax < session.player.info.level)
        return session.Error("那你自己也进不来。");
    Room& room = Open(session, name, code);
    room.minLevel = std::clamp(int(request.levelLimitMin), 0, MAX_LEVEL);
    room.maxLevel = std::min(int(request.levelLimitMax), MAX_LEVEL);
    session.Reply(SetupRingSC{.ring = DescribeRing(room, OPENED)});
    SendChange(session.server, room, OPENED);
}
void QuitRing(Session& session) {
    Quit(session.server, session.player);
    session.Reply(QuitRingSC{.playerId = session.player.info.id});
}
void Challenge(Session& session, const ChallengeRingCS& request) {
    const auto [entry, why] = Enter(session, request.ringId, request.password);
    if (entry != IN) return session.Error(entry == NEEDS_CODE ? "暗号不对。" : why);
    session.Reply(ChallengeRingSC{.time = ENTER_TIMEOUT});
    SendRoomOwner(session);
}
void JoinAny(Session& session, const QuickJoinRingCS&) {
    for (const Room* room : ListRooms(session.server))
        if (Enter(session, room->id, "").first == IN) {
            session.Reply(QuickJoinRingSC{.time = ENTER_TIMEOUT});
            return SendRoomOwner(session);
        }
    session.Error("没有哪个擂台合适。");
}
void SearchByNumber(Session& session, const SearchRingCS& request) {
    const auto& rooms = GetRooms(session.server);
    const auto found = rooms.find(request.ringId);
    if (found == rooms.end()) return session.Error("没有这个擂台。");
    session.Reply(SearchRingSC{.ringId = found->first, .requiredPassword = !found->second.code.empty()});
}
void GetReadyInRing(Session& session, const ReadyToRingCS& request) {
    Room* room = EditRoom(session);
    if (!room) return session.Error("擂台拆了。");
    const PlayerId playerId = session.player.info.id;
    if (request.updateFormaiton) {
        room->sides[playerId].defCards = GetLineUp(session.player, LINE_UP);
        ShowSide(session.server, *room, playerId);
    }
    if (request.ready && room->sides[playerId].defCards.empty()) return session.Error("总得有谁上场。");
    session.Reply(ReadyToRingSC{.ready = request.ready, .playerId = playerId});
    SetReady(session, *room, request.ready);
}

}  // namespace

SERVER_HANDLERS(pvp_rings) {
    router.OnEnter([](Session& session) {  // the client shows neither a room nor a list
        Quit(session.server, session.player);
        session.player.Get<OpenLists>() = {};
    });
    router.AfterRequest(&UpdateRoom);
    router.OnNewDay(&SendBotInvitation);

    // ---- The hall
    router.On(&EnterHall);
    router.On(&SearchByWords);
    router.On(&OpenRoom);
    router.On(&ChangeRoom);
    router.On(&JoinRoom);
    router.On(&ChangeTeam);
    router.On(&GetReady);
    router.On(&StandBack);
    router.On(&Start);
    router.On(&Kick);
    router.On(&Exit);
    router.On(&Invite);

    router.On(&ShowTalk);
    router.On(&Talk);

    // ---- The list of rings
    router.On(&ShowRings);
    router.On(&SetUpRing);
    router.On<QuitRingCS>(&QuitRing);
    router.On(&Challenge);
    router.On(&JoinAny);
    router.On(&SearchByNumber);
    router.On(&GetReadyInRing);
}
