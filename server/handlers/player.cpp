// The player's own account: profile, action points, name and looks, settings.
#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "Creatures.h"
#include "FriendCodes.h"
#include "Guilds.h"
#include "Letters.h"
#include "Names.h"
#include "PlayTime.h"
#include "PlayerLevels.h"
#include "Pvp.h"
#include "Router.h"
#include "Server.h"
#include "Tables.h"
#include "Utf.h"
#include "World.h"
#include "action_points.h"
#include "game_session.h"
#include "guild_science_tables.h"
#include "named_creatures.h"
#include "named_items.h"
#include "player_tables.h"
#include "stamina.h"
#include "user_data_root.h"

namespace {

constexpr int STAMINA_PER_PURCHASE = 60, STAMINA_PRICE = 50, MAX_STAMINA_PURCHASES = 5;

struct Account {
    int actPush = 1, nolPush = 1;
    int tiredBought = 0;       // purchases today
    int64_t staminaSince = 0;  // when stamina last came back, milliseconds
    int64_t energySince = 0;   // the same for action points
    bool wasRenamed = false;
    SAVED("account", actPush, nolPush, tiredBought, staminaSince, energySince, wasRenamed)
};

// Regenerates one item every `seconds` up to `limit`, and returns the seconds until the next one. `since` is when the
// last one came, in milliseconds.
int Regenerate(Session& session, int itemId, int limit, int seconds, int64_t& since) {
    const int64_t now = Clock::UnixMs();
    const int missing = limit - session.player.CountItem(itemId);
    if (missing <= 0 || !since || since > now) since = now;  // in case the clock was set back
    const int regained = std::min(missing, int((now - since) / 1000 / seconds));
    if (regained > 0) {
        session.Give({{.itemId = itemId, .itemCount = regained}}, SHOWN_ELSEWHERE);
        since = regained == missing ? now
                                    : since + int64_t(regained) * seconds * 1000;  // when full, no time is carried over
    }
    return seconds - int((now - since) / 1000);
}

// The limit up to which stamina regenerates, without what the guild's studies add. Other clients don't count that.
int GetBaseStamina() { return GetTable<XwLocalUserData>("userData").m_tiredInfoList.at(0).m_caughtPointCount; }

const XwLocalApInfo& EnergyOf(const Player& player) {
    const auto& levels = GetTable<XwLocalUserData>("userData").m_apInfoList;
    return levels.at(std::min(size_t(std::max(1, int(player.info.level))), levels.size()) - 1);
}
int GetMaxEnergy(Session& session) {
    return EnergyOf(session.player).m_currLvMaxAp +
           GetScience(FindGuild(session.server, session.player.info.id), GuildScience::TEA).m_spirit;
}
GetActionPowerSC DescribeEnergy(Session& session) {
    const int next = RegenEnergy(session), limit = GetMaxEnergy(session);
    const int power = session.player.CountItem(Player::ACTION_POINTS);
    return {.power = power,
            .countTime = power < limit ? next : 0,
            .intervalTime = EnergyOf(session.player).m_apRecoverTime,
            .maxPower = limit};
}

// Clients ask for the next point of stamina when their countdown to it ends. The countdown stops at full stamina, so
// the server starts it again when the player uses some. Our own client also asks by itself, in case a server doesn't.
struct StaminaCountdown {
    bool isStopped = false;  // in the client
};
void StartStaminaCountdown(Session& session) {
    const auto isFull = [&] { return session.player.CountItem(Player::TIRED) >= GetBaseStamina(); };
    bool& isStopped = session.player.Get<StaminaCountdown>().isStopped;
    if (isStopped && !isFull()) session.Push(RecoverFatigueSC{.remainingRecoverTime = RegenStamina(session)});
    isStopped = isFull();
}

// Bots mention these codes in chats and mails. Each player can use each code once.
struct GiftCode {
    const char *code, *pinyin;  // the pinyin is for players whose keyboard has no Chinese
    rec::List<ItemMsg> items;
    SpeciesId species;  // species of a creature that comes with it; 0 for none
};
const GiftCode GIFT_CODES[] = {
    {.code = "晚饭六点",
     .pinyin = "wanfanliudian",
     .items = {{.itemId = Named::GRASS_BELL, .itemCount = 5}, {.itemId = Named::BEAN_BUN, .itemCount = 2}}},
    {.code = "晚饭见",
     .pinyin = "wanfanjian",
     .items = {{.itemId = Player::GOLD, .itemCount = 800}, {.itemId = Named::DEWBERRY_JUICE, .itemCount = 3}}},
    {.code = "帽子往东",
     .pinyin = "maoziwangdong",
     .items = {{.itemId = Named::GRASS_BELL, .itemCount = 5}},
     .species = Named::BURRBALL}};
struct UsedCodes {
    std::vector<std::string> all;
    SAVED("gift codes", all)
};
void TakeGift(Session& session, const SendCDKeyCS& request) {
    auto& used = session.player.Get<UsedCodes>().all;
    std::string typed = Utf::Lower(std::string(request.cdkey));
    std::erase(typed, ' ');
    const auto gift = std::ranges::find_if(
        GIFT_CODES, [&](const GiftCode& each) { return typed == each.code || typed == each.pinyin; });
    if (gift == std::end(GIFT_CODES)) return session.Error("没有这个兑换码。");
    if (std::ranges::count(used, gift->code)) return session.Error("这个你换过了。");
    used.push_back(gift->code);
    session.Give(gift->items);
    if (gift->species) GiveCreature(session, MakeCreature(session.server, gift->species, 5));
    session.Reply(SendCDKeySC{.cardId = gift->species});
}

void SendStatistics(Session& session) {
    constexpr int64_t HOUR = 3'600'000;
    PersonalInfoSC info{.vorldexCount = int(GetKnownSpecies(session.player).size()),
                        .totalOnlineTime = int(session.player.Get<PlayTime>().played / HOUR)};
    auto wins = session.player.Get<Battles>().wins;
    for (int kind = REAL; kind <= PEAK; ++kind)  // some older wins are only in the season's record
        info.pvpWinCount += std::max(wins[kind], GetSeason(session.player, PvpKind(kind)).wins);
    session.Reply(info);
}
void CountHours(Session& session) {
    session.player.Get<PlayTime>() = {.played = GetPlayed(session.player), .seen = Clock::UnixMs()};
}

int CountTiredOffers(Player& player) {
    return MAX_STAMINA_PURCHASES + player.vipLv - player.Get<Account>().tiredBought;
}
void SendStaminaOffer(Session& session) {
    session.Reply(GetBuyFatigueInfoSC{.remainingBuyTimes = CountTiredOffers(session.player),
                                      .needCrystal = STAMINA_PRICE,
                                      .addFatigue = STAMINA_PER_PURCHASE});
}
void BuyTired(Session& session) {
    if (CountTiredOffers(session.player) <= 0) return session.Error("今天买够了，歇会儿吧。");
    if (!session.Pay(Player::CRYSTAL, STAMINA_PRICE)) return;
    session.Give({{.itemId = Player::TIRED, .itemCount = STAMINA_PER_PURCHASE}});
    ++session.player.Get<Account>().tiredBought;
    session.Reply(BugFatigueSC{.addFatigue = STAMINA_PER_PURCHASE,
                               .consumedCrystal = STAMINA_PRICE,
                               .remainingBuyTimes = CountTiredOffers(session.player)});
}

// Returns the price in dew. The first change is free, in case of a slip when the avatar was created.
int GetRenamePrice(Player& player) { return player.Get<Account>().wasRenamed ? 100 : 0; }
void Rename(Session& session, const ResetNameCS& request) {
    const std::string name = request.resetName;
    if (!IsName(name)) return session.Error("这个名字不行，换一个吧。");
    if (name == session.player.info.name || IsTaken(session, name)) return session.Error("已经有人叫" + name + "了。");
    if (!session.Pay(Player::CRYSTAL, GetRenamePrice(session.player))) return;
    session.player.Get<Account>().wasRenamed = true;
    OnRename(session.server, session.player.info.name, name);
    session.player.info.name = name;
    ReplyToArea(session, ResetNameSC::MESSAGE,
                ResetNameSC{.playerId = session.player.info.id, .resetName = request.resetName});
}
void ChoosePortrait(Session& session, const ResetIconCS& request) {
    constexpr size_t MAX_LENGTH = 64;
    if (request.iconUrl.empty() || request.iconUrl.size() > MAX_LENGTH) return session.Error("这里没有这张画像。");
    session.player.info.iconId = request.iconUrl;
    session.Reply();
}
void ChooseFrame(Session& session, const ResetIconFrameCS& request) {
    if (request.iconFrame < 1 || request.iconFrame > 4) return session.Error("这里没有这个框。");
    session.player.info.iconFrameId = request.iconFrame;
    session.Reply();
}

void KeepSettings(Session& session, const SettingCS& request) {
    auto& account = session.player.Get<Account>();
    account.actPush = request.actPush;
    account.nolPush = request.nolPush;
    session.Reply();
}
void SendSettings(Session& session) {
    const auto& account = session.player.Get<Account>();
    session.Reply(GetSettingInfoSC{.actPush = account.actPush, .nolPush = account.nolPush});
}
void Complain(Session& session, const SendBugMsgCS& request) {
    constexpr int MAX_LENGTH = 300;
    if (Utf::Length(request.bugStr) > MAX_LENGTH) return session.Error("太长了，拣要紧的说。");
    LogForOperator(session.player, request.bugStr);
    session.Reply();
}

}  // namespace

int RegenStamina(Session& session) {
    constexpr int STAMINA_INTERVAL = 180;  // seconds
    const int limit = GetBaseStamina() +
                      GetScience(FindGuild(session.server, session.player.info.id), GuildScience::INSOLES).m_fatigue;
    return Regenerate(session, Player::TIRED, limit, STAMINA_INTERVAL, session.player.Get<Account>().staminaSince);
}
int RegenEnergy(Session& session) {
    int64_t& since = session.player.Get<Account>().energySince;
    const int missing = GetMaxEnergy(session) - session.player.CountItem(Player::ACTION_POINTS);
    // New players start with all their action points.
    if (!since && missing > 0) session.Give({{.itemId = Player::ACTION_POINTS, .itemCount = missing}}, SHOWN_ELSEWHERE);
    return Regenerate(session, Player::ACTION_POINTS, GetMaxEnergy(session), EnergyOf(session.player).m_apRecoverTime,
                      since);
}

SERVER_HANDLERS(player) {
    router.OnNewDay([](Session& session, int) { session.player.Get<Account>().tiredBought = 0; });
    router.On<PersonalInfoCS>(&SendStatistics);
    router.AfterRequest(&CountHours);
    router.On<GetActionPowerCS>([](Session& session) { session.Reply(DescribeEnergy(session)); });
    router.PushOnChange<GetActionPowerSC>([](Session& session) { return std::optional(DescribeEnergy(session)); },
                                          &GetActionPowerSC::countTime);
    router.On<RecoverFatigueCS>(
        [](Session& session) { session.Reply(RecoverFatigueSC{.remainingRecoverTime = RegenStamina(session)}); });
    router.OnEnter([](Session& session) { session.player.Get<StaminaCountdown>().isStopped = true; });
    router.AfterRequest(&StartStaminaCountdown);
    router.On<GetBuyFatigueInfoCS>(&SendStaminaOffer);
    router.On<BugFatigueCS>(&BuyTired);

    router.On<GetResetNameConsumeCS>(
        [](Session& session) { session.Reply(GetResetNameConsumeSC{.num = GetRenamePrice(session.player)}); });
    router.On(&Rename);
    router.On(&ChoosePortrait);
    router.On(&ChooseFrame);
    router.On(&KeepSettings);
    router.On<GetSettingInfoCS>(&SendSettings);
    router.On<CloseAccountCS>([](Session& session) { session.Reply(); });  // the client logs out next
    router.On(&Complain);
    router.On(&TakeGift);
}
