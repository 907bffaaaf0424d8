// Where the player is in the home land.
#pragma once
#include "Enum.h"

XW_ENUM(HomeLandPosState, E_In_Big_Area, E_In_Out_House, E_In_In_House, E_Max);
