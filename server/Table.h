// What the server answers: one row a message id, in files grouped as the client's features are. The build finds them.
//
//     SERVER_ROWS(mail) {
//         table.On<GetMailCS>([](Session& session, const GetMailCS&) {               // the schema tells the number
//             session.Reply(GetMailSC{.mailList = session.player.mails});
//         });
//         table.On(ProtocolId::E_GET_BACKPACK_7001, [](Session& session) { ... });    // a request that only asks
//         table.OnEnter([](Session& session) { session.Push(...); });                 // part of "all player data"
//         table.Tells<TitleInfoSyncS>(&CountTitles);                                  // whenever it changes
//         table.OnNewDay([](Session& session, int days) { ... });                     // see Calendar.h
//     }
#pragma once
#include <functional>
#include <optional>

#include "Battles.h"
#include "Calendar.h"
#include "Days.h"
#include "ProtocolId.h"
#include "Session.h"

class Table : public Calendar {
public:
    // Rows of players who have logged in.
    template <rec::Record T>
    void On(int msgId, void (*row)(Session&, const T&)) {
        Add(Game, msgId, row);
    }
    template <rec::Message T>
    void On(void (*row)(Session&, const T&)) {
        Add(Game, T::MESSAGE, row);
    }
    void On(int msgId, void (*row)(Session&)) { Add(Game, msgId, row); }
    // The report of a fight's end, of these kinds: heard once for each that has begun. See Battles.h.
    template <rec::Record T>
    void OnBattleEnd(const std::vector<int>& kinds, int msgId, void (*row)(Session&, const T&, const Battle&)) {
        const auto end = [=](Session& session, std::string_view body) {
            const T report = rec::Decode<T>(body);
            if (const auto battle = EndBattle(session, kinds, IsWin(report))) row(session, report, *battle);
        };
        Add(msgId, {Game, end, &T::TYPE});
    }
    // Rows that anybody may call: the login server's, and the logins themselves. Whoever has played before is nobody.
    template <rec::Record T>
    void OnOpen(int msgId, void (*row)(Session&, const T&)) {
        Add(Open, msgId, row);
    }
    template <rec::Message T>
    void OnOpen(void (*row)(Session&, const T&)) {
        Add(Open, T::MESSAGE, row);
    }
    // Rows of the fight server's long connection. Its ids have a table of their own.
    template <rec::Record T>
    void OnFight(int msgId, void (*row)(Session&, const T&)) {
        Add(Fight, msgId, row);
    }
    template <rec::Message T>
    void OnFight(void (*row)(Session&, const T&)) {
        Add(Fight, T::MESSAGE, row);
    }
    void OnFight(int msgId, void (*row)(Session&)) { Add(Fight, msgId, row); }
    // What a player is told on entering the game, in the order of the features' names.
    void OnEnter(void (*tell)(Session&)) { m_enter.push_back(tell); }
    void OnLeaveFight(void (*leave)(Session&)) { m_leave.push_back(leave); }  // the long connection has ended
    // After every request of a player: what follows from what another feature's row has done.
    void After(void (*follow)(Session&)) { m_after.push_back(follow); }
    // News: told on entering, and after any request when they differ from what was told last, whatever has changed
    // them. They are made each time, so that has to be quick; none when there is nothing to tell yet. A countdown in
    // them doesn't differ as long as it ends at the same time.
    template <rec::Record T, class Seconds = int32_t>
    void Tells(int msgId, std::function<std::optional<T>(Session&)> make, Seconds T::*countdown = nullptr) {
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
    void Tells(std::function<std::optional<T>(Session&)> make, Seconds T::*countdown = nullptr) {
        Tells(T::MESSAGE, std::move(make), countdown);
    }

    struct Feature {
        Feature(const char* name, void (*rows)(Table&));
    };

    void TellNews(Session& session) const;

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
    enum Door { Game, Open, Fight };
    struct Row {
        Door door;
        std::function<void(Session& session, std::string_view body)> call;
        const rec::Type* type;  // of the request; none for a bare number
    };
    Table();
    template <class T>
    void Add(Door door, int msgId, void (*row)(Session&, const T&)) {
        Add(msgId,
            {door, [=](Session& session, std::string_view body) { row(session, rec::Decode<T>(body)); }, &T::TYPE});
    }
    void Add(Door door, int msgId, void (*row)(Session&)) {
        Add(msgId, {door, [=](Session& session, std::string_view) { row(session); }, nullptr});
    }
    void Add(int msgId, const Row& row);  // a second row for the same id is an error

    std::map<int, Row> m_rows, m_fightRows;
    std::vector<void (*)(Session&)> m_enter, m_after, m_leave;
    std::vector<std::function<void(Session&)>> m_news;
};

#define SERVER_ROWS(name)                                              \
    static void Rows_##name(Table& table);                             \
    static const Table::Feature s_feature_##name(#name, &Rows_##name); \
    static void Rows_##name([[maybe_unused]] Table& table)
