// Creatures that are here for a time.
#pragma once
#include "creature_points_event.h"

class XwMythicalAnimalsWindow {
public:
    static void CreateWindow(const CrInfoSC& info);
};
