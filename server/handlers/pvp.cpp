// Live fights between players: one against one, free-for-all and the peak.
#include "Pvp.h"

#include "Clock.h"
#include "Letters.h"
#include "Limits.h"
#include "MatchType.h"
#include "Router.h"
#include "Tables.h"
#include "live_fight_matching.h"
#include "property_root.h"
#include "road_museum.h"

namespace {

template <class Info>
Info DescribeSeason(Server& server, Player& player, PvpKind kind) {
    const PvpSeasons::Season& season = GetSeason(player, kind);
    Info info;
    info.ranking = GetPlaceOnList(server, kind, season);
    info.score = season.score;
    info.level = GetRank(server, kind, season);
    info.winRate = season.GetWinRate();
    info.totalChallengeTimes = PvpSeasons::FIGHTS_PER_DAY;
    info.remainingChallengeTimes = season.GetLeft();
    info.winTimes = season.streak;
    info.isSettlementTime = kind != REAL || season.GetLeft() > 0;  // REAL goes on after the limit, but no longer counts
    return info;
}
template <class Info, PvpKind KIND>
void SendSeason(Session& session) {
    session.Reply(DescribeSeason<Info>(session.server, session.player, KIND));
}

// Rewards for the rank in each kind of fight: a small one each day while the player keeps fighting, a larger one on the
// 1st of the month.
constexpr std::pair<PvpKind, const char*> RANKED[] = {{ARENA, "擂台"},   {REAL, "对练场"},          {TEAM, "两人场"},
                                                      {ROYAL, "大家打"}, {LAST_STANDING, "打到晚"}, {PEAK, "登顶"}};

void Pay(Session& session, int PvpRank::*drop, const auto& count) {
    for (const auto& [kind, name] : RANKED) {
        const PvpSeasons::Season& season = GetSeason(session.player, kind);
        const int times = season.fights ? count(season) : 0;
        if (times < 1) continue;
        const PvpRank rank = GetRanks(kind).at(size_t(GetRank(session.server, kind, season)) - 1);
        MailRankReward(session.server, session.player, name + ("：" + rank.name), rank.*drop, times);
    }
}
void BeginDay(Session& session, int days) {
    constexpr int REWARDED_DAYS = 7;  // days after the last fight for which daily rewards are paid
    Pay(session, &PvpRank::dailyDrop,
        [=](const auto& season) { return std::min(days, REWARDED_DAYS - season.rested); });
    for (auto& [kind, season] : session.player.Get<PvpSeasons>().kinds) {
        season.today = 0;
        season.rested += days;
    }
}
void BeginMonth(Session& session, int months) {
    Pay(session, &PvpRank::monthlyDrop, [](const auto& season) { return int(season.month > 0); });
    for (auto& [kind, season] : session.player.Get<PvpSeasons>().kinds) {
        const int first = PvpSeasons::GetInitialScore(kind);
        season.month = 0;
        for (int i = 0; i < months && season.score != first; ++i) season.score = first + (season.score - first) / 2;
    }
}
// Pays the rewards of the hunt's weekly ranking and resets it, for all players at once.
void EndHunt(Server& server, int) {
    const int64_t sunday = Days::Today() - Days::Weekday() - 1;
    std::map<Player*, int> places;
    for (Player* player : server.GetPlayers())
        if (const PvpSeasons::Season& season = GetSeason(*player, HUNT); season.fights)
            places[player] = GetPlace(server, HUNT, season, sunday);
    for (const auto& [player, place] : places) {
        for (const auto& row : GetTable<XwPropertyInfo>("Property").m_SafariRewardData) {
            int first = 0, last = 0;  // "2-10", or a single place
            if (std::sscanf(row.m_rankingStri.c_str(), "%d-%d", &first, &last) < 2) last = first;
            if (place >= first && place <= last)
                MailRankReward(server, *player, "猎场：第" + std::to_string(place), row.m_dropId);
        }
        GetSeason(*player, HUNT) = {.score = PvpSeasons::GetInitialScore(HUNT)};
    }
}

void Search(Session& session, const PVPRequestMatchCS& request) {
    const int64_t barred = session.player.Get<Runaway>().until - Clock::UnixMs();
    if (barred > 0 && barred <= Runaway::DURATION &&  // more is left only if the clock was set back
        (request.type == MatchType::ROYAL || request.type == MatchType::LAST_STANDING))
        return session.Push(RoyalLimitTimeSC{.time = int(barred / 1000) + 1});
    const auto match = [&](PvpKind kind, TeamType team, int others) {
        if (!GetSeason(session.player, kind).GetLeft()) return session.Error("今天打够了。");
        Match(session, kind, team, others);
    };
    switch (request.type) {
        case MatchType::ROYAL: return match(ROYAL, TeamType::E_TYPE_RoYAL, 3);
        case MatchType::LAST_STANDING: return match(LAST_STANDING, TeamType::E_TYPE_RoYAL_SD, 3);
        case MatchType::PEAK:
            // With fewer, the opponent's client would find nobody to fight in the next round, and lose by leaving.
            if (GetLineUp(session.player, TeamType::E_TYPE_PREAK).size() < Limits::PEAK_CREATURES)
                return session.Error("九个位置都要站满，山上风大。");
            return match(PEAK, TeamType::E_TYPE_PREAK, 1);
        default: return Match(session, REAL, TeamType::E_TYPE_REAL_PVP, 1);  // only the first ten fights a day count
    }
}

}  // namespace

void SendScore(Server& server, Player& player, PvpKind kind, bool counted) {
    if (kind == REAL) {
        PVPBattleSC season = DescribeSeason<PVPBattleSC>(server, player, kind);
        season.isSettlementTime = counted;  // the result that is still open shows this
        player.Push(season);
    }
    if (kind == GYM) player.Push(DescribeYard(server, player));
    if (kind == ROYAL) player.Push(DescribeSeason<RoyalBattleSC>(server, player, kind));
    if (kind == LAST_STANDING) player.Push(DescribeSeason<RoyalSDBattleSC>(server, player, kind));
}

SERVER_HANDLERS(pvp) {
    router.On<PVPBattleCS>(SendSeason<PVPBattleSC, REAL>);
    router.On<RoyalBattleCS>(SendSeason<RoyalBattleSC, ROYAL>);
    router.On<RoyalSDBattleCS>(SendSeason<RoyalSDBattleSC, LAST_STANDING>);
    router.On<PeakBattleCS>(SendSeason<PeakBattleSC, PEAK>);

    router.On(&Search);
    // A client that enters the game no longer shows the search window.
    router.OnEnter([](Session& session) { CancelMatch(session.server, session.player); });
    router.OnNewDay(&BeginDay);
    router.OnNewWeek(&EndHunt);
    router.OnNewMonth(&BeginMonth);
    router.AfterRequest(ContinueSearch);
    router.On<PVPCancelRequestMatchCS>([](Session& session) {
        session.Reply(PVPCancelRequestMatchSC{.state = CancelMatch(session.server, session.player)});
    });
}
