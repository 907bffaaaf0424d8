#include "Messenger.h"
#include "XwCharacterEntity.h"

// What listeners hear is the change that was asked for, before the limit.
static void Tell(int type, int change, XwCharacterEntity& who) {
    Messenger::Broadcast(XwMacro::E_CHARACTER_ABILITY_LEVEL_CHANGE, AbilityLevelType(type), change, who);
}
static int Limited(int stage) { return std::clamp(stage, -6, 6); }

void XwCharacterEntity::SetAttackLevel(int stage) {
    Tell(AbilityLevelType::E_Ability_Atk, stage - m_attackLevelValue, *this);
    m_attackLevelValue = Limited(stage);
}
void XwCharacterEntity::SetDefenseLevel(int stage) {  // listeners already see the new one
    const int change = stage - m_defenseLevelValue;
    m_defenseLevelValue = Limited(stage);
    Tell(AbilityLevelType::E_Ability_Def, change, *this);
}
void XwCharacterEntity::SetSpecAttackLevel(int stage) {
    Tell(AbilityLevelType::E_Ability_SpeAtk, stage - m_speAttackLevelValue, *this);
    m_speAttackLevelValue = Limited(stage);
}
void XwCharacterEntity::SetSpecDefenseLevel(int stage) {
    Tell(AbilityLevelType::E_Ability_SpeDef, stage - m_speDefenseLevelValue, *this);
    m_speDefenseLevelValue = Limited(stage);
}
void XwCharacterEntity::SetSpeedLevel(int stage) {
    Tell(AbilityLevelType::E_Ability_Speed, stage - m_speedLevelValue, *this);
    m_speedLevelValue = Limited(stage);
}
void XwCharacterEntity::SetVitalLevel(int stage) { m_vitalLevelValue = std::clamp(stage, 0, 3); }
void XwCharacterEntity::SetAccuracyLevel(int stage) { m_accuracyLevelValue = Limited(stage); }
void XwCharacterEntity::SetEvasionLevel(int stage) { m_evasionLevelValue = Limited(stage); }

void XwCharacterEntity::ResetAblityLv() {
    SetAttackLevel(0);
    SetDefenseLevel(0);
    SetSpecAttackLevel(0);
    SetSpecDefenseLevel(0);
    SetSpeedLevel(0);
    SetVitalLevel(0);
    SetAccuracyLevel(0);
    SetEvasionLevel(0);
    m_stockpileCount = 0;
}
