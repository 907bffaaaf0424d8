#include "Till.h"

#include <sstream>

#include "Activities.h"
#include "Log.h"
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
    constexpr size_t MOST = 20;  // of one player that nobody has paid; the oldest is forgotten
    Till& till = session.server.Get<Till>();
    std::vector<int64_t> unpaid;
    for (const auto& [id, one] : till.orders)
        if (one.first == session.player.info.id && !till.paid.contains(id)) unpaid.push_back(id);
    if (unpaid.size() >= MOST) till.orders.erase(unpaid.front());
    const int64_t order = session.server.NewId();
    till.orders[order] = {session.player.info.id, request.goodsId};
    Log::Info(session.player.info.name + " orders " + std::to_string(request.goodsId) +
              "; once it is paid for, type: paid " + std::to_string(order));
    session.Reply(CreateOrderSC{.orderId = order});
}

// False: nobody sells that any more. The order stays.
bool Deliver(Session& session, int64_t order) {
    Till& till = session.server.Get<Till>();
    const int goods = till.orders.at(order).second;
    int price = 0;
    for (const Grant grant : Grants())
        if (!price) price = grant(session, goods);
    if (!price) return false;
    till.paid.erase(order);
    till.orders.erase(order);
    const float paid = float(price) / 100;
    session.Push(OrderFinishSC{.orderId = order, .goodsId = goods, .price = paid, .amount = paid});
    for (const Count count : Counts()) count(session, price);
    return true;
}

void Confirm(Session& session, const VerifyOrderCS& request) {
    const Till& till = session.server.Get<Till>();
    const auto order = till.orders.find(request.orderId);
    const bool isOwn = order != till.orders.end() && order->second.first == session.player.info.id;
    if (!isOwn || !till.paid.contains(request.orderId)) return session.Error("没有人付过钱。");
    if (!Deliver(session, request.orderId)) return session.Error("这样东西已经不卖了，单子给你留着。");
    session.Reply();
}

// Not every platform lets the game ask: what has been paid comes along with whatever the player does next.
void DeliverPaid(Session& session) {
    const Till& till = session.server.Get<Till>();
    for (const int64_t order : std::set(till.paid))
        if (const auto found = till.orders.find(order);
            found != till.orders.end() && found->second.first == session.player.info.id)
            Deliver(session, order);
}

}  // namespace

std::string HearTill(Server& server, const std::string& line) {
    std::istringstream words(line);
    std::string paid, rest;
    int64_t order = 0;
    if (!(words >> paid >> order) || paid != "paid" || words >> rest)
        return "Type \"paid\" and the number of an order.";
    std::string answer = "There is no such order.";
    server.Between([&] {
        Till& till = server.Get<Till>();
        if (!till.orders.contains(order)) return;
        till.paid.insert(order);
        if (!std::exchange(till.isOpen, true))
            for (Player* player : server.GetPlayers()) {
                RenewActivities(server, *player);
                player->Push(ProtocolId::E_RECHARGE_ACTIVITYING_MSG_6502, player->Get<GetActivityListSC>());
            }
        answer = "Paid. It comes with what the player does next.";
    });
    return answer;
}

Goods::Goods(Grant grant) { Grants().push_back(grant); }
OnPurchase::OnPurchase(Count count) { Counts().push_back(count); }

SERVER_ROWS(till) {
    table.On(&Order);
    table.On(&Confirm);
    table.After(&DeliverPaid);
}
