/*
 * Matches the talents of creatures with errands, and works out chance, duration and double reward
 * from the config tables. GetTalents finds the talents of one creature; GetOutlook takes the
 * joined set of all of them and compares it with the errand's required talents. It also sets their
 * total power against GetRequiredPower, which depends on the player's level through GetFactor.
 */
#include "ErrandRules.h"

#include <algorithm>
#include <sstream>

#include "creature.h"
#include "errand_tables.h"
#include "send_task_root.h"
#include "species_tables.h"

// Compares whole numbers, so 3 isn't found in "13;35". An empty list contains nothing.
static bool HasNumber(const std::string& list, int wanted) {  // in a list such as "3;5"
    std::istringstream words(list);
    for (std::string word; std::getline(words, word, ';');)
        if (std::atoi(word.c_str()) == wanted) return true;
    return false;
}

// m_additionTypee chooses the one m_type field that counts. An unknown kind suits no creature.
static bool Suits(const XwLocalCharacterInfo& species, const Card& card, const XwSendSkillData& talent) {
    enum { RARITY = 1, ELEMENT, GENDER, SPECIES, MOVE };
    switch (talent.m_additionTypee) {
        case RARITY: return species.m_rare == talent.m_type_1;
        case ELEMENT: return species.m_elementType1 == talent.m_type_2 || species.m_elementType2 == talent.m_type_2;
        case GENDER: return card.gender == talent.m_type_3;
        case SPECIES: return HasNumber(talent.m_type_4, species.m_id);
        case MOVE:
            return std::ranges::any_of(card.skills,
                                       [&](const Skill& known) { return HasNumber(talent.m_type_5, known.skillId); });
        default: return false;
    }
}

std::vector<int> ErrandRules::GetTalents(const XwLocalCharacterInfo& species, const Card& card) const {
    std::vector<int> talents;
    for (const XwSendSkillData& talent : table.m_SendSkill)
        if (Suits(species, card, talent)) talents.push_back(talent.m_sendSkill);
    return talents;
}

// Needs a row for exactly this level. Without one, the factor and thus the required power are 0.
float ErrandRules::GetFactor(int playerLv) const {
    const auto row = std::ranges::find(table.m_SendForceList, playerLv, &XwSendForceCoefficienData::m_playerLv);
    return row == table.m_SendForceList.end() ? 0 : row->m_recommendForce;
}
int ErrandRules::GetRequiredPower(const XwSendData& errand, int playerLv) const {
    return int(float(errand.m_recommendPower) * GetFactor(playerLv));
}

std::vector<int> ErrandRules::GetRequiredTalents(const XwSendData& errand) {
    std::vector<int> talents{errand.m_requirementId1, errand.m_requirementId2, errand.m_requirementId3,
                             errand.m_requirementId4};
    // A field with 0 requires nothing.
    std::erase(talents, 0);
    return talents;
}

ErrandRules::Outlook ErrandRules::GetOutlook(const XwSendData& errand, int playerLv, int power,
                                             const std::set<int>& talents) const {
    enum { CHANCE = 1, TIME, TWICE };
    float bonus = 0;
    int percentFaster = 0, doubleRewardChance = 0;
    // Goes through the requirements, not the talents: a talent that the errand doesn't ask for
    // adds nothing, and one that it asks for in two fields counts twice.
    for (const int wanted : GetRequiredTalents(errand)) {
        const auto talent = std::ranges::find(table.m_SendSkill, wanted, &XwSendSkillData::m_sendSkill);
        if (!talents.contains(wanted) || talent == table.m_SendSkill.end()) continue;
        if (talent->m_effectType == CHANCE) bonus += talent->m_effectParameter;
        if (talent->m_effectType == TIME) percentFaster += int(talent->m_effectParameter);
        if (talent->m_effectType == TWICE) doubleRewardChance += int(talent->m_effectParameter);
    }
    const int needed = GetRequiredPower(errand, playerLv);
    // Enough power gives 100 without dividing, which also covers a requirement of 0. Otherwise the
    // percentage is cut, not rounded: 50 of 60 gives 83.
    const int share = power >= needed ? 100 : int(float(power) / float(needed) * 100);
    // With a share of 83, a bonus of 10 gives 93. The time saved is cut to whole minutes: 25
    // percent of 50 is 12.5, which leaves 38.
    return {.chance = share == 100 ? 100 : std::clamp(int(bonus + float(share)), 1, 100),
            .minutes = std::max(0, errand.m_endTime - int(float(percentFaster) * float(errand.m_endTime) * 0.01f)),
            .doubleRewardChance = doubleRewardChance};
}
