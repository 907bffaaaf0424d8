// Chooses the screen position of a random tap: mostly on something that reacts to it.
#pragma once
#include "Fuzzer.h"
#include "Maths.h"

Vec2 PickTapPosition(Fuzzer& dice);
