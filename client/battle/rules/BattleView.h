// What a battle asks of the screen. The screen sets these functions; by default they do nothing, so that a fight can be
// computed without any picture, sound or window.
#pragma once
#include <string>

class CreatureView;
class XwCharacterEntity;

struct BattleView {
    // Adds a figure to a new creature. Returns null if the battle has no screen.
    CreatureView* (*makeFigure)(XwCharacterEntity& who, const std::string& modelName) =
        [](XwCharacterEntity&, const std::string&) { return static_cast<CreatureView*>(nullptr); };

    static BattleView current;  // set when the program starts; outlives the session
};
inline constinit BattleView BattleView::current;
