// Passed to each showcase row: the running game, its server, and the player's data on the server.
#pragma once
#include "Driver.h"
#include "Engine.h"
#include "Template.h"

struct Show : Driver {
    Show();  // the player has already fought other players, so that no two numbers in a window are the same
    Player& player = server.player;
    Ref<Object> Window(const std::string& path);  // puts a template on the window stack
};
