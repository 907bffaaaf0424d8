// Bonds between creatures.
#pragma once

class XwFetterWin {
public:
    static void CreateWin();
};
