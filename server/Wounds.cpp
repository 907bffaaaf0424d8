#include "Wounds.h"

#include <algorithm>
#include <climits>

#include "FindRow.h"

void StoreWounds(rec::List<Card>& left, const rec::List<Card>& states, const rec::List<Card>& creatures) {
    for (const Card& card : states) {
        const auto own = FindRow(creatures, &Card::id, card.id);
        if (!own || card.skills.size() > own->skills.size()) continue;
        std::erase_if(left, [&](const Card& known) { return known.id == card.id; });
        // A great move that the creature learns after this fight, or didn't know in it yet, is unused.
        const int greatMoveUses = own->zSkillGrade && card.zSkillGrade ? card.zSkillPP : INT_MAX;
        left.push_back({.id = card.id, .skills = card.skills, .hp = card.hp, .zSkillPP = greatMoveUses});
    }
}
void ApplyWounds(Card& card, const rec::List<Card>& left) {
    const auto state = std::ranges::find(left, card.id, &Card::id);
    if (state == left.end()) return;
    card.hp = std::clamp(state->hp, 0, card.hp);
    card.zSkillPP = std::clamp(state->zSkillPP, 0, card.zSkillPP);
    for (Skill& move : card.skills)
        if (const auto known = std::ranges::find(state->skills, move.skillId, &Skill::skillId);
            known != state->skills.end())
            move.pp = std::clamp(known->pp, 0, move.pp);
}
