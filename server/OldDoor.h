// What a player has found behind the old door: ten floors a key, the better the key the deeper.
#pragma once
#include "item_stacks_and_rewards.h"

struct OldDoor {
    int best = 0;        // the deepest floor that he has reached
    bool isWon = false;  // what lies there waits for him
    int floor = 0;       // there
    int key = 0;         // lies beside it, and may be taken in its place
    rec::List<ItemMsg> reward;
    bool isOpen = false;  // he has looked
    static constexpr const char* NAME = "old door";
    template <class V>
    void Each(V& v) {
        v(best, isWon, floor, key, reward, isOpen);
    }
};
