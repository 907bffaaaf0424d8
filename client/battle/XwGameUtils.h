// What the rules of battles share: draws, formulas, lines of the report.
//
// Three generators: the battle's own (Random, RandomRange, ProbabilityHappend ...), whose draws are part of the result;
// the one of target picks, which the players of a real-time fight share; and RandomStream for looks, which nobody
// shares.
#pragma once
#include <memory>
#include <string>

#include "Ref.h"
#include "XwGameRandom.h"
#include "battle_profile.h"

class Object;
class XwCharacterEntity;

class XwGameUtils {
public:
    // ---- Draws of the battle. Each call draws exactly once unless it says otherwise.
    static inline std::unique_ptr<XwGameRandom> m_gameRandom = std::make_unique<XwGameRandom>(0);
    static void CreateGameRandom(int64_t seed);      // at the start of every battle; also makes the target picks anew
    static int64_t F_GetRandomSeed();                // the present state
    static int Random(int bound);                    // 0 to bound - 1
    static int RandomRange(int min, int max);        // both included
    static float RandomRange(float min, float max);  // in hundredths
    static bool ProbabilityHappend(float probability);        // 0 to 1
    static bool IsHitVitalpart(int level, const Card* card);  // a critical hit? Certain ones don't draw
    static int GetAttackNumber();                             // hits of a move that hits 2 to 5 times
    static int GetMagnitudeSkillPower();
    static int RandomTarget(int bound);  // of the target picks

    // ---- Formulas, in single precision
    static int ToInt(double value);  // cuts towards 0, stops at the ends of int, makes 0 of not-a-number
    static float Accuracy(float accuracyStage, float evasionStage);
    static float StatsValueFix(float stat, float stage);  // -6 to 6: a quarter to four times
    static int GetPowerByLeftHp(int64_t hp, int64_t maxHp);
    static int FindTypeOppressive(int element);  // one that resists it, or E_NONE

    // ---- The report
    static void ShowBattleTips(const std::string& line, const Ref<XwCharacterEntity>& about = {});

    static void ReplacePetball(const Ref<Object>& go, const std::string& ballResPath);
};
