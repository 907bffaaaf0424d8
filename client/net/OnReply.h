// How windows and managers hear the servers. In a component's Created hook, or a manager's constructor:
//
//     OnReply(&XwMailbox::OnMailList);                                            // void OnMailList(const GetMailSC&)
//     OnReply(ProtocolId::E_RECHARGE_MAILBOX_MSG_5103, &XwMailbox::RequestList);  // void RequestList(): "ask again"
//
// The handler's argument says what to hear and decode; taken by value, the record is the handler's own. The id has to
// be named where the schema has none or several for the record.
//
// When the server refuses, the player reads its words, and the second handler is called, if there is one. The last
// argument says when he doesn't read them:
//
//     OnReply(&XwMailbox::OnTaken, &XwMailbox::OnRefused);         // void OnRefused(), or with const ErrSC&
//     OnReply(&XwChat::OnLines, QUIET);                            // only if a request waits
//     OnReply(&XwLogin::OnLogin, &XwLogin::OnRefused, OWN_WORDS);  // never: OnRefused speaks for itself
//
// A handler that takes `const RspMsgCntx&` hears everything, refusals too. It may also be a function without captures:
// OnReply(id, [](const GetMailSC& reply) { ... }); OnFightMessage does the same for the long connection of real-time
// fights; its raw argument is `const MsgNode&`. OnReplyFirst hears a reply before all others, so that they find the
// player's data up to date. OnNextDay(&XwGuildTaskRun::Request) is for what stays open over midnight. Subscriptions end
// with their component. Other classes call Replies::Forget(this) if they die before the program.
#pragma once
#include <string_view>

#include "Type.h"
#include "rec.h"

#define OnReply(...) ::Replies::Listen(::Replies::HTTP, this, __VA_ARGS__)
#define OnReplyFirst(...) ::Replies::Listen(::Replies::HTTP_FIRST, this, __VA_ARGS__)
#define OnFightMessage(...) ::Replies::Listen(::Replies::FIGHT, this, __VA_ARGS__)
#define OnNextDay(...) OnReply(::Replies::NEXT_DAY, __VA_ARGS__, ::QUIET)

struct MsgNode;
struct RspMsgCntx;

enum class Words { SHOWN, QUIET, OWN_WORDS };  // of a server that refuses
using Words::QUIET, Words::OWN_WORDS;

namespace Replies {

enum Channel { HTTP, HTTP_FIRST, FIGHT };
extern const int NEXT_DAY;  // what the server sends each player as a new day begins

// A method or function, and what it wants to be called with.
struct Handler {
    void* object = nullptr;                 // or the function
    const std::type_info* owner = nullptr;  // for the log
    MethodKey method;
    void (*call)(const Handler&, void* argument) = nullptr;  // none: nothing happens
    const rec::Type* type = nullptr;                         // the record to decode
    bool raw = false;                                        // wants the message itself
};

void Add(Channel channel, int id, const Living* owner, const Handler& good, const Handler& refused, Words words);
void Forget(const void* object);
void Tell(Channel channel, const RspMsgCntx& reply);
void Tell(const MsgNode& message);
void ShowRefusal(const RspMsgCntx& reply);  // once, however many want it shown
// What somebody listens to just now, and the records he expects; none where he reads for himself.
std::vector<std::pair<int, const rec::Type*>> GetHeard(Channel channel);

template <class P>
void Expect(Handler& handler) {
    using T = std::remove_cvref_t<P>;
    if constexpr (std::is_same_v<T, RspMsgCntx> || std::is_same_v<T, MsgNode>) handler.raw = true;
    else handler.type = &T::TYPE;
}

template <class S, class C, class R>
Handler Bind(S* self, R (C::*method)()) {
    return {static_cast<C*>(self), &typeid(S), method,
            [](const Handler& h, void*) { (static_cast<C*>(h.object)->*h.method.As<R (C::*)()>())(); }};
}
template <class S, class C, class R, class P>
Handler Bind(S* self, R (C::*method)(P)) {
    using T = std::remove_cvref_t<P>;
    Handler handler{static_cast<C*>(self), &typeid(S), method, [](const Handler& h, void* argument) {
                        (static_cast<C*>(h.object)->*h.method.As<R (C::*)(P)>())(std::move(*static_cast<T*>(argument)));
                    }};
    Expect<P>(handler);
    return handler;
}
template <class S, class R, class... P>
Handler BindFunction(S*, R (*function)(P...)) {
    Handler handler{
        reinterpret_cast<void*>(function), &typeid(S), {}, [](const Handler& h, [[maybe_unused]] void* argument) {
            const auto f = reinterpret_cast<R (*)(P...)>(h.object);
            f(std::move(*static_cast<std::remove_cvref_t<P>*>(argument))...);
        }};
    (Expect<P>(handler), ...);
    return handler;
}
template <class S, class F>
    requires requires(F f) { +f; }
Handler Bind(S* self, F function) {
    return BindFunction(self, +function);
}

template <class S>
const Living* GetOwner(S* self) {
    if constexpr (std::is_base_of_v<Living, S>) return self;
    else return nullptr;
}
template <class S, class M>
void Listen(Channel channel, S* self, int id, M method, Words words = Words::SHOWN) {
    Add(channel, id, GetOwner(self), Bind(self, method), {}, words);
}
template <class S, class M, class E>
void Listen(Channel channel, S* self, int id, M method, E onRefused, Words words = Words::SHOWN) {
    Add(channel, id, GetOwner(self), Bind(self, method), Bind(self, onRefused), words);
}

// The id of what a handler wants.
template <class C, class R, class P>
constexpr int MessageOf(R (C::*)(P)) {
    return std::remove_cvref_t<P>::MESSAGE;
}
template <class R, class P>
constexpr int MessageOf(R (*)(P)) {
    return std::remove_cvref_t<P>::MESSAGE;
}
template <class F>
constexpr int MessageOf(F function) {
    return MessageOf(+function);
}
template <class S, class M, class... E>
    requires(!std::is_convertible_v<M, int>)
void Listen(Channel channel, S* self, M method, E... refusal) {
    Listen(channel, self, MessageOf(method), method, refusal...);
}

}  // namespace Replies
