// Whom a player's incense has brought out of the grass. They wait for him until he closes its window.
#pragma once
#include "Battles.h"

struct Lure {
    enum State : int { THERE, BEATEN, CAUGHT };  // Enemy::state
    rec::List<int> grass;                        // where it burns
    rec::List<Enemy> enemies;
    static constexpr const char* NAME = "lure";
    template <class V>
    void Each(V&) {}                                // nobody waits until the next run
    void Mark(const Battle& battle, State state) {  // its end, if incense has led to it
        if (battle.isLured) Mark(battle.against, state);
    }
    void Mark(int id, State state) {
        for (Enemy& enemy : enemies)
            if (enemy.id == id && enemy.state == THERE) enemy.state = state;
    }
};
