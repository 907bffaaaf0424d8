// A badge for the player.
#pragma once

class XwGetBadgeWindow {
public:
    static void ShowOpenBadge();  // if one waits to be shown
};
