// How long somebody has been in the valley, all his days together.
#pragma once
#include "Clock.h"
#include "Player.h"

struct PlayTime {
    int64_t played = 0, seen = 0;  // how long so far, and until when; milliseconds
    static constexpr const char* NAME = "hours";
    template <class V>
    void Each(V& v) {
        v(played, seen);
    }
};

// Up to now. A client that is there is heard every ten seconds.
inline int64_t GetPlayed(Player& player) {
    constexpr int64_t GONE = 60'000;
    const PlayTime& time = player.Get<PlayTime>();
    const int64_t since = Clock::UnixMs() - time.seen;
    return time.played + (since > 0 && since < GONE ? since : 0);
}
