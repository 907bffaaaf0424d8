// A game server that the client starts, and that ends with the client.
#pragma once
#include <string>

// Returns false if another game with a server of its own is open, since both would use the same players. To be called
// before StartOwnServer.
bool IsOnlyGame();

// Starts the server program, and restarts it at the same address whenever it ends, at most every five seconds. Its
// players are stored in the client's writable folder. With `isOpen`, friends can connect, too. Returns a file
// descriptor for WaitForAddress.
int StartOwnServer(const std::string& program, bool isOpen);

std::string WaitForAddress(int server);  // waits until the server has sent it; empty if the server can't start

bool TakeOwnServerCrash();  // returns whether the server has crashed since the last call
