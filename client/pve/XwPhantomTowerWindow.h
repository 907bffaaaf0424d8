// The tower of phantoms.
#pragma once

class XwPhantomTowerWindow {
public:
    static void Create();
};
