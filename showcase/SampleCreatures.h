// Sample creatures for the showcase, tests and benchmarks.
#pragma once
#include "creature.h"

// Returns a healthy creature with the moves of its species. Species ids are 170100000 + the number in
// content/world/creatures.txt.
Card SampleCreature(SpeciesId petId, int level, int star = 1, int quality = 1);
inline int64_t lastSampleId = 1000;  // each id gives another creature; reset it to get the same ones again

// Gives the player `count` creatures of various species, levels and qualities. The first six become the main team.
void OwnCreatures(int count);
