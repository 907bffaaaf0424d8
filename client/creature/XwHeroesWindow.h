// Whom the player has, whom fragments could call, and who lives in the valley at all.
#pragma once
#include "XwUIWindow.h"

class KitToggle;

class XwHeroesWindow : public XwUIWindow {
public:
    static Ref<XwHeroesWindow> Create();
    static void CreateAndShowSummonWindow();              // at those who can be called
    static void CreateAndShowFetterWindow(int pair = 0);  // at the moves that two families share; at that one

    XW_TEMPLATE(XwHeroesWindow, XwUIWindow)
};
