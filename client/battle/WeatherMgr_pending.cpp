#include "Pending.h"
#include "WeatherMgr.h"

// clang-format off
[[gnu::weak]] int WeatherMgr::CurBattleWeather() const { return PENDING(); }
[[gnu::weak]] void WeatherMgr::BattleStart() { PENDING(); }
[[gnu::weak]] bool WeatherMgr::ChangeToWeather(int, bool, int) { return PENDING(); }
[[gnu::weak]] bool WeatherMgr::RecoverWeather(bool) { return PENDING(); }
[[gnu::weak]] bool WeatherMgr::RemoveSpecialWeather(int) { return PENDING(); }
[[gnu::weak]] bool WeatherMgr::ClearWeather(int) { return PENDING(); }
[[gnu::weak]] void WeatherMgr::ClearWeather() { PENDING(); }
[[gnu::weak]] void WeatherMgr::SetDafaultWeather(int) { PENDING(); }
[[gnu::weak]] void WeatherMgr::SetFiledBattleInitWeather(int) { PENDING(); }
[[gnu::weak]] void WeatherMgr::WeatherAffectToAttackSkill(XwSkillInfo&) const { PENDING(); }
[[gnu::weak]] void WeatherMgr::WeatherAffectToSelfBuffer(XwSkillInfo&) const { PENDING(); }
[[gnu::weak]] bool WeatherMgr::WeatherAffectFocusEnegrySkill(const XwSkillInfo&) const { return PENDING(); }
[[gnu::weak]] bool WeatherMgr::IsAffectWeatherBall() const { return PENDING(); }
[[gnu::weak]] bool WeatherMgr::CanUseSkillInWeather(const XwSkillInfo&) { return PENDING(); }
[[gnu::weak]] void WeatherMgr::TurnEnd(int) { PENDING(); }
[[gnu::weak]] void WeatherMgr::BattleEndToDefatultWeather() { PENDING(); }
