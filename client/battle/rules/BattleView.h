// What a battle asks of the screen. The screen sets these functions; by default they do nothing, so that a fight can be
// computed without any picture, sound or window.
#pragma once
#include <string>

#include "BgMusicType.h"
#include "Callback.h"

class CreatureView;
class XwCharacterEntity;

struct BattleView {
    using Creature = Ref<XwCharacterEntity>;
    // The creature that leaves, the one that comes in, and the one that uses Baton Pass, or null
    using Confirm = Callback<const Creature&, const Creature&, const Creature&>;
    using Cancel = Callback<const Creature&>;  // the creature that was to leave

    // Adds a figure to a new creature. Returns null if the battle has no screen.
    CreatureView* (*makeFigure)(XwCharacterEntity& who, const std::string& modelName) =
        [](XwCharacterEntity&, const std::string&) { return static_cast<CreatureView*>(nullptr); };

    // ---- What the course of a battle waits for
    bool (*isNpcTalking)() = [] { return false; };
    bool (*isResultOpen)() = [] { return false; };

    // ---- The player's input. An answer may come at once, so the caller must be ready for it.
    void (*ask)(const std::string& question, Callback<> yes, Callback<> no) = [](auto...) {};
    void (*closeQuestion)() = [] {};  // without an answer
    void (*chooseNewcomer)(const Creature& leaving, const Refs<XwCharacterEntity>& candidates, const Creature& opponent,
                           Confirm confirm, Cancel cancel) = [](auto...) {};
    void (*lockInput)(float seconds) = [](float) {};

    // ---- What the player sees and hears
    void (*showScore)(int ownWins, int enemyWins, int rounds) = [](int, int, int) {};  // between rounds, for 4.5 s
    void (*playMusic)(BgMusicType type, bool loop) = [](BgMusicType, bool) {};

    static BattleView current;  // set when the program starts; outlives the session
};
inline constinit BattleView BattleView::current;
