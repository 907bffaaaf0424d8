// What the creature centre gives today.
#pragma once

class PetCenterRewardWindow {
public:
    static void ShowReward(const ReceiveVorlCenterRewardSC& reward);
};
