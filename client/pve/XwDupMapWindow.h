// The map of a team dungeon.
#pragma once

class XwDupMapWindow {
public:
    static void Create();
};
