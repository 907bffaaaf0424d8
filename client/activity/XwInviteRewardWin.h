// Who brings friends.
#pragma once

class XwInviteRewardWin {
public:
    static void CreatWindow();
};
