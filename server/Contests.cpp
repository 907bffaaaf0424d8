#include "Contests.h"

#include "Days.h"
#include "People.h"
#include "Server.h"

std::vector<Contestant> Rank(Server& server, double (*habit)(const Person&), double (*own)(Player&), double part) {
    std::vector<Contestant> ranking;
    for (const Person& person : People())
        ranking.push_back({.id = person.id,
                           .rank = 0,
                           .name = person.name,
                           .icon = person.model,
                           .amount = std::floor(habit(person) * part)});
    for (Player* player : server.GetPlayers())  // every answer asks for some of this: no summary, which reckons power
        ranking.push_back({.id = player->info.id,
                           .rank = 0,
                           .name = player->info.name,
                           .icon = player->info.iconId,
                           .amount = own(*player)});
    std::erase_if(ranking, [](const Contestant& who) { return !who.id || who.amount < 1; });
    std::ranges::stable_sort(ranking, std::greater(), &Contestant::amount);
    for (size_t i = 0; i < ranking.size(); ++i) ranking[i].rank = int(i) + 1;
    return ranking;
}

double PartOfWeek() { return 1 - double(Days::SecondsToMonday()) / double(Days::WEEK * Days::LENGTH); }
