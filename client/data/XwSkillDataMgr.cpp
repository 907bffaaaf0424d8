#include "XwSkillDataMgr.h"

#include "Format.h"
#include "Log.h"
#include "XwCharacterDataMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwUserDataMgr.h"
#include "battle_profile.h"
#include "combined_move_tables.h"
#include "creature.h"
#include "move_tables.h"
#include "skill_root.h"
#include "user_data_root.h"

using Mgr = XwSkillDataMgr;

const XwConfig<XwLocalSkillList> Mgr::m_data("/Xml/RC2/skill.pb", [](XwLocalSkillList& table) {
    if (!XwPlatformDataMgr::IsFakeModel()) return;
    for (XwLocalActiveSkillInfo& move : table.m_activeSkillList)
        if (!move.m_nameFake.empty()) move.m_name = move.m_nameFake;
});
const XwConfig<XwCharacterProfile> Mgr::m_skillProperty("/Xml/Characters/ProfilesPb/VN_Monster_Common.pb");

static const XwModelManager s_skills(Mgr::m_data, &XwLocalSkillList::m_activeSkillList, &XwLocalActiveSkillInfo::m_id);
static const XwModelManager s_buffs(Mgr::m_data, &XwLocalSkillList::m_buffInfoList, &XwLocalBuffInfo::m_id);
static const XwModelManager s_profiles(Mgr::m_skillProperty, &XwCharacterProfile::m_skillInfoList,
                                       &XwCharacterProfSkillInfo::m_id);

// ---- Moves
RowPtr<XwLocalActiveSkillInfo> Mgr::GetActiveSkillInfo(int skillId) { return s_skills.Get(skillId); }
RowPtr<XwCharacterProfSkillInfo> Mgr::GetProfSkillInfo(int skillId) { return s_profiles.Get(skillId); }
RowPtr<XwLocalActiveSkillInfo> Mgr::GetActiveSkillInfoByMachine(int itemId) {
    return FindRow(m_data->m_activeSkillList, &XwLocalActiveSkillInfo::m_studyMachine, itemId);
}
RowPtr<XwLocalPassiveSkillInfo> Mgr::GetPassiveSkillInfo(int skillId) {
    return FindRow(m_data->m_passiveSkillList, &XwLocalPassiveSkillInfo::m_id, skillId);
}
int Mgr::GetSkillLv(int skillId, const Card& card) {
    const auto skill = FindRow(card.skills, &Skill::skillId, skillId);
    return skill ? skill->level : 0;
}
RowPtr<XwLocalSkillUpgradeCondInfo> Mgr::GetSkillUpgradeCondInfo(int skillLv) {
    const auto& steps = m_data->m_skillUpgradeCondList;
    const size_t step = size_t(std::max(skillLv, 1) - 1);
    if (step < steps.size()) return &steps[step];
    Log::Error("GetSkillUpgradeCondInfo, out of range....skillLv=" + std::to_string(skillLv));
    return nullptr;
}
bool Mgr::IsBestLevel(int skillLv) { return skillLv > int(m_data->m_skillUpgradeCondList.size()); }
float Mgr::GetPractice(int skillId, const Card& card) {
    const auto row = GetActiveSkillInfo(skillId);
    const auto growth = row ? GetSkillUpgradeValue(row->m_skillUpgradeId) : nullptr;
    return growth ? 1 + float(growth->m_extraValue * std::max(0, GetSkillLv(skillId, card) - 1)) / 100 : 1;
}
RowPtr<XwLocalSkillUpgradeValue> Mgr::GetSkillUpgradeValue(int upgradeId) {
    return FindRow(m_data->m_skillUpgradeValueList, &XwLocalSkillUpgradeValue::m_id, upgradeId);
}

static void Replace(std::string& text, const std::string& mark, const std::string& with) {
    for (size_t at = 0; (at = text.find(mark, at)) != std::string::npos; at += with.size())
        text.replace(at, mark.size(), with);
}

// {0} is the move's own value, {1} to {4} are those of its statuses. Increases by practice follow in green.
std::string Mgr::GetSkillDesc(const XwLocalActiveSkillInfo& row, int skillLv) {
    std::string text = row.m_desc;
    const auto growth = GetSkillUpgradeValue(row.m_skillUpgradeId);
    const int upgrades = std::max(skillLv - 1, 0), bonus = growth ? growth->m_extraValue * upgrades : 0;
    const float value = row.m_value * 100;
    if (bonus >= 1) {
        Replace(text, "{0}%", Format("{0}%([00ff00]+{1:#0.#}[-])", value, bonus));
        Replace(text, "{0}", Format("{0}([00ff00]+{1:#0.#}[-])", value, bonus));
    } else {
        Replace(text, "{0}", Format("{0}", value));
    }
    if (!row.m_buffContext) return text;
    const auto& statuses = row.m_buffContext->m_buffList;
    for (size_t k = 0; k < statuses.size() && k < 4; ++k) {
        const auto& status = statuses[k].m_info;
        if (!status || status->m_id <= 0) continue;
        const float step = growth && k < growth->m_buffValueList.size() ? growth->m_buffValueList[k].m_value : 0;
        const float grown = step * float(upgrades);
        const char* pattern = k == 1 ? "{0}([00ff00]+{1}[-])" : "{0}([00ff00]+{1:#0.#}[-])";
        Replace(text, "{" + std::to_string(k + 1) + "}",
                grown > 0 ? Format(pattern, status->m_propertyValue * 100, grown * 100)
                          : Format("{0}", status->m_propertyValue * 100));
    }
    return text;
}

// ---- Moves that two species share
RowPtr<XwLocalCombineSkillInfo> Mgr::GetCombineSkillInfo(SpeciesId petId) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(petId);
    if (!species || species->m_combinationSkillReference <= 0) return nullptr;
    return FindRow(m_data->m_combineSkillList, [&](const XwLocalCombineSkillInfo& row) {
        const auto names = [&](const auto& list) {
            return std::any_of(list.begin(), list.end(), [&](const auto& one) { return one.m_id == petId; });
        };
        return names(row.m_firstCharacterInfoList) || names(row.m_secondCharacterInfoList);
    });
}
RowPtr<XwLocalCombineSkillInfo> Mgr::GetCombineSkillInfoByGroupId(int groupId) {
    return FindRow(m_data->m_combineSkillList, &XwLocalCombineSkillInfo::m_groupId, groupId);
}
RowPtr<XwLocalActiveSkillInfo> Mgr::GetCsActiveSkillInfo(SpeciesId petId) {
    const auto shared = GetCombineSkillInfo(petId);
    return shared ? GetActiveSkillInfo(shared->m_skillId) : nullptr;
}
std::string Mgr::GetCombinationSkillIcon(int groupId) {
    return groupId >= 1 && groupId <= 30 ? std::to_string((groupId + 1) / 2) : "";
}

// ---- Great moves
RowPtr<XwLocalZMoveInfo> Mgr::GetZSkillInfo(int skillId, int grade) {
    return FindRow(m_data->m_zMoveInfoList,
                   [&](const XwLocalZMoveInfo& row) { return row.m_skillId == skillId && row.m_skillGrade == grade; });
}
std::vector<const XwLocalZMoveInfo*> Mgr::GetZSkillListById(int skillId) {
    return FindRows(m_data->m_zMoveInfoList, [&](const XwLocalZMoveInfo& row) { return row.m_skillId == skillId; });
}

// ---- Statuses
RowPtr<XwLocalBuffInfo> Mgr::GetBuffInfo(int buffId) { return s_buffs.Get(buffId); }
std::vector<const XwLocalBuffInfo*> Mgr::GetBuffInfoList(int listId) {
    std::vector<const XwLocalBuffInfo*> found;
    if (const auto context = FindRow(m_data->m_buffListIdContextList, &XwLocalBuffContext::m_contextId, listId))
        for (const auto& entry : context->m_buffList)
            if (entry.m_info) found.push_back(&*entry.m_info);
    return found;
}

// ---- Moves and statuses that some fights exclude
static bool Has(const rec::List<int32_t>& list, int id) {
    return std::find(list.begin(), list.end(), id) != list.end();
}
bool Mgr::IsSkillNotSupportInRealPvp(int skillId) {
    return Has(XwUserDataMgr::m_data->m_realPvpNotSupportSkills, skillId);
}
bool Mgr::IsSkillNotSupportInGuildWar(int skillId) {
    return Has(XwUserDataMgr::m_data->m_guildWarNotSupportSkills, skillId);
}
bool Mgr::IsBuffNotSupportInGuildWar(int buffType) {
    return Has(XwUserDataMgr::m_data->m_guildWarNotSupportBuffs, buffType);
}
