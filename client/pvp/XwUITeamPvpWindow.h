// Opens the hall for fights of two against two.
#pragma once

class XwUITeamPvpWindow {
public:
    static void OpenWindowReq();  // the server's reply opens it
};
