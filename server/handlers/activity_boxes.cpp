// Secret boxes, sold one after the other: each one can be bought once the previous one has been. Renewed every Monday.
#include "Days.h"
#include "LiveEvents.h"
#include "Payments.h"
#include "Router.h"
#include "named_currencies.h"
#include "named_items.h"
#include "secret_gifts.h"

namespace {

constexpr int FIRST_GOODS = 200100061;

struct Box {
    const char* name;
    int price;  // in cents
    rec::List<ItemMsg> things;
};
const Box BOXES[] = {
    {"小盒子", 100, {{Player::CRYSTAL, 20}, {Named::COPPER_BELL, 2}}},
    {"纸盒子", 600, {{Player::CRYSTAL, 80}, {Named::SUMMON_TICKET, 1}, {Named::OSMANTHUS_HONEY, 2}}},
    {"木盒子", 1200, {{Named::SILVER_BELL, 5}, {Named::SUMMON_TICKET, 2}, {Named::EIGHT_TREASURE_RICE, 2}}},
    {"铜盒子", 3000, {{Player::CRYSTAL, 400}, {Named::SUMMON_TICKET, 5}, {Named::BELL_CHIPS, 100}}},
    {"银盒子",
     6800,
     {{Named::HEART_BELL, 2}, {Named::SUMMON_TICKET, 10}, {Named::RED_CORD, 1}, {Player::GOLD, 30000}}}};

struct Boxes {
    int bought = 0;  // this week
    SAVED("secretBoxes", bought)
};

SecretGiftSC Describe(Session& session) {
    SecretGiftSC reply{.surplusTime = Days::SecondsToMonday() * 1000LL};
    SecretGiftInfo& info = reply.secretGiftInfo.make();
    info.activityDesc = "开了这只，才看得见下一只。";
    for (const Box& box : BOXES) {
        const int place = int(info.awards.size());
        info.awards.push_back({.index = place + 1,
                               .dropItem = box.things,
                               .isHave = place < session.player.Get<Boxes>().bought,
                               .goodsId = FIRST_GOODS + place,
                               .goodsName = box.name,
                               .goodsPrice = box.price});
    }
    return reply;
}

// Returns 0 for any box but the next one, for instance if a box was ordered twice. Such an order waits until its box is
// on sale again.
const Goods s_boxes([](Session& session, int goodsId) {
    int& bought = session.player.Get<Boxes>().bought;
    if (bought >= int(std::size(BOXES)) || goodsId != FIRST_GOODS + bought) return 0;
    const Box& box = BOXES[bought++];
    session.Give(box.things);
    session.Push(Describe(session));
    return box.price;
});
const LiveEvent s_event(ActivityType::E_MYSTERY_PACKAGE, 12, &ArePaymentsOpen);

}  // namespace

SERVER_HANDLERS(activity_boxes) {
    router.On<SecretGiftCS>([](Session& session) { session.Reply(Describe(session)); });
    router.OnNewWeek([](Session& session, int) {
        session.player.Get<Boxes>().bought = 0;
        session.Push(Describe(session));
    });
}
