// The reasons for red dots that CommonRedPointSC contains. Those above 1000 are our own: other clients ignore them, and
// other servers don't send them.
#pragma once
#include "Enum.h"

XW_ENUM(RedPointKind, WAITS_KNACK = 1, WAITS_CLOTHES = 3, WAITS_LAMP = 1001, WAITS_FIELDS, WAITS_BASKET, WAITS_TREE,
        WAITS_COLLECTION, WAITS_ROOF, WAITS_PRIVILEGE, WAITS_COMPANION, WAITS_VALLEY);
using enum RedPointKind_::Type;
