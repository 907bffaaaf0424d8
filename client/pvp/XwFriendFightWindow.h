// Fights among friends, and the rings of this server.
#pragma once

class XwFriendFightWindow {
public:
    static void CtrateRingWindow();
};
