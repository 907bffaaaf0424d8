// The home land's boss.
#pragma once

class PetHomelandBossWindow {
public:
    static void Create();
};
