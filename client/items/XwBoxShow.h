// What may lie in a chest that the server has made up.
#pragma once

class XwBoxShow {
public:
    static void Create(int chestId);
};
