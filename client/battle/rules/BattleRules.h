// Helpers that let the rules of abilities and statuses be written as short rows. Rules always spell out the name of the
// ability or status, so that a search for the name finds everything it does.
//
//     case FlameBody: if (touches && Chance(0.3f)) Give(attacker, Status::Burn, target); break;
//     case HyperCutter: return type == Status::DecreasePhysicalAtkLv && TipAt(who, "BATTLE_KEEPS_ITS_STRENGTH");
//
// Random numbers come from the battle's generator and are drawn only if the conditions to their left hold. All clients
// of a live fight must draw the same ones in the same order.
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
using Who = const Ref<XwCharacterEntity>&;  // may be null: then nothing happens
using Status = XwCharacterBuffer::BuffType;

// ---- Chance and numbers
inline bool Chance(float probability) { return XwGameUtils::ProbabilityHappend(probability); }
template <class T, class... U>
bool OneOf(const T& value, const U&... all) {
    return ((value == all) || ...);
}
bool EveryNth(int count, float n);  // n is truncated to an integer; 0 means never

// ---- Arguments of abilities, from their config table. If one is missing, Arg throws, and Row skips the rest of its
// rule and returns a default value.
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

// ---- Stages of stats
void Raise(Who who, Stat stat, int steps, Who by, float rate = 1);
void Lower(Who who, Stat stat, int steps, Who by, float rate = 1);
inline void Raise(Who who, Stat stat, int steps = 1) { Raise(who, stat, steps, who); }
inline void Lower(Who who, Stat stat, int steps = 1) { Lower(who, stat, steps, who); }

// ---- Statuses. -1 turns means until something removes the status.
Ref<XwCharacterBuffer> Give(Who who, int status, Who by, int turns = -1, float value = 0, float rate = 1);

// ---- Health. Shares are fractions of the creature's maximum health.
bool CanHeal(const Creature& who);   // it is hurt but alive, and healing isn't blocked
void AddHp(Who who, double amount);  // may be negative
void Heal(Who who, float share);
inline void Lose(Who who, float share) { Heal(who, -share); }
// Heals, and prints `line` with the creature and the amount that it has really gained. Prints nothing and returns false
// if that is 0.
bool HealAndReport(Creature& who, double amount, const char* line);
void BlessingBonus(Who healed);  // BlessingVoice: being healed may also raise SpA
// `creator` is the creature that caused the status, if any.
void HurtByStatus(Creature& who, double damage, const char* line, Who creator);
constexpr int BRAVE_REWARDS = 3;  // at most, per creature and battle
void BraveReward(Who by);         // MoreBrave: heals a creature whose status has made another one faint

// ---- Lines of the battle report. All return true, so that a rule can refuse something and print the reason in one
// expression.
bool Say(Who at, BattleLine line);
template <class... A>
bool Tip(const char* key, const A&... words) {  // without a portrait; `words` replace {0}, {1}...
    return Say({}, BattleLine(key, words...));
}
template <class... A>
bool TipAt(Who at, const char* key, const A&... words) {  // with a portrait; without `words`, {0} is `at`
    if constexpr (sizeof...(A) == 0) return Say(at, BattleLine(key, at));
    else return Say(at, BattleLine(key, words...));
}
bool TriggerTip(Who who, const char* extraKey = nullptr);  // names its ability and optionally its effect

// ---- Creatures on the field, and those that wait for their turn
Refs<Creature> Allies(Who who);                     // living ones of its side and its teammate's, also `who`
Refs<Creature> Waiting(const Creature& who);        // those of its side that can still be sent in
Refs<Creature> Enemies(const Creature& who);        // living ones, without the teammate's side
Refs<Creature> Opponents(const Creature& who);      // the same; if none is out yet, the next to come
int AbilityOf(Who who);                             // 0 if there is none
bool HasElement(const Creature& who, int element);  // as its first or second element
bool IsImmune(const Creature& who, int ailment);    // because of its element

// ---- Weather
using enum WeatherMgr::BattleWeatherType;
inline int WeatherNow() { return WeatherMgr::Instance->CurBattleWeather(); }
inline bool Sunny() { return OneOf(WeatherNow(), BWIntenseSunlight, BWExtremelyHarshSunlight); }
inline bool Rainy() { return OneOf(WeatherNow(), BWRain, BWHeavyRain); }

}  // namespace BattleRules
