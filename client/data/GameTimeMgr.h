// The time of day and the weather in the world. The server decides how fast time passes. Everything that shows them
// listens to E_GAME_TIME_REFRESH and E_WEATHER_CHANGE.
#pragma once
#include <string>
#include <vector>

#include "RowPtr.h"
#include "XwSingleton.h"
#include "weather.h"

class GameTimeMgr : public XwMonoSingleton<GameTimeMgr> {
public:
    int GetCurrentHour() const { return mHour; }  // 0 to 23
    int GetCurrentMinute() const { return mMinute; }
    static constexpr int NIGHTFALL = 18;  // hour
    static bool IsNight(int hour) { return hour < 6 || hour >= NIGHTFALL; }
    bool IsNightForCreatures() const { return mHour < 6 || mHour > NIGHTFALL; }  // theirs begins an hour later
    Color GetColorByTime() const;
    Color GetColorOfScene() const;  // the same, but white in rooms and caves, which look the same all day
    bool IsDark() const { return GetColorByTime().g < 0.7f; }  // whether lamps are lit; not yet at dusk
    int GetCurrentWeatherId() const { return mCurrentWeatherId; }
    int GetWeatherIdInArea(int areaId) const;         // 0 if unknown
    RowPtr<XwGameWeather> GetCurrentWeather() const;  // null if the sky is clear

    // The current weather, and how long it lasts; empty if the sky is clear or the server doesn't tell how long.
    std::string DescribeWeather() const;
    static std::string DescribeWeather(const XwLocalWeatherAppearWeight& likes);
    // Says when the creature appears; empty if it can appear now.
    static std::string DescribeTimes(const XwLocalAppearPet& appear);
    static std::string DescribeAbsence(const XwLocalAppearPet& appear);  // the same, and that it is away now

    void SetGameTime(const GetGameTimeSC& gameTime);
    void SetCurrentWeather(const rec::List<Weather>& weatherlist, int secondsLeft = 0);  // 0: unknown
    void HandleSwitchSceneDayNight(const std::string& mapId);  // call after a change of the map

protected:
    void Update() override;

private:
    void BroadcastTime() const;
    void BroadcastWeather() const;

    bool mStart = false;
    float mRealElapse = 0, mGameElapse = 0;  // real seconds since the last update; game seconds of the current minute
    int mMultiples = 0;                      // game seconds per real second
    int mHour = 12, mMinute = 0;
    bool mCurrentSceneNeedNightDay = false;
    int mCurrentWeatherId = 0;
    std::vector<Weather> mAllSceneWeather;  // one per area; the server may send only some of them
    int64_t mWeatherEnd = 0;                // Clock::UnixMs() at the next change; in the past if unknown

    XW_TEMPLATE(GameTimeMgr, Component)
};
