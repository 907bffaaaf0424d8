// A game server that the game itself has started, and that ends with it.
#pragma once
#include <string>

// Starts the program, with its players in a file of ours, and again at the same address whenever it dies. With `isOpen`
// friends find it, too. From what this answers its address can be heard.
int KeepServer(const std::string& program, bool isOpen);

std::string HearAddress(int server);  // waits for it; empty when the server can't begin
