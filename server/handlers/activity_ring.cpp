// The treasure ring: sixteen boxes in a circle. Players can close boxes that they don't want, which makes each draw
// more expensive. Everybody has a few free draws per week, renewed on Mondays; payments bring more.
#include "Days.h"
#include "Drops.h"
#include "LiveEvents.h"
#include "Payments.h"
#include "Router.h"
#include "Server.h"
#include "Shops.h"
#include "Tables.h"
#include "deposit_treasure_lottery.h"
#include "item_tables.h"

namespace {

constexpr int BOXES = 26;  // shop number in content/world/shops.txt
constexpr int FREE_DRAWS = 3, MAX_DRAWS = 60, MONEY_PER_DRAW = 30, CENTS = 100;
// DRAW_PRICE is the price of a draw in dew, PRICE_PER_CLOSED_BOX what each closed box adds to it.
constexpr int MAX_CLOSED = 8, DRAW_PRICE = 10, PRICE_PER_CLOSED_BOX = 5;

DepTreasureSC& RingOf(Session& session) {
    DepTreasureSC& ring = session.player.Get<DepTreasureSC>();
    if (ring.itemList.empty()) {
        ring = {.leftNum = FREE_DRAWS, .totalNum = MAX_DRAWS, .consume = DRAW_PRICE};
        for (const ItemMsg& item : GetWares(BOXES))
            ring.itemList.push_back(
                {.itemId = item.itemId, .itemNum = item.itemCount, .index = int(ring.itemList.size())});
    }
    const bool isOpen = ArePaymentsOpen(session);
    ring.price = isOpen ? MONEY_PER_DRAW : 0;
    ring.ruleTxt = "十六只箱子，一周三回" + (isOpen ? "，每充" + std::to_string(MONEY_PER_DRAW) + "元多一回" : "") +
                   "。\n不想要的先关上，关一只，开一次贵五颗露珠。";
    ring.leftTime = Days::SecondsToMonday();
    ring.msgList = session.server.Get<DepTreasureLotteryLogSC>().msgList;
    return ring;
}

void AnnouncePrizes(Session& session, const rec::List<ItemMsg>& won) {
    constexpr size_t SHOWN = 6;
    auto& log = session.server.Edit<DepTreasureLotteryLogSC>().msgList;  // the latest prizes of all players
    for (const ItemMsg& item : won)
        if (const auto row = FindItem(item.itemId))
            log.push_back({.name = std::string(session.player.info.name),
                           .reward = row->m_name + "×" + std::to_string(item.itemCount)});
    if (log.size() > SHOWN) log.erase(log.begin(), log.end() - int64_t(SHOWN));
    const DepTreasureLotteryLogSC news{.msgList = log};
    for (Player* player : session.server.GetPlayers())
        if (player->IsOnline()) player->Push(news);
}

void Draw(Session& session, const DepTreasureLotteryCS& request) {
    DepTreasureSC& ring = RingOf(session);
    enum { ONE = 1, TEN };
    const int count = request.type == TEN ? 10 : 1;
    std::vector<const DepTreasureItem*> open;
    for (const DepTreasureItem& item : ring.itemList)
        if (!item.close) open.push_back(&item);
    if (open.empty() || ring.leftNum < count || ring.useNum + count > ring.totalNum)
        return session.Error("没有能开的次数了。");
    if (!session.Pay(Player::CRYSTAL, ring.consume * count)) return;
    ring.leftNum -= count;
    ring.useNum += count;
    DepTreasureLotterySC reply{.leftNum = ring.leftNum, .useNum = ring.useNum};
    rec::List<ItemMsg> won;
    for (int i = 0; i < count; ++i) {
        reply.RewardList.push_back(*open[size_t(GetDice(session.server).Range(0, int(open.size())))]);
        won.push_back({.itemId = reply.RewardList.back().itemId, .itemCount = reply.RewardList.back().itemNum});
    }
    session.Give(won, SHOWN_ELSEWHERE);
    session.Reply(reply);
    AnnouncePrizes(session, won);
}

void CloseOrOpen(Session& session, const DepTreasureCloseOrOpenCS& request) {
    DepTreasureSC& ring = RingOf(session);
    const auto closed = std::ranges::count(ring.itemList, true, &DepTreasureItem::close);
    if (request.index < 0 || request.index >= int(ring.itemList.size()) ||
        ring.itemList[size_t(request.index)].close == request.isClose || (request.isClose && closed >= MAX_CLOSED))
        return session.Error("不能再关了。");
    ring.itemList[size_t(request.index)].close = request.isClose;
    ring.consume += request.isClose ? PRICE_PER_CLOSED_BOX : -PRICE_PER_CLOSED_BOX;
    session.Reply(
        DepTreasureCloseOrOpenSC{.index = request.index, .isClose = request.isClose, .consumeCrystal = ring.consume});
}

// Renews the free draws. Paid ones that are left stay (free ones are used up first), and so does money that counts
// towards the next paid draw.
void BeginWeek(Session& session, int) {
    const DepTreasureSC before = std::exchange(session.player.Get<DepTreasureSC>(), {});
    if (before.itemList.empty()) return;
    DepTreasureSC& ring = RingOf(session);
    ring.leftNum += before.leftNum - std::max(0, FREE_DRAWS - before.useNum);
    ring.curRecharge = before.curRecharge % MONEY_PER_DRAW;
    session.Push(ring);
}

const OnPurchase s_draws([](Session& session, int price) {
    DepTreasureSC& ring = RingOf(session);
    const int before = ring.curRecharge / MONEY_PER_DRAW;
    ring.curRecharge += price / CENTS;
    ring.leftNum += ring.curRecharge / MONEY_PER_DRAW - before;
    session.Push(DepTreasureRechargeUpdateSC{.leftNum = ring.leftNum, .curRecharge = ring.curRecharge});
});
const LiveEvent s_ring(ActivityType::E_LUCK_REWARD, 27);

}  // namespace

SERVER_HANDLERS(activity_ring) {
    router.On<DepTreasureCS>([](Session& session) { session.Reply(RingOf(session)); });
    router.On(&Draw);
    router.On(&CloseOrOpen);
    router.OnNewWeek(&BeginWeek);
}
