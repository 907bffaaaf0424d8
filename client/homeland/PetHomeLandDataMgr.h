// The home land's houses, farms and boss.
#pragma once

class PetHomeLandDataMgr {
public:
    static void SetHomelandBossInfo(const HomelandBossInfoSC& info);
};
