#include "GameTimeMgr.h"

#include "Pending.h"

// clang-format off
XW_COMPONENT(GameTimeMgr)
[[gnu::weak]] void GameTimeMgr::SetGameTime(const GetGameTimeSC&) { PENDING(); }
[[gnu::weak]] void GameTimeMgr::SetCurrentWeather(const rec::List<Weather>&) { PENDING(); }
