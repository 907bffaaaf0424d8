// Summoning: for gold whoever is near, for diamonds whoever is far.
#include "Clock.h"
#include "Creatures.h"
#include "Days.h"
#include "Drops.h"
#include "Fairs.h"
#include "Stock.h"
#include "Table.h"
#include "Tasks.h"
#include "mall_catalogue.h"
#include "summons_and_draws.h"

namespace {

constexpr int TICKET = 100210009, POINTS = 100000057, COMPANION = 101100000, SPECIES = 170100000;
enum Mode { FAR = 1, NEAR };

struct Pool {
    int chance;  // of a creature, percent
    std::vector<int> creatures;
    int things;  // a wheel
};
const Pool& PoolOf(int mode) {
    static const Pool near{35, {1011, 1021, 1041, 1051, 1061, 1111}, 24};
    static const Pool far{60, {1031, 1071, 1081, 1091, 1101, 1121}, 25};
    return mode == NEAR ? near : far;
}

// On the last two days of a week somebody rare is near, another one each week.
int RareGuest() {
    constexpr int GUESTS[] = {1141, 1211, 1171, 1251, 1221, 1191, 1261, 1201, 1241, 1181, 1231};
    return GUESTS[size_t((Days::Today() + Days::THURSDAY) / Days::WEEK) % std::size(GUESTS)];
}
int GuestStays() {  // seconds
    constexpr int SATURDAY = 5;
    return Days::Weekday() >= SATURDAY ? Days::SecondsToMonday() : 0;
}

// The rows of what a summon costs: one and ten for gold, then for diamonds.
rec::List<MallExpendModel> Prices() {
    constexpr int HOUR = 3600;
    return {{.operationId = 1, .expendCount = 300, .totalFreeTimes = 3, .cooldownTime = 4 * HOUR, .freeCount = 3},
            {.operationId = 2, .expendCount = 2700},
            {.operationId = 3, .expendCount = 100, .totalFreeTimes = 1, .cooldownTime = 24 * HOUR, .freeCount = 1},
            {.operationId = 4, .expendCount = 900}};
}

rec::List<ShowItemListModel> Showcase() {
    rec::List<ShowItemListModel> shown;
    for (const int mode : {NEAR, FAR})
        for (const int creature : PoolOf(mode).creatures)
            shown.push_back({.lotteryType = mode == NEAR ? 1 : 2,
                             .order = int(shown.size()),
                             .itemId = COMPANION + creature,
                             .itemCount = 1});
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
        session.Give({thing}, 1);
        return {.itemId = thing.itemId, .count = thing.itemCount};
    }
    constexpr int ONE_OF = 8;
    const bool isGuest = mode == FAR && GuestStays() && GetDice(session.server).Range(0, ONE_OF) == 0;
    const Card card = MakeCreature(session.server, SPECIES + (isGuest ? RareGuest() : pick(pool.creatures)), ITS_LEVEL);
    GiveCreature(session, card);
    return {.cardId = card.cardId, .count = 1, .petId = card.id};
}

bool MayRing(Session& session, int mode, int count) {
    if (mode != FAR && mode != NEAR) return session.Error("棚里没有这只铃。"), false;
    if (int(session.player.cards.size()) + count <= session.player.CountItem(Player::CAPACITY)) return true;
    session.Error("住不下了，先腾个地方。");
    return false;
}

constexpr int32_t SummonActivityInfoSC::*DISCOUNTS[] = {
    &SummonActivityInfoSC::moneyOnceDiscount, &SummonActivityInfoSC::moneyTenTimesDiscount,
    &SummonActivityInfoSC::goldOnceDiscount, &SummonActivityInfoSC::goldTenTimesDiscount};
constexpr int FULL_PRICE = 100;  // percent

SummonActivityInfoSC TodaysOffer(Player& player) {
    SummonActivityInfoSC offer = player.Get<SummonActivityInfoSC>();
    if (offer.notice.empty()) offer = {.moneyTenScore = 10, .goldTenScore = 10, .notice = "今天风大，铃声传得远。"};
    for (const auto discount : DISCOUNTS)
        if (!(offer.*discount)) offer.*discount = FULL_PRICE;
    return offer;
}

bool PayFor(Session& session, int mode, bool isTen) {
    const size_t row = size_t(mode == NEAR ? 0 : 2) + isTen;
    const auto& prices = session.player.Get<MallInfoSC>().expendList;
    const int tickets = isTen ? 10 : 1;
    if (mode == FAR && session.player.CountItem(TICKET) >= tickets) return session.Pay(TICKET, tickets);
    if (row >= prices.size()) return false;
    const int price =
        (prices[row].expendCount * (TodaysOffer(session.player).*DISCOUNTS[row]) + FULL_PRICE / 2) / FULL_PRICE;
    return session.Pay(mode == NEAR ? Player::GOLD : Player::CRYSTAL, price);
}

void SummonOne(Session& session, const SummonHeroCS& request) {
    auto& prices = session.player.Get<MallInfoSC>().expendList;
    if (prices.size() < 4 || !MayRing(session, request.mode, 1)) return;
    MallExpendModel& price = prices[request.mode == NEAR ? 0 : 2];
    const int64_t now = Clock::UnixMs();
    if (price.freeCount > 0 && now - price.prevTime >= int64_t(price.cooldownTime) * 1000)
        --price.freeCount, price.prevTime = now;
    else if (!PayFor(session, request.mode, false)) return;
    const LotteryMsg drawn = Draw(session, request.mode, false);
    CountTask(session.player, TaskKind::SUMMON);
    CountForRareGuest(session.player, RareWay::SUMMON);
    session.Reply(SummonHeroSC{.lottery = drawn,
                               .operationId = price.operationId,
                               .freeCount = price.freeCount,
                               .prevTime = price.prevTime,
                               .petId = drawn.cardId});
}

void SummonTen(Session& session, const SummonHeroTenCS& request) {
    constexpr int TEN = 10;
    const bool isFar = request.mode == FAR;  // it has an eleventh
    if (!MayRing(session, request.mode, TEN + isFar) || !PayFor(session, request.mode, true)) return;
    SummonHeroTenSC drawn;
    const int sure = isFar ? TEN : GetDice(session.server).Range(0, TEN);  // one at least comes along
    for (int i = 0; i < TEN + isFar; ++i) drawn.lotterys.push_back(Draw(session, request.mode, i == sure));
    const SummonActivityInfoSC offer = TodaysOffer(session.player);
    if (const int score = isFar ? offer.goldTenScore : offer.moneyTenScore)
        session.Give({{.itemId = POINTS, .itemCount = score}}, 1);
    CountTask(session.player, TaskKind::SUMMON, 0, TEN);
    CountForRareGuest(session.player, RareWay::SUMMON, TEN);
    session.Reply(drawn);
}

}  // namespace

SERVER_ROWS(summon) {
    using enum ProtocolId;
    table.OnEnter([](Session& session) {
        MallInfoSC& mall = session.player.Get<MallInfoSC>();
        if (mall.expendList.empty()) mall.expendList = Prices();
        if (mall.showItemList.empty()) mall.showItemList = Showcase();
    });
    table.OnNewDay([](Session& session, int) {  // free ones come back
        for (MallExpendModel& price : session.player.Get<MallInfoSC>().expendList)
            price.freeCount = price.totalFreeTimes;
    });
    table.On<SummonHeroCS>(E_RECHARGE_HERO_ONE_MSG_7201, &SummonOne);
    table.On<SummonHeroTenCS>(E_RECHARGE_HERO_TEN_MSG_7202, &SummonTen);
    table.On(E_EGG_MSG_251010, [](Session& session) { session.Reply(TodaysOffer(session.player)); });
    table.On(E_EGGSHOP_MATCH_251067, [](Session& session) {
        const int set = session.player.Get<SummonTimeLimitInfoSC>().remainTime;
        session.Reply(SummonTimeLimitInfoSC{.remainTime = set ? set : GuestStays()});
    });
}
