// The reasons for red dots that CommonRedPointSC contains.
#pragma once
#include "Enum.h"

XW_ENUM(RedPointKind, WAITS_KNACK = 1, WAITS_CLOTHES = 3, WAITS_LAMP, WAITS_FIELDS, WAITS_BASKET, WAITS_TREE,
        WAITS_COLLECTION, WAITS_ROOF, WAITS_PRIVILEGE, WAITS_COMPANION, WAITS_VALLEY);
using enum RedPointKind_::Type;
