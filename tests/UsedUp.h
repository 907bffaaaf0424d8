// Uses up all daily allowances of a player. No list names them: midnight is simulated twice on copies of the server,
// the second time with all numbers changed. Numbers that are equal afterwards are those that a new day resets.
//     const FakeClock evening(midnight.AddSeconds(-10));
//     UseUpDailyAllowances(game.server, midnight);
//     game.LogIn();                                               // sends the changed data to the client
#pragma once
#include "Clock.h"

class TestServer;

void UseUpDailyAllowances(TestServer& server, DateTime midnight);  // for server.player
