#include "XwBattleManager.h"

XW_COMPONENT(XwBattleManager)
