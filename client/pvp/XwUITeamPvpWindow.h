// Fights two against two.
#pragma once

class XwUITeamPvpWindow {
public:
    static void OpenWindowReq();  // asks the server first
};
