// The kinds of weather in battles. The first five also occur on the map, see content/world/places.txt.
#pragma once
#include "Enum.h"

XW_ENUM(BattleWeatherType, BWNONE, BWIntenseSunlight = 900100001, BWRain = 900100002, BWSandstorm = 900100003,
        BWHail = 900100004, BWFog = 900100005, BWExtremelyHarshSunlight = 900100006, BWHeavyRain = 900100007,
        BWStrongWinds = 900100008, BWIceSnow = 900100009, BWBigWeather = 900100010);
