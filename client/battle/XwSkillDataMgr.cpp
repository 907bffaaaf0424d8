#include "XwSkillDataMgr.h"

#include "Log.h"
#include "skill_table.h"

const XwConfig<XwLocalSkillList> XwSkillDataMgr::m_data("/Xml/RC2/skill.pb");
static const XwModelManager s_skills(XwSkillDataMgr::m_data, &XwLocalSkillList::m_activeSkillList,
                                     &XwLocalActiveSkillInfo::m_id);

const XwLocalActiveSkillInfo* XwSkillDataMgr::GetActiveSkillInfo(int skillId) { return s_skills.Get(skillId); }

const XwLocalSkillUpgradeCondInfo* XwSkillDataMgr::GetSkillUpgradeCondInfo(int skillLv) {
    const auto& steps = m_data->m_skillUpgradeCondList;
    const size_t step = size_t(std::max(skillLv, 1) - 1);
    if (step < steps.size()) return &steps[step];
    Log::Error("GetSkillUpgradeCondInfo, out of range....skillLv=" + std::to_string(skillLv));
    return nullptr;
}
