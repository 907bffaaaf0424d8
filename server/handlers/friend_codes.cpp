// Invitation codes. A player who enters a friend's code gets a gift. The friend is rewarded for the number of players
// who have come this way and reached the first level in LEVEL_STEPS, and again for each further level there.
#include "Bots.h"
#include "FriendCodes.h"
#include "Letters.h"
#include "LiveEvents.h"
#include "LoginData.h"
#include "Router.h"
#include "Server.h"
#include "Tables.h"
#include "friends.h"
#include "invitations.h"
#include "named_currencies.h"
#include "named_items.h"
#include "send_task_root.h"

namespace {

enum State { READY = 1, NOT_YET, TAKEN };
constexpr size_t NEEDED[] = {1, 2, 3, 5, 10, 20};  // friends needed for each reward, in the order of the reward IDs

// The same steps as on the client's page of invitations.
constexpr int LEVEL_STEPS[] = {15, 30, 45, 60};  // levels; friends count for NEEDED from the first one on
int CountSteps(int level) {
    return int(std::ranges::count_if(LEVEL_STEPS, [=](int step) { return level >= step; }));
}
struct GrownFriends {
    std::map<std::string, int> steps;  // steps already paid for, by the friend's name
    SAVED("grownFriends", steps)
};

std::string GetCode(const Player& player) {
    const std::string& known = player.Get<InvCodeSC>().myId;
    return known.empty() ? "BELL" + std::to_string(player.info.id) : known;
}
InvCodeSC& Codes(Player& player) {
    InvCodeSC& codes = player.Get<InvCodeSC>();
    codes.myId = GetCode(player);
    codes.items = {{.itemId = Named::DEW, .itemCount = 50}, {.itemId = Named::COPPER_BELL, .itemCount = 3}};
    const auto& rows = GetTable<XwSendInfo>("SendTask").m_XwInviteRewardItems;
    for (size_t i = codes.info2.size(); i < std::min(rows.size(), std::size(NEEDED)); ++i)
        codes.info2.push_back({.id = rows[i].m_questId,
                               .state = NOT_YET,
                               .items = {{.itemId = Named::DEW, .itemCount = 50 * int(i + 1)}}});
    return codes;
}

int GetLevel(Server& server, const std::string& name) {
    for (const Bot& bot : Bots())
        if (bot.name == name) return bot.level;
    for (const Player* player : server.GetPlayers())
        if (player->info.name == name) return player->info.level;
    return 0;
}
void UpdateFriendLevels(Server& server, InvCodeSC& codes) {
    for (Invs& invited : codes.info1) invited.lv = std::max(invited.lv, GetLevel(server, invited.name));
    const auto grown = size_t(std::ranges::count_if(codes.info1, &CountSteps, &Invs::lv));
    for (size_t i = 0; i < codes.info2.size(); ++i)
        if (codes.info2[i].state == NOT_YET && grown >= NEEDED[i]) codes.info2[i].state = READY;
}

void Welcome(Server& server, Player& owner, const PlayerInfo& invited) {
    InvCodeSC& codes = Codes(owner);
    codes.info1.push_back(
        {.name = invited.name, .lv = invited.lv, .vip = invited.vipLv, .sid = 1, .icon = invited.iconUrl});
    owner.Get<GrownFriends>().steps[invited.name] = CountSteps(invited.lv);  // only later steps are paid for
    UpdateFriendLevels(server, codes);
    owner.Push(codes);  // in case the owner's window is open
}
void EnterCode(Session& session, const InCodeCS& request) {
    InvCodeSC& own = Codes(session.player);
    if (own.isBound) return session.Error("你填过了。");
    std::string code = request.code;
    std::erase(code, ' ');  // phones add one after the word, before the number
    const auto toUpper = [](char letter) { return letter >= 'a' && letter <= 'z' ? char(letter - 'a' + 'A') : letter; };
    for (Player* other : session.server.GetPlayers()) {
        if (!std::ranges::equal(GetCode(*other), code, {}, toUpper, toUpper)) continue;
        if (GetOwner(other->account) == GetOwner(session.player.account)) return session.Error("自己的暗号不算。");
        own.isBound = true;
        Welcome(session.server, *other, session.player.Summary());
        session.Give(own.items);
        return session.Reply(InCodeSC{.isBound = true});
    }
    session.Error("没人用这个暗号。");
}
void TakeReward(Session& session, const GetInvRewardCS& request) {
    for (InvReward& reward : Codes(session.player).info2) {
        if (reward.id != request.id || reward.state != READY) continue;
        reward.state = TAKEN;
        session.Give(reward.items);
        return session.Reply(GetInvRewardSC{.info = reward});
    }
    session.Error("还差一点。");
}

InviteRewardRedPointSC GetRedPoint(Session& session) {
    return {.show = std::ranges::count(Codes(session.player).info2, int(READY), &InvReward::state) > 0};
}

void RewardLevelSteps(Session& session, int) {
    constexpr int BELLS_PER_STEP = 2;  // copper bells, times the number of the step
    InvCodeSC& codes = Codes(session.player);
    UpdateFriendLevels(session.server, codes);
    for (const Invs& invited : codes.info1) {
        const int steps = CountSteps(invited.lv);
        int& paid = session.player.Get<GrownFriends>().steps.try_emplace(invited.name, steps).first->second;
        int bells = 0;
        while (paid < steps) bells += BELLS_PER_STEP * ++paid;
        if (bells)
            SendMail(session.server, session.player, "你带来的人长大了",
                     std::string(invited.name) + "到" + std::to_string(invited.lv) + "级了。是你领进谷的，也有你一份。",
                     {{.itemId = Named::COPPER_BELL, .itemCount = bells}});
    }
}

}  // namespace

bool EnterCodeFrom(Session& session, const Bot& bot, const std::string& message) {
    const InvCodeSC& codes = Codes(session.player);
    const auto& friends = session.player.Get<GetFriendListSC>().friendList;
    if (message.find(codes.myId) == std::string::npos || std::ranges::count(codes.info1, bot.name, &Invs::name) ||
        !std::ranges::count(friends, bot.id, &FriendData::friendId))
        return false;
    Welcome(session.server, session.player, Summary(bot));
    return true;
}

void OnRename(Server& server, const std::string& oldName, const std::string& newName) {
    for (Player* player : server.GetPlayers()) {
        for (Invs& invited : player->Get<InvCodeSC>().info1)
            if (invited.name == oldName) invited.name = newName;
        auto& steps = player->Get<GrownFriends>().steps;
        if (auto paid = steps.extract(oldName)) {
            paid.key() = newName;
            steps.insert(std::move(paid));
        }
    }
}

static const LiveEvent s_event(ActivityType::E_INVITE_REWARD_TYPE, 23);

SERVER_HANDLERS(friend_codes) {
    router.OnNewHour(&RewardLevelSteps);
    router.On<InvCodeCS>([](Session& session) {
        RewardLevelSteps(session, 0);  // at once, instead of at the next full hour
        session.Reply(Codes(session.player));
    });
    router.On(&EnterCode);
    router.On(&TakeReward);
    router.On<InviteRewardRedPointCS>([](Session& session) { session.Reply(GetRedPoint(session)); });
    router.PushOnChange<InviteRewardRedPointSC>(&GetRedPoint);
}
