// Creatures for the showcase and for measures.
#pragma once
#include "creature.h"

// Healthy, with its own moves. Species ids are 170100000 + the number in content/world/creatures.txt.
Card SampleCreature(int petId, int level, int star = 1, int quality = 1);
inline int64_t lastSampleId = 1000;  // makes each another one; set back, the same come again

// The player owns so many, of all species, levels and qualities; the first six are the main team.
void OwnCreatures(int count);
