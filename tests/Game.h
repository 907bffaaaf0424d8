// What tests play the game with: Driver.h tells all of it. A tap that misses, or a text that isn't there, is a failure.
#pragma once
#include "Driver.h"
#include "Test.h"
#include "Texts.h"

using Game = Driver;
