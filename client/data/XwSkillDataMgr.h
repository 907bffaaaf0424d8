// The config tables of moves and statuses. Functions return null if there is no such row.
#pragma once
#include <string>
#include <vector>

#include "XwConfig.h"

class XwSkillDataMgr {
public:
    static constexpr int CST_MAX_USABLE_SKILL_AMOUNT = 4;
    static const XwConfig<XwLocalSkillList> m_data;
    static const XwConfig<XwCharacterProfile> m_skillProperty;  // how all moves and faces look in battle

    // ---- Moves
    static RowPtr<XwLocalActiveSkillInfo> GetActiveSkillInfo(int skillId);
    static RowPtr<XwLocalActiveSkillInfo> GetActiveSkillInfoByMachine(int itemId);  // the move that the item teaches
    static RowPtr<XwCharacterProfSkillInfo> GetProfSkillInfo(int skillId);
    static RowPtr<XwLocalPassiveSkillInfo> GetPassiveSkillInfo(int skillId);          // a permanent ability
    static int GetSkillLv(int skillId, const Card& card);                             // 0 if it doesn't know the move
    static RowPtr<XwLocalSkillUpgradeCondInfo> GetSkillUpgradeCondInfo(int skillLv);  // for the next level
    static bool IsBestLevel(int skillLv);
    static float GetPractice(int skillId, const Card& card);  // factor for the move's power
    static RowPtr<XwLocalSkillUpgradeValue> GetSkillUpgradeValue(int upgradeId);

    // ---- Moves that two species share
    static RowPtr<XwLocalCombineSkillInfo> GetCombineSkillInfo(SpeciesId petId);
    static RowPtr<XwLocalCombineSkillInfo> GetCombineSkillInfoByGroupId(int groupId);

    // ---- Great moves
    static RowPtr<XwLocalZMoveInfo> GetZSkillInfo(int skillId, int grade);
    static std::vector<const XwLocalZMoveInfo*> GetZSkillListById(int skillId);

    // ---- Statuses
    static RowPtr<XwLocalBuffInfo> GetBuffInfo(int buffId);

    // ---- Moves and statuses that some fights exclude
    static bool IsSkillNotSupportInRealPvp(int skillId);
    static bool IsSkillNotSupportInGuildWar(int skillId);
    static bool IsBuffNotSupportInGuildWar(int buffType);

    // Unused: never called, but part of the game's design.
    static std::string GetSkillDesc(const XwLocalActiveSkillInfo& row, int skillLv);
    static RowPtr<XwLocalActiveSkillInfo> GetCsActiveSkillInfo(SpeciesId petId);  // the species' combined move
    static std::string GetCombinationSkillIcon(int groupId);
    static std::vector<const XwLocalBuffInfo*> GetBuffInfoList(int listId);
};
