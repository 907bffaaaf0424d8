// The treasure hunt.
#pragma once

class XwTreasure {
public:
    static void CreatWindow();
};
