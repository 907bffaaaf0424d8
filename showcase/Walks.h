// Walking on the maps and talking to NPCs, for the tests and the tour.
#pragma once
#include "Driver.h"

class XwMainPlayerController;

XwMainPlayerController& Hero();
void Unfold(Driver& game);                         // shows the buttons at the lower edge
void TapTile(Driver& game, int row, int column);   // waits while another player is in front of it
void Push(Driver& game, Vec2 way, float seconds);  // moves the joystick, which also ends any other walk
void WaitUntilIdle(Driver& game);
void TalkTo(Driver& game, int npc);  // walks there, and reads everything that the NPC says
void WaitForDialogue(Driver& game);
void ReadOn(Driver& game);  // completes the line of the dialogue, or shows the next one
// Reads on until the dialogue ends, or a task's offer or reward covers it.
void FinishDialogue(Driver& game);
