// The mine: three shafts, who digs in them, and whose could be raided.
#pragma once

class XwDefendCrystalPanel {
public:
    static void Create();
};
