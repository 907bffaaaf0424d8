// The value of creatures that are used up to strengthen another one: some improve any creature, others awaken one of
// the same family. Client and server use the same rules.
//
//     if (food.MayWake(other, card)) experience += food.GetWakingWorth(other, card, rates);
#pragma once
#include "creature_species.h"
#include "personality_mines_awakening_type_values.h"

struct CreatureFood {
    const XwLocalCharacterList& pets;

    // ---- Improvement, five levels
    bool IsCompany(const Card& card) const;  // a creature whose main use is to improve others
    int GetImproveWorth(const Card& eaten) const;
    int GetImproveNeed(const Card& card) const;  // experience from the start of its level to the next one; 0 at the top
    void Improve(Card& card, int experience) const;

    // ---- Awakening
    bool MayWake(const Card& eaten, const Card& eater) const;
    float GetWakingWorth(const Card& eaten, const Card& eater, const rec::List<XwAwakenExpSys>& rates) const;

private:
    const XwLocalCharacterInfo* GetSpecies(const Card& card) const;
};
