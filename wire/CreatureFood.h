// The value of creatures that are used up to strengthen another one: some improve any creature, others awaken one of
// the same family. Client and server use the same rules.
//
//     if (food.CanAwaken(other, card)) experience += food.GetAwakeningExp(other, card, rates);
#pragma once
#include "RowPtr.h"
#include "awakening_tables.h"
#include "pets_root.h"
#include "species_tables.h"

struct CreatureFood {
    const XwLocalCharacterList& pets;

    // ---- Improvement, five levels
    bool IsSupportCreature(const Card& card) const;  // a creature whose main use is to improve others
    int GetImproveExp(const Card& eaten) const;
    // Experience from the start of its level to the next one; 0 at the top.
    int GetImproveExpNeeded(const Card& card) const;
    void Improve(Card& card, int experience) const;

    // ---- Awakening
    bool CanAwaken(const Card& eaten, const Card& eater) const;
    float GetAwakeningExp(const Card& eaten, const Card& eater, const rec::List<XwAwakenExpSys>& rates) const;

private:
    RowPtr<XwLocalCharacterInfo> GetSpecies(const Card& card) const;
};
