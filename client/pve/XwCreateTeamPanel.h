// Finding a team for a dungeon.
#pragma once

class XwCreateTeamPanel {
public:
    static void CreateWin();
};
