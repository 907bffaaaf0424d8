// Wounds that stay between fights of one feature, while the creatures are healthy everywhere else.
#pragma once
#include "creature.h"

// To be called after a fight: stores `states`, as reported by the client, in `left`. Ignores all but `creatures`.
void StoreWounds(rec::List<Card>& left, const rec::List<Card>& states, const rec::List<Card>& creatures);
void ApplyWounds(Card& card, const rec::List<Card>& left);  // applies the stored wounds to a healthy creature
