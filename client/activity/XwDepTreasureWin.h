// The treasure chests of chance.
#pragma once

class XwDepTreasureWin {
public:
    static void CreatWindow();
};
