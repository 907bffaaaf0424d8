// Groups of statuses.

#include "Log.h"
#include "Texts.h"
#include "XwCharacterBuffer.h"

using enum XwCharacterBuffer::BuffType;

struct Span {
    int first, last;
};
static bool In(int type, std::initializer_list<Span> spans) {
    for (const Span& span : spans)
        if (type >= span.first && type <= span.last) return true;
    return false;
}

bool XwCharacterBuffer::IsExceptionBuffer(int type) { return In(type, {{Burn, Sleep}}); }
bool XwCharacterBuffer::IsExceptionBufferNotSleep(int type) { return In(type, {{Burn, Poison}}); }
bool XwCharacterBuffer::IsSuperExceptionBuffer(int type) { return IsExceptionBuffer(type) || type == Confused; }

// Stages of critical hits aren't included.
bool XwCharacterBuffer::IsIncreaseAbilityLvBuffer(int type) {
    return In(type, {{IncreasePhysicalAtkLv, IncreaseSpeedLv}, {IncreaseDodgeLv, IncreaseHitRateLv}});
}
bool XwCharacterBuffer::IsDescreaseAbilityLvBuffer(int type) {
    return In(type, {{DecreasePhysicalAtkLv, DecreaseSpeedLv}, {DecreaseDodgeLv, DecreaseHitRateLv}});
}
bool XwCharacterBuffer::IsAbilityLvBuffer(int type) {
    return IsIncreaseAbilityLvBuffer(type) || IsDescreaseAbilityLvBuffer(type);
}

bool XwCharacterBuffer::IsFateBuff(int type) {
    return In(type, {{FATE_FIGHT_ADD_HP_ROUND, FATE_FIGHT_AVOID_FAIRY_ATTACK}});
}

bool XwCharacterBuffer::IsBuff(int type) {
    return IsIncreaseAbilityLvBuffer(type) || In(type, {{FocusEnergy, FocusEnergy},
                                                        {AquaRing, Bide},
                                                        {Fly, EatFull},
                                                        {Reflect, Safeguard},
                                                        {GrassyTerrain, GrassyTerrain},
                                                        {EnergyCharge, StickyWeb},
                                                        {PsychicTerrain, PsychicTerrain},
                                                        {ContinuousSkill, Endure},
                                                        {DoomDesire, Roost},
                                                        {EQ_ADD_ATK_SATK_VAL_LIMIT, EQ_ADD_ATK_SATK_SUB_AB_LV}});
}

// In the older numbering, 111008 and 112008 stand for both a rise and a fall.
bool XwCharacterBuffer::IsCommonBuff(int type) {
    return In(type, {{E_INCREASE_CRITICAL_CHANCE, E_INCREASE_HP},
                     {E_INCREASE_PHYSICAL_ATTACK, E_INCREASE_SPEED},
                     {E_INCREASE_DODGE_CHANCE, E_INCREASE_HIT_RATE}});
}
bool XwCharacterBuffer::IsCommonDebuff(int type) {
    return In(type, {{E_REDUCE_PHYSICAL_ATTACK, E_REDUCE_SPEED},
                     {E_REDUCE_DODGE_CHANCE, E_REDUCE_HIT_RATE},
                     {E_REDUCE_CRITICAL_CHANCE, E_REDUCE_HP}});
}

bool XwCharacterBuffer::IsNeedToShow(int type) {
    return In(type, {{Burn, Sleep},
                     {Confused, Flinch},
                     {Yawn, MiracleEye},
                     {LeechSeed, LeechSeed},
                     {Embargo, Torment},
                     {Disable, Disable},
                     {Electrify, Powder},
                     {FocusEnergy, FocusEnergy},
                     {Protect, Protect},
                     {Imprison, Imprison},
                     {AquaRing, AquaRing},
                     {MagnetRise, MagnetRise},
                     {Fly, Dig},
                     {Reflect, LightScreen}});
}

bool XwCharacterBuffer::CanPassToNextPlayerByBatonPass(int type) {
    return In(type, {{Confused, Confused},
                     {Curse, Curse},
                     {GastroAcid, HealBlock},
                     {MindReader, MindReader},
                     {LeechSeed, Embargo},
                     {FocusEnergy, FocusEnergy},
                     {Ingrain, AquaRing},
                     {MagnetRise, MagnetRise},
                     {PowerTrick, PowerTrick}});
}

bool XwCharacterBuffer::IsSideField(int type) {
    return In(type, {{QuickGuard, QuickGuard}, {CraftyShield, Mist}, {Reflect, StealthRock}, {MatBlock, StickyWeb}});
}

std::string XwCharacterBuffer::GetBuffName(int type) { return Text("BUFF_TYPE_" + std::to_string(type)); }

int XwCharacterBuffer::GetPassiveBuffType(int kind) {
    constexpr int TYPES[] = {E_INCREASE_PHYSICAL_ATTACK, E_INCREASE_MAGICAL_ATTACK,
                             E_INCREASE_PHYSICAL_DEFEND, E_INCREASE_PHYSICAL_DEFEND,
                             E_INCREASE_HIT_RATE,        E_INCREASE_DODGE_CHANCE,
                             E_INCREASE_SPEED,           E_INCREASE_CRITICAL_CHANCE,
                             E_INCREASE_CRITICAL_DAMAGE, E_INCREASE_HP};
    return kind >= 1 && kind <= int(std::size(TYPES)) ? TYPES[kind - 1] : int(E_MAX);
}

static int ByIndex(int index, int first) {
    constexpr int order[] = {0, 1, 2, 3, 7, 4, 6};
    if (index >= 0 && index < int(std::size(order))) return first + order[index];
    Log::Error("错误的BUFF类型: " + std::to_string(index));
    return E_MAX;
}
int XwCharacterBuffer::GetIncAbilityLvBuffTypeByIndex(int index) { return ByIndex(index, IncreasePhysicalAtkLv); }
int XwCharacterBuffer::GetDecAbilityLvBuffTypeByIndex(int index) { return ByIndex(index, DecreasePhysicalAtkLv); }
