// The total time that a player has been online.
#pragma once
#include "Clock.h"
#include "Player.h"

struct PlayTime {
    int64_t played = 0, seen = 0;  // time so far, and when it was last updated; milliseconds
    SAVED("hours", played, seen)
};

// Includes the time since the last update, unless the player was offline: clients send a request at least every ten
// seconds.
inline int64_t GetPlayed(Player& player) {
    constexpr int64_t OFFLINE_AFTER = 60'000;
    const PlayTime& time = player.Get<PlayTime>();
    const int64_t since = Clock::UnixMs() - time.seen;
    return time.played + (since > 0 && since < OFFLINE_AFTER ? since : 0);
}
