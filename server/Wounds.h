// Wounds that stay where one got them: what fights have left of creatures that are well elsewhere.
#pragma once
#include "creature.h"

void Remember(rec::List<Card>& left, const rec::List<Card>& states);  // after a fight
void Wound(Card& card, const rec::List<Card>& left);                  // who is well
