// Rankings of events, with players and bots. The amounts of bots grow steadily until the event ends.
//
//     for (const LeaderboardEntry& who : Rank(server, botTotal, playerAmount, 1)) ...     // at the end of the event
#pragma once
#include <string>
#include <vector>

class Player;
class Server;
struct Bot;

struct LeaderboardEntry {
    PlayerId id;
    int rank;  // from 1
    std::string name, icon;
    double amount;
};
// botTotal: a bot's amount at the end of the event; playerAmount: a player's amount now; progress: how much of the
// event is over, from 0 to 1. Leaves out amounts below 1.
std::vector<LeaderboardEntry> Rank(Server& server, double (*botTotal)(const Bot&),
                                   double (*playerAmount)(const Player&), double progress);

double GetWeekProgress();  // how much of this week is over, from 0 to 1
