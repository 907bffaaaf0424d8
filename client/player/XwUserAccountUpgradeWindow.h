// The player has a new level.
#pragma once

class XwUserAccountUpgradeWindow {
public:
    static void Create();
};
