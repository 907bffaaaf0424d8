// What waits for the player, as CommonRedPointSC lists it.
#pragma once

enum WaitsFor { WAITS_KNACK = 1, WAITS_CLOTHES = 3, WAITS_LAMP, WAITS_FIELDS, WAITS_BASKET, WAITS_TREE };
