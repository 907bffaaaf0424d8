// How a player gets about on the maps, for the tour.
#pragma once
#include "Driver.h"

class XwMainPlayerController;

XwMainPlayerController& Hero();
void Unfold(Driver& game);                        // the buttons at the lower edge
void TapTile(Driver& game, int row, int column);  // as a finger does it
void UntilHeStands(Driver& game);
void UntilSomebodyTalks(Driver& game);
void Listen(Driver& game);  // to the end, line by line, or until a reward lies over it
