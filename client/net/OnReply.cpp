#include "OnReply.h"

#include "Engine.h"
#include "MsgNode.h"
#include "NetView.h"
#include "ProtocolId.h"
#include "XwProtocol.h"
#include "game_session.h"
#include "rec_table.h"

namespace Replies {

constinit const int NEXT_DAY = ProtocolId::E_RECHARGE_SHOPDATE_MSG_7100;  // the mall's catalogue

namespace {

struct Subscription {
    Ref<const RefTarget> owner;
    bool owned = false;
    Handler good, refused;
    RefusalText words = RefusalText::SHOWN;

    // Some subscriptions only have a handler for refusals.
    bool IsGone() const { return (!good.object && !refused.object) || (owned && !owner); }
};
struct List {
    std::vector<Subscription> all;
    int running = 0;  // calls in progress; until they end, subscriptions keep their positions
};

std::unordered_map<int, List>& Lists(Channel channel) {
    // Never destroyed, since static objects unsubscribe late.
    static auto* const lists = new std::unordered_map<int, List>[3];
    return lists[channel];
}

// Returns false if the body can't be decoded as the record that the handler expects.
bool Call(const Handler& handler, int id, const std::string& body, size_t maxRows, void* raw) {
    if (!handler.call) return true;
    const auto log = [&] {
        LogCaught("message " + std::to_string(id) + " " + EnumName(ProtocolId(id)) + " in " + NameOf(*handler.owner));
    };
    try {
        if (!handler.type) {
            handler.call(handler, raw);
            return true;
        }
        const std::unique_ptr<void, void (*)(void*)> record(handler.type->create(), handler.type->destroy);
        try {
            rec::Decode(*handler.type, record.get(), body, maxRows);
        } catch (...) {
            log();
            return false;
        }
        handler.call(handler, record.get());
    } catch (...) { log(); }
    return true;
}

int GetCode(const RspMsgCntx& reply) { return reply.code; }
int GetCode(const MsgNode& message) { return message.retCode; }
const std::string& GetBody(const RspMsgCntx& reply) { return reply.cmd; }
const std::string& GetBody(const MsgNode& message) { return message.msg; }
size_t GetMaxRows(const RspMsgCntx&) { return rec::MAX_ROWS; }
size_t GetMaxRows(const MsgNode&) { return MsgNode::MAX_ROWS; }

template <class M>
void ShowError(const M& refusal) {
    if (std::exchange(refusal.errorShown, true)) return;
    Guarded("refusal of message " + std::to_string(refusal.msgType), [&] {
        const ErrSC error = XwProtocol::GetErrorMsg(GetBody(refusal));
        if (error.code > 0) NetView::current.showLack(error.code, error.msg);
        else NetView::current.popup(error.msg);
    });
}

// All handlers get the same message. Those that take it undecoded must take it by const reference: by value, they would
// move it away from the others. A message that can't be decoded counts as refused: otherwise its listeners would wait
// forever.
template <class M>
void DispatchToAll(Channel channel, const M& message) {
    const int id = message.msgType;
    const auto found = Lists(channel).find(id);
    if (found == Lists(channel).end()) return;
    List& list = found->second;
    const M unread{id, 1, XwProtocol::GetUnreadError()};
    const auto call = [&](const Handler& handler, const M& what) {
        return Call(handler, id, GetBody(what), GetMaxRows(what), const_cast<M*>(&what));
    };
    ++list.running;
    for (size_t i = 0, end = list.all.size(); i < end; ++i) {
        const Subscription listener = list.all[i];  // a copy: the call may add subscriptions and reallocate the list
        if (listener.IsGone()) continue;
        const bool isRefused = GetCode(message) != 0;
        if (!isRefused && call(listener.good, message)) continue;
        const M& refusal = isRefused ? message : unread;
        if (listener.words == RefusalText::OWN_WORDS) refusal.errorShown = true;
        else if (listener.words == RefusalText::SHOWN) ShowError(refusal);
        const Handler& refused = listener.good.raw ? listener.good : listener.refused;
        if (!call(refused, refusal)) call(refused, unread);
    }
    if (--list.running == 0) std::erase_if(list.all, [](const Subscription& s) { return s.IsGone(); });
}

}  // namespace

void Add(Channel channel, int id, const RefTarget* owner, const Handler& good, const Handler& refused,
         RefusalText words) {
    List& list = Lists(channel)[id];
    if (list.running == 0) std::erase_if(list.all, [](const Subscription& s) { return s.IsGone(); });
    // Some message ids have two names. A method that listens to both is called only once.
    for (const Subscription& s : list.all)
        if (!s.IsGone() && s.owner == owner && s.good.object == good.object && s.good.method == good.method) return;
    list.all.push_back({owner, owner != nullptr, good, refused, words});
}

std::vector<std::pair<int, const rec::Type*>> GetSubscriptions(Channel channel) {
    std::vector<std::pair<int, const rec::Type*>> heard;
    for (const auto& [id, list] : Lists(channel))
        for (const Subscription& s : list.all)
            if (!s.IsGone()) heard.emplace_back(id, s.good.type);
    std::ranges::stable_sort(heard, {}, &std::pair<int, const rec::Type*>::first);
    return heard;
}

void Unsubscribe(const void* object) {
    for (const Channel channel : {HTTP, HTTP_FIRST, FIGHT})
        for (auto& [id, list] : Lists(channel))
            for (Subscription& s : list.all)
                if (s.good.object == object || s.refused.object == object) s.good = s.refused = {};
}

void Dispatch(Channel channel, const RspMsgCntx& reply) { DispatchToAll(channel, reply); }
void Dispatch(const MsgNode& message) { DispatchToAll(FIGHT, message); }
void ShowRefusal(const RspMsgCntx& reply) { ShowError(reply); }

}  // namespace Replies
