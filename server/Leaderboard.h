// Rankings of events, with players and bots. The amounts of bots grow steadily until the event ends.
//
//     for (const LeaderboardEntry& who : Rank(server, habit, own, 1)) ...     // at the end of the event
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
// habit: a bot's amount at the end of the event; own: a player's amount now; part: how much of the event is over, from
// 0 to 1. Leaves out amounts below 1.
std::vector<LeaderboardEntry> Rank(Server& server, double (*habit)(const Bot&), double (*own)(Player&), double part);

double PartOfWeek();  // how much of this week is over, from 0 to 1
