#include "Pvp.h"

#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "LiveFights.h"
#include "Tables.h"
#include "Tasks.h"
#include "personality_root.h"
#include "send_task_root.h"
#include "user_data_root.h"

using Season = PvpSeasons::Season;

namespace {
// A player's search for a fight, until its result was sent. Afterwards it still tells what they searched for last.
struct PvpSearch {
    enum State { NONE, SEEKING, JUST_BEGUN, ON_THE_WAY } state = NONE;
    PvpKind kind = REAL;
    PVPTeam team;  // the player is the first in it
    int others = 1;
    int64_t since = 0;
    PVPMatchResultSC found;
};
}  // namespace

// ---- Seasons

template <class Row>
static std::vector<PvpRank> Read(const rec::List<Row>& rows) {
    std::vector<PvpRank> ranks;
    for (const Row& row : rows)
        ranks.push_back({row.m_name, row.m_minScore, row.m_rankNeedLv, row.m_dailyDropId, row.m_monthDropId});
    return ranks;
}
std::vector<PvpRank> GetRanks(PvpKind kind) {
    const auto& table = GetTable<XwLocalUserData>("userData");
    if (kind == ROYAL) return Read(table.m_royalDataList);
    if (kind == LAST_STANDING) return Read(table.m_royalSDDataList);
    if (kind == TEAM) return Read(table.m_teamPvpInfoList);
    if (kind == PEAK) return Read(GetTable<XwSendInfo>("SendTask").m_PeakDataList);
    if (kind != ARENA) return Read(table.m_realPvpDataList);
    std::vector<PvpRank> ranks;
    for (const auto& row : GetTable<XwPersonalityInfo>("Personality").m_localArenaLevelInfoList)
        ranks.push_back(
            {row.m_arenaLevelName, row.m_arenaMinScore, row.m_arenaRankNeed, row.m_dailyReward, row.m_monthyReward});
    return ranks;
}
int GetRank(Server& server, PvpKind kind, const Season& season) {
    int rank = 1, at = 0;
    for (const PvpRank& row : GetRanks(kind)) {
        ++at;
        if (season.score >= row.minScore && (!row.lastPlace || GetPlace(server, kind, season) <= row.lastPlace))
            rank = at;
    }
    return rank;
}
int GetPlace(Server& server, PvpKind kind, const Season& season, int64_t day) {
    const auto before =
        std::ranges::count_if(Bots(), [&](const Bot& one) { return ScoreOf(one, kind, day) > season.score; }) +
        std::ranges::count_if(server.GetPlayers(), [&](const Player* player) {
            const auto& kinds = player->Get<PvpSeasons>().kinds;
            const auto own = kinds.find(kind);
            return player->info.id && own != kinds.end() && own->second.fights && own->second.score > season.score;
        });
    return 1 + int(before);
}
int GetPlaceOnList(Server& server, PvpKind kind, const Season& season) {
    return season.fights ? GetPlace(server, kind, season) : 0;
}
int Season::GetLeft() const { return std::max(0, PvpSeasons::FIGHTS_PER_DAY - today); }

Season& GetSeason(Player& player, PvpKind kind) {
    auto& kinds = player.Get<PvpSeasons>().kinds;
    return kinds.try_emplace(kind, Season{.score = PvpSeasons::GetInitialScore(kind)}).first->second;
}

int GetWinScore(Player& player, PvpKind kind) {
    constexpr int WIN = 20, MAX_STREAK = 5;
    return WIN + 2 * std::min(GetSeason(player, kind).streak, MAX_STREAK);
}
static void CountForTasks(Player& player, PvpKind kind) {  // tasks for these kinds don't ask for wins
    if (kind == REAL) CountTask(player, TaskKind::LIVE_FIGHT);
    if (kind == ROYAL) CountTask(player, TaskKind::ROYAL_FIGHT);
}
void Score(Player& player, PvpKind kind, bool won) {
    constexpr int LOSS = -10;
    if (kind == FRIENDLY) return;
    if (kind != REAL || GetSeason(player, kind).GetLeft())
        Score(player, kind, won, won ? GetWinScore(player, kind) : LOSS);
    else CountForTasks(player, kind);
}
void Score(Player& player, PvpKind kind, bool won, int change) {
    Season& season = GetSeason(player, kind);
    season.streak = won ? season.streak + 1 : 0;
    season.wins += won;
    ++season.fights;
    ++season.today;
    ++season.month;
    season.rested = 0;
    season.score = std::max(0, season.score + change);
    CountForTasks(player, kind);
}

// ---- Sides

rec::List<Card> GetLineUp(Player& player, int formation) {
    rec::List<Card> team;
    for (const Card* card : player.GetTeam(formation)) team.push_back(*card);
    return team;
}

PVPPlayer DescribeSide(Server& server, Player& player, PvpKind kind, const rec::List<Card>& team) {
    const PlayerInfo info = player.Summary();
    const Season& season = GetSeason(player, kind);
    return {.playerId = info.id,
            .name = info.name,
            .level = info.lv,
            .vipLevel = info.vipLv,
            .iconUrl = info.iconUrl,
            .fightingCapacity = info.fightingCapacity,
            .score = season.score,
            .defCards = team,
            .modelName = info.modelName,
            .ranking = GetPlaceOnList(server, kind, season),
            .pvpLevel = GetRank(server, kind, season),
            .pvpWinStreak = season.streak,
            .pvpType = kind};
}
PVPPlayer DescribeSide(Server& server, PlayerId botId, PvpKind kind, int level, size_t creatures) {
    Bot bot = *FindBot(botId);
    const Season season{.score = ScoreOf(bot, kind), .streak = bot.level % 4};
    PVPPlayer side{.playerId = bot.id,
                   .name = bot.name,
                   .level = bot.level,
                   .vipLevel = bot.vipLv,
                   .iconUrl = bot.model,
                   .score = season.score,
                   .modelName = bot.model,
                   .ranking = GetPlace(server, kind, season),
                   .pvpLevel = GetRank(server, kind, season),
                   .pvpWinStreak = season.streak,
                   .pvpType = kind};
    if (kind == GYM) bot.team = ListAdmitted(bot, level);
    for (size_t i = 0; i < creatures; ++i) {  // wraps around if the bot has fewer
        side.defCards.push_back(GetBotCreature(bot, i, level));
        side.fightingCapacity += GetPower(side.defCards.back());
    }
    return side;
}

PVPPlayer DescribeOpponent(Server& server, PlayerId botId, PvpKind kind, const rec::List<Card>& team) {
    constexpr int MIN_LEVEL = 5, MAX_LEVEL = 100;
    constexpr int MAX_LEAD = 10;  // in levels; bots' creatures have no equipment
    int power = 0;
    for (const Card& card : team) power += GetPower(card);
    const int best = std::ranges::max(team, {}, &Card::level).level;
    for (int level = std::min(best + MAX_LEAD, MAX_LEVEL);; --level) {  // a little weaker than the team
        PVPPlayer side = DescribeSide(server, botId, kind, level, team.size());
        if (side.fightingCapacity * 10 <= power * 9 || level <= std::min(best, MIN_LEVEL)) return side;
    }
}
PVPPlayer DescribeOpponent(Server& server, PlayerId botId, PvpKind kind, Player& player, int formation) {
    constexpr size_t ALL = 6;
    const rec::List<Card> team = GetLineUp(player, formation);
    return team.empty() ? DescribeSide(server, botId, kind, player.info.level, ALL)
                        : DescribeOpponent(server, botId, kind, team);
}

// ---- Matches

void Match(Session& session, PvpKind kind, int formation, int others) {
    Match(session, kind,
          {.players = {DescribeSide(session.server, session.player, kind, GetLineUp(session.player, formation))}},
          others);
}
void Match(Session& session, PvpKind kind, const PVPTeam& team, int others) {
    for (const PVPPlayer& side : team.players)
        if (side.defCards.empty()) return session.Error("总得有谁上场。");
    if (IsReadyForPair(session)) return session.Error("两人场里你说过准备好了，伴还等着呢。");
    session.Reply();
    session.player.Get<PvpSearch>() = {
        .state = PvpSearch::SEEKING, .kind = kind, .team = team, .others = others, .since = Clock::UnixMs()};
}

// Creates the fight, and notifies the players in it.
void BeginMatch(Server& server, PvpKind kind, PVPGetBattleSC fight) {
    int index = 0;
    for (PVPTeam& team : fight.teams)
        for (PVPPlayer& player : team.players) {
            player.battleIndex = ++index;
            CallOffFight(server, player.playerId);  // an older fight can't be joined any more
        }
    const std::string name = "fight " + std::to_string(server.NewId());
    BeginFight(server, name, fight, kind);
    const int seed = GetDice(server).Range(1, 1 << 30);
    for (const PVPTeam& team : fight.teams)
        for (const PVPPlayer& side : team.players)
            if (Player* player = server.FindPlayer(side.playerId)) {
                // Players who didn't search themselves get the result one request later, after the news of the fight.
                PvpSearch& search = player->Get<PvpSearch>();
                search = {.state = search.state == PvpSearch::SEEKING ? PvpSearch::ON_THE_WAY : PvpSearch::JUST_BEGUN,
                          .kind = kind,
                          .team = search.team,
                          .since = Clock::UnixMs(),
                          .found = {.host = player->host,
                                    .port = server.GetFightPort(),
                                    .token = server.MakeFightToken(*player, name),
                                    .randomSeed = seed}};
            }
}

// How long to wait for other players who are online, in milliseconds: longer if one of them has recently searched for
// the same kind of fight. 0 if there are none.
static int64_t GetWaitingTime(Server& server, PvpKind kind, const std::set<PlayerId>& taken) {
    constexpr int64_t WAIT_FOR_ANY = 3'000, WAIT_FOR_FANS = 8'000, RECENT = 600'000;
    int64_t patience = 0;
    for (Player* player : server.GetPlayers()) {
        if (!player->IsOnline() || taken.contains(player->info.id) || IsFighting(server, player->info.id)) continue;
        const PvpSearch& last = player->Get<PvpSearch>();
        const bool likesIt = last.kind == kind && Clock::UnixMs() - last.since < RECENT;
        patience = std::max(patience, likesIt ? WAIT_FOR_FANS : WAIT_FOR_ANY);
    }
    return patience;
}

// Matches players who search for the same kind. Once waiting for more is pointless, bots fill the empty places.
static void FillMatch(Server& server, const PvpSearch wanted) {
    constexpr size_t NEAREST = 3;  // bots whose scores are nearest to the player's, from which one is drawn
    PVPGetBattleSC fight;
    std::set<PlayerId> taken;
    int level = 1;
    size_t creatures = 1;
    for (Player* player : server.GetPlayers()) {
        const PvpSearch& search = player->Get<PvpSearch>();
        if (!player->IsOnline() || search.state != PvpSearch::SEEKING || search.kind != wanted.kind) continue;
        if (int(fight.teams.size()) > wanted.others) break;
        for (const PVPPlayer& side : search.team.players) {
            level = std::max(level, std::ranges::max(side.defCards, {}, &Card::level).level);
            creatures = std::max(creatures, side.defCards.size());
            taken.insert(side.playerId);
        }
        fight.teams.push_back(search.team);
    }
    const int missing = wanted.others + 1 - int(fight.teams.size());
    if (missing > 0 && Clock::UnixMs() - wanted.since < GetWaitingTime(server, wanted.kind, taken)) return;
    std::vector<PlayerId> candidates;
    for (const Bot& bot : Bots())
        if (!taken.contains(bot.id)) candidates.push_back(bot.id);
    if (wanted.kind == REAL) {  // the opponents' scores are shown there
        std::ranges::stable_sort(candidates, {}, [&](PlayerId id) {
            return std::abs(ScoreOf(*FindBot(id), REAL) - wanted.team.players[0].score);
        });
        candidates.resize(std::min(NEAREST, candidates.size()));
    }
    for (int i = 0; i < missing; ++i) {
        PVPTeam& team = fight.teams.emplace_back();
        while (team.players.size() < wanted.team.players.size()) {
            const auto chosen = candidates.begin() + GetDice(server).Range(0, int(candidates.size()));
            // A yard admits few of a bot's good creatures, so their strength has to be adjusted there.
            team.players.push_back(wanted.kind == GYM
                                       ? DescribeOpponent(server, *chosen, GYM, wanted.team.players[0].defCards)
                                       : DescribeSide(server, *chosen, wanted.kind, level, creatures));
            candidates.erase(chosen);
        }
    }
    if (wanted.others > 1) fight.dmScores = {30, 10, -5, -15};
    BeginMatch(server, wanted.kind, std::move(fight));
}

bool IsSearching(Player& player, PvpKind kind) {
    const PvpSearch& search = player.Get<PvpSearch>();
    return search.kind == kind && !search.team.players.empty();
}
bool CancelMatch(Server& server, Player& player) {
    const bool isSeeking = player.Get<PvpSearch>().state == PvpSearch::SEEKING;
    if (!CallOffFight(server, player.info.id) && !isSeeking) return false;
    const PvpSearch search = std::exchange(player.Get<PvpSearch>(), {});
    for (const PVPPlayer& side : search.team.players)  // any player of the team can cancel
        if (Player* one = server.FindPlayer(side.playerId)) {
            one->Get<PvpSearch>() = {};
            one->Push(PVPCancelRequestMatchSC{.state = 1});
        }
    return true;
}

void EndSearches(Server& server, PvpKind kind) {
    for (Player* player : server.GetPlayers()) {
        PvpSearch& search = player->Get<PvpSearch>();
        if (search.state != PvpSearch::SEEKING || search.kind != kind) continue;
        search = {};
        player->Push(PVPMatchResultSC{.code = 1});
    }
}

void ContinueSearch(Session& session) {
    PvpSearch& search = session.player.Get<PvpSearch>();
    if (search.state == PvpSearch::SEEKING) return FillMatch(session.server, search);
    if (search.state == PvpSearch::ON_THE_WAY) {
        session.Push(search.found);
        search.team = {};
    }
    search.state = search.state == PvpSearch::JUST_BEGUN ? PvpSearch::ON_THE_WAY : PvpSearch::NONE;
}
