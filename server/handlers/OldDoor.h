// A player's progress behind the old door. Each key opens ten floors; better keys lead deeper.
#pragma once
#include "FeatureData.h"
#include "items.h"

struct OldDoor {
    int best = 0;            // the deepest floor reached
    bool hasReward = false;  // the reward below waits to be claimed
    int floor = 0;           // where it waits
    int key = 0;             // item that can be taken instead; 0 for none
    rec::List<ItemMsg> reward;
    bool isRewardSeen = false;  // the player has seen the reward
    SAVED("old door", best, hasReward, floor, key, reward, isRewardSeen)
};
