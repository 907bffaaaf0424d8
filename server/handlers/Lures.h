// The wild creatures that a player has attracted with incense. They stay until its window is closed or the player opens
// it in another area.
#pragma once
#include "Battles.h"
#include "battle_common.h"

struct Lure {
    enum State : int { THERE, BEATEN, CAUGHT };  // Enemy::state
    int area = 0;
    rec::List<int> grass;  // ids of the grass around the player
    rec::List<Enemy> enemies;
    bool isShown = false;  // the client's window shows them already, and only needs their new states
    void SetState(const Battle& battle, State state) {  // after the battle; no-op unless incense led to it
        if (battle.isLured) SetState(battle.opponent, state);
    }
    void SetState(int id, State state) {
        for (Enemy& enemy : enemies)
            if (enemy.id == id && enemy.state == THERE) enemy.state = state;
    }
};
