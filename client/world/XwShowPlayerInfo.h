// Shows emoticons and speech bubbles above the heads of players. No-op for players who aren't on the map.
#pragma once
#include <string>

#include "Ref.h"

class XwShowNameController;

class XwShowPlayerInfo {
public:
    static Ref<XwShowNameController> FindTarget(PlayerId playerId);
    static void ShowTargetEmoticon(PlayerId playerId, const std::string& resource);
    static void ShowPlayerDialog(PlayerId playerId, const std::string& text);  // replaces the previous bubble
};
