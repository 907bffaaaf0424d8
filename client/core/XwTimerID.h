// Ids of the timers (XwTimerMgr.h). Each needs its own, since starting a timer replaces the one with the same id.
#pragma once

// clang-format off
enum class XwTimerID {
    E_DELAY_SKIP_THIS_TURN, E_UNKOWN_1, E_UNKOWN_2, E_STOP_ACTIVEEFFECT, E_CHECK_IF_TURN_END, E_LOAD_MAP_FINISHED,
    E_RELEASE_UNUSED_MEM, E_UNKOWN_3, E_GUILD_WAR, E_FOLLOW_CAPTAIN,
};
// clang-format on
