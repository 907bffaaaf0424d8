// The mall: dew, month cards, VIP presents, gold and action points.
#include <sstream>

#include "Clock.h"
#include "Drops.h"
#include "LiveEvents.h"
#include "Payments.h"
#include "Privileges.h"
#include "Renew.h"
#include "Router.h"
#include "Spending.h"
#include "Tables.h"
#include "Tasks.h"
#include "action_points.h"
#include "creature.h"
#include "drop_tables.h"
#include "gold.h"
#include "items_root.h"
#include "mall_catalogue.h"
#include "month_card.h"
#include "named_currencies.h"
#include "named_items.h"
#include "payment_orders.h"
#include "vip.h"
#include "vip_tables.h"

namespace {

constexpr int64_t DAY = 24 * 3600 * 1000;  // milliseconds
constexpr int MONTH = 30;
enum Page { HIDDEN, DEW = 2, GOLD = 3, MONTH_CARDS = 5 };
enum CardKind { NORMAL_CARD = 1, GUEST_CARD, LIFE_CARD };
constexpr int LIFETIME_DAYS = 9999;
constexpr int DEW_PER_DAY[] = {40, 100};  // dew per day for holders of a month card

struct Customer {
    int goldBought = 0, powerBought = 0;  // purchases today
    int64_t cards[2] = {};                // when they expire, milliseconds
    int crystals = 0;                     // dew bought with money so far
    int justBought = 0;                   // dew that the present purchase has brought; not saved
    SAVED("customer", goldBought, powerBought, cards[0], cards[1], crystals)
};

int AmountOf(int dropId) {
    const auto& rows = GetTable<XwLocalItemList>("items").m_dropList;
    const auto drop = std::ranges::find(rows, dropId, &XwLocalItemDrop::m_dropId);
    return drop == rows.end() || drop->m_dropInfoList.empty() ? 0 : int(drop->m_dropInfoList.back().m_amount);
}

// ---- Goods

rec::List<MallPageModel> MakeGoods() {
    rec::List<MallPageModel> goods;
    const auto add = [&](int id, int page, const char* title, int price, int drop, int card = 0) {
        goods.push_back({.mallGoodsId = id,
                         .orderId = int(goods.size()) + 1,
                         .displayPage = page,
                         .titleContent = title,
                         .costCount = price,
                         .dropId = drop,
                         .isdouble = page == DEW,  // until the first purchase
                         .isMonthCard = card});
    };
    const int prices[] = {600, 3000, 6800, 12800, 32800}, diamonds[] = {10, 50, 200, 500};
    for (int i = 0; i < 5; ++i) add(200100011 + i, DEW, "", prices[i], 650201 + i);
    add(200100021, MONTH_CARDS, "月牌", 3000, 0, NORMAL_CARD);
    add(200100022, MONTH_CARDS, "熟客月牌", 9800, 0, GUEST_CARD);
    add(200100023, MONTH_CARDS, "长牌", 19800, 0, LIFE_CARD);
    for (int i = 0; i < 4; ++i) add(200100031 + i, GOLD, "", diamonds[i], 650206 + i);
    return goods;
}

// One bag on sale for each VIP level.
rec::List<MallVipGiftModel> GuestBags() {
    rec::List<MallVipGiftModel> bags;
    for (int level = 1; level <= 5; ++level)
        bags.push_back({.vipGiftOrder = level + 1,  // clients show this number on the page of `level`
                        .vipLvRequire = level,
                        .vipGiftName = "熟客" + std::to_string(level) + "级的包",
                        .giftBeforePrice = 100 * level,
                        .giftAfterPrice = 60 * level,
                        .giftBuyTimes = 1,
                        .dropItems = DropItems{.rewardItems = {{.itemId = Named::COPPER_BELL, .itemCount = 3 * level},
                                                               {.itemId = Named::BIG_JUICE, .itemCount = level},
                                                               {.itemId = Named::MEAT_BUN, .itemCount = 2 * level},
                                                               {.itemId = Named::SUMMON_TICKET, .itemCount = level}}},
                        .lastBuyTimes = 1});
    return bags;
}

// One free present for each VIP level.
rec::List<VipReward> LevelPresents() {
    rec::List<VipReward> presents;
    for (int level = 1; level <= 5; ++level)
        presents.push_back(
            {.vipId = level,
             .dropItem = DropItems{.rewardItems = {{.itemId = Player::GOLD, .itemCount = 1000 * level},
                                                   {.itemId = Named::SILVER_BELL, .itemCount = 2 * level},
                                                   {.itemId = Named::BELL_CHIPS, .itemCount = 20 * level}}}});
    return presents;
}
void TakePresent(Session& session, const VipGetAwardCS& request) {
    auto& presents = session.player.Get<VipAwardSC>().vipReward;
    const auto present = std::ranges::find(presents, request.vipId, &VipReward::vipId);
    if (present == presents.end() || present->state) return session.Error("这份拿过了。");
    if (session.player.vipLv < present->vipId) return session.Error("先做熟客，再拿这个。");
    present->state = 1;
    session.Give(present->dropItem->rewardItems, SHOWN_ELSEWHERE);
    session.Reply(VipGetAwardSC{.itemList = present->dropItem->rewardItems});
}

int DaysLeft(int64_t until) { return int(std::max<int64_t>(0, (until - Clock::UnixMs() + DAY - 1) / DAY)); }

void Stock(Session& session) {
    Player& player = session.player;
    MallInfoSC& mall = player.Get<MallInfoSC>();
    Renew(mall.pageList, MakeGoods(), &MallPageModel::mallGoodsId, &MallPageModel::isdouble);
    for (MallPageModel& goods : mall.pageList)
        if (goods.displayPage != GOLD && !ArePaymentsOpen(session)) goods.displayPage = HIDDEN;
    Renew(mall.vipGift, GuestBags(), &MallVipGiftModel::vipLvRequire, &MallVipGiftModel::lastBuyTimes);
    Renew(player.Get<VipAwardSC>().vipReward, LevelPresents(), &VipReward::vipId, &VipReward::state);
    const Customer& customer = player.Get<Customer>();
    if (customer.cards[0]) mall.monthcard = DaysLeft(customer.cards[0]);
    if (customer.cards[1]) mall.vipmonthcard = DaysLeft(customer.cards[1]);
    mall.monthcardnum = DEW_PER_DAY[0];
    mall.vipmonthcardnum = DEW_PER_DAY[1];
    mall.serverTime = Clock::UnixMs();
}

// Sends the mall again after payments were opened or closed.
void UpdateStock(Session& session) {
    const MallInfoSC& mall = session.player.Get<MallInfoSC>();
    const bool sellsDew(FindRow(mall.pageList, &MallPageModel::displayPage, int(DEW)));
    if (mall.pageList.empty() || sellsDew == ArePaymentsOpen(session)) return;
    Stock(session);
    session.Push(mall);
}

// ---- VIP levels: they depend on the dew bought so far; while payments are closed, on the dew spent. They never fall.

// Notifies the client when the next level has changed, but of mere progress only if `tellsProgress`: the client then
// sends a request of its own, and only the mall shows the progress.
void UpdateVipLevel(Session& session, bool tellsProgress = false) {
    Player& player = session.player;
    Spending& spent = player.Get<Spending>();
    spent.allDiamonds = std::max(spent.allDiamonds, spent.diamonds);  // older saved games only know the week's
    const bool isOpen = ArePaymentsOpen(session);
    const int bought = player.Get<Customer>().crystals;
    const int64_t reached = isOpen ? bought : spent.allDiamonds;
    const auto needed = isOpen ? &XwLocalVipExpInfo::m_totalCrystalGet : &XwLocalVipExpInfo::m_vipExp;
    const auto& levels = GetTable<XwlocalVipdataInfo>("vipPrivilege").m_vipExpInfoList;
    for (const XwLocalVipExpInfo& level : levels)  // bought dew may be delivered after payments were closed
        if (reached >= level.*needed || bought >= level.m_totalCrystalGet)
            player.vipLv = std::max(player.vipLv, int(level.m_vipLv));
    GetVipInfoSC info{.vipLv = player.vipLv};
    if (const auto next = FindRow(levels, &XwLocalVipExpInfo::m_vipLv, player.vipLv + 1)) {
        info.totalNeedCrystal = next->*needed;
        info.vipNeedCrystal = int(std::max<int64_t>(0, info.totalNeedCrystal - reached));
        info.vipRate = 1 - float(info.vipNeedCrystal) / float(std::max(1, int(info.totalNeedCrystal)));
    }
    const GetVipInfoSC before = std::exchange(player.Get<GetVipInfoSC>(), info);
    if (tellsProgress || before.totalNeedCrystal != info.totalNeedCrystal) session.Push(info);
}

int Sell(Session& session, int goodsId) {
    Player& player = session.player;
    Stock(session);
    MallInfoSC& mall = player.Get<MallInfoSC>();
    Customer& customer = player.Get<Customer>();
    const auto goods = std::ranges::find(mall.pageList, goodsId, &MallPageModel::mallGoodsId);
    if (goods == mall.pageList.end() || goods->displayPage == GOLD) return 0;
    const int price = goods->costCount, card = goods->isMonthCard;  // copies: Stock() below replaces the list
    if (!card) {
        const int amount = AmountOf(goods->dropId) * (std::exchange(goods->isdouble, false) ? 2 : 1);
        customer.crystals += AmountOf(goods->dropId);
        customer.justBought = amount;
        session.Give({{.itemId = Player::CRYSTAL, .itemCount = amount}}, SHOWN_ELSEWHERE);
        UpdateVipLevel(session, true);
    } else {
        const bool isForGuests = card == GUEST_CARD;
        int64_t& until = customer.cards[isForGuests];
        if (DaysLeft(until) > LIFETIME_DAYS / 2) return 0;  // another card would be useless, so the order stays open
        until = std::max(until, Clock::UnixMs()) + DAY * (card == LIFE_CARD ? LIFETIME_DAYS : MONTH);
        Stock(session);
        session.Push(BugMonthCardSC{.monthCardType = isForGuests         ? 2
                                                     : card == LIFE_CARD ? 0
                                                                         : 1,
                                    .monthCardDay = DaysLeft(until)});
    }
    return price;
}
const Goods s_goods(&Sell);
// Other clients wait for this after each purchase, also of other goods.
const OnPurchase s_prepaid([](Session& session, int) {
    const GetVipInfoSC& vip = session.player.Get<GetVipInfoSC>();
    session.Push(PrepaidSC{.crystal = std::exchange(session.player.Get<Customer>().justBought, 0),
                           .vipLv = vip.vipLv,
                           .vipRate = vip.vipRate,
                           .vipNeedCrystal = vip.vipNeedCrystal});
});

// ---- Paid with dew

void CountBoughtGold(Player& player) {  // in whatever way it was bought
    CountForRareGuest(player, RareWay::BUY_GOLD);
    CountTask(player, TaskKind::BUY_GOLD);
}
void BuyGold(Session& session) {
    Customer& customer = session.player.Get<Customer>();
    const auto& prices = GetTable<XwlocalVipdataInfo>("vipPrivilege").m_goldToPriceList;
    const int next = customer.goldBought + 1;
    const auto row = std::ranges::find(prices, next, &XwLocalGoldToPriceData::m_goldBuyTimes);
    if (next > GetPrivileges(session.player).m_vnGoldBuyTimes || row == prices.end())
        return session.Error("今天换够了。");
    if (!session.Trade({{Player::CRYSTAL, row->m_costCount}}, {{Player::GOLD, row->m_goldGetCount}}, 1)) return;
    customer.goldBought = next;
    CountBoughtGold(session.player);
    session.player.Get<CardDataSC>().boughtGoldTimes = next;
    session.Reply();
}

constexpr int POWER = 50, POWER_PRICE = 20;
GetBugPowerInfoSC PowerOffer(Player& player) {
    const int bought = player.Get<Customer>().powerBought;
    return {.buyCount = std::max(0, GetPrivileges(player).m_apBuyTimes - bought),
            .needCrystal = POWER_PRICE * (bought + 1),
            .addPower = POWER};
}
void BuyPower(Session& session) {
    const GetBugPowerInfoSC offer = PowerOffer(session.player);
    if (offer.buyCount < 1) return session.Error("今天补够了。");
    if (!session.Pay(Player::CRYSTAL, offer.needCrystal)) return;
    ++session.player.Get<Customer>().powerBought;
    CountForRareGuest(session.player, RareWay::BUY_POWER);
    session.Give({{.itemId = Player::ACTION_POINTS, .itemCount = POWER}}, SHOWN_ELSEWHERE);
    session.Reply(BugPowerSC{.power = POWER,
                             .crystal = offer.needCrystal,
                             .nowPower = session.player.CountItem(Player::ACTION_POINTS),
                             .nowCrystal = session.player.CountItem(Player::CRYSTAL),
                             .buyCount = offer.buyCount - 1});
    session.Push(PowerOffer(session.player));  // the next price, for which other clients don't ask
}

}  // namespace

const XwLocalVipPrivilegeData& GetPrivileges(const Player& player) {
    static const XwLocalVipPrivilegeData nobody;
    const auto& table = GetTable<XwlocalVipdataInfo>("vipPrivilege");
    const auto level = std::ranges::find(table.m_vipExpInfoList, player.vipLv, &XwLocalVipExpInfo::m_vipLv);
    if (level == table.m_vipExpInfoList.end()) return nobody;
    const auto row =
        std::ranges::find(table.m_vipPrivilegeList, level->m_vipPrivilegeId, &XwLocalVipPrivilegeData::m_privilegeId);
    return row == table.m_vipPrivilegeList.end() ? nobody : *row;
}
RowPtr<XwLocalVipTimeToPriceData> FindPrices(int time) {
    return FindRow(GetTable<XwlocalVipdataInfo>("vipPrivilege").m_vipTimeToPriceList,
                   &XwLocalVipTimeToPriceData::m_actionTimes, time);
}
const XwLocalVipTimeToPriceData& GetPrices(int time) {
    const auto& prices = GetTable<XwlocalVipdataInfo>("vipPrivilege").m_vipTimeToPriceList;
    return prices.at(size_t(std::clamp(time, 1, int(prices.size())) - 1));
}
int GetPrice(const std::string& prices, int times) {
    std::istringstream list(prices);
    int price = 0;
    for (std::string one; times >= 0 && std::getline(list, one, ';'); --times) price = std::atoi(one.c_str());
    return price;
}

SERVER_HANDLERS(shop) {
    router.OnEnter(&Stock);
    router.AfterRequest(&UpdateStock);
    router.AfterRequest([](Session& session) { UpdateVipLevel(session); });
    router.OnNewDay([](Session& session, int) {
        Customer& customer = session.player.Get<Customer>();
        customer.goldBought = customer.powerBought = session.player.Get<CardDataSC>().boughtGoldTimes = 0;
        Stock(session);
        session.Push(PowerOffer(session.player));
    });
    router.On<BuyMoneyCS>([](Session& session, const BuyMoneyCS& request) {
        const auto& list = session.player.Get<MallInfoSC>().pageList;
        const auto goods = std::ranges::find(list, request.goodsId, &MallPageModel::mallGoodsId);
        if (goods == list.end() || goods->displayPage != GOLD) return session.Error("这个卖完了。");
        const int money = AmountOf(goods->dropId);
        if (!session.Trade({{Player::CRYSTAL, goods->costCount}}, {{Player::GOLD, money}}, 1)) return;
        CountBoughtGold(session.player);
        UpdateVipLevel(session, true);
        session.Reply(BuyMoneySC{.money = money,
                                 .crystal = goods->costCount,
                                 .nowMoney = session.player.CountItem(Player::GOLD),
                                 .nowCrystal = session.player.CountItem(Player::CRYSTAL)});
    });
    router.On<BuyVipGiftCS>([](Session& session, const BuyVipGiftCS& request) {
        auto& bags = session.player.Get<MallInfoSC>().vipGift;
        const auto bag = std::ranges::find(bags, request.giftId, &MallVipGiftModel::vipGiftOrder);
        if (bag == bags.end() || bag->lastBuyTimes < 1) return session.Error("这个包买过了。");
        if (session.player.vipLv < bag->vipLvRequire) return session.Error("先做熟客，再拿这个。");
        const auto inside = bag->dropItems ? bag->dropItems->rewardItems : rec::List<ItemMsg>();
        if (!session.Trade({{Player::CRYSTAL, bag->giftAfterPrice}}, inside, 1)) return;
        --bag->lastBuyTimes;
        UpdateVipLevel(session, true);
        session.Reply();
    });
    router.On(&TakePresent);
    router.On<BuyGoldCS>(&BuyGold);
    router.On<GetBugPowerInfoCS>([](Session& session) { session.Reply(PowerOffer(session.player)); });
    router.On<BugPowerCS>(&BuyPower);
}
