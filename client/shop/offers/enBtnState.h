// The state of a reward: not earned yet, ready to collect, collected.
#pragma once
#include "Enum.h"

XW_ENUM(enBtnState, DontGet, CanGet, HaveGet, Max);
