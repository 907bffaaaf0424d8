// The weather of the battle. Rules ask CurBattleWeather, which is none while somebody on the field shuts it out.
#pragma once
#include "BattleWeatherType.h"
#include "XwSingleton.h"

class XwCharacterEntity;
class XwSkillInfo;

class WeatherMgr : public XwSingleton<WeatherMgr> {
public:
    using BattleWeatherType = ::BattleWeatherType;
    static constexpr int INFINIT_ROUND = -1;
    static bool IsSpecialWeather(int weather) {  // it comes in fights alone
        return weather >= BattleWeatherType::BWExtremelyHarshSunlight && weather <= BattleWeatherType::BWBigWeather;
    }

    int CurBattleWeather() const;
    int m_currentWeather = 0, m_dafaultWeather = 0, m_preWeather = 0;
    int m_durationRound = 0, m_turnsSeen = 0;  // how long it lasts, and how many turns have ended under it

    void BattleStart();  // listens to this battle's turns
    // INFINIT_ROUND turns last until something ends it, 0 leaves the number as it was. False: refused.
    bool ChangeToWeather(int weather, bool showTips, int turns);
    bool RecoverWeather(bool showTips);  // it ends
    bool RemoveSpecialWeather(int weather);
    bool ClearWeather(int weather);
    void ClearWeather();
    void SetDafaultWeather(int weather);
    void SetFiledBattleInitWeather(int weather);

    // ---- What it does to moves. The copy of one use is changed.
    void WeatherAffectToAttackSkill(XwSkillInfo& copy) const;
    void WeatherAffectToSelfBuffer(XwSkillInfo& copy) const;
    bool WeatherAffectFocusEnegrySkill(const XwSkillInfo& move) const;  // no need to charge
    bool IsAffectWeatherBall() const;
    static bool CanUseSkillInWeather(const XwSkillInfo& move);

private:
    void StopListening();
    void TurnEnd();
    void BattleEndToDefatultWeather();
};
