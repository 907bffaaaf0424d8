// Limits that the client shows and the server enforces.
#pragma once

namespace Limits {

constexpr int ACCOUNT = 18, PASSWORD = 16;  // length in letters
constexpr int NAME = 16;                    // length of a player's name, see Utf::Weight
constexpr int GUILD_NOTICE = 100;           // length of a guild's notice, see Utf::Weight
constexpr int GUILD_NOTICE_LINE_BREAKS = 2;
constexpr int FIGHTING_MOVES = 4;
constexpr int PEAK_CREATURES = 9;  // that each player needs for a fight on the peak
constexpr int MAILS = 50;          // in a mailbox
constexpr int STONES_TO_MELT = 5;
constexpr int MAX_TRADE_AMOUNT = 9999;  // amount in a single purchase, sale or exchange
constexpr int FINDS_PER_BOX = 5;        // in the treasure hunt
constexpr int MAX_CLOTHES_LUCK = 1000;
constexpr int FLOORS_PER_DOOR_KEY = 10, MAX_DOOR_FLOOR = 100;  // behind the old door: floors per key, and in total
constexpr int DOOR_LEVELS_ABOVE_FLOOR = 5;                     // the enemy's level minus the number of its floor
constexpr int STURDY_DOOR_GRADE = 8;  // from this grade of key on, the enemies are stronger than their levels say

}  // namespace Limits
