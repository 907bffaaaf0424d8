// The reward of the creature centre: a buff for some time, shown on the main screen.
#pragma once

class PetCenterBuffMgr {
public:
    static void SetPetCenterInfo(const VorlCenterInfoSC& info);
};
