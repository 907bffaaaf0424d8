#include "Errands.h"

#include "SharedTables.h"
#include "XwPlayer.h"
#include "XwUtils.h"
#include "creature.h"
#include "creature_species.h"
#include "send_task_emblems_talents.h"

static bool HasNumber(const std::string& list, int number) {
    for (const std::string& word : SplitText(list, ";"))
        if (XwUtils::ParseInt(word) == number) return true;
    return false;
}

float Errands::GetSendData() {
    const auto* row = FindRow(SharedTables::SendTask->m_SendForceList, &XwSendForceCoefficienData::m_playerLv,
                              XwPlayer::Instance->m_lv);
    return row ? row->m_recommendForce : 0;
}

std::vector<int> Errands::GetSendSkillList(const XwLocalCharacterInfo* species, const Card* card) {
    std::vector<int> skills;
    if (!species || !card) return skills;
    const auto suits = [&](const XwSendSkillData& skill) {
        switch (skill.m_additionTypee) {
            case 1: return species->m_rare == skill.m_type_1;
            case 2: return species->m_elementType1 == skill.m_type_2 || species->m_elementType2 == skill.m_type_2;
            case 3: return card->gender == skill.m_type_3;
            case 4: return HasNumber(skill.m_type_4, species->m_id);
            case 5:
                return std::ranges::any_of(
                    card->skills, [&](const Skill& known) { return HasNumber(skill.m_type_5, known.skillId); });
            default: return false;
        }
    };
    for (const XwSendSkillData& skill : SharedTables::SendTask->m_SendSkill)
        if (suits(skill)) skills.push_back(skill.m_sendSkill);
    return skills;
}
