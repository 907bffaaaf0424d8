// A new player's road, from the start of the game on, without a window: `./play --tour DIR` plays it and leaves a
// picture of each station in DIR. Features add stations in files of their own, showcase/tour_2_world.cpp; the road
// goes through the files in the order of their names.
//
//     STATION("a full server sends one on") {
//         game.Tap("雾杉林");
//         game.See("这里一张凳子都不剩了，换一边吧。");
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
    static bool Play(const std::string& folder);  // false: something was not as it should be
};

#define STATION(what) STATION_AT(what, __COUNTER__)
#define STATION_AT(what, n) STATION_AT2(what, n)
#define STATION_AT2(what, n)                                                        \
    static void Station##n(Driver& game);                                           \
    static const Tour::Register s_station##n(what, __FILE__, __LINE__, Station##n); \
    static void Station##n([[maybe_unused]] Driver& game)
