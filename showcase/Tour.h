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

#define STATION(what) STATION_AT(what, __LINE__)
#define STATION_AT(what, line) STATION_AT2(what, line)
#define STATION_AT2(what, line)                                                       \
    static void Station##line(Driver& game);                                          \
    static const Tour::Register s_station##line(what, __FILE__, line, Station##line); \
    static void Station##line([[maybe_unused]] Driver& game)
