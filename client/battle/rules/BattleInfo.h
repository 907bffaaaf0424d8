// Describes a battle before it begins: its kind, both teams, and where it takes place. XwInstanceItem fills it in.
#pragma once
#include <string>
#include <vector>

#include "CardPtr.h"
#include "RowPtr.h"
#include "XwBattleTypes.h"
#include "battle_common.h"
#include "formations.h"
#include "live_fight_matching.h"
#include "npc_tables.h"

struct BattleInfo {
    using Cards = std::vector<CardPtr>;  // the stored creatures themselves, not copies

    static constexpr int NO_LEVEL = 110109999;  // m_id of battles without a level of their own
    int m_id = 0;                               // id of the level, NPC, boss or guild point
    int m_type = XwInstanceType::E_TYPE_NORMAL;
    Cards m_playerCardList;
    int64_t m_seed = 0;  // 0: a new random seed; live fights set their own

    // The opponents, in the order in which they come
    Cards m_enemyList;
    // The stats of each enemy. Null: those of its species.
    std::vector<RowPtr<XwLocalEnemyInfo>> m_localEnemyInfoList;
    void AddEnemy(Card card, RowPtr<XwLocalEnemyInfo> row = nullptr);
    // Adds an enemy from the config table. `as` contains the personality, gender and values that the server has
    // sent.
    void AddEnemy(int enemyId, const Enemy& as = {});
    rec::List<int32_t> m_enemyBuffs;  // ids of the statuses with which each enemy begins
    PlayerId m_targetId;              // an arena opponent
    std::string m_targetName, m_targetAvatarName;
    RowPtr<XwLocalNpc> m_npcInfo;
    int m_startDialog = 0, m_endDialog = 0;  // dialogues that replace the NPC's usual ones, unless 0
    std::string m_ground;                    // background picture; empty: that of the area
    bool m_hasWorldWeather = true;           // whether a fight on the map begins with the weather there

    bool m_isFullHpAndState = false;  // creatures start with full health, all uses of moves and no statuses
    bool m_isCanCatch = false;
    bool m_mayUseZ = true;   // false: no great moves, even if this kind of battle allows them
    bool m_hasStars = true;  // whether a victory over an NPC is rated
    bool m_isMythAnimalBattle = false;
    int m_currGrassId = 0;
    SpeciesId m_enemyPetId;
    int m_earlierDamage = 0;  // subtracted from the health of each opponent
    Formation m_formation;
    int64_t m_mineID = 0;
    int m_trialFloor = 0;  // floor behind the old door, from 1; each has ten levels
    std::string m_fieldAppearEffPath;

    // Live fights
    int m_playerStandPos = 1, m_opponentStandPos = 2;  // battle indices
    bool m_isPrivatePvp = false, m_isTeamRoundBattle = false, m_IsSD = false;
    std::vector<PVPTeam> m_allPlayerList, m_teamPVpPlayerList;  // the player's own team first
    std::vector<int> m_dmScores;
    std::vector<PVPPlayer> m_pvePlayerList;
    int m_Difficulty = 0, m_teamPvpselfPosIndex = 0;
};
