// What a showcase row works with: the running game, a small server behind it, and the player on it.
#pragma once
#include "Driver.h"
#include "Engine.h"
#include "Template.h"

struct Show : Driver {
    Player& player = server.player;
    Ref<Object> Window(const std::string& path);  // puts a template on the window stack
};
