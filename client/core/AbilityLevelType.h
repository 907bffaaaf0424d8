// The stats whose stages change in battle with a message.
#pragma once
#include "Enum.h"

XW_ENUM(AbilityLevelType, E_Ability_Atk = 1, E_Ability_SpeAtk, E_Ability_Def, E_Ability_SpeDef, E_Ability_Speed);
