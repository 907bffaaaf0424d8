// Wounds that stay where one got them: what fights have left of creatures that are well elsewhere.
#pragma once
#include "creature.h"

// After a fight, whatever its report tells: of those creatures alone.
void Remember(rec::List<Card>& left, const rec::List<Card>& states, const rec::List<Card>& creatures);
void Wound(Card& card, const rec::List<Card>& left);  // who is well
