// Who stands where in the contests of an event: the players, and the people of the valley, who come to theirs little by
// little.
//
//     for (const LeaderboardEntry& who : Rank(server, habit, own, 1)) ...     // at the end of the time
#pragma once
#include <string>
#include <vector>

class Player;
class Server;
struct Bot;

struct LeaderboardEntry {
    int id, rank;  // from 1
    std::string name, icon;
    double amount;
};
// habit: what one of the people has in the end; part: how much of the time is over. Who has nothing isn't there.
std::vector<LeaderboardEntry> Rank(Server& server, double (*habit)(const Bot&), double (*own)(Player&), double part);

double PartOfWeek();  // that is over, from 0 to 1
