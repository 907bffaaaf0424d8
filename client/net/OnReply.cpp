#include "OnReply.h"

#include "Engine.h"
#include "MsgNode.h"
#include "NetView.h"
#include "ProtocolId.h"
#include "XwProtocol.h"
#include "game_session.h"
#include "rec_table.h"

namespace Replies {
namespace {

struct Subscription {
    Ref<const Living> owner;
    bool owned = false;
    Handler good, refused;
    bool showsError = false;

    bool IsGone() const { return !good.object || (owned && !owner); }
};
struct List {
    std::vector<Subscription> all;
    int running = 0;  // meanwhile nobody changes place
};

std::unordered_map<int, List>& Lists(Channel channel) {
    static auto* const lists =
        new std::unordered_map<int, List>[3];  // never destroyed: statics of the game forget late
    return lists[channel];
}

void Call(const Handler& handler, int id, const std::string& body, void* raw) {
    if (!handler.call) return;
    try {
        if (!handler.type) return handler.call(handler, raw);
        const std::unique_ptr<void, void (*)(void*)> record(handler.type->create(), handler.type->destroy);
        rec::Decode(*handler.type, record.get(), body);
        handler.call(handler, record.get());
    } catch (...) {
        LogCaught("message " + std::to_string(id) + " " + EnumName(ProtocolId(id)) + " in " + NameOf(*handler.owner));
    }
}

// The message is const for everybody; handlers take it as they declare it.
template <class M>
void Tell(Channel channel, const M& message, int id, int code, const std::string& body, void (*showError)(const M&)) {
    const auto found = Lists(channel).find(id);
    if (found == Lists(channel).end()) return;
    List& list = found->second;
    ++list.running;
    for (size_t i = 0, end = list.all.size(); i < end; ++i) {
        const Subscription listener = list.all[i];  // a copy: whoever comes during the call may move the list
        if (listener.IsGone()) continue;
        void* const raw = const_cast<M*>(&message);
        if (code == 0 || listener.good.raw) Call(listener.good, id, body, raw);
        else if (!listener.showsError) Call(listener.refused, id, body, raw);
        else Guarded("refusal of message " + std::to_string(id), [&] { showError(message); });
    }
    if (--list.running == 0) std::erase_if(list.all, [](const Subscription& s) { return s.IsGone(); });
}

}  // namespace

void Add(Channel channel, int id, const Living* owner, const Handler& good, const Handler* refused) {
    List& list = Lists(channel)[id];
    if (list.running == 0) std::erase_if(list.all, [](const Subscription& s) { return s.IsGone(); });
    // Some numbers have two names; a method that listens to both hears the message once.
    for (const Subscription& s : list.all)
        if (s.good.object == good.object && s.good.method == good.method) return;
    list.all.push_back({owner, owner != nullptr, good, refused ? *refused : Handler(), !refused});
}

void Forget(const void* object) {
    for (const Channel channel : {HTTP, HTTP_FIRST, FIGHT})
        for (auto& [id, list] : Lists(channel))
            for (Subscription& s : list.all)
                if (s.good.object == object) s.good.object = nullptr;
}

void Tell(Channel channel, const RspMsgCntx& reply) {
    Tell<RspMsgCntx>(channel, reply, reply.msgType, reply.code, reply.cmd, [](const RspMsgCntx& r) { r.ShowError(); });
}

void Tell(const MsgNode& message) {
    Tell<MsgNode>(FIGHT, message, message.msgType, message.retCode, message.msg,
                  [](const MsgNode& m) { NetView::shown.popup(XwProtocol::GetErrorMsg(m.msg).msg); });
}

}  // namespace Replies
