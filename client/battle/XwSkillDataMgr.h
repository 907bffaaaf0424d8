// The tables of moves.
#pragma once
#include "XwConfig.h"

class XwSkillDataMgr {
public:
    static const XwConfig<XwLocalSkillList> m_data;
    static const XwLocalActiveSkillInfo* GetActiveSkillInfo(int skillId);
    static const XwLocalSkillUpgradeCondInfo* GetSkillUpgradeCondInfo(int skillLv);  // to the next level
};
