// An evening on which nothing of the day is left. What that is, is found by letting midnight come twice, the second
// time to a player whose numbers are all others: those that are the same afterwards are what a new day brings, so no
// list has to name them.
//     const FakeClock evening(midnight.AddSeconds(-10));
//     UseUpTheDay(game.server, midnight);
//     game.LogIn();                                               // he hears of it
#pragma once
#include "Clock.h"

class Server;

void UseUpTheDay(Server& server, DateTime midnight);  // of server.player
