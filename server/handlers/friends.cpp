// Friends, friend requests, and what players can see of each other. Bots accept all requests, and one bot sends the
// player a request.
#include "friends.h"

#include <set>

#include "Bots.h"
#include "Clock.h"
#include "Letters.h"
#include "PendingPushes.h"
#include "PlayerLevels.h"
#include "Router.h"
#include "Tables.h"
#include "World.h"
#include "chat.h"
#include "friend_tables.h"
#include "named_currencies.h"
#include "other_players.h"
#include "user_data_root.h"

namespace {

constexpr int64_t ANSWER_DELAY = 3000;  // ms until a bot accepts a request
struct Friendship {
    std::vector<PlayerId> favoured;  // who got a favour today
    bool wasAsked = false;
    rec::List<FriendData> former;  // friendships ended today: if renewed, today's presents still count
    int searches = 0;              // searches for new friends so far
    SAVED("friendship", favoured, wasAsked, former, searches)
};

// Limits for the number of friends and for presents per day.
const XwFriendInfo& Rules() { return *GetTable<XwLocalUserData>("userData").m_localfriendInfo; }

FriendData Describe(Session& session, PlayerId id) {
    const bool isBot = FindBot(id);
    return {.friendId = id,
            .friendInfo = SummaryOf(session.server, id),
            .vitGiveSurplus = 1,
            .vitGainSurplus = isBot ? 1 : -1,
            .offtime = GetSecondsOffline(session.server, id)};
}

bool IsFriend(Player& player, PlayerId id) {
    return std::ranges::count(player.Get<GetFriendListSC>().friendList, id, &FriendData::friendId);
}

void Befriend(Session& session, Player& player, PlayerId id) {
    if (IsFriend(player, id)) return;
    const FriendData* before = FindRow(player.Get<Friendship>().former, &FriendData::friendId, id);
    player.Get<GetFriendListSC>().friendList.push_back(before ? *before : Describe(session, id));
}

void RenewFriends(Session& session, int) {
    GetFriendListSC& list = session.player.Get<GetFriendListSC>();
    Friendship& today = session.player.Get<Friendship>();
    today.favoured.clear();
    today.former.clear();
    list.vitGainCount = Rules().m_getAmountByDay;
    list.vitGiveCount = Rules().m_sendAmountByDay;
    for (FriendData& one : list.friendList) {
        const FriendData before = one;
        one = Describe(session, one.friendId);
        one.alwaySee = before.alwaySee;
        if (!FindBot(one.friendId) && before.vitGainSurplus > 0) one.vitGainSurplus = 1;  // presents not taken stay
    }
    session.Push(list);
}

bool IsFull(Player& player) { return int(player.Get<GetFriendListSC>().friendList.size()) >= Rules().m_maxFriend; }

// Called when a request of this player has been accepted. SendNewFriend then lights the red dot of the friends.
void Accepted(Session& session, Player& player, PlayerId id) {
    Befriend(session, player, id);
    player.Get<FriendPush>().pushState = 1;
}
void SendNewFriend(Session& session) {
    if (session.player.Get<FriendPush>().pushState)
        session.Push(std::exchange(session.player.Get<FriendPush>(), FriendPush()));
}

// Removes friend requests that are settled, both received and sent ones. Only pushes the received ones, after which our
// client asks for the others: other clients would add them to those that they already show.
void Forget(Player& player, const std::function<bool(const FriendMsg&)>& isOver) {
    auto& heard = player.Get<GetFriendMsgSC>();
    auto& asked = player.Get<GetSendFriendMsgSC>();
    if (std::erase_if(heard.msgList, isOver) + std::erase_if(asked.msgList, isOver) == 0) return;
    player.Push(heard);
}

// Bots accept the player's requests after a while.
void HearAnswers(Session& session) {
    const int64_t now = Clock::UnixMs();
    std::set<PlayerId> answers;
    for (const FriendMsg& one : session.player.Get<GetSendFriendMsgSC>().msgList)
        if (FindBot(one.friendId) && now - int64_t(one.msgTime) > ANSWER_DELAY) answers.insert(one.friendId);
    if (answers.empty()) return;
    for (const PlayerId id : answers) Accepted(session, session.player, id);
    session.Push(session.player.Get<GetFriendListSC>());  // in case the window is open
    Forget(session.player, [&](const FriendMsg& one) { return answers.contains(one.friendId); });
}

// Whether someone is neither a friend, nor blocked, nor asked already.
bool IsNew(Player& player, PlayerId id) {
    return !IsFriend(player, id) && !IsBlocked(player, id) &&
           !FindRow(player.Get<GetSendFriendMsgSC>().msgList, &FriendMsg::friendId, id);
}

// Once players can have friends, a bot sends them a friend request.
void SendBotRequest(Session& session) {
    constexpr int SKIPPED_BOTS = 3;
    if (!HasFeature(session.player, SystemType::E_VNFRIEND) ||
        std::exchange(session.player.Get<Friendship>().wasAsked, true))
        return;
    const auto bots = Bots().subspan(SKIPPED_BOTS);
    const auto bot = std::ranges::find_if(bots, [&](const Bot& one) { return IsNew(session.player, one.id); });
    if (bot == bots.end()) return;
    GetFriendMsgSC& waiting = session.player.Get<GetFriendMsgSC>();
    waiting.msgList.push_back({.msgId = int(session.server.NewId()),
                               .friendId = bot->id,
                               .msgTime = uint64_t(Clock::UnixMs()),
                               .friendInfo = Summary(*bot)});
    session.Push(waiting);
}

void UpdateFriends(Session& session) {
    HearAnswers(session);
    for (FriendData& one : session.player.Get<GetFriendListSC>().friendList) {
        const FriendData now = Describe(session, one.friendId);
        one.offtime = now.offtime;
        one.friendInfo = now.friendInfo;
    }
}

void SendFriends(Session& session) {
    UpdateFriends(session);
    session.Push(session.player.Get<GetFriendListSC>());
}

// Sends stamina to a friend. Other players then find it in their own lists.
void GiveStamina(Session& session, FriendData& to) {
    to.vitGiveSurplus = 0;
    if (Player* other = session.server.FindPlayer(to.friendId))
        for (FriendData& me : other->Get<GetFriendListSC>().friendList)
            if (me.friendId == session.player.info.id) {
                me.vitGainSurplus = 1;
                other->Get<PendingPushes>().tell.insert(&SendFriends);  // lights the other player's red dot
            }
}

void Unfriend(Session& session, PlayerId id) {
    const auto forget = [](Player& player, PlayerId who) {
        const auto isThisFriend = [=](const FriendData& one) { return one.friendId == who; };
        auto &friends = player.Get<GetFriendListSC>().friendList, &former = player.Get<Friendship>().former;
        const auto found = std::ranges::find_if(friends, isThisFriend);
        if (found == friends.end()) return;
        std::erase_if(former, isThisFriend);
        former.push_back(*found);
        friends.erase(found);
        player.Get<PendingPushes>().tell.insert(&SendFriends);
    };
    forget(session.player, id);
    if (Player* other = session.server.FindPlayer(id)) forget(*other, session.player.info.id);
}

FriendData* Find(Session& session, PlayerId id) {
    FriendData* found = FindRow(session.player.Get<GetFriendListSC>().friendList, &FriendData::friendId, id);
    if (!found) session.Error("他不在你的朋友里。");
    return found;
}

void Find(Session& session, const FindFriendCS& request) {
    std::vector<PlayerId> ids;
    const auto add = [&](PlayerId id, const std::string& name) {
        const bool isWanted = request.findStr.empty() ? IsNew(session.player, id)
                                                      : !strcasecmp(name.c_str(), request.findStr.c_str()) ||
                                                            std::to_string(id) == request.findStr;
        if (isWanted && id != session.player.info.id) ids.push_back(id);
    };
    for (const Player* player : session.server.GetPlayers()) add(player->info.id, player->info.name);
    for (const Bot& bot : Bots()) add(bot.id, bot.name);
    const auto hasNumber = [&](PlayerId id) { return std::to_string(id) == request.findStr; };
    std::ranges::stable_partition(ids, hasNumber);  // matching IDs before matching names
    constexpr size_t SHOWN = 5;
    if (request.findStr.empty() && ids.size() > SHOWN) {  // other ones each time
        const size_t turn = size_t(session.player.Get<Friendship>().searches++) * SHOWN % ids.size();
        std::rotate(ids.begin(), ids.begin() + int64_t(turn), ids.end());
        ids.resize(SHOWN);
    }
    FindFriendSC found;
    for (const PlayerId id : ids) found.friendList.push_back(Describe(session, id));
    session.Reply(found);
}

void SendRequests(Session& session) {
    UpdateFriends(session);
    session.Push(session.player.Get<GetFriendMsgSC>());
}
// Updates names, levels and the like in friend requests.
void Renew(Server& server, rec::List<FriendMsg>& questions) {
    for (FriendMsg& one : questions) one.friendInfo = SummaryOf(server, one.friendId);
}
void ShowFriends(Session& session) {
    UpdateFriends(session);
    GetFriendMsgSC& waiting = session.player.Get<GetFriendMsgSC>();  // shown in the same window
    const auto before = waiting.msgList;
    Renew(session.server, waiting.msgList);
    if (waiting.msgList != before) session.Push(waiting);  // not each time: other clients may answer by this request
    session.Reply(session.player.Get<GetFriendListSC>());
}
// Makes the player and the sender of a friend request friends, and removes the requests of both.
void AcceptRequest(Session& session, PlayerId id) {
    const PlayerId own = session.player.info.id;
    Befriend(session, session.player, id);
    if (Player* other = session.server.FindPlayer(id)) {
        Accepted(session, *other, own);
        other->Get<PendingPushes>().tell.insert(&SendFriends);
        Forget(*other, [=](const FriendMsg& one) { return one.friendId == own; });
    }
    Forget(session.player, [=](const FriendMsg& one) { return one.friendId == id; });
}
void AskForFriendship(Session& session, const ApplyFriendCS& request) {
    const PlayerInfo who = SummaryOf(session.server, request.friendId);
    auto& asked = session.player.Get<GetSendFriendMsgSC>().msgList;
    if (!who.id || who.id == session.player.info.id) return session.Error("没有这个人。");
    if (IsFriend(session.player, who.id)) return session.Error("你们已经是朋友了。");
    if (std::ranges::count(asked, who.id, &FriendMsg::friendId)) return session.Error("已经问过他了。");
    if (IsFull(session.player)) return session.Error("朋友满了，再多就记不住名字了。");
    FriendMsg message{.msgId = int(session.server.NewId()),
                      .friendId = who.id,
                      .msgTime = uint64_t(Clock::UnixMs()),
                      .friendInfo = who};
    asked.push_back(message);
    std::erase_if(session.player.Get<GetBlacklistListSC>().list,
                  [&](const PlayerInfo& one) { return one.id == who.id; });  // a request lifts the block
    Player* other = session.server.FindPlayer(who.id);
    const bool haveBothAsked = FindRow(session.player.Get<GetFriendMsgSC>().msgList, &FriendMsg::friendId, who.id);
    if (haveBothAsked && !(other && IsFull(*other))) {
        AcceptRequest(session, who.id);
        SendFriends(session);
        return session.Reply(ApplyFriendSC{.sendMsg = message, .areFriends = true});
    }
    const bool isEarly = other && !HasFeature(*other, SystemType::E_VNFRIEND);  // the other player sees it later
    session.Reply(
        ApplyFriendSC{.sendMsg = message, .visibleFrom = isEarly ? GetOpeningLevel(SystemType::E_VNFRIEND) : 0});
    if (other && !IsBlocked(*other, session.player.info.id)) {
        message.friendId = session.player.info.id;
        message.friendInfo = session.player.Summary();
        other->Get<GetFriendMsgSC>().msgList.push_back(message);
        other->Push(RecvFriendMsgSC{.friendMsg = message});
    }
}
void ShowAsked(Session& session) {
    UpdateFriends(session);
    Renew(session.server, session.player.Get<GetSendFriendMsgSC>().msgList);
    session.Reply(session.player.Get<GetSendFriendMsgSC>());
}
void TurnDown(Session& session, const RejectFriendMsgCS& request) {
    const auto isIt = [&](const FriendMsg& message) { return message.msgId == request.msgId; };
    for (const auto* list :
         {&session.player.Get<GetFriendMsgSC>().msgList, &session.player.Get<GetSendFriendMsgSC>().msgList})
        if (const auto found = std::ranges::find_if(*list, isIt); found != list->end())
            if (Player* other = session.server.FindPlayer(found->friendId)) Forget(*other, isIt);
    Forget(session.player, isIt);
    session.Reply();
}
void Confirm(Session& session, const ConfirmFriendMsgCS& request) {
    // The other player may have accepted first.
    if (IsFriend(session.player, request.friendId)) return session.Error("你们已经是朋友了。");
    if (!FindRow(session.player.Get<GetFriendMsgSC>().msgList, &FriendMsg::friendId, request.friendId))
        return session.Error("他已经不问了。");
    if (IsFull(session.player)) return session.Error("朋友满了，再多就记不住名字了。");
    if (Player* other = session.server.FindPlayer(request.friendId); other && IsFull(*other))
        return session.Error("他的朋友满了。");
    AcceptRequest(session, request.friendId);
    session.Reply(ConfirmFriendMsgSC{.friendData = Describe(session, request.friendId)});
}
void EndFriendship(Session& session, const RemoveFriendCS& request) {
    Unfriend(session, request.friendId);
    session.Reply();
}

// ---- Presents

void GiveFavour(Session& session, const FriendGiveCS& request) {
    auto& favoured = session.player.Get<Friendship>().favoured;
    if (!Find(session, request.friendId)) return;
    if (!std::ranges::count(favoured, request.friendId)) {
        favoured.push_back(request.friendId);
        session.Give({{.itemId = Named::FAVOUR, .itemCount = Rules().m_sendFriendShipNum}}, SHOWN_ELSEWHERE);
    }
    session.Reply();
}
void SendStamina(Session& session, const FriendVitGiveCS& request) {
    FriendData* one = Find(session, request.friendId);
    int& left = session.player.Get<GetFriendListSC>().vitGiveCount;
    if (!one) return;
    if (!one->vitGiveSurplus || left < 1) return session.Error("今天送过了。");
    GiveStamina(session, *one);
    session.Reply(
        FriendVitGiveSC{.friendId = request.friendId, .giveNum = Rules().m_sendPowerEachTime, .surplusCount = --left});
}
void TakeStamina(Session& session, const FriendVitGainCS& request) {
    FriendData* one = Find(session, request.friendId);
    int& left = session.player.Get<GetFriendListSC>().vitGainCount;
    if (!one) return;
    if (one->vitGainSurplus < 1 || left < 1) return session.Error("没有可收的。");
    one->vitGainSurplus = 0;
    session.Give({{.itemId = Player::TIRED, .itemCount = Rules().m_sendPowerEachTime}});
    session.Reply(
        FriendVitGainSC{.friendId = request.friendId, .vitNum = Rules().m_sendPowerEachTime, .surplusCount = --left});
}
void SendStaminaToAll(Session& session) {
    FriendVitGiveOneKeySC given{.giveNum = Rules().m_sendPowerEachTime};
    GetFriendListSC& list = session.player.Get<GetFriendListSC>();
    for (FriendData& one : list.friendList)
        if (one.vitGiveSurplus && list.vitGiveCount > 0) {
            GiveStamina(session, one);
            --list.vitGiveCount;
            given.friendId.push_back(one.friendId);
        }
    session.Reply(given);
    SendFriends(session);  // other clients ignore the reply if some friends got nothing
}
void TakeAllStamina(Session& session) {
    FriendVitGainOneKeySC taken{.vitNum = Rules().m_sendPowerEachTime};
    GetFriendListSC& list = session.player.Get<GetFriendListSC>();
    for (FriendData& one : list.friendList)
        if (one.vitGainSurplus > 0 && list.vitGainCount > 0) {
            one.vitGainSurplus = 0;
            --list.vitGainCount;
            taken.friendId.push_back(one.friendId);
        }
    if (!taken.friendId.empty())
        session.Give(
            {{.itemId = Player::TIRED, .itemCount = Rules().m_sendPowerEachTime * int(taken.friendId.size())}});
    session.Reply(taken);
}
void SetAlwaysVisible(Session& session, const AlwaySeeFriendCS& request) {
    if (FriendData* one = Find(session, request.id)) {
        one->alwaySee = request.alwaySee;
        session.Reply(AlwaySeeFriendSC{});
    }
}

// ---- Other players

void LookAt(Session& session, const SeeOtherPlayerInfoCS& request) {
    const ChallengeTarget who = DescribeAnybody(session.server, request.playerId);
    if (!who.playerId) return session.Error("没有这个人。");
    session.Reply(HPSeeOtherPlayerInfoSC{.playerInfo = who});
}
void Block(Session& session, const SetBlacklistCS& request) {
    auto& list = session.player.Get<GetBlacklistListSC>().list;
    const PlayerInfo who = SummaryOf(session.server, request.playerId);
    if (request.enable && !who.id) return session.Error("没有这个人。");
    std::erase_if(list, [&](const PlayerInfo& one) { return one.id == request.playerId; });
    if (request.enable) {
        list.push_back(who);
        Unfriend(session, request.playerId);
        Forget(session.player, [&](const FriendMsg& one) { return one.friendId == request.playerId; });
        // Otherwise the blocked player could still accept an earlier request.
        if (Player* other = session.server.FindPlayer(request.playerId))
            Forget(*other, [&](const FriendMsg& one) { return one.friendId == session.player.info.id; });
    }
    session.Reply();
}
void ShowBlocked(Session& session) {
    GetBlacklistListSC& blocked = session.player.Get<GetBlacklistListSC>();
    for (PlayerInfo& one : blocked.list) one = SummaryOf(session.server, one.id);
    session.Reply(blocked);
}

}  // namespace

SERVER_HANDLERS(friends) {
    router.OnNewDay(&RenewFriends);
    router.AfterRequest(&HearAnswers);
    router.AfterRequest(&SendNewFriend);
    router.AfterRequest(&SendBotRequest);
    router.OnEnter(&SendRequests);

    router.On<GetFriendListCS>(&ShowFriends);
    router.On<FindFriendCS>([](Session& session, const FindFriendCS& request) { Find(session, request); });
    router.On(&AskForFriendship);
    router.On<GetSendFriendMsgCS>(&ShowAsked);
    router.On(&TurnDown);
    router.On(&Confirm);
    router.On(&EndFriendship);

    // ---- Presents
    router.On(&GiveFavour);
    router.On(&SendStamina);
    router.On(&TakeStamina);
    router.On<FriendVitGiveOneKeyCS>(&SendStaminaToAll);
    router.On<FriendVitGainOneKeyCS>(&TakeAllStamina);
    router.On(&SetAlwaysVisible);

    // ---- Other players
    router.On(&LookAt);
    router.On(&Block);
    router.On<GetBlacklistListCS>(&ShowBlocked);
}
