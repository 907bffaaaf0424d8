// Who stands where in the contests of the fair: the players, and the people of the valley, who come to theirs little by
// little.
//
//     for (const Contestant& who : Rank(server, habit, own, 1)) ...     // at the end of the time
#pragma once
#include <string>
#include <vector>

class Player;
class Server;
struct Person;

struct Contestant {
    int id, rank;  // from 1
    std::string name, icon;
    double amount;
};
// habit: what one of the people has in the end; part: how much of the time is over. Who has nothing isn't there.
std::vector<Contestant> Rank(Server& server, double (*habit)(const Person&), double (*own)(Player&), double part);

double PartOfWeek();  // that is over, from 0 to 1
