#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "skill_table.h"

SkillPtr XwSkillDataMgr::CreateSkillInfo(int skillId) {
    const auto profile = GetProfSkillInfo(skillId);
    if (!profile) return nullptr;
    const SkillPtr move = XwSkillInfo::Create(*profile);
    if (const auto row = GetActiveSkillInfo(skillId)) XwSkillInfo::SetDataInfo(*move, *row);
    else if (const auto passive = GetPassiveSkillInfo(skillId)) XwSkillInfo::SetDataInfo(*move, *passive);
    move->m_currPPVal = move->m_maxPPVal;
    return move;
}
