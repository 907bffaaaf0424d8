#include "Show.h"

#include "OldDoor.h"
#include "Pvp.h"
#include "XwUIWindowMgr.h"

Show::Show() {
    player.Get<OldDoor>().best = 20;
    player.Get<PvpSeasons>().kinds = {
        {REAL, {.score = 1238, .fights = 24, .wins = 16, .streak = 2, .today = 3, .month = 11}},
        {ARENA, {.score = 347, .fights = 31, .wins = 19, .streak = 4, .today = 5, .month = 13}},
        {GYM, {.score = 1056, .fights = 4, .wins = 3, .streak = 3, .today = 4, .month = 4}},
        {ROYAL, {.score = 1105, .fights = 12, .wins = 7, .streak = 5, .today = 6, .month = 9}},
        {TEAM, {.score = 1172, .fights = 17, .wins = 11, .streak = 6, .today = 2, .month = 8}},
        {LAST_STANDING, {.score = 1081, .fights = 10, .wins = 5, .streak = 1, .today = 7, .month = 10}},
        {HUNT, {.score = 14, .fights = 19, .wins = 12, .streak = 8, .today = 1, .month = 15}},
        {PEAK, {.score = 1219, .fights = 15, .wins = 9, .streak = 7, .today = 8, .month = 12}}};
}

Ref<Object> Show::Window(const std::string& path) {
    const Ref<Object> window = Make(path);
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_TEST_A, window);
    return window;
}
