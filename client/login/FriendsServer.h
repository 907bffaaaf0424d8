// Connects to a game server on a friend's machine. Its certificate isn't signed by an authority. Therefore the command
// that the friend has sent ends in the server's key (ServerKey.h). Without that, the key is stored at the first
// contact, and another key is accepted only if the player confirms that it is still the friend's.
#pragma once
#include <string>

// The address is like "https://192.168.1.5:9501/key/h7mq3w9xk2vt5cbd8gna". Adds a missing https:// and removes the key.
// If the server can't be used, prints the reason to the terminal and returns false. Sets `hasOtherKey` to true if the
// reason is that the server doesn't have the key in the address.
bool ConnectToFriend(std::string& address, bool* hasOtherKey = nullptr);
