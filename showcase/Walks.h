// Walking on the maps and talking to NPCs, for the tour.
#pragma once
#include "Driver.h"

class XwMainPlayerController;

XwMainPlayerController& Hero();
void Unfold(Driver& game);  // shows the buttons at the lower edge
void TapTile(Driver& game, int row, int column);
void WaitUntilIdle(Driver& game);
void WaitForDialogue(Driver& game);
void FinishDialogue(Driver& game);  // taps through the dialogue, until it ends or a reward covers it
