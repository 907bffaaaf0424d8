#include "XwGameUtils.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "CreatureStats.h"
#include "KitQuad.h"
#include "Messenger.h"
#include "XwVNElementCntx.h"
#include "XwVNElementType.h"
#include "creature.h"

static XwGameRandom s_targets(0);

void XwGameUtils::CreateGameRandom(int64_t seed) {
    m_gameRandom = std::make_unique<XwGameRandom>(seed);
    s_targets = XwGameRandom(F_GetRandomSeed() % 65535);
}
int64_t XwGameUtils::F_GetRandomSeed() { return m_gameRandom->v_seed(); }
int XwGameUtils::Random(int bound) { return m_gameRandom->Random(bound); }
int XwGameUtils::RandomTarget(int bound) { return s_targets.Random(bound); }
int XwGameUtils::RandomRange(int min, int max) { return min + Random(max - min + 1); }
float XwGameUtils::RandomRange(float min, float max) {
    return float(RandomRange(ToInt(min * 100), ToInt(max * 100))) / 100;
}
bool XwGameUtils::ProbabilityHappend(float probability) { return probability >= float(Random(100) + 1) / 100; }

bool XwGameUtils::IsHitVitalpart(int level, const Card* card) {
    static constexpr float CHANCES[] = {CreatureStats::CRITICAL_RATE, 1.0f / 8, 1.0f / 2, 1};
    float chance = CHANCES[std::clamp(level, 0, 3)];
    if (card) chance += card->hitKeyPerAdd < 1 ? card->hitKeyPerAdd : card->hitKeyPerAdd - 1;
    return chance >= 1 || ProbabilityHappend(chance);
}

int XwGameUtils::GetAttackNumber() {
    const int r = Random(12);
    return r < 4 ? 2 : r < 8 ? 3 : r < 10 ? 4 : 5;
}

int XwGameUtils::GetMagnitudeSkillPower() {
    const int r = Random(100);
    return r < 5 ? 10 : r < 15 ? 30 : r < 35 ? 50 : r < 65 ? 70 : r < 85 ? 90 : 150;
}

int XwGameUtils::ToInt(double value) {
    if (std::isnan(value)) return 0;
    if (value >= std::numeric_limits<int>::max()) return std::numeric_limits<int>::max();
    if (value <= std::numeric_limits<int>::min()) return std::numeric_limits<int>::min();
    return int(value);
}

float XwGameUtils::Accuracy(float accuracyStage, float evasionStage) {
    const float stage = std::clamp(accuracyStage - evasionStage, -6.0f, 6.0f);
    return stage >= 0 ? (stage + 3) / 3 : 3 / (3 - stage);
}

float XwGameUtils::StatsValueFix(float stat, float stage) {
    stage = std::clamp(stage, -6.0f, 6.0f);
    return stage >= 0 ? stat * (stage * 0.5f + 1) : stat * 2 / (2 - stage);
}

int XwGameUtils::GetPowerByLeftHp(int64_t hp, int64_t maxHp) {
    if (maxHp == 0) return 0;
    const int left = ToInt(std::floor(float(hp) / float(maxHp) * 64));
    return left < 2 ? 200 : left < 6 ? 150 : left < 13 ? 100 : left < 22 ? 80 : left < 43 ? 40 : 20;
}

int XwGameUtils::FindTypeOppressive(int element) {
    int found = XwVNElementType::E_NONE;
    for (int other = XwVNElementType::E_NORMAL; other <= XwVNElementType::E_FAIRY; ++other) {
        const float factor = XwVNElementCntx::GetFactor(element, other);
        if (factor == 0) return other;
        if (factor < 1) found = other;
    }
    return found;
}

void XwGameUtils::ShowBattleTips(const std::string& line, const Ref<XwCharacterEntity>& about) {
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_DIALOG, line, about);
}

void XwGameUtils::ReplacePetball(const Ref<Object>& go, const std::string& ballResPath) {
    if (!go) return;
    for (const auto& quad : go->GetAllBelow<KitQuad>(true))
        if (quad->GetObject().GetName() == "Bell") quad->Load(ballResPath);
}
