// The clock and the weather of the world.
#pragma once
#include "XwSingleton.h"

class GameTimeMgr : public XwMonoSingleton<GameTimeMgr> {
public:
    void SetGameTime(const GetGameTimeSC& gameTime);
    void SetCurrentWeather(const rec::List<Weather>& weatherlist);

    XW_TEMPLATE(GameTimeMgr, Component)
};
