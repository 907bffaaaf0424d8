// Real-time fights of one against one, of everybody against everybody, and on the peak.
#include "Pvp.h"

#include "Clock.h"
#include "Table.h"
#include "two_player_team_pvp.h"

namespace {

constexpr int LINE_UP_REAL = 3, LINE_UP_PEAK = 27, LINE_UP_ROYAL = 6, LINE_UP_LAST = 9;

template <class Info, PvpKind KIND>
void TellSeason(Session& session) {
    const PvpSeasons::Season& season = GetSeason(session.player, KIND);
    Info info;
    info.ranking = season.GetPlace();
    info.score = season.score;
    info.level = season.GetRank();
    info.winRate = season.GetWinRate();
    info.totalChallengeTimes = PvpSeasons::A_DAY;
    info.remainingChallengeTimes = season.GetLeft();
    info.winTimes = season.streak;
    info.isSettlementTime = true;
    session.Reply(info);
}

}  // namespace

SERVER_ROWS(pvp) {
    using enum ProtocolId;
    table.On(E_REAL_PVP_GET_INFO_1911, TellSeason<PVPBattleSC, REAL>);
    table.On(E_REAL_PVP_GET_ROYAL_INFO_1921, TellSeason<RoyalBattleSC, ROYAL>);
    table.On(E_REAL_PVP_GET_ROYAL_SD_INFO_1922, TellSeason<RoyalSDBattleSC, LAST_STANDING>);
    table.On(E_REAL_PVP_PEAK_1923, TellSeason<PeakBattleSC, PEAK>);

    table.On<PVPRequestMatchCS>(E_REAL_PVP_MATCH_1901, [](Session& session, const PVPRequestMatchCS& request) {
        enum { EVERYBODY = 2, LAST_ONE = 4 };
        const int64_t barred = session.player.Get<Runaway>().until - Clock::UnixMs();
        if (barred > 0 && (request.type == EVERYBODY || request.type == LAST_ONE))
            return session.Push(E_ROYAL_LIMIT_TIME_251048, RoyalLimitTimeSC{.time = int(barred / 1000) + 1});
        switch (request.type) {
            case EVERYBODY: return Match(session, ROYAL, LINE_UP_ROYAL, 3);
            case LAST_ONE: return Match(session, LAST_STANDING, LINE_UP_LAST, 3);
            case 16: return Match(session, PEAK, LINE_UP_PEAK, 1);
            default: return Match(session, REAL, LINE_UP_REAL, 1);
        }
    });
    table.OnNewDay([](Session& session, int) {
        for (auto& [kind, season] : session.player.Get<PvpSeasons>().kinds) season.today = 0;
    });
    table.After(TellMatch);
    table.On(E_REAL_PVP_CANCEL_MATCH_1903,
             [](Session& session) { session.Reply(PVPCancelRequestMatchSC{.state = CancelMatch(session.player)}); });
}
