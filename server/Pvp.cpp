#include "Pvp.h"

#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "Fights.h"
#include "People.h"
#include "ProtocolId.h"
#include "Tables.h"
#include "player_level_table.h"

using Season = PvpSeasons::Season;

namespace {
// Somebody is on the way; the player hears of it with his next request.
struct PvpSearch {
    enum { NONE, JUST_BEGUN, ON_THE_WAY } state = NONE;
    PVPMatchResultSC found;
    static constexpr const char* NAME = "search";
    template <class V>
    void Each(V&) {}
};
}  // namespace

// ---- Seasons

int Season::GetRank() const {
    int rank = 1;
    for (const auto& row : GetTable<XwLocalUserData>("userData").m_realPvpDataList)
        if (score >= row.m_minScore) rank = row.m_lv;
    return rank;
}
int Season::GetPlace() const {
    return 1 + int(std::ranges::count_if(People(), [this](const Person& one) { return 800 + one.level * 20 > score; }));
}
int Season::GetLeft() const { return std::max(0, PvpSeasons::A_DAY - today); }

Season& GetSeason(Player& player, PvpKind kind) {
    constexpr int64_t DAY = 86400000;
    auto& kinds = player.Get<PvpSeasons>().kinds;
    Season& season = kinds.try_emplace(kind, Season{.score = kind == ARENA ? 0 : 1000}).first->second;
    if (const int64_t day = Clock::UnixMs() / DAY; season.day != day) season.day = day, season.today = 0;
    return season;
}

void Score(Player& player, PvpKind kind, bool won) {
    constexpr int WIN = 20, LOSS = -10, LONGEST_STREAK = 5;
    const int streak = std::min(GetSeason(player, kind).streak, LONGEST_STREAK);
    Score(player, kind, won, won ? WIN + 2 * streak : LOSS);
}
void Score(Player& player, PvpKind kind, bool won, int change) {
    Season& season = GetSeason(player, kind);
    season.streak = won ? season.streak + 1 : 0;
    season.wins += won;
    ++season.fights;
    ++season.today;
    season.score = std::max(0, season.score + change);
}

// ---- Sides

rec::List<Card> GetLineUp(Player& player, int formation) {
    rec::List<Card> team;
    for (const Card* card : player.GetTeam(formation)) team.push_back(*card);
    return team;
}

PVPPlayer DescribeSide(Player& player, PvpKind kind, const rec::List<Card>& team) {
    const PlayerInfo info = player.Summary();
    const Season& season = GetSeason(player, kind);
    return {.serverId = 1,
            .playerId = info.id,
            .name = info.name,
            .level = info.lv,
            .vipLevel = info.vipLv,
            .iconUrl = info.iconUrl,
            .fightingCapacity = info.fightingCapacity,
            .score = season.score,
            .defCards = team,
            .modelName = info.modelName,
            .ranking = season.GetPlace(),
            .pvpLevel = season.GetRank(),
            .pvpWinStreak = season.streak,
            .pvpType = kind};
}
PVPPlayer DescribeSide(Server& server, int id, PvpKind kind, int level, size_t creatures) {
    const Person& person = *FindPerson(id);
    const Season season{.score = 800 + person.level * 20, .streak = person.level % 4};
    PVPPlayer side{.serverId = 1,
                   .playerId = person.id,
                   .name = person.name,
                   .level = person.level,
                   .vipLevel = person.vipLv,
                   .iconUrl = person.model,
                   .fightingCapacity = person.power(),
                   .score = season.score,
                   .modelName = person.model,
                   .ranking = season.GetPlace(),
                   .pvpLevel = season.GetRank(),
                   .pvpWinStreak = season.streak,
                   .pvpType = kind};
    for (size_t i = 0; i < creatures; ++i) {  // friends lend him those that he lacks
        side.defCards.push_back(MakeCreature(server, person.team[i % person.team.size()], level));
        side.defCards.back().id = person.id * 100LL + int(i);
    }
    return side;
}

// ---- Matches

void Match(Session& session, PvpKind kind, int formation, int others) {
    const rec::List<Card> team = GetLineUp(session.player, formation);
    if (team.empty()) return session.Error("总得有谁上场。");
    PVPGetBattleSC fight{.teams = {{.players = {DescribeSide(session.player, kind, team)}}}};
    const int level = std::ranges::max(team, {}, &Card::level).level;
    std::vector<int> people;
    for (const Person& person : People()) people.push_back(person.id);
    for (int i = 0; i < others; ++i) {
        const auto chosen = people.begin() + GetDice(session.server).Range(0, int(people.size()));
        fight.teams.push_back({.players = {DescribeSide(session.server, *chosen, kind, level, team.size())}});
        people.erase(chosen);
    }
    if (others > 1) fight.dmScores = {30, 10, -5, -15};
    Match(session, kind, fight);
}

void Match(Session& session, PvpKind kind, PVPGetBattleSC fight) {
    int index = 0;
    for (PVPTeam& team : fight.teams)
        for (PVPPlayer& player : team.players) player.battleIndex = ++index;
    const std::string name = "fight " + std::to_string(session.server.NewId());
    BeginFight(session.server, name, fight, kind);
    session.Reply();
    session.player.Get<PvpSearch>() = {
        .state = PvpSearch::JUST_BEGUN,
        .found = {.host = "127.0.0.1",
                  .port = session.server.GetFightPort(),
                  .token = session.server.MakeFightToken(session.player, name),
                  .randomSeed = GetDice(session.server).Range(1, 1 << 30)}};
}

bool CancelMatch(Player& player) {
    return std::exchange(player.Get<PvpSearch>().state, PvpSearch::NONE) != PvpSearch::NONE;
}

void TellMatch(Session& session) {
    PvpSearch& search = session.player.Get<PvpSearch>();
    if (search.state == PvpSearch::ON_THE_WAY) session.Push(ProtocolId::E_REAL_PVP_MATCH_RESULT_1902, search.found);
    search.state = search.state == PvpSearch::JUST_BEGUN ? PvpSearch::ON_THE_WAY : PvpSearch::NONE;
}
