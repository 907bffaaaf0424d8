// What the server answers: one handler a message id, in files grouped as the client's features are. The build finds
// them.
//
//     SERVER_HANDLERS(mail) {
//         router.On<GetMailCS>([](Session& session, const GetMailCS&) {               // the schema tells the number
//             session.Reply(GetMailSC{.mailList = session.player.mails});
//         });
//         router.On(ProtocolId::E_GET_BACKPACK_7001, [](Session& session) { ... });    // a request that only asks
//         router.OnEnter([](Session& session) { session.Push(...); });                 // part of "all player data"
//         router.PushOnChange<TitleInfoSyncS>(&CountTitles);                           // whenever it changes
//         router.OnNewDay([](Session& session, int days) { ... });                     // see Scheduler.h
//     }
#pragma once
#include <functional>
#include <optional>

#include "Battles.h"
#include "Days.h"
#include "ProtocolId.h"
#include "Scheduler.h"
#include "Session.h"

class Router : public Scheduler {
public:
    // Handlers of players who have logged in.
    template <rec::Record T>
    void On(int msgId, void (*handler)(Session&, const T&)) {
        Add(Game, msgId, handler);
    }
    template <rec::Message T>
    void On(void (*handler)(Session&, const T&)) {
        Add(Game, T::MESSAGE, handler);
    }
    void On(int msgId, void (*handler)(Session&)) { Add(Game, msgId, handler); }
    // The report of a fight's end, of these kinds: heard once for each that has begun. The handler says whether it was
    // won. See Battles.h.
    template <rec::Record T>
    void OnBattleEnd(const std::vector<int>& kinds, int msgId, bool (*handler)(Session&, const T&, const Battle&)) {
        const auto end = [=](Session& session, std::string_view body) {
            const T report = rec::Decode<T>(body);
            const auto battle = EndBattle(session, kinds);
            if (battle && handler(session, report, *battle)) CountWin(session.server, session.player, *battle);
        };
        Add(msgId, {Game, end, &T::TYPE});
    }
    // Handlers that anybody may call: the login server's, and the logins themselves. Whoever has played before is
    // nobody.
    template <rec::Record T>
    void OnOpen(int msgId, void (*handler)(Session&, const T&)) {
        Add(Open, msgId, handler);
    }
    template <rec::Message T>
    void OnOpen(void (*handler)(Session&, const T&)) {
        Add(Open, T::MESSAGE, handler);
    }
    // Handlers of the fight server's long connection. Its ids have a table of their own.
    template <rec::Record T>
    void OnFight(int msgId, void (*handler)(Session&, const T&)) {
        Add(Fight, msgId, handler);
    }
    template <rec::Message T>
    void OnFight(void (*handler)(Session&, const T&)) {
        Add(Fight, T::MESSAGE, handler);
    }
    void OnFight(int msgId, void (*handler)(Session&)) { Add(Fight, msgId, handler); }
    // What a player is told on entering the game, in the order of the features' names.
    void OnEnter(void (*tell)(Session&)) { m_enter.push_back(tell); }
    void OnLeaveFight(void (*leave)(Session&)) { m_leave.push_back(leave); }  // the long connection has ended
    // After every request of a player: what follows from what another feature's handler has done.
    void AfterRequest(void (*follow)(Session&)) { m_after.push_back(follow); }
    // News: told on entering, and after any request when they differ from what was told last, whatever has changed
    // them. They are made each time, so that has to be quick; none when there is nothing to tell yet. A countdown in
    // them doesn't differ as long as it ends at the same time.
    template <rec::Record T, class Seconds = int32_t>
    void PushOnChange(int msgId, std::function<std::optional<T>(Session&)> make, Seconds T::*countdown = nullptr) {
        m_news.push_back([=](Session& session) {
            const std::optional<T> news = make(session);
            if (!news) return;
            T mark = *news;
            if (countdown && mark.*countdown > 0) mark.*countdown = Seconds(mark.*countdown + Days::Now());
            const auto [told, isFirst] = session.player.Get<News>().told.try_emplace(msgId);
            if (std::string bytes = rec::Encode(mark); isFirst || told->second != bytes) {
                told->second = std::move(bytes);
                session.Push(msgId, *news);
            }
        });
    }
    template <rec::Message T, class Seconds = int32_t>
    void PushOnChange(std::function<std::optional<T>(Session&)> make, Seconds T::*countdown = nullptr) {
        PushOnChange(T::MESSAGE, std::move(make), countdown);
    }

    struct Feature {
        Feature(const char* name, void (*handlers)(Router&));
    };

    static const Router& The();  // all handlers, for every server
    void PushNews(Session& session) const;

private:
    friend class Server;
    friend class Session;
    struct News {                         // of a player; not kept between runs
        bool isIn = false;                // he has entered the game and heard everything
        std::map<int, std::string> told;  // the latest of each since
        static constexpr const char* NAME = "news";
        template <class V>
        void Each(V&) {}
    };
    enum Access { Game, Open, Fight };
    struct Handler {
        Access access;
        std::function<void(Session& session, std::string_view body)> call;
        const rec::Type* type;  // of the request; none for a bare number
    };
    Router();
    template <class T>
    void Add(Access access, int msgId, void (*handler)(Session&, const T&)) {
        Add(msgId, {access, [=](Session& session, std::string_view body) { handler(session, rec::Decode<T>(body)); },
                    &T::TYPE});
    }
    void Add(Access access, int msgId, void (*handler)(Session&)) {
        Add(msgId, {access, [=](Session& session, std::string_view) { handler(session); }, nullptr});
    }
    void Add(int msgId, const Handler& handler);  // a second handler for the same id is an error

    std::map<int, Handler> m_handlers, m_fightHandlers;
    std::vector<void (*)(Session&)> m_enter, m_after, m_leave;
    std::vector<std::function<void(Session&)>> m_news;
};

#define SERVER_HANDLERS(name)                                               \
    static void Handlers_##name(Router& router);                            \
    static const Router::Feature s_feature_##name(#name, &Handlers_##name); \
    static void Handlers_##name([[maybe_unused]] Router& router)
