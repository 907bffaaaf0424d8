// The arena, where players fight teams of absent opponents, and the rankings.
#include "Battles.h"
#include "Bots.h"
#include "Creatures.h"
#include "Days.h"
#include "Drops.h"
#include "Limits.h"
#include "OldDoor.h"
#include "Privileges.h"
#include "Pvp.h"
#include "RankingBoard.h"
#include "Router.h"
#include "Tables.h"
#include "Tasks.h"
#include "Titles.h"
#include "arena.h"
#include "named_currencies.h"
#include "player_titles.h"
#include "rankings.h"

namespace {

using Board = RankingBoard;
constexpr int REST = 180;                       // seconds between fights
constexpr auto DEFENCE = TeamType::E_TYPE_PVP;  // the line-up that defends against challengers

struct ArenaRest {
    int64_t until = 0;
    int resets = 0;  // rests that the player has skipped for dew, today
    int shown = 0;   // opponents shown so far
    SAVED("arena", until, resets, shown)
};
int64_t Now() { return Clock::UnixMs() / 1000; }
ArenaRest& GetRest(Player& player) {
    ArenaRest& rest = player.Get<ArenaRest>();
    rest.until = std::min(rest.until, Now() + REST);  // in case the clock was set back
    return rest;
}

// An absent opponent with the team that defends. That of a bot is as strong as the player's.
ChallengeTarget DescribeRival(Session& session, PlayerId id) {
    ChallengeTarget rival = DescribeAnybody(session.server, id);
    if (FindBot(id)) {
        const int own = GetLineUp(session.player, DEFENCE).empty() ? TeamType::E_TYPE_PVE : DEFENCE;
        const PVPPlayer side = DescribeOpponent(session.server, id, ARENA, session.player, own);
        rival.defCards = side.defCards;
        rival.fightingCapacity = side.fightingCapacity;
    }
    Player* player = session.server.FindPlayer(id);
    if (const auto defence = player ? GetLineUp(*player, DEFENCE) : rec::List<Card>(); !defence.empty()) {
        rival.defCards = defence;  // without a defending line-up, the main team defends
        rival.fightingCapacity = 0;
        for (const Card& card : defence) rival.fightingCapacity += GetPower(card);
    }
    return rival;
}

// Returns three opponents, those closest in level first. Each call and each fight moves on in this order.
ChallengeTargetsSC ChooseRivals(Session& session) {
    const PvpSeasons::Season& season = GetSeason(session.player, ARENA);
    struct Rival {
        PlayerId id;
        int level, score;
    };
    std::vector<Rival> all;
    for (const Bot& bot : Bots()) all.push_back({bot.id, bot.level, ScoreOf(bot, ARENA)});
    for (Player* player : session.server.GetPlayers())
        if (player != &session.player && player->info.id && !player->cards.empty())
            all.push_back({player->info.id, player->info.level, GetSeason(*player, ARENA).score});
    std::ranges::stable_sort(all, {},
                             [&](const Rival& one) { return std::abs(one.level - session.player.info.level); });
    constexpr int SHOWN = 3;
    int& turned = GetRest(session.player).shown;
    ChallengeTargetsSC rivals;
    for (int i = 0; i < SHOWN; ++i, ++turned) {
        const Rival& chosen = all[size_t(season.fights + turned) % all.size()];
        Player* player = session.server.FindPlayer(chosen.id);
        ChallengeTarget rival = DescribeRival(session, chosen.id);
        rival.id = chosen.id;
        rival.ranking = player ? GetPlaceOnList(session.server, ARENA, GetSeason(*player, ARENA))
                               : GetPlace(session.server, ARENA, {.score = chosen.score});
        rival.winAddScore = GetWinScore(session.player, ARENA);
        rivals.targets.push_back(rival);
    }
    return rivals;
}

// ---- Rankings: the player's own row comes first.

RankingsItem Describe(const PlayerInfo& info, int score, int pets) {
    return {.pinfo = info,
            .arenaScore = score,
            .petsGetCount = pets,
            .pvpScore = score,
            .gymScore = score / 10,
            .rankScore = score};
}
PvpKind GetKind(int board) {
    switch (board) {
        case Board::ARENA: return ARENA;
        case Board::TEAM:
        case Board::TEAM_EVERYWHERE: return TEAM;
        case Board::HUNT: return HUNT;
        case Board::BALANCE: return BALANCE;
        case Board::PEAK: return PEAK;
        default: return REAL;
    }
}
RankingsOneTypeListInfo MakeBoard(Session& session, int type) {
    const auto value = [type](const RankingsItem& row) {
        switch (type) {
            case Board::POWER: return row.pinfo->fightingCapacity;
            case Board::CREATURES: return row.petsGetCount;
            case Board::LEVEL: return row.pinfo->lv;
            case Board::OLD_DOOR:
            case Board::OLD_DOOR_EVERYWHERE: return row.rankScore;
            default: return row.pvpScore;
        }
    };
    const PvpKind kind = GetKind(type);
    constexpr int MAX_WINS = 7;
    const auto getScore = [kind](Player& player) {
        return kind == BALANCE ? GetBestRun(player) : GetSeason(player, kind).score;
    };
    std::vector<RankingsItem> rows;
    for (const Bot& bot : Bots()) {
        rows.push_back(Describe(
            Summary(bot),
            kind == BALANCE ? SeededRandom(bot.id, Days::Today() / Days::WEEK, BALANCE, MAX_WINS) : ScoreOf(bot, kind),
            CountKnownSpecies(bot)));
        rows.back().rankScore = std::min(bot.level / 15 * Limits::FLOORS_PER_DOOR_KEY, Limits::MAX_DOOR_FLOOR);
    }
    const auto describe = [&](Player& player) {
        RankingsItem row = Describe(player.Summary(), getScore(player), int(GetKnownSpecies(player).size()));
        row.rankScore = player.Get<OldDoor>().best;
        return row;
    };
    constexpr int OTHERS[] = {Board::POWER, Board::CREATURES, Board::LEVEL, Board::OLD_DOOR,
                              Board::OLD_DOOR_EVERYWHERE};
    const bool isOfFights = !std::ranges::count(OTHERS, type);
    RankingsItem own = describe(session.player);
    for (Player* player : session.server.GetPlayers())  // rankings of fights omit players who have never fought
        if (player->info.id && (!isOfFights || (kind == BALANCE ? getScore(*player) : GetSeason(*player, kind).fights)))
            rows.push_back(describe(*player));
    std::ranges::stable_sort(rows, std::greater(), value);
    RankingsOneTypeListInfo board{.type = type};
    for (RankingsItem& row : rows) {
        // Players with the same value share a place, as in GetPlace.
        const bool isTie = !board.rankingItems.empty() && value(board.rankingItems.back()) == value(row);
        row.ranking = isTie ? board.rankingItems.back().ranking : int(board.rankingItems.size()) + 1;
        row.pinfo->loveNum = GetLikes(session.server, row.pinfo->id);
        if (row.pinfo->id == own.pinfo->id) own = row;
        board.rankingItems.push_back(row);
    }
    board.rankingItems.insert(board.rankingItems.begin(), own);
    return board;
}

// ---- Fights against a defending line-up

void Challenge(Session& session, const StartChallengeCS& request) {
    constexpr int CLOCK_TOLERANCE = 2;  // seconds of tolerance for the client's clock
    if (GetSeason(session.player, ARENA).GetLeft() < 1 || GetRest(session.player).until > Now() + CLOCK_TOLERANCE)
        return session.Error("先歇会儿，或者明天再来。");
    // The higher levels of bots only make up for their missing equipment: they are a little weaker than the player.
    constexpr int A_LITTLE = 5;  // levels
    rec::List<ItemMsg> reward = RollDrop(session.server, WIN_DROP_LIST);
    if (const auto rival = DescribeRival(session, request.targetId); !rival.defCards.empty())
        AddFightExperience(reward, session.player,
                           std::min(int(std::ranges::max(rival.defCards, {}, &Card::level).level),
                                    session.player.info.level - A_LITTLE));
    BeginBattle(session.player, {.kind = XwInstanceType::E_PVP, .opponent = request.targetId, .reward = reward});
    session.Reply();
}
void Count(Player& player, bool won) {
    Score(player, ARENA, won);
    GetRest(player).until = Now() + REST;
}
void GiveTitleToLeader(Session& session) {  // the leader gets a title
    if (GetPlaceOnList(session.server, ARENA, GetSeason(session.player, ARENA)) == 1)
        GiveTitle(session.player, TitleId::FIRST_IN_THE_ARENA);
}
bool EndFight(Session& session, const EndChallengeCS& report, const Battle& battle) {
    RemoveUsedItems(session, report.usedItem);
    Count(session.player, report.isWin);
    GiveTitleToLeader(session);
    session.Give({{.itemId = Named::ARENA_PASS, .itemCount = report.isWin ? 10 : 2}}, SHOWN_ELSEWHERE);
    const PvpSeasons::Season& season = GetSeason(session.player, ARENA);
    session.Reply(EndChallengeSC{.level = GetRank(session.server, ARENA, season),
                                 .score = season.score,
                                 .glory = session.player.CountItem(Named::ARENA_PASS)});
    if (report.isWin) session.Give(battle.reward, SHOW_AFTER_FIGHT);
    CountTask(session.player, TaskKind::ARENA);
    return report.isWin;
}

// A fight that was interrupted by closing the game counts as lost.
void CountUnfinished(Session& session) {
    Battle& now = session.player.Get<Battles>().now;
    if (now.kind != XwInstanceType::E_PVP) return;
    now = {};
    Count(session.player, false);
}

}  // namespace

SERVER_HANDLERS(pvp_arena) {
    router.OnEnter(&CountUnfinished);
    router.OnNewDay([](Session& session, int) {
        GetRest(session.player).resets = 0;
        GiveTitleToLeader(session);
    });
    router.On<ArenaInfoCS>([](Session& session) {
        const PvpSeasons::Season& season = GetSeason(session.player, ARENA);
        const ArenaRest& rest = GetRest(session.player);
        session.Reply(ArenaInfoSC{.ranking = GetPlaceOnList(session.server, ARENA, season),
                                  .remainingChallengeTimes = season.GetLeft(),
                                  .totalChallengeTimes = PvpSeasons::FIGHTS_PER_DAY,
                                  .arenaScore = season.score,
                                  .arenaLevel = GetRank(session.server, ARENA, season),
                                  .winRate = season.GetWinRate(),
                                  .remainingRefreshRankingsTime = Days::SecondsToMidnight(),
                                  .remainingChallengeTime = int(std::max<int64_t>(0, rest.until - Now())),
                                  .resetTimes = rest.resets});
    });
    router.On<ChallengeTargetsCS>([](Session& session) { session.Reply(ChooseRivals(session)); });
    router.On(&Challenge);
    router.OnBattleEnd({XwInstanceType::E_PVP}, &EndFight);
    router.On<EndArenaRestCS>([](Session& session) {
        ArenaRest& rest = GetRest(session.player);
        if (rest.until <= Now()) return session.Error("你已经歇好了。");
        if (GetSeason(session.player, ARENA).GetLeft() < 1) return session.Error("今天打够了。");
        if (rest.resets >= GetPrivileges(session.player).m_arenaResetTimes)
            return session.Error("今天老老实实歇着吧。");
        if (!session.Pay(Player::CRYSTAL, GetPrices(rest.resets + 1).m_arenaResetPrice)) return;
        ++rest.resets;
        rest.until = 0;
        session.Reply();
    });
    router.On<RankingsCS>([](Session& session) {
        RankingsSC rankings;
        for (const int type : {Board::POWER, Board::REAL, Board::REAL_EVERYWHERE, Board::ARENA, Board::LEVEL,
                               Board::CREATURES, Board::TEAM, Board::TEAM_EVERYWHERE, Board::PEAK})
            rankings.typeItems.push_back(MakeBoard(session, type));
        session.Reply(rankings);
    });
    // The leader of the arena. The client doesn't show this above the avatar.
    router.On<RankingTitleListCS>([](Session& session) {
        RankingTitleListSC titles;
        for (const RankingsItem& row : MakeBoard(session, Board::ARENA).rankingItems)
            if (row.ranking == 1 && titles.titles.empty())
                titles.titles.push_back(
                    {.playerId = row.pinfo->id, .titleId = TitleId::FIRST_IN_THE_ARENA, .icon = "title_7"});
        session.Reply(titles);
    });
    router.On<RankInfoCS>([](Session& session, const RankInfoCS& request) {
        session.Reply(RankInfoSC{.typeItems = MakeBoard(session, request.type)});
    });
}
