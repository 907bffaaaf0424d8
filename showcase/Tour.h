// A tour of the game as a new player sees it, from the first start on. `./play --tour DIR` plays it without a window,
// saves a picture of each station in DIR, and writes the game's log to DIR/log.txt. Features add stations in files of
// their own, such as showcase/tour_2_world.cpp; the files are played in the order of their names.
//
//     STATION("a full server refuses the player") {
//         game.Tap("雾杉林");
//         game.ExpectShown("这里一张凳子都不剩了，换一边吧。");
//     }
#pragma once
#include <string>

#include "Driver.h"

struct Station {
    std::string what, file;
    int line;
    void (*play)(Driver& game);
};

class Tour {
public:
    struct Register {
        Register(const char* what, const char* file, int line, void (*play)(Driver&));
    };
    static bool Play(const std::string& folder);  // false if anything has failed
};

#define STATION(what) STATION_AT(what, __COUNTER__)
#define STATION_AT(what, n) STATION_AT2(what, n)
#define STATION_AT2(what, n)                                                        \
    static void Station##n(Driver& game);                                           \
    static const Tour::Register s_station##n(what, __FILE__, __LINE__, Station##n); \
    static void Station##n([[maybe_unused]] Driver& game)
