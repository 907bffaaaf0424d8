// A game server that runs on a friend's machine. Nobody vouches for it: the first who answers there is remembered, and
// has to be the same from then on, unless the player says that his friend has begun anew.
#pragma once
#include <string>

// "https://192.168.1.5:9501"; whoever types it without https:// means the same. False when nobody is there to play
// with: the player has been told why at his terminal.
bool MeetServer(std::string& address);
