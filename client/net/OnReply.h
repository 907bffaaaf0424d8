// Subscribes to messages of the servers. To be called in a component's Created hook, or in the constructor of a store:
//
//     OnReply(&XwMailbox::OnMailList);                        // void OnMailList(const GetMailSC&)
//     OnReply(CloseMsgCS::MESSAGE, &XwMailbox::RequestList);  // void RequestList(), after the reply to CloseMsgCS
//
// The type of the handler's parameter decides which record is expected. The message id is only needed if the handler
// has none, or if several messages have this record. A reply has the id of its request. If the record is passed by
// value, the handler may keep or modify it.
//
// If the server refuses, the player is shown its message, and the second handler is called, if there is one. The last
// argument can suppress the message:
//
//     OnReply(&XwMailbox::OnTaken, &XwMailbox::OnRefused);         // void OnRefused(), or with const ErrSC&
//     OnReply(&XwChat::OnLines, QUIET);                            // shown only for waiting requests
//     OnReply(&XwLogin::OnLogin, &XwLogin::OnRefused, OWN_WORDS);  // never shown: OnRefused shows something itself
//
// A handler that takes `const RspMsgCntx&` gets all replies undecoded, including refusals. Functions without captures
// are possible, too: OnReply(id, [](const GetMailSC& reply) { ... });
//
// - OnReplyFirst handlers update the player's data. They get all records of a reply before the others get the first.
// - OnNextDay(&XwGuildTaskRun::Request) is for windows that may be open at midnight.
// - OnFightMessage is for the persistent connection of live fights. Its undecoded messages are `const MsgNode&`.
//
// A component's subscriptions end when it is destroyed. Other objects must call Replies::Unsubscribe(this), unless they
// live until the program ends.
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

enum class RefusalText { SHOWN, QUIET, OWN_WORDS };  // what the player sees when a server refuses
using RefusalText::QUIET, RefusalText::OWN_WORDS;

namespace Replies {

enum Channel { HTTP, HTTP_FIRST, FIGHT };
extern const int NEXT_DAY;  // sent by the server to each player when a new day begins

// A method or function, and the type of its argument.
struct Handler {
    void* object = nullptr;                 // or the function
    const std::type_info* owner = nullptr;  // for the log
    MethodKey method;
    void (*call)(const Handler&, void* argument) = nullptr;  // null: no-op
    const rec::Type* type = nullptr;                         // the record to decode
    bool raw = false;                                        // takes the undecoded message
};

void Add(Channel channel, int id, const RefTarget* owner, const Handler& good, const Handler& refused,
         RefusalText words);
void Unsubscribe(const void* object);
void Dispatch(Channel channel, const RspMsgCntx& reply);
void Dispatch(const MsgNode& message);
void ShowRefusal(const RspMsgCntx& reply);  // at most once per message
// Returns all ids that currently have listeners, with the record that each listener expects, or null.
std::vector<std::pair<int, const rec::Type*>> GetSubscriptions(Channel channel);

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
const RefTarget* GetOwner(S* self) {
    if constexpr (std::is_base_of_v<RefTarget, S>) return self;
    else return nullptr;
}
template <class S, class M>
void Listen(Channel channel, S* self, int id, M method, RefusalText words = RefusalText::SHOWN) {
    Add(channel, id, GetOwner(self), Bind(self, method), {}, words);
}
template <class S, class M, class E>
void Listen(Channel channel, S* self, int id, M method, E onRefused, RefusalText words = RefusalText::SHOWN) {
    Add(channel, id, GetOwner(self), Bind(self, method), Bind(self, onRefused), words);
}

// The message id of the record that a handler takes.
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
