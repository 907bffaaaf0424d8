#include "Bots.h"

#include <atomic>
#include <cmath>
#include <map>
#include <mutex>

#include "Clock.h"
#include "Creatures.h"
#include "Days.h"
#include "Guilds.h"
#include "PlayTime.h"
#include "Pvp.h"
#include "Tables.h"
#include "mounts.h"
#include "pets_root.h"

namespace {

constexpr int FIRST_ID = 900001, SPECIES = 170100000, MAX_LEVEL = 100;

std::atomic<int64_t> s_since = 0;

std::vector<Bot> Begin() {
    std::vector<Bot> bots = {{0, "一勺糖", "VN2_Hero_Du", 12, 0, 1051, {1051, 1251, 1081}},
                             {0, "晚点回家", "VN2_Hero_He", 8, 1, 1031, {1031, 1061}},
                             {0, "风很大", "VN2_Hero_Shi", 21, 3, 1073, {1072, 1062, 1022, 1201}},
                             {0, "别踩麦子", "VN2_Hero_Yan", 5, 0, 0, {1041, 1051}},
                             {0, "三更的灯", "VN2_Hero_Geng", 17, 0, 1011, {1241, 1111, 1121}},
                             {0, "云里有面", "VN2_Hero_Yun", 9, 0, 1021, {1021, 1251, 1061}},
                             {0, "阿麦二号", "VN2_Hero_Mai", 3, 0, 0, {1011}},
                             {0, "石头说话", "VN2_Hero_Shi", 14, 0, 1033, {1031, 1191, 1042}},
                             {0, "钓自己", "VN2_Hero_Du", 19, 2, 1051, {1082, 1102, 1231}},
                             {0, "铃不离手", "VN2_Hero_He", 26, 5, 1073, {1012, 1211, 1032, 1072, 1171, 1112}},
                             {0, "走累了", "VN2_Hero_Yan", 6, 0, 1011, {1011, 1071}},
                             {0, "忘了什么", "VN2_Hero_Geng", 11, 0, 0, {1171, 1081}}};
    for (size_t i = 0; i < bots.size(); ++i) {
        bots[i].id = PlayerId(FIRST_ID + int(i));
        if (bots[i].follows) bots[i].follows = SpeciesId(SPECIES + bots[i].follows);
        for (SpeciesId& species : bots[i].team) species = SpeciesId(SPECIES + species);
    }
    return bots;
}

}  // namespace

SpeciesId GrownForm(SpeciesId species, int level) {
    const auto& pets = GetTable<XwLocalCharacterList>("pets");
    const auto row = FindSpecies(species);
    if (!row || !row->m_superiorId) return species;
    const auto needs =
        FindRow(pets.m_characterEvolutionList, &XwLocalCharacterEvolutionCond::m_evolutionCondId, row->m_evolutionCond);
    const bool isGrown = needs && !needs->m_needAwakeLv && level >= needs->m_needLv;
    return isGrown ? GrownForm(row->m_superiorId, level) : species;
}

void SetBotsStartDay(int64_t since) { s_since = since; }

// A player who is online every day has about the level `eager` after so many days. Bots are slower, the more so the
// lower their initial level was.
static int GetLevel(const Bot& bot, int64_t days) {
    constexpr int SLOWEST = 30, PER_LEVEL = 3;  // percent
    const double eager = 17 * std::pow(double(days), 0.44);
    return std::clamp(int(eager * (SLOWEST + PER_LEVEL * bot.level) / 100), bot.level, MAX_LEVEL);
}
// With higher levels bots get more creatures, of species that other bots have.
static void FindMore(Bot& bot, const std::vector<Bot>& all) {
    constexpr int MAX_TEAM_SIZE = 6, LEVELS_PER_CREATURE = 5;
    constexpr int FORMS = 10;  // ids of a family's forms share all digits but the last
    for (size_t i = size_t(bot.id) % all.size(), end = i + all.size(); i < end; ++i)
        for (const SpeciesId species : all[i % all.size()].team) {
            if (int(bot.team.size()) >= std::min(MAX_TEAM_SIZE, 1 + bot.level / LEVELS_PER_CREATURE)) return;
            if (std::ranges::none_of(bot.team, [=](int own) { return own / FORMS == species / FORMS; }))
                bot.team.push_back(species);
        }
}

std::span<const Bot> Bots(int64_t day) {
    static std::mutex s_lock;
    static std::map<int64_t, std::vector<Bot>> s_days;  // callers keep spans of these, so none is erased
    const int64_t since = s_since, days = since ? std::max<int64_t>(0, day - since) : 0;
    std::lock_guard guard(s_lock);
    std::vector<Bot>& bots = s_days[days];
    if (bots.empty()) {
        const std::vector<Bot> before = bots = Begin();
        for (Bot& bot : bots) {
            bot.level = GetLevel(bot, days);
            FindMore(bot, before);
            for (const Card& card : GetBotTeam(bot)) bot.power += GetPower(card);
        }
    }
    return bots;
}

int SeededRandom(int id, int64_t day, int what, int below) {
    uint64_t mixed = uint64_t(id) * 0x9E3779B97F4A7C15u + uint64_t(day) * 0xBF58476D1CE4E5B9u + uint64_t(what);
    for (int i = 0; i < 3; ++i) mixed = (mixed ^ mixed >> 32) * 0xD6E8FEB86659FD93u;
    return int((mixed >> 32) % uint64_t(below));
}

double GetDiligence(const Bot& bot) {
    constexpr int SEED = 7130, MIN_DILIGENCE = 60, ALL = 100;  // percent
    return double(MIN_DILIGENCE + SeededRandom(bot.id, 0, SEED, ALL - MIN_DILIGENCE + 1)) / ALL;
}
int CountKnownSpecies(const Bot& bot) {
    const size_t all = GetTable<XwLocalCharacterList>("pets").m_characterList.size();
    return int(GetDiligence(bot) * double(all) * bot.level / MAX_LEVEL);
}
int ScoreOf(const Bot& bot, int kind, int64_t day) {
    constexpr int VARIATION = 30, MAX_HUNT_POINTS = 40;  // MAX_HUNT_POINTS: points in a week of the hunt
    if (kind == HUNT)
        return SeededRandom(bot.id, day - Days::Weekday(day), HUNT, MAX_HUNT_POINTS) * int(Days::Weekday(day) + 1) /
               Days::WEEK;
    const int skill = 20 * bot.level + SeededRandom(bot.id, day, kind, 2 * VARIATION + 1) - VARIATION;
    const bool isYard = kind == GYM || kind > HUNT;  // scores of yards are low, since they start anew each day
    return isYard ? PvpSeasons::GetInitialScore(GYM) + skill / 5 : 800 + skill;
}

bool IsTaken(Session& session, const std::string& name) {
    const auto isSame = [&](const std::string& other) { return !strcasecmp(other.c_str(), name.c_str()); };
    return std::ranges::any_of(Bots(), isSame, &Bot::name) ||
           std::ranges::any_of(session.server.GetPlayers(), [&](const Player* player) {
               return player != &session.player && player->info.id && isSame(player->info.name);
           });
}
const Bot* FindBot(PlayerId id) {
    const auto bots = Bots();
    const auto found = std::ranges::find(bots, id, &Bot::id);
    return found == bots.end() ? nullptr : &*found;
}

PlayerInfo Summary(const Bot& bot) {
    return {.id = bot.id,
            .name = bot.name,
            .lv = bot.level,
            .vipLv = bot.vipLv,
            .iconUrl = bot.model,
            .iconFrame = 1 + bot.id % 4,
            .fightingCapacity = bot.power,
            .modelName = bot.model,
            .followedId = bot.follows};
}

Card GetBotCreature(const Bot& bot, size_t place, int level) {
    return MakeRival(GrownForm(bot.team[place % bot.team.size()], level), level,
                     CreatureId(bot.id * 10LL + int64_t(place) + 1));
}
rec::List<Card> GetBotTeam(const Bot& bot) {
    rec::List<Card> cards;
    for (size_t i = 0; i < bot.team.size(); ++i) cards.push_back(GetBotCreature(bot, i, bot.level));
    return cards;
}

int GetLikes(Server& server, PlayerId playerId) {
    constexpr int PER_LEVEL = 3, LUCK = 0x10E;
    const auto& counts = server.Get<Likes>().counts;
    const auto own = counts.find(playerId);
    const Bot* bot = FindBot(playerId);  // bots have some likes from the start
    return (own == counts.end() ? 0 : own->second) +
           (bot ? PER_LEVEL * bot->level + SeededRandom(playerId, 0, LUCK, 20) : 0);
}

PlayerInfo SummaryOf(Server& server, PlayerId playerId) {
    const Bot* bot = FindBot(playerId);
    Player* player = bot ? nullptr : server.FindPlayer(playerId);
    PlayerInfo info = bot ? Summary(*bot) : player ? player->Summary() : PlayerInfo();
    info.loveNum = GetLikes(server, playerId);
    return info;
}

int GetSecondsOffline(Server& server, PlayerId playerId) {
    constexpr int64_t MIN_SECONDS = 60, MAX_SECONDS = 30 * 24 * 3600;
    Player* player = server.FindPlayer(playerId);
    if (!player || player->IsOnline()) return 0;
    return int(std::clamp((Clock::UnixMs() - player->Get<PlayTime>().seen) / 1000, MIN_SECONDS, MAX_SECONDS));
}

ChallengeTarget DescribeAnybody(Server& server, PlayerId playerId) {
    const PlayerInfo info = SummaryOf(server, playerId);
    ChallengeTarget target{.playerId = info.id,
                           .name = info.name,
                           .level = info.lv,
                           .iconUrl = info.iconUrl,
                           .iconFrame = info.iconFrame,
                           .fightingCapacity = info.fightingCapacity,
                           .vipLevel = info.vipLv,
                           .allianceId = info.allianceId,
                           .allianceName = info.allianceName,
                           .modelName = info.modelName};
    target.loveNum = info.loveNum;
    if (const Guild* guild = FindGuild(server, playerId)) {
        target.allianceId = guild->id;
        target.allianceName = guild->name;
    }
    if (const Bot* bot = FindBot(playerId)) {
        target.arenaScore = ScoreOf(*bot, ARENA);
        target.pvpScore = ScoreOf(*bot, REAL);
        target.petsGetCount = CountKnownSpecies(*bot);
        target.defCards = GetBotTeam(*bot);
    } else if (Player* player = server.FindPlayer(playerId)) {
        constexpr size_t TEAM = 6;
        target.arenaScore = GetSeason(*player, ARENA).score;
        target.pvpScore = GetSeason(*player, REAL).score;
        target.petsGetCount = int(GetKnownSpecies(*player).size());
        for (const Mount& mount : player->Get<MountListSC>().mounts)
            if (mount.mounting) target.mountingId = mount.mountId;
        for (const Card* card : player->GetTeam()) target.defCards.push_back(*card);
        if (target.defCards.empty())
            target.defCards.assign(player->cards.begin(),
                                   player->cards.begin() + int64_t(std::min(player->cards.size(), TEAM)));
    }
    return target;
}
