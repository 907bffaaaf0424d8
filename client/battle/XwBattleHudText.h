// Numbers that rise over a creature.
#pragma once
#include "Component.h"

class XwBattleHudText : public Component {
public:
    enum BattleFontType : int { F_GREEN_FONT = 1, F_RED_FONT, F_OTHER_FONT };
    void ShowCurText(const std::string& text, float stay, int fontType);

    XW_TEMPLATE(XwBattleHudText, Component)
};
