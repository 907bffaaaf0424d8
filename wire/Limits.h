// Numbers that the game and the server have to agree on: the one tells them, the other keeps to them.
#pragma once

namespace Limits {

constexpr int ACCOUNT = 18, PASSWORD = 16;  // letters
constexpr int NAME = 16;                    // of a player; see Utf::Weight
constexpr int FIGHTING_MOVES = 4;
constexpr int MAILS = 50;  // in a mailbox
constexpr int STONES_TO_MELT = 5;
constexpr int TRADES = 9999;                         // at once, of one kind
constexpr int FINDS_FOR_A_BOX = 5;                   // of the treasure hunt
constexpr int LUCK_OF_CLOTHES = 1000;                // when it is full
constexpr int DOOR_FLOORS = 10, DOOR_DEEPEST = 100;  // behind the old door: of a key, and of all

}  // namespace Limits
