#include "Payments.h"

#include <sstream>

#include "Log.h"
#include "Router.h"
#include "Server.h"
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
    constexpr size_t MAX_UNPAID_ORDERS = 20;  // unpaid orders per player; the oldest is dropped
    Payments& payments = session.server.Edit<Payments>();
    std::vector<int64_t> unpaid;
    for (const auto& [id, one] : payments.orders)
        if (one.first == session.player.info.id && !payments.paid.contains(id)) unpaid.push_back(id);
    if (unpaid.size() >= MAX_UNPAID_ORDERS) payments.orders.erase(unpaid.front());
    const int64_t order = session.server.NewId();
    payments.orders[order] = {session.player.info.id, request.goodsId};
    Log::Info(session.player.info.name + " has ordered " + std::to_string(request.goodsId) +
              ". To confirm the payment, type: paid " + std::to_string(order));
    session.Reply(CreateOrderSC{.orderId = order});
}

// Returns false if the goods are no longer on sale. The order is kept.
bool Deliver(Session& session, int64_t order) {
    const int goods = session.server.Get<Payments>().orders.at(order).second;
    int price = 0;
    for (const Grant grant : Grants())
        if (!price) price = grant(session, goods);
    if (!price) return false;
    Payments& payments = session.server.Edit<Payments>();
    payments.paid.erase(order);
    payments.orders.erase(order);
    const float paid = float(price) / 100;
    session.Push(OrderFinishSC{.orderId = order, .goodsId = goods, .price = paid, .amount = paid});
    for (const Count count : Counts()) count(session, price);
    return true;
}

void Confirm(Session& session, const VerifyOrderCS& request) {
    const Payments& payments = session.server.Get<Payments>();
    const auto order = payments.orders.find(request.orderId);
    const bool isOwn = order != payments.orders.end() && order->second.first == session.player.info.id;
    if (!isOwn || !payments.paid.contains(request.orderId)) return session.Error("没有人付过钱。");
    if (!Deliver(session, request.orderId)) return session.Error("这样东西已经不卖了，单子给你留着。");
    session.Reply();
}

// Not every platform lets the client ask for paid orders, so they are delivered after the player's next request.
void DeliverPaid(Session& session) {
    const Payments& payments = session.server.Get<Payments>();
    for (const int64_t order : std::set(payments.paid))
        if (const auto found = payments.orders.find(order);
            found != payments.orders.end() && found->second.first == session.player.info.id)
            Deliver(session, order);
}

}  // namespace

bool ArePaymentsOpen(Session& session) { return session.server.Get<Payments>().isOpen; }

std::string RunPaymentCommand(Server& server, const std::string& line) {
    std::istringstream words(line);
    std::string command, state, rest;
    int64_t order = 0;
    words >> command;
    const bool isSwitch = command == "payments" && words >> state && (state == "on" || state == "off");
    const bool isOrder = command == "paid" && words >> order;
    if (!(isSwitch || isOrder) || words >> rest)
        return "Type \"payments on\", \"payments off\", or \"paid\" and the number of an order.";
    std::string answer;
    server.WithLock([&] {
        Payments& payments = server.Edit<Payments>();
        if (isSwitch) {
            payments.isOpen = state == "on";
            answer = payments.isOpen ? "Players see offers for money now." : "Offers for money are hidden now.";
        } else if (payments.orders.contains(order)) {
            payments.paid.insert(order);
            answer = "Paid. The player receives it with their next request.";
        } else {
            answer = "There is no such order.";
        }
    });
    return answer;
}

Goods::Goods(Grant grant) { Grants().push_back(grant); }
OnPurchase::OnPurchase(Count count) { Counts().push_back(count); }

SERVER_HANDLERS(till) {
    router.On(&Order);
    router.On(&Confirm);
    router.AfterRequest(&DeliverPaid);
}
