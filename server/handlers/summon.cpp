// Summoning with bells: creatures from nearby for gold, from far away for dew; and items.
#include "Clock.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Days.h"
#include "Drops.h"
#include "LiveEvents.h"
#include "Renew.h"
#include "Router.h"
#include "Shops.h"
#include "Tasks.h"
#include "mall_catalogue.h"
#include "named_currencies.h"
#include "summon_hall.h"

namespace {

constexpr int COMPANION = 101100000, SPECIES = 170100000;
enum Mode { FAR = 1, NEAR, GUESTS };  // GUESTS is for VIPs only, and always brings a creature

struct Pool {
    int chance;  // of getting a creature, percent
    std::vector<int> creatures;
    int things;  // shop with the items, see GetWares
};
const Pool& PoolOf(int mode) {
    // Contains neither the starting creatures nor those of the first week, because the gold of a first day pays for
    // many tries.
    static const Pool near{35, {1041, 1051, 1061, 1151, 1181, 1201}, 24};
    static const Pool far{60, {1031, 1071, 1081, 1091, 1101, 1121}, 25};
    static const Pool guests{100, {1141, 1121, 1101, 1091, 1081, 1071}, 25};
    return mode == NEAR ? near : mode == FAR ? far : guests;
}

// Rare creatures that live in no grass. On weekends, FAR also brings two of them, each week the next two.
constexpr int RARE_GUESTS[][2] = {{1171, 1251}, {1211, 1221}, {1191, 1261}};
constexpr int SATURDAY = 5;
auto& GetRareGuests(int64_t weeksAhead = 0) {
    const int64_t week = (Days::Today() + Days::THURSDAY) / Days::WEEK + weeksAhead;
    return RARE_GUESTS[size_t(week) % std::size(RARE_GUESTS)];
}
int GuestStays() {  // seconds; 0 except on the weekend
    return Days::Weekday() >= SATURDAY ? Days::SecondsToMonday() : 0;
}

// Index into Prices(): one and ten for gold, one and ten for dew, one and ten for VIPs.
size_t RowOf(int mode, bool isTen) { return size_t(mode == NEAR ? 0 : mode == FAR ? 2 : 4) + isTen; }
rec::List<MallExpendModel> Prices() {
    constexpr int HOUR = 3600;
    return {{.operationId = 1, .expendCount = 300, .totalFreeTimes = 3, .cooldownTime = 4 * HOUR, .freeCount = 3},
            {.operationId = 2, .expendCount = 2700},
            {.operationId = 3, .expendCount = 100, .totalFreeTimes = 1, .cooldownTime = 24 * HOUR, .freeCount = 1},
            {.operationId = 4, .expendCount = 900},
            {.operationId = 5, .expendCount = 150},
            {.operationId = 6, .expendCount = 1400},
            // Items only.
            {.operationId = 7, .expendCount = 180, .totalFreeTimes = 1, .cooldownTime = 24 * HOUR, .freeCount = 1},
            {.operationId = 8, .expendCount = 1600},
            {.operationId = 9, .expendCount = 40},
            {.operationId = 10, .expendCount = 360},
            {.operationId = 11, .expendCount = 120}};
}

// Bells that bring items: mode in requests, operationId of the price, currency, and shop with the items.
struct ThingBell {
    int mode, operation, money, wheel;
};
constexpr ThingBell THING_BELLS[] = {
    {2, 7, Player::GOLD, 27}, {1, 9, Player::CRYSTAL, 28}, {3, 11, Player::CRYSTAL, 29}};

rec::List<ShowItemListModel> Showcase() {
    constexpr int FIRST_OF_THINGS = 3, OF_GUESTS = 6;
    rec::List<ShowItemListModel> shown;
    for (const int mode : {NEAR, FAR, GUESTS})
        for (const int creature : PoolOf(mode).creatures)
            shown.push_back({.lotteryType = mode == NEAR  ? 1
                                            : mode == FAR ? 2
                                                          : OF_GUESTS,
                             .order = int(shown.size()),
                             .itemId = COMPANION + creature,
                             .itemCount = 1});
    for (int weeks = 0; weeks < int(std::size(RARE_GUESTS)); ++weeks)
        for (const int guest : GetRareGuests(weeks))
            shown.push_back({.lotteryType = 2,
                             .order = int(shown.size()),
                             .itemId = COMPANION + guest,
                             .itemCount = 1,
                             .guestDay = int(Days::Today() - Days::Weekday() + SATURDAY + weeks * Days::WEEK)});
    for (const ThingBell& bell : THING_BELLS)
        for (const ItemMsg& thing : GetWares(bell.wheel))
            shown.push_back({.lotteryType = FIRST_OF_THINGS + int(&bell - THING_BELLS),
                             .order = int(shown.size()),
                             .itemId = thing.itemId,
                             .itemCount = thing.itemCount});
    return shown;
}

LotteryMsg Draw(Session& session, int mode, bool isCreature) {
    constexpr int ITS_LEVEL = 5;
    const Pool& pool = PoolOf(mode);
    const auto pick = [&](const auto& list) {
        return list[size_t(GetDice(session.server).Range(0, int(list.size())))];
    };
    if (!isCreature && GetDice(session.server).Range(0, 100) >= pool.chance) {
        const ItemMsg thing = pick(GetWares(pool.things));
        session.Give({thing}, SHOWN_ELSEWHERE);
        return {.itemId = thing.itemId, .count = thing.itemCount};
    }
    constexpr int ONE_OF = 8;  // is the first guest, and one the second
    const auto& guests = GetRareGuests();
    const int drawn = mode == FAR && GuestStays() ? GetDice(session.server).Range(0, ONE_OF) : ONE_OF;
    const int creature = drawn < int(std::size(guests)) ? guests[drawn] : pick(pool.creatures);
    const Card card = MakeCreature(session.server, SpeciesId(SPECIES + creature), ITS_LEVEL);
    const bool isNew = !GetKnownSpecies(session.player).contains(card.cardId);
    GiveCreature(session, card);
    JoinTeam(session, card);
    return {.cardId = card.cardId, .count = 1, .petId = card.id, .isNew = isNew};
}

bool MaySummon(Session& session, int mode, int count) {
    if (mode < FAR || mode > GUESTS) {
        session.Error("棚里没有这只铃。");
        return false;
    }
    if (mode == GUESTS && !session.player.vipLv) {
        session.Error("这只铃只认熟客。");
        return false;
    }
    return HasRoom(session, count);
}

constexpr int32_t SummonActivityInfoSC::*DISCOUNTS[] = {
    &SummonActivityInfoSC::moneyOnceDiscount, &SummonActivityInfoSC::moneyTenTimesDiscount,
    &SummonActivityInfoSC::goldOnceDiscount, &SummonActivityInfoSC::goldTenTimesDiscount};
constexpr int FULL_PRICE = 100;  // percent

SummonActivityInfoSC TodaysOffer(Player& player) {
    SummonActivityInfoSC offer = player.Get<SummonActivityInfoSC>();
    if (offer.notice.empty()) offer = {.moneyTenScore = 10, .goldTenScore = 10, .notice = "铃兽没来，也留点东西。"};
    for (const auto discount : DISCOUNTS)
        if (!(offer.*discount)) offer.*discount = FULL_PRICE;
    if (GuestStays() && offer.banners.empty())  // one guest on Saturday, the other one on Sunday
        offer.banners = {"", "VNP_Monster_" + std::to_string(GetRareGuests()[Days::Weekday() - SATURDAY]) + "_00"};
    return offer;
}

bool PayFor(Session& session, int mode, bool isTen) {
    const size_t row = RowOf(mode, isTen);
    const auto& prices = session.player.Get<MallInfoSC>().expendList;
    const int tickets = isTen ? 10 : 1;
    if (mode == FAR && session.player.CountItem(Named::SUMMON_TICKET) >= tickets)
        return session.Pay(Named::SUMMON_TICKET, tickets);
    if (row >= prices.size()) return false;
    const int share = row < std::size(DISCOUNTS) ? TodaysOffer(session.player).*DISCOUNTS[row] : FULL_PRICE;
    const int price = (prices[row].expendCount * share + FULL_PRICE / 2) / FULL_PRICE;
    return session.Pay(mode == NEAR ? Player::GOLD : Player::CRYSTAL, price);
}

bool UseFreeOne(MallExpendModel& price) {
    const int64_t now = Clock::UnixMs();
    if (price.freeCount < 1 || now - price.prevTime < int64_t(price.cooldownTime) * 1000) return false;
    --price.freeCount;
    price.prevTime = now;
    return true;
}

void CountSummons(Player& player, int times) {  // creatures and items alike
    CountTask(player, TaskKind::SUMMON, 0, times);
    CountForRareGuest(player, RareWay::SUMMON, times);
}

void SummonOne(Session& session, const SummonHeroCS& request) {
    auto& prices = session.player.Get<MallInfoSC>().expendList;
    if (!MaySummon(session, request.mode, 1) || prices.size() <= RowOf(request.mode, false)) return;
    MallExpendModel& price = prices[RowOf(request.mode, false)];
    const bool isFirst = price.freeCount && !price.prevTime;  // never rung before; always brings a creature
    if (!UseFreeOne(price) && !PayFor(session, request.mode, false)) return;
    const LotteryMsg drawn = Draw(session, request.mode, isFirst);
    CountSummons(session.player, 1);
    session.Reply(SummonHeroSC{.lottery = drawn,
                               .operationId = price.operationId,
                               .freeCount = price.freeCount,
                               .prevTime = price.prevTime,
                               .petId = drawn.cardId});
}

void SummonTen(Session& session, const SummonHeroTenCS& request) {
    constexpr int TEN = 10;
    const bool isFar = request.mode == FAR;  // brings eleven
    if (!MaySummon(session, request.mode, TEN + isFar) || !PayFor(session, request.mode, true)) return;
    SummonHeroTenSC drawn;
    const int sure = isFar ? TEN : GetDice(session.server).Range(0, TEN);  // at least one creature
    for (int i = 0; i < TEN + isFar; ++i) drawn.lotterys.push_back(Draw(session, request.mode, i == sure));
    const SummonActivityInfoSC offer = TodaysOffer(session.player);
    if (const int score = isFar ? offer.goldTenScore : offer.moneyTenScore)
        session.Give({{.itemId = Named::SUMMON_POINTS, .itemCount = score}}, SHOWN_ELSEWHERE);
    CountSummons(session.player, TEN);
    session.Reply(drawn);
}

const ThingBell* FindBell(int mode) {
    const auto bell = std::ranges::find(THING_BELLS, mode, &ThingBell::mode);
    return bell == std::end(THING_BELLS) ? nullptr : bell;
}
// Takes the price of a bell for items and returns its row. Returns null if the player can't pay or there is no such
// bell.
const MallExpendModel* PayForThings(Session& session, int mode, bool isTen) {
    const ThingBell* bell = FindBell(mode);
    auto& prices = session.player.Get<MallInfoSC>().expendList;
    const auto price = std::ranges::find(prices, bell ? bell->operation + isTen : 0, &MallExpendModel::operationId);
    if (price == prices.end()) {
        session.Error("棚里没有这只铃。");
        return nullptr;
    }
    if (!UseFreeOne(*price) && !session.Pay(bell->money, price->expendCount)) return nullptr;
    return &*price;
}
rec::List<ItemMsg> DrawThings(Session& session, int mode, int count) {
    const rec::List<ItemMsg> wares = GetWares(FindBell(mode)->wheel);
    rec::List<ItemMsg> drawn;
    while (int(drawn.size()) < count)
        drawn.push_back(wares[size_t(GetDice(session.server).Range(0, int(wares.size())))]);
    session.Give(drawn, SHOWN_ELSEWHERE);
    return drawn;
}

void DrawThing(Session& session, const ItemLotteryCS& request) {
    const MallExpendModel* price = PayForThings(session, request.mode, false);
    if (!price) return;
    const ItemMsg thing = DrawThings(session, request.mode, 1)[0];
    CountSummons(session.player, 1);
    session.Reply(ItemLotterySC{.itemId = thing.itemId,
                                .operationId = price->operationId,
                                .freeCount = price->freeCount,
                                .prevTime = price->prevTime,
                                .itemCount = thing.itemCount});
}
void DrawTenThings(Session& session, const ItemLotteryTenCS& request) {
    constexpr int TEN = 10;
    if (!PayForThings(session, request.mode, true)) return;
    CountSummons(session.player, TEN);
    session.Reply(ItemLotteryTenSC{.itemList = DrawThings(session, request.mode, TEN)});
}

// If the clock was set back, free summons needn't wait until it has caught up.
void ResetFutureTimes(MallInfoSC& mall) {
    for (MallExpendModel& price : mall.expendList)
        if (price.prevTime > Clock::UnixMs()) price.prevTime = 0;
}

}  // namespace

SERVER_HANDLERS(summon) {
    router.OnEnter([](Session& session) {
        MallInfoSC& mall = session.player.Get<MallInfoSC>();
        Renew(mall.expendList, Prices(), &MallExpendModel::operationId, &MallExpendModel::freeCount,
              &MallExpendModel::prevTime);
        ResetFutureTimes(mall);
        mall.showItemList = Showcase();
    });
    router.OnNewDay([](Session& session, int) {  // restores the free summons, and announces the next guests
        MallInfoSC& mall = session.player.Get<MallInfoSC>();
        for (MallExpendModel& price : mall.expendList) price.freeCount = price.totalFreeTimes;
        ResetFutureTimes(mall);
        mall.showItemList = Showcase();
    });
    router.On<SummonHeroCS>(&SummonOne);
    router.On<SummonHeroTenCS>(&SummonTen);
    router.On<ItemLotteryCS>(&DrawThing);
    router.On<ItemLotteryTenCS>(&DrawTenThings);
    router.On<SummonActivityInfoCS>([](Session& session) { session.Reply(TodaysOffer(session.player)); });
    router.On<SummonTimeLimitInfoCS>([](Session& session) {
        const int set = session.player.Get<SummonTimeLimitInfoSC>().remainTime;
        session.Reply(SummonTimeLimitInfoSC{.remainTime = set ? set : GuestStays()});
    });
}
