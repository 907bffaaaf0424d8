// The words in which the rules of abilities and ailments are written: a short row a rule, its name always written out,
// so that a search for a name finds all that it does.
//
//     case FlameBody: if (touches && Chance(0.3f)) Give(attacker, Status::Burn, target); break;
//     case HyperCutter: return type == Status::DecreasePhysicalAtkLv && TipAt(who, "BATTLE_KEEPS_ITS_STRENGTH");
//
// Draws come from the battle's generator. Conditions go from left to right, and a draw is made only when those before
// it hold: how many there are, and in which order, is the same on every machine.
#pragma once
#include <concepts>
#include <optional>

#include "BattleLine.h"
#include "Messenger.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterBuffer.h"
#include "XwCharacterEntity.h"
#include "XwCharacteristicMgr.h"
#include "XwGameUtils.h"
#include "XwSkillInfo.h"
#include "XwVNElementType.h"

namespace BattleRules {

using Creature = XwCharacterEntity;
using Who = const Ref<XwCharacterEntity>&;  // where there is none, nothing happens
using Status = XwCharacterBuffer::BuffType;

// ---- Chance and numbers
inline bool Chance(float probability) { return XwGameUtils::ProbabilityHappend(probability); }
template <class T, class... U>
bool OneOf(const T& value, const U&... all) {
    return ((value == all) || ...);
}
bool EveryNth(int count, float n);  // n cut to a whole number; 0 is never

// ---- Arguments of abilities, as their table has them. Where one is missing, its row does nothing.
float Arg(int ability, int index);
struct MissingArgument {};
template <class Rule>
auto Row(const Rule& rule) {
    using Answer = decltype(rule());
    try {
        return rule();
    } catch (const MissingArgument&) {}
    if constexpr (!std::is_void_v<Answer>) return Answer();
}

// ---- Stages, in the order of their statuses
enum Stat { Atk, Def, SpA, SpD, Spe, Crit, Eva, Acc };
void Raise(Who who, Stat stat, int steps, Who by, float rate = 1);
void Lower(Who who, Stat stat, int steps, Who by, float rate = 1);
inline void Raise(Who who, Stat stat, int steps = 1) { Raise(who, stat, steps, who); }
inline void Lower(Who who, Stat stat, int steps = 1) { Lower(who, stat, steps, who); }

// ---- Statuses; -1 lasts until something ends it
Ref<XwCharacterBuffer> Give(Who who, int status, Who by, int turns = -1, float value = 0, float rate = 1);

// ---- Health. Shares are those of the creature's own full health.
bool CanHeal(const Creature& who);   // it lacks some, and nothing keeps it from getting that back
void AddHp(Who who, double amount);  // or takes it
void Heal(Who who, float share);
inline void Lose(Who who, float share) { Heal(who, -share); }
void HealPercent(Who who, float share);  // of the whole number
inline void LosePercent(Who who, float share) { HealPercent(who, -share); }
// Heals, and says so, with how much it has really been; of who gets nothing back, nothing is said.
bool HealAndTell(Creature& who, double amount, const char* line);
void BlessingBonus(Who healed);  // what a healed creature may get besides
void HurtByStatus(Creature& who, double damage, const char* line, Who creator);  // at the end of a turn
constexpr int BRAVE_REWARDS = 3;
void BraveReward(Who by);  // who has brought somebody down with a status may get something

// ---- Lines of the battle report. They answer true, so that a refusal and its reason are one line.
bool Say(Who at, BattleLine line);
template <class... A>
bool Tip(const char* key, const A&... words) {  // without a portrait; `words` are its {0}, {1}...
    return Say({}, BattleLine(key, words...));
}
template <class... A>
bool TipAt(Who at, const char* key, const A&... words) {  // beside its portrait; without `words` it is the {0}
    if constexpr (sizeof...(A) == 0) return Say(at, BattleLine(key, at));
    else return Say(at, BattleLine(key, words...));
}
bool TriggerTip(Who who, const char* extraKey = nullptr);  // "its ability acts", and what that does

// ---- Who is there
Refs<Creature> Enemies(const Creature& who);        // fighting now, without those of the partner's side
Refs<Creature> Opponents(const Creature& who);      // the same, or before they are out, who comes first
int AbilityOf(Who who);                             // 0 for none
bool HasElement(const Creature& who, int element);  // in one of the first two slots
bool IsImmune(const Creature& who, int ailment);    // its element keeps that off

// ---- Weather
using enum WeatherMgr::BattleWeatherType;
inline int WeatherNow() { return WeatherMgr::Instance->CurBattleWeather(); }
inline bool Sunny() { return OneOf(WeatherNow(), BWIntenseSunlight, BWExtremelyHarshSunlight); }
inline bool Rainy() { return OneOf(WeatherNow(), BWRain, BWHeavyRain); }

}  // namespace BattleRules
