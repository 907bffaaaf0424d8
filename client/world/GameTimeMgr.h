// The clock and the weather of the world. A day lasts as long as the server wants; the hour tints what the camera sees
// of the world, so that nothing in it has to colour itself.
#pragma once
#include <string>
#include <vector>

#include "XwSingleton.h"
#include "world_clock_weather.h"

class GameTimeMgr : public XwMonoSingleton<GameTimeMgr> {
public:
    int GetCurrentHour() const { return mHour; }  // 0 to 23
    int GetCurrentMinute() const { return mMinute; }
    static bool IsNight(int hour) { return hour < 6 || hour > 17; }
    Color GetColorByTime() const;
    bool IsDark() const { return GetColorByTime().g < 0.7f; }  // so that lamps are lit; the evening sun needs none
    int GetCurrentWeatherId() const { return mCurrentWeatherId; }
    int GetWeatherIdInArea(int areaId) const;  // 0: none known

    static std::string TellWeather(const XwLocalWeatherAppearWeight& likes);
    static std::string TellAway(const XwLocalAppearPet& appear);  // when it comes out, if not now; else nothing

    void SetGameTime(const GetGameTimeSC& gameTime);
    void SetCurrentWeather(const rec::List<Weather>& weatherlist);
    void HandleSwitchSceneDayNight(const std::string& mapId);  // another map is on the screen

protected:
    void Update() override;

private:
    void SetHour(int hour);
    void TellTime() const;
    void TintScene() const;
    void ShowWeather() const;
    void PlayAir() const;

    bool mStart = false;
    float mRealElapse = 0, mGameElapse = 0;  // real seconds since the last step; game seconds of this minute
    int mMultiples = 0;                      // game seconds a real second
    int mHour = 12, mMinute = 0;
    bool mCurrentSceneNeedNightDay = false;  // rooms and caves look the same all day
    int mCurrentWeatherId = 0;
    std::vector<Weather> mAllSceneWeather;  // the server tells them area by area

    XW_TEMPLATE(GameTimeMgr, Component)
};
