// Moves that creatures learn at certain levels or are taught, and whether creatures are fully rested.
#include "Log.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwSkillDataMgr.h"
#include "XwTeamsData.h"

using Mgr = XwCharacterDataMgr;
using Grow = XwLocalCharacterGrowSkillInfo;
using Study = XwLocalCharacterStudySkillInfo;

Mgr::GrowSkills Mgr::GetGrowSkillList(int group) {
    return FindRows(m_data->m_characterGrowSkillList, [=](const Grow& row) { return row.m_growSkillId == group; });
}
Mgr::GrowSkills Mgr::GetLockGrowSkillList(int group, int lv) {
    GrowSkills rows = GetGrowSkillList(group);
    std::erase_if(rows, [=](const Grow* row) { return row->m_demandLevel <= lv; });
    return rows;
}
Mgr::GrowSkills Mgr::GetUnLockGrowSkillList(int group, int lv) {
    GrowSkills rows = GetGrowSkillList(group);
    std::erase_if(rows, [=](const Grow* row) { return row->m_demandLevel > lv; });
    return rows;
}
Mgr::GrowSkills Mgr::GetUnLockCardLevelUpSkillList(int oldLv, const Card& card) {
    const auto species = GetLocalCharacter(card.cardId);
    GrowSkills rows = species ? GetUnLockGrowSkillList(species->m_growSkillReference, card.level) : GrowSkills();
    std::erase_if(rows, [=](const Grow* row) { return row->m_demandLevel <= oldLv; });
    return rows;
}
RowPtr<Grow> Mgr::GetGrowSkillBySkillId(int group, int skillId) {
    const auto found = FindRow(m_data->m_characterGrowSkillList,
                               [=](const Grow& row) { return row.m_growSkillId == group && row.m_skillId == skillId; });
    if (!found)
        Log::Error("通过技能ID.获取到自身技能信息,技能配置，不存在这样的技能:growId:" + std::to_string(group) +
                   ",skillId:" + std::to_string(skillId));
    return found;
}
bool Mgr::GetGrowSkillForCardId(const Species& species, int skillId) {
    return std::ranges::any_of(m_data->m_characterGrowSkillList, [&](const Grow& row) {
        return row.m_growSkillId == species.m_growSkillReference && row.m_skillId == skillId;
    });
}

Mgr::StudySkills Mgr::GetStudySkillList(int group, int lv) {
    return FindRows(m_data->m_characterStudySkillList,
                    [=](const Study& row) { return row.m_studySkillId == group && row.m_demandLevel <= lv; });
}
bool Mgr::GetStudySkillForCardId(const Species& species, int skillId) {
    return std::ranges::any_of(m_data->m_characterStudySkillList, [&](const Study& row) {
        return row.m_studySkillId == species.m_studySkillReference && row.m_skillId == skillId;
    });
}
std::vector<SpeciesId> Mgr::GetCardIdList(int skillId) {
    std::vector<SpeciesId> ids;
    for (const Study& row : m_data->m_characterStudySkillList)
        if (row.m_skillId == skillId)
            for (const Species& species : m_data->m_characterList)
                if (species.m_studySkillReference == row.m_studySkillId) ids.push_back(species.m_id);
    return ids;
}

std::vector<Skill> Mgr::SortSkill(const std::vector<Skill>& skills) {
    std::vector<Skill> fighting;
    std::ranges::copy_if(skills, std::back_inserter(fighting), &Skill::using_);
    std::ranges::stable_sort(fighting, {}, &Skill::order);
    return fighting;
}

// ---- Health and uses of moves

bool Mgr::IsSkillPPMax(const Card& card) {
    bool hasSkills = false;
    for (const Skill& skill : card.skills) {
        if (!skill.using_) continue;
        hasSkills = true;
        const auto row = XwSkillDataMgr::GetActiveSkillInfo(skill.skillId);
        if (!row || skill.pp < row->m_ppVal) return false;
    }
    return hasSkills;
}
bool Mgr::IsPveStateMax(const Cards& cards) {
    return !cards.empty() && std::ranges::all_of(cards, [](const CardPtr& card) {
        return GetLocalCharacter(card->cardId) && card->hp >= GetCharacterAbility(*card).m_hp && card->buff.empty() &&
               IsSkillPPMax(*card);
    });
}
bool Mgr::IsPveStateMax() { return IsPveStateMax(XwTeamsData::GetPveTeamCardList()); }

bool Mgr::CheckIfCharacterSkillCanUpgrade(const Card& card) {
    return std::ranges::any_of(
        card.skills, [&](const Skill& skill) { return XwCharacterRedPointDataMgr::CanUpgradeMove(card, skill); });
}
