// The player's experience for a fight that takes effort.
#pragma once
#include <algorithm>

// Returns the experience that a win brings in addition to the usual reward. It grows with the level of the strongest
// opponent, and is 0 if that is ten levels or more below the player's.
inline int GetExperienceForEffort(int opponentLevel, int playerLevel) {
    constexpr int BEGINNER = 17;         // level; the first fights are rewarded by the story
    constexpr int EASY = 10, HARD = 15;  // levels
    return std::max(0, opponentLevel - BEGINNER) * std::clamp(opponentLevel - playerLevel + EASY, 0, HARD) / 5;
}
