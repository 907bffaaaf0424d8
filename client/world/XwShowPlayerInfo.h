// What players show over their heads, by player id. Whoever isn't on the map is passed over.
#pragma once
#include <string>

#include "Ref.h"

class XwShowNameController;

class XwShowPlayerInfo {
public:
    static Ref<XwShowNameController> FindTarget(int playerId);
    static void ShowTargetEmoticon(int playerId, const std::string& resource);
    static void ShowPlayerDialog(int playerId, const std::string& text);  // a bubble, in place of the one before
};
