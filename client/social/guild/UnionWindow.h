// The guild.
#pragma once

class UnionWindow {
public:
    static void OpenUnionWindow();
};
