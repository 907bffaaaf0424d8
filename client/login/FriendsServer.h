// A game server that runs on a friend's machine. Nobody vouches for it: the first who answers there is remembered, and
// has to be the same from then on.
#pragma once
#include <string>

void MeetServer(const std::string& address);  // "https://192.168.1.5:9501"; any other address is left alone
