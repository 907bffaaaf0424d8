// Shows the possible contents of a chest that the server has defined.
#pragma once

class XwBoxShow {
public:
    static void Create(int chestId);
};
