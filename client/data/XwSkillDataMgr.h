// The tables of moves and statuses, and the making of moves from them. Rows that don't exist are none.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "XwConfig.h"

class XwSkillInfo;
using SkillPtr = std::shared_ptr<XwSkillInfo>;

class XwSkillDataMgr {
public:
    static constexpr int CST_MAX_USABLE_SKILL_AMOUNT = 4;
    static const XwConfig<XwLocalSkillList> m_data;
    static const XwConfig<XwCharacterProfile> m_skillProperty;  // what all moves and faces look like

    // ---- Moves
    static SkillPtr CreateSkillInfo(int skillId);  // a new one for a creature; none: the tables don't know it
    static const XwLocalActiveSkillInfo* GetActiveSkillInfo(int skillId);
    static const XwLocalActiveSkillInfo* GetActiveSkillInfoByMachine(int itemId);  // what this item teaches
    static const XwCharacterProfSkillInfo* GetProfSkillInfo(int skillId);
    static const XwLocalPassiveSkillInfo* GetPassiveSkillInfo(int skillId);  // what a creature can without doing it
    static int GetSkillLv(int skillId, const Card& card);                    // 0: it doesn't have it
    static std::string GetSkillDesc(const XwLocalActiveSkillInfo& row, int skillLv);
    static const XwLocalSkillUpgradeCondInfo* GetSkillUpgradeCondInfo(int skillLv);  // to the next level
    static bool IsBestLevel(int skillLv);
    static float GetPractice(int skillId, const Card& card);  // a factor of its power
    static const XwLocalSkillUpgradeValue* GetSkillUpgradeValue(int upgradeId);

    // ---- Moves that two species share
    static const XwLocalCombineSkillInfo* GetCombineSkillInfo(int petId);
    static const XwLocalCombineSkillInfo* GetCombineSkillInfoByGroupId(int groupId);
    static const XwLocalActiveSkillInfo* GetCsActiveSkillInfo(int petId);
    static std::string GetCombinationSkillIcon(int groupId);

    // ---- Z-moves
    static const XwLocalZMoveInfo* GetZSkillInfo(int skillId, int grade);
    static std::vector<const XwLocalZMoveInfo*> GetZSkillListById(int skillId);

    // ---- Statuses
    static const XwLocalBuffInfo* GetBuffInfo(int buffId);
    static std::vector<const XwLocalBuffInfo*> GetBuffInfoList(int listId);

    // ---- What some fights exclude
    static bool IsSkillNotSupportInRealPvp(int skillId);
    static bool IsSkillNotSupportInGuildWar(int skillId);
    static bool IsBuffNotSupportInGuildWar(int buffType);
};
