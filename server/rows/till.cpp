#include "Till.h"

#include "Server.h"
#include "Table.h"
#include "payment_orders.h"

namespace {

using Grant = int (*)(Session&, int);
using Count = void (*)(Session&, int);
std::vector<Grant>& Grants() {
    static std::vector<Grant> grants;
    return grants;
}
std::vector<Count>& Counts() {
    static std::vector<Count> counts;
    return counts;
}

void Order(Session& session, const CreateOrderCS& request) {
    const int64_t order = session.server.NewId();
    session.server.Get<Till>().orders[order] = {session.player.info.id, request.goodsId};
    session.Reply(CreateOrderSC{.orderId = order});
}

void Deliver(Session& session, const VerifyOrderCS& request) {
    Till& till = session.server.Get<Till>();
    const auto order = till.orders.find(request.orderId);
    if (order == till.orders.end() || order->second.first != session.player.info.id || !till.paid.contains(request.orderId))
        return session.Error("没有人付过钱。");
    int price = 0;
    for (const Grant grant : Grants())
        if (!price) price = grant(session, order->second.second);
    if (!price) return session.Error("这样东西已经不卖了，单子给你留着。");
    till.paid.erase(request.orderId);
    till.orders.erase(order);
    for (const Count count : Counts()) count(session, price);
    session.Reply();
}

}  // namespace

Goods::Goods(Grant grant) { Grants().push_back(grant); }
OnPurchase::OnPurchase(Count count) { Counts().push_back(count); }

SERVER_ROWS(till) {
    table.On(ProtocolId::E_CHARGING_GET_ORDER_ID_1801, &Order);
    table.On(ProtocolId::E_CHARGING_AUTH_REQ_1803, &Deliver);
}
