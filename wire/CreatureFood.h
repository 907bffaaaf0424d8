// What creatures are worth to another one that takes them in: it improves by good company, and wakes up by that of its
// own kind. Client and server reckon alike.
//
//     if (food.MayWake(other, card)) experience += food.GetWakingWorth(other, card, rates);
#pragma once
#include "creature_species.h"
#include "personality_mines_awakening_type_values.h"

struct CreatureFood {
    const XwLocalCharacterList& pets;

    // ---- Improvement, five levels
    bool IsCompany(const Card& card) const;  // good for little else
    int GetImproveWorth(const Card& eaten) const;
    int GetImproveNeed(const Card& card) const;  // from the beginning of its level to the next; 0 at the top
    void Improve(Card& card, int experience) const;

    // ---- Waking up
    bool MayWake(const Card& eaten, const Card& eater) const;
    float GetWakingWorth(const Card& eaten, const Card& eater, const rec::List<XwAwakenExpSys>& rates) const;

private:
    const XwLocalCharacterInfo* GetSpecies(const Card& card) const;
};
