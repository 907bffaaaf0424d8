// The road museum: a yard a day, open until midnight.
#include "Days.h"
#include "People.h"
#include "Pvp.h"
#include "Table.h"
#include "Tables.h"
#include "road_museum.h"

namespace {

constexpr int LINE_UP = 5;

int GetToday() {
    const auto& yards = GetTable<XwLocalRoadMuseumInfo>("roadMuseum").m_RoadMuseum;
    return yards.empty() ? 0 : yards[size_t(Days::Weekday()) % yards.size()].m_RoadMuseumId;
}

// Each yard has its regulars among the people.
rec::List<RankingsItem> MakeRanking(Session& session, int yard) {
    rec::List<RankingsItem> rows;
    for (const Person& person : People())
        if (person.id % 3 != yard % 3)
            rows.push_back({.pinfo = Summary(person), .serverId = 1, .gymScore = 1000 + person.level * (5 + yard)});
    if (const auto& season = GetSeason(session.player, GYM); yard == GetToday() && season.fights)
        rows.push_back({.pinfo = session.player.Summary(), .serverId = 1, .gymScore = season.score});
    std::ranges::stable_sort(rows, std::greater(), &RankingsItem::gymScore);
    for (size_t i = 0; i < rows.size(); ++i) rows[i].ranking = int(i) + 1;
    return rows;
}

}  // namespace

SERVER_ROWS(pvp_yards) {
    using enum ProtocolId;
    table.On(E_GET_ROAD_MUSEUM_INFO_1721, [](Session& session) {
        const PvpSeasons::Season& season = GetSeason(session.player, GYM);
        int place = 0;
        for (const RankingsItem& row : MakeRanking(session, GetToday()))
            if (row.pinfo->id == session.player.info.id) place = row.ranking;
        session.Reply(GetGymInfo{.gymId = GetToday(),
                                 .score = season.score,
                                 .winTimes = season.wins,
                                 .refreshRankingsInterval = 60,
                                 .ranking = place,
                                 .remainingTimeToClose = Days::SecondsToMidnight()});
    });
    table.On<GymRankingsCS>(E_GET_ROAD_MUSEUM_RANKING_INFO_1723, [](Session& session, const GymRankingsCS& request) {
        const auto& yards = GetTable<XwLocalRoadMuseumInfo>("roadMuseum").m_RoadMuseum;
        if (std::ranges::none_of(yards, [&](const auto& yard) { return yard.m_RoadMuseumId == request.gymId; }))
            return session.Error("没有这个院子。");
        session.Reply(GymRankingsSC{.gymId = request.gymId, .itmes = MakeRanking(session, request.gymId)});
    });
    table.On<GymRequestMatchCS>(E_ROAD_MUSEUM_MATCH_1722,
                                [](Session& session, const GymRequestMatchCS&) { Match(session, GYM, LINE_UP, 1); });
}
