// Connects to a game server on a friend's machine. Its certificate isn't signed by an authority. Therefore its key is
// stored at the first contact, and another key is accepted only if the player confirms that it is still the friend's.
#pragma once
#include <string>

// The address is like "https://192.168.1.5:9501"; a missing https:// is added. If the server can't be used, prints the
// reason to the terminal and returns false.
bool ConnectToFriend(std::string& address);
