// Creatures that can be called with fragments.
#pragma once

class XwHeroesWindow {
public:
    static void CreateAndShowSummonWindow();
};
