// The road museum: a different yard each day, open until midnight.
#include "Bots.h"
#include "Days.h"
#include "Letters.h"
#include "Pvp.h"
#include "Router.h"
#include "Tables.h"
#include "Titles.h"
#include "rankings.h"
#include "road_museum.h"
#include "road_museum_tables.h"
#include "species_tables.h"

namespace {

constexpr auto LINE_UP = TeamType::E_TYPE_ROAD_MUSEUM_PVP;

struct YardWeek {
    std::map<int, int> scores;  // by yard, of earlier days this week
    SAVED("yards", scores)
};

const XwLocalRoadMuseumInfo& Yards() { return GetTable<XwLocalRoadMuseumInfo>("roadMuseum"); }
int GetYard(int64_t day) {
    const auto& yards = Yards().m_RoadMuseum;
    return yards.empty() ? 0 : yards[size_t(Days::Weekday(day)) % yards.size()].m_RoadMuseumId;
}
int GetToday() { return GetYard(Days::Today()); }
int64_t GetLatest(int yard, int64_t day) {  // the latest day of this yard, not after `day`
    for (int i = 0; i < Days::WEEK && GetYard(day) != yard; ++i) --day;
    return day;
}

// Whether today's yard admits the species. Each yard only admits some elements.
bool IsAdmitted(SpeciesId cardId) {
    const auto species = FindSpecies(cardId);
    const auto yard = FindRow(Yards().m_RoadMuseum, &XwLocalRoadMuseum::m_RoadMuseumId, GetToday());
    return species && yard && std::ranges::any_of(yard->m_Element, [&](int element) {
               return element == species->m_elementType1 || element == species->m_elementType2;
           });
}

// Different bots take part in each yard.
rec::List<RankingsItem> MakeRanking(Server& server, int yard, int64_t day = Days::Today()) {
    const int64_t latest = GetLatest(yard, day);
    rec::List<RankingsItem> rows;
    for (const Bot& bot : Bots(latest))
        if (bot.id % 3 != yard % 3)
            rows.push_back({.pinfo = Summary(bot), .gymScore = ScoreOf(bot, 100 + yard, latest)});
    for (Player* player : server.GetPlayers()) {
        const auto& scores = player->Get<YardWeek>().scores;
        const auto& season = GetSeason(*player, GYM);
        if (!player->info.id) continue;
        if (const auto before = scores.find(yard); before != scores.end())
            rows.push_back({.pinfo = player->Summary(), .gymScore = before->second});
        else if (yard == GetToday() && season.fights)
            rows.push_back({.pinfo = player->Summary(), .gymScore = season.score});
    }
    std::ranges::stable_sort(rows, std::greater(), &RankingsItem::gymScore);
    for (size_t i = 0; i < rows.size(); ++i) rows[i].ranking = int(i) + 1;
    if (!rows.empty()) rows[0].gymTitleId = TitleId::YARD_KEEPER;
    return rows;
}
int GetPlaceToday(Server& server, PlayerId playerId) {
    for (const RankingsItem& row : MakeRanking(server, GetToday()))
        if (row.pinfo->id == playerId) return row.ranking;
    return 0;
}

// Keeps the day's scores until Monday, and lets all players start anew in the next yard, even those who are offline.
void EndDay(Server& server, int days) {
    const int yard = GetYard(Days::Today() - days);
    for (Player* player : server.GetPlayers()) {
        PvpSeasons::Season& season = GetSeason(*player, GYM);
        if (season.fights) player->Get<YardWeek>().scores[yard] = season.score;
        season = {};
    }
    EndSearches(server, GYM);  // their creatures were chosen for the old yard
}
void EndWeek(Server& server, int) {
    const int64_t sunday = Days::Today() - Days::Weekday() - 1;
    for (const XwLocalRoadMuseum& yard : Yards().m_RoadMuseum)
        for (const RankingsItem& row : MakeRanking(server, yard.m_RoadMuseumId, sunday)) {
            Player* player = server.FindPlayer(row.pinfo->id);
            const auto reward = std::ranges::find_if(Yards().m_RoadMuseumReward, [&](const auto& one) {
                return one.m_RoadMuseumId == yard.m_RoadMuseumId && row.ranking <= one.m_RankNeed;
            });
            if (!player || reward == Yards().m_RoadMuseumReward.end()) continue;
            if (reward->m_TitleReward) GiveTitle(*player, reward->m_TitleReward);
            MailRankReward(server, *player, reward->m_Name + "：" + reward->m_LvName, reward->m_WeekReward);
        }
    for (Player* player : server.GetPlayers()) player->Get<YardWeek>().scores.clear();
}

}  // namespace

GetGymInfo DescribeYard(Server& server, Player& player) {
    const PvpSeasons::Season& season = GetSeason(player, GYM);
    return {.gymId = GetToday(),
            .score = season.score,
            .winTimes = season.streak,
            .refreshRankingsInterval = 60,
            .ranking = GetPlaceToday(server, player.info.id),
            .remainingTimeToClose = Days::SecondsToMidnight()};
}

std::vector<SpeciesId> ListAdmitted(const Bot& bot, int level) {
    std::vector<SpeciesId> admitted;
    const auto add = [&](const Bot& owner) {
        for (const SpeciesId species : owner.team)
            if (const SpeciesId grown = GrownForm(species, level);
                IsAdmitted(grown) && !std::ranges::count(admitted, grown))
                admitted.push_back(grown);
    };
    add(bot);
    for (const Bot& one : Bots()) add(one);
    return admitted.empty() ? bot.team : admitted;
}

SERVER_HANDLERS(pvp_yards) {
    router.OnNewDay(&EndDay);
    router.OnNewWeek(&EndWeek);
    router.On<GetGymInfoCS>([](Session& session) { session.Reply(DescribeYard(session.server, session.player)); });
    router.On<GymRankingsCS>([](Session& session, const GymRankingsCS& request) {
        const auto& yards = GetTable<XwLocalRoadMuseumInfo>("roadMuseum").m_RoadMuseum;
        if (std::ranges::none_of(yards, [&](const auto& yard) { return yard.m_RoadMuseumId == request.gymId; }))
            return session.Error("没有这个院子。");
        session.Reply(GymRankingsSC{.gymId = request.gymId, .itmes = MakeRanking(session.server, request.gymId)});
    });
    router.On<GymRequestMatchCS>([](Session& session) {
        PVPPlayer own = DescribeSide(session.server, session.player, GYM, GetLineUp(session.player, LINE_UP));
        for (const Card& card : own.defCards)
            if (!IsAdmitted(card.cardId)) return session.Error("今天的院子不认它，先换换人。");
        own.ranking = GetPlaceToday(session.server, session.player.info.id);
        Match(session, GYM, {.players = {own}}, 1);
    });
}
