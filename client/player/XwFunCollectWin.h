// What opens at which level.
#pragma once

class XwFunCollectWin {
public:
    static void CreateWinByCharacter();
};
