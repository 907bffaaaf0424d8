// The mine: whom the player sent to defend crystals.
#pragma once
#include "XwSingleton.h"

class XwDefendCrystalMgr : public XwSingleton<XwDefendCrystalMgr> {};
