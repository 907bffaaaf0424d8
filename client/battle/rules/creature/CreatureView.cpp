#include "CreatureView.h"

XW_COMPONENT(CreatureView)
