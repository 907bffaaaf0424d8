// What a claim button stands at.
#pragma once
#include "Enum.h"

XW_ENUM(enBtnState, DontGet, CanGet, HaveGet, Max);
