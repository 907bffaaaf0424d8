// The server's request handlers: one for each message id, in files named after the client's features. The build finds
// these files by itself.
//
//     SERVER_HANDLERS(mail) {
//         router.On<GetMailExtCS>([](Session& session, const GetMailExtCS& request) { ... });
//         router.On<GetMailCS>([](Session& session) {                   // doesn't need the content of the request
//             session.Reply(GetMailSC{.mailList = session.player.mails});
//         });
//         router.OnEnter([](Session& session) { session.Push(...); });  // sent when the player enters
//         router.PushOnChange<TitleInfoSyncS>(&CountTitles);            // sent whenever it changes
//         router.OnNewDay([](Session& session, int days) { ... });      // see Scheduler.h
//     }
#pragma once
#include <functional>
#include <optional>

#include "Battles.h"
#include "Days.h"
#include "Scheduler.h"
#include "Session.h"
#include "rec_strict.h"

class Router : public Scheduler {
public:
    // Maximum length of all lists in a request together. The longest usual ones name all creatures of a player: some
    // 500.
    static constexpr size_t MAX_ROWS = 2000;

    // Handlers for players who have logged in. Those without a parameter for the request accept any body.
    template <rec::Message T>
    void On(void (*handler)(Session&, const T&), size_t maxRows = MAX_ROWS) {
        Add(Game, handler, maxRows);
    }
    template <rec::Message T>
    void On(void (*handler)(Session&)) {
        Add<T>(Game, handler);
    }
    // A handler for the end of fights of these kinds, called once for each fight that has begun. Returns whether the
    // player has won. See Battles.h.
    template <rec::Message T>
    void OnBattleEnd(const std::vector<int>& kinds, bool (*handler)(Session&, const T&, const Battle&)) {
        const auto end = [=](Session& session, std::string_view body) {
            const T report = rec::DecodeStrictly<T>(body, MAX_ROWS);
            const auto battle = EndBattle(session, kinds);
            if (battle && handler(session, report, *battle)) CountWin(session.server, session.player, *battle);
        };
        Add(T::MESSAGE, {Game, end, &T::TYPE});
    }
    // Handlers of the login server, which need no session. session.player is an empty one, even if the client has just
    // played.
    template <rec::Message T>
    void OnOpen(void (*handler)(Session&, const T&)) {
        Add(Open, handler);
    }
    // Handlers for the persistent connection of the fight server. Its message ids are a separate set.
    template <rec::Message T>
    void OnFight(void (*handler)(Session&, const T&)) {
        Add(Fight, handler);
    }
    template <rec::Message T>
    void OnFight(void (*handler)(Session&)) {
        Add<T>(Fight, handler);
    }
    // Runs when a player enters the game, to send them their data. The order is that of the features' names.
    void OnEnter(void (*tell)(Session&)) { m_enter.push_back(tell); }
    void OnLeaveFight(void (*leave)(Session&)) { m_leave.push_back(leave); }  // when its connection has ended
    // Runs after every request of a player, to react to changes by other features.
    void AfterRequest(void (*follow)(Session&)) { m_after.push_back(follow); }
    // Sends a record when a player enters, and after any request if it differs from the one sent last, whatever has
    // changed it. `make` runs after each request, so it has to be fast; it returns nullopt while there is nothing to
    // send. `countdown`: a member with the seconds until some time; the record counts as changed only if that time has
    // changed.
    template <rec::Record T, class Seconds = int32_t>
    void PushOnChange(int msgId, std::function<std::optional<T>(Session&)> make, Seconds T::*countdown = nullptr) {
        m_news.push_back([=](Session& session) {
            const std::optional<T> news = make(session);
            if (!news) return;
            T mark = *news;
            if (countdown && mark.*countdown > 0) mark.*countdown = Seconds(mark.*countdown + Clock::UnixMs() / 1000);
            const auto [lastSent, isFirst] = session.player.Get<SentRecords>().lastSent.try_emplace(msgId);
            if (std::string bytes = rec::Encode(mark); isFirst || lastSent->second != bytes) {
                lastSent->second = std::move(bytes);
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

    static const Router& The();  // shared by all servers
    void PushNews(Session& session) const;

private:
    friend class Server;
    friend class Session;
    struct SentRecords {                      // of a player; not saved
        bool hasEntered = false;              // has entered the game and got all data
        std::map<int, std::string> lastSent;  // the last record of each since then
    };
    enum Access { Game, Open, Fight };
    struct Handler {
        Access access;
        std::function<void(Session& session, std::string_view body)> call;
        const rec::Type* type;  // of the request
    };
    Router();
    template <class T>
    void Add(Access access, void (*handler)(Session&, const T&), size_t maxRows = MAX_ROWS) {
        const auto call = [=](Session& session, std::string_view body) {
            handler(session, rec::DecodeStrictly<T>(body, maxRows));
        };
        Add(T::MESSAGE, {access, call, &T::TYPE});
    }
    template <class T>
    void Add(Access access, void (*handler)(Session&)) {
        Add(T::MESSAGE, {access, [=](Session& session, std::string_view) { handler(session); }, &T::TYPE});
    }
    void Add(int msgId, const Handler& handler);  // throws if the id has a handler

    std::map<int, Handler> m_handlers, m_fightHandlers;
    std::vector<void (*)(Session&)> m_enter, m_after, m_leave;
    std::vector<std::function<void(Session&)>> m_news;
};

#define SERVER_HANDLERS(name)                                               \
    static void Handlers_##name(Router& router);                            \
    static const Router::Feature s_feature_##name(#name, &Handlers_##name); \
    static void Handlers_##name([[maybe_unused]] Router& router)
