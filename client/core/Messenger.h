// The event bus. Broadcast() calls all listeners of an event immediately, in the order in which they were added. Main
// thread only.
//     Messenger::AddListener(XwMacro::CST_BATTLE_TURN_START, this, &XwCharacterBuffer::TurnStart);
//     Messenger::Broadcast(XwMacro::CST_BATTLE_TURN_START, turn);
// Listeners of a component are removed when it is destroyed; other objects must remove theirs. If a listener throws,
// the exception is logged and the next listener is called. A listener added during a broadcast isn't called until the
// next one; a removed listener isn't called any more.
#pragma once
#include "Callback.h"
#include "XwMacro.h"

class Messenger {
public:
    // A listener that was added twice is called twice, and RemoveListener removes it once.
    template <class... A, class O, class M>
    static void AddListener(const EventId<A...>& event, O* object, M method) {
        AddListener(event, Callback<A...>(object, method));
    }
    template <class... A, class O, class M>
    static void RemoveListener(const EventId<A...>& event, O* object, M method) {
        RemoveListener(event, Callback<A...>(object, method));
    }
    template <class... A>
    static void AddListener(const EventId<A...>& event, std::type_identity_t<Callback<A...>> listener) {
        Add(event.number, event.name, std::move(listener));
    }
    template <class... A>
    static void RemoveListener(const EventId<A...>& event, const std::type_identity_t<Callback<A...>>& listener) {
        Remove(event.number, listener);
    }

    template <class... A, class... G>
    static void Broadcast(const EventId<A...>& event, G&&... given) {
        static_assert(sizeof...(A) == sizeof...(G), "wrong number of arguments for this event");
        if constexpr (sizeof...(A) == sizeof...(G)) {
            static_assert((Fits<G, A> && ...), "wrong argument types for this event");
            if (HasListeners(event.number)) Send<A...>(event.number, std::forward<G>(given)...);
        }
    }

    // Removes all listeners, except those of permanent events.
    static void Cleanup();
    static void MarkAsPermanent(int event);
    template <class... A>
    static void MarkAsPermanent(const EventId<A...>& event) {
        MarkAsPermanent(event.number);
    }
    static void PrintEventTable();  // to the log

private:
    // A broadcast in progress.
    class Round {
    public:
        explicit Round(int event);
        ~Round();
        bool Next();
        void LogException() const;  // logs the current exception; call it in a catch block
        AnyCallback listener;

    private:
        struct Channel& m_channel;
        size_t m_at = 0, m_end;
    };

    template <class... A>
    static void Send(int event, A... args) {
        for (Round round(event); round.Next();) {
            try {
                Callback<A...>::Send(round.listener, args...);
            } catch (...) { round.LogException(); }
        }
    }
    static bool HasListeners(int event);
    static void Add(int event, const char* name, AnyCallback listener);
    static void Remove(int event, const AnyCallback& listener);
};
