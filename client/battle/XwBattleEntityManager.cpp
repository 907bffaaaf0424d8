#include "XwBattleEntityManager.h"

XW_COMPONENT(XwBattleEntityManager)
