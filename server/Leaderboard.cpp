#include "Leaderboard.h"

#include "Bots.h"
#include "Days.h"
#include "Server.h"

std::vector<LeaderboardEntry> Rank(Server& server, double (*botTotal)(const Bot&),
                                   double (*playerAmount)(const Player&), double progress) {
    std::vector<LeaderboardEntry> ranking;
    for (const Bot& bot : Bots())
        ranking.push_back({.id = bot.id,
                           .rank = 0,
                           .name = bot.name,
                           .icon = bot.model,
                           .amount = std::floor(botTotal(bot) * progress)});
    // Runs with every reply, so avoid Summary(), which calculates the power.
    for (const Player* player : server.GetPlayers())
        ranking.push_back({.id = player->info.id,
                           .rank = 0,
                           .name = player->info.name,
                           .icon = player->info.iconId,
                           .amount = playerAmount(*player)});
    std::erase_if(ranking, [](const LeaderboardEntry& who) { return !who.id || who.amount < 1; });
    std::ranges::stable_sort(ranking, std::greater(), &LeaderboardEntry::amount);
    for (size_t i = 0; i < ranking.size(); ++i) ranking[i].rank = int(i) + 1;
    return ranking;
}

double GetWeekProgress() { return 1 - double(Days::SecondsToMonday()) / double(Days::WEEK * Days::LENGTH); }
