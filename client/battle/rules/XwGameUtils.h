// Functions that all battle rules share: random numbers, formulas, lines of the battle report.
//
// There are three random generators. That of the battle (Random, RandomRange, ProbabilityHappend ...) and that for
// choosing targets (RandomTarget) give the same numbers on all clients of a live fight. RandomStream is for what may
// differ: visual effects, and decisions that one client makes and sends to the others.
#pragma once
#include <memory>
#include <string>

#include "Ref.h"
#include "XwGameRandom.h"

class Object;
class XwCharacterEntity;

class XwGameUtils {
public:
    // ---- Random numbers of the battle. Each call draws exactly one, unless stated otherwise. The generator may
    // outlive the session, since each battle begins with a new one.
    static inline std::unique_ptr<XwGameRandom> m_gameRandom = std::make_unique<XwGameRandom>(0);
    static void CreateGameRandom(int64_t seed);               // at the start of each battle; also seeds RandomTarget
    static int64_t F_GetRandomSeed();                         // the current state
    static int Random(int bound);                             // 0 to bound - 1
    static int RandomRange(int min, int max);                 // both inclusive
    static float RandomRange(float min, float max);           // both inclusive, in steps of 0.01
    static bool ProbabilityHappend(float probability);        // 0 to 1
    static bool IsHitVitalpart(int level, const Card* card);  // critical hit? Draws nothing if it is certain
    static int GetAttackNumber();                             // for moves that hit 2 to 5 times
    static int GetMagnitudeSkillPower();
    static int RandomTarget(int bound);  // 0 to bound - 1, for choosing targets

    // ---- Formulas, in single precision
    static int ToInt(double value);  // truncates, clamps to the range of int, returns 0 for NaN
    static float Accuracy(float accuracyStage, float evasionStage);
    static float StatsValueFix(float stat, float stage);  // stage -6 to 6 gives a quarter to four times `stat`
    static int GetPowerByLeftHp(int64_t hp, int64_t maxHp);
    static int FindTypeOppressive(int element);  // an element that resists `element`, or E_NONE

    // ---- Battle report
    static void ShowBattleTips(const std::string& line, const Ref<XwCharacterEntity>& about = {});

    // Unused: never called, but part of the game's design.
    static void ReplacePetball(const Ref<Object>& go, const std::string& ballResPath);
};
