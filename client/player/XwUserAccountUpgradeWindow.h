// The player has reached a new level.
#pragma once

class XwUserAccountUpgradeWindow {
public:
    static void Create();
};
