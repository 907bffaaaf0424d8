// The rebate wheel: each purchase of dew gives one turn, which adds a share of the amount.
#include "Days.h"
#include "Drops.h"
#include "LiveEvents.h"
#include "Payments.h"
#include "Router.h"
#include "mall_catalogue.h"
#include "prize_wheels.h"

namespace {

constexpr int SECTORS = 12, CENTS_PER_DEW = 10;  // price of one dew, in cents

int GetIcon(float returnedShare) {
    if (returnedShare < 0.15f) return 1;
    if (returnedShare < 0.3f) return 2;
    return returnedShare < 0.75f ? 3 : 4;
}

// The sectors of the wheel. Each returns a share of the purchase, mostly a small one.
rec::List<RatioInfo> Sectors() {
    constexpr float RETURNED_SHARES[SECTORS] = {0.1f, 0.15f, 0.1f, 0.3f, 0.1f, 0.2f, 0.1f, 0.15f, 0.1f, 0.5f, 0.2f, 1};
    constexpr float ROUNDING = 1e-5f;  // some clients cut off the decimals of the percentage, which may be 14.99999
    rec::List<RatioInfo> sectors;
    for (const float back : RETURNED_SHARES)
        sectors.push_back({.index = int(sectors.size()) + 1, .rate = 1 + back + ROUNDING, .iconIndex = GetIcon(back)});
    return sectors;
}

RebatingRotaryTableSC& Wheel(Player& player) {
    RebatingRotaryTableSC& wheel = player.Get<RebatingRotaryTableSC>();
    if (wheel.nullRechargeRatios.empty()) {
        wheel.nullRechargeRatios = Sectors();
        wheel.activityDesc = "买一回露珠，转一回零头。零头也是露珠。";
    }
    wheel.surplusTime = Days::SecondsToMonday() * 1000LL;
    return wheel;
}
void SendWheel(Session& session) { session.Push(Wheel(session.player)); }

int ChooseSector(Session& session) { return GetDice(session.server).Range(1, SECTORS + 1); }

const OnPurchase s_turns([](Session& session, int price) {
    constexpr int GOLD = 3;
    // Doesn't look for the page with dew, which is hidden if payments were closed before the delivery.
    const auto isThisPurchase = [price](const MallPageModel& goods) {
        return goods.displayPage != GOLD && !goods.isMonthCard && goods.costCount == price;
    };
    if (std::ranges::none_of(session.player.Get<MallInfoSC>().pageList, isThisPurchase)) return;
    auto& amounts = Wheel(session.player).items;
    const auto amount = std::ranges::find(amounts, float(price), &RebatingRotaryItem::recharge);
    if (amount != amounts.end()) ++amount->num;
    else
        amounts.push_back({.recharge = float(price), .num = 1, .ratios = Sectors(), .getIndex = ChooseSector(session)});
    SendWheel(session);
});

// The result was drawn beforehand and is sent to the client (getIndex), so that its wheel stops there.
void Turn(Session& session, const TurnRebatingRotaryTableCS& request) {
    RebatingRotaryTableSC& wheel = Wheel(session.player);
    const auto amount = std::ranges::find(wheel.items, request.recharge, &RebatingRotaryItem::recharge);
    if (amount == wheel.items.end()) return session.Error("没有可转的。");
    const float diamonds = amount->recharge / CENTS_PER_DEW;
    for (const RatioInfo& ratio : amount->ratios)
        if (ratio.index == amount->getIndex)
            session.Give({{.itemId = Player::CRYSTAL, .itemCount = int(std::lround(diamonds * (ratio.rate - 1)))}});
    amount->getIndex = ChooseSector(session);
    if (--amount->num < 1) wheel.items.erase(amount);
    session.Reply(TurnRebatingRotaryTableSC{.next = wheel});
}

const LiveEvent s_rebate(ActivityType::E_RECHARGE_SHOP, 10, [](Session& session) {
    return ArePaymentsOpen(session) || !Wheel(session.player).items.empty();
});

}  // namespace

SERVER_HANDLERS(activity_rebate) {
    router.OnEnter(&SendWheel);
    router.OnNewWeek([](Session& session, int) { SendWheel(session); });
    router.On(&Turn);
}
