// The weather in battle. Rules must use CurBattleWeather, which is BWNONE while an ability or item on the field
// suppresses the weather.
#pragma once
#include "BattleWeatherType.h"
#include "XwSingleton.h"

class XwCharacterEntity;
class XwSkillInfo;

class WeatherMgr : public XwSingleton<WeatherMgr> {
public:
    using BattleWeatherType = ::BattleWeatherType;
    static constexpr int INFINIT_ROUND = -1;
    static bool IsSpecialWeather(int weather) {  // exists only in battles
        return weather >= BattleWeatherType::BWExtremelyHarshSunlight && weather <= BattleWeatherType::BWBigWeather;
    }

    int CurBattleWeather() const;
    int m_currentWeather = 0, m_dafaultWeather = 0, m_preWeather = 0;
    int m_durationRound = 0, m_turnsSeen = 0;  // its duration in turns, and those that have passed
    int m_startTurn = 0;                       // XwBattleDataMgr::now.m_staTurnCount when it began

    void BattleStart();  // call at the start of each battle: subscribes to its turns
    // turns: INFINIT_ROUND means until something ends it, 0 keeps the present duration. Returns false if refused,
    // because normal weather can't replace special weather.
    bool ChangeToWeather(int weather, bool showTips, int turns);
    bool RecoverWeather(bool showTips);  // back to the default weather
    bool RemoveSpecialWeather(int weather);
    bool ClearWeather(int weather);
    void ClearWeather();
    void SetDafaultWeather(int weather);
    void SetFiledBattleInitWeather(int weather);

    // ---- Effects on moves. `copy` is the copy of a move that is made for each use.
    void WeatherAffectToAttackSkill(XwSkillInfo& copy) const;
    void WeatherAffectToSelfBuffer(XwSkillInfo& copy) const;
    bool WeatherAffectFocusEnegrySkill(const XwSkillInfo& move) const;  // true: skips the charging turn
    bool IsAffectWeatherBall() const;
    static bool CanUseSkillInWeather(const XwSkillInfo& move);

private:
    void StopListening();
    void TurnEnd(int turn);
    void BattleEndToDefatultWeather();
};
