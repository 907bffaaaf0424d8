#include "GameTimeMgr.h"

#include "Clock.h"
#include "HasRoom.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwConfig.h"
#include "XwSceneDataMgr.h"
#include "XwUtils.h"
#include "area_tables.h"
#include "encounter_tables.h"
#include "named_places.h"
#include "weather_tables.h"

XW_COMPONENT(GameTimeMgr)

// ---- The clock
void GameTimeMgr::Update() {
    if (!mStart) return;
    mRealElapse += Time::UnscaledDelta();
    if (mRealElapse < 1) return;
    mGameElapse += mRealElapse * float(mMultiples);
    mRealElapse = 0;
    if (mGameElapse < 60) return;
    mGameElapse = 0;
    mMinute = (mMinute + 1) % 60;
    if (mMinute == 0) mHour = (mHour + 1) % 24;
    BroadcastTime();
}

void GameTimeMgr::SetGameTime(const GetGameTimeSC& gameTime) {
    mStart = true;
    mMultiples = gameTime.timeRate;
    mHour = std::clamp(int(gameTime.hour), 0, 23);
    mMinute = std::clamp(int(gameTime.minute), 0, 59);
    mRealElapse = 0;
    mGameElapse = float(gameTime.second);
    BroadcastTime();
}

void GameTimeMgr::BroadcastTime() const { Messenger::Broadcast(XwMacro::E_GAME_TIME_REFRESH, mHour, mMinute); }

// The light is warm at dusk and dawn, and blue at night.
static Color ColorOfHour(int hour) {
    const auto row = FindRow(XwSceneDataMgr::GetGameTime().m_DayNightColorList, &XwDayNightColor::m_hour, hour);
    const float light = row ? row->m_colorValue : 1;
    if (light < 0.7f) return {light * 0.9f, light * 0.98f, std::min(1.0f, light * 1.3f), 1};
    return {std::min(1.0f, light * 1.1f), light, light * light, 1};
}
Color GameTimeMgr::GetColorByTime() const {
    return Lerp(ColorOfHour(mHour), ColorOfHour((mHour + 1) % 24), float(mMinute) / 60);
}

Color GameTimeMgr::GetColorOfScene() const { return mCurrentSceneNeedNightDay ? GetColorByTime() : Color(); }

void GameTimeMgr::HandleSwitchSceneDayNight(const std::string& mapId) {
    const auto area = XwSceneDataMgr::GetAreaInfo(mapId);
    mCurrentSceneNeedNightDay = area && area->m_sceneNeedDayNightColor != 0;
    mCurrentWeatherId = GetWeatherIdInArea(XwUtils::ParseInt(mapId));
    BroadcastWeather();
    BroadcastTime();
}

// ---- The weather
int GameTimeMgr::GetWeatherIdInArea(int areaId) const {
    for (const Weather& weather : mAllSceneWeather)
        if (weather.checkPointId == areaId) return weather.weatherId;
    return 0;
}

void GameTimeMgr::SetCurrentWeather(const rec::List<Weather>& weatherlist, int secondsLeft) {
    mWeatherEnd = Clock::UnixMs() + secondsLeft * int64_t{1000};
    for (const Weather& weather : weatherlist) {
        const auto known = std::ranges::find(mAllSceneWeather, weather.checkPointId, &Weather::checkPointId);
        if (known != mAllSceneWeather.end()) known->weatherId = weather.weatherId;
        else if (HasRoom(mAllSceneWeather)) mAllSceneWeather.push_back(weather);
    }
    const int area = XwSceneDataMgr::Instance->m_CurrentSceneId;
    if (std::ranges::none_of(weatherlist, [=](const Weather& weather) { return weather.checkPointId == area; })) return;
    mCurrentWeatherId = GetWeatherIdInArea(area);
    BroadcastWeather();
}

static RowPtr<XwGameWeather> FindWeather(int id) {
    return FindRow(XwSceneDataMgr::GetGameTime().m_GameWeatherList, &XwGameWeather::m_WeatherId, id);
}

RowPtr<XwGameWeather> GameTimeMgr::GetCurrentWeather() const { return FindWeather(mCurrentWeatherId); }

void GameTimeMgr::BroadcastWeather() const { Messenger::Broadcast(XwMacro::E_WEATHER_CHANGE, mCurrentWeatherId); }

std::string GameTimeMgr::DescribeWeather() const {
    const auto weather = GetCurrentWeather();
    int64_t left = (mWeatherEnd - Clock::UnixMs()) / 1000;
    if (!weather || left <= 0) return "";
    if (mCurrentWeatherId == Named::BLAZING_SUN) {
        const int toNightfall = ((NIGHTFALL - mHour) * 60 - mMinute) * 60 / std::max(1, mMultiples);
        left = std::clamp<int64_t>(toNightfall, 0, left);
    }
    return Text("INCENSE_WEATHER_LEFT", weather->m_weatherName, left / 60, left % 60);
}

// ---- When creatures appear

static bool AppearsOnlyInItsWeather(const XwLocalWeatherAppearWeight& weight) {
    return weight.m_weatherWeightAddition < 0;
}

std::string GameTimeMgr::DescribeWeather(const XwLocalWeatherAppearWeight& weight) {
    if (!weight.m_weatherType) return Text("INCENSE_ANY_WEATHER");
    const auto weather = FindWeather(weight.m_weatherType);
    if (!weather) return "";
    return Text(AppearsOnlyInItsWeather(weight) ? "INCENSE_ONLY_IN_WEATHER" : "INCENSE_LIKES_WEATHER",
                weather->m_weatherName);
}
std::string GameTimeMgr::DescribeTimes(const XwLocalAppearPet& appear) {
    if (std::ranges::count(XwSceneDataMgr::GetSafariAllMythical(), appear.m_id) &&
        !XwSceneDataMgr::IsInMythicalAppearList(appear.m_id))
        return Text("SEEK_BY_FLAG");
    const auto weight = XwSceneDataMgr::GetAppearWeightById(appear.m_appearWeight);
    if (!weight) return "";
    const int day = weight->m_dayWeight, night = weight->m_nightWeight;
    const bool isForWeather = AppearsOnlyInItsWeather(*weight);
    const bool isItsWeather = Instance->GetWeatherIdInArea(appear.m_areaId) == weight->m_weatherType;
    if ((Instance->IsNightForCreatures() ? night : day) && (!isForWeather || isItsWeather)) return "";
    std::string when = day && night ? "" : Text(day ? "INCENSE_ONLY_BY_DAY" : "INCENSE_ONLY_BY_NIGHT");
    if (isForWeather) when += (when.empty() ? "" : "，") + DescribeWeather(*weight);
    return when;
}
std::string GameTimeMgr::DescribeAbsence(const XwLocalAppearPet& appear) {
    const std::string times = DescribeTimes(appear);
    return times.empty() ? "" : Text("SEEK_AWAY", times);
}
