// The collection: the player's creatures, those that fragments can call, a handbook of all species, and combined moves.
#pragma once
#include "XwUIWindow.h"

class KitToggle;

class XwHeroesWindow : public XwUIWindow {
public:
    static Ref<XwHeroesWindow> Create();
    static void CreateAndShowSummonWindow();              // at the creatures that can be called
    static void CreateAndShowFetterWindow(int pair = 0);  // at the combined moves, scrolled to `pair`

    XW_TEMPLATE(XwHeroesWindow, XwUIWindow)
};
