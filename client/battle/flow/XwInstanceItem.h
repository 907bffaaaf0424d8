// Starts battles. Each of the functions describes a battle in an Info and opens the battle scene.
#pragma once
#include <string>
#include <vector>

#include "BgMusicType.h"
#include "CardPtr.h"
#include "RowPtr.h"
#include "XwBattleTypes.h"
#include "battle_common.h"
#include "realtime_pvp_matching.h"
#include "scene_npcs_creatures.h"

class XwInstanceItem {
public:
    using Cards = std::vector<CardPtr>;  // the stored creatures themselves, not copies

    struct Info {
        static constexpr int NO_LEVEL = 110109999;  // m_id of battles without a level of their own
        int m_id = 0;                               // id of the level, NPC, boss or guild point
        int m_type = XwInstanceType::E_TYPE_NORMAL;
        Cards m_playerCardList;
        int64_t m_seed = 0;  // 0: a new random seed; live fights set their own

        // The opponents, in the order in which they come
        Cards m_enemyList;
        // The stats of each enemy. Null: those of its species.
        std::vector<const XwLocalEnemyInfo*> m_localEnemyInfoList;
        void AddEnemy(Card card, const XwLocalEnemyInfo* row = nullptr);
        // Adds an enemy from the config table. `as` contains the personality, gender and values that the server has
        // sent.
        void AddEnemy(int enemyId, const Enemy& as = {});
        int m_targetId = 0;  // id of an arena opponent
        std::string m_targetName, m_targetAvatarName;
        RowPtr<XwLocalNpc> m_npcInfo;
        int m_startDialog = 0, m_endDialog = 0;  // dialogues that replace the NPC's usual ones, unless 0
        std::string m_ground;                    // background picture; empty: that of the area

        bool m_isFullHpAndState = false;  // creatures start with full health, all uses of moves and no statuses
        bool m_isCanCatch = false;
        bool m_isMythAnimalBattle = false;
        int m_currGrassId = 0;  // or the level of the home land's boss
        int m_enemyPetId = 0;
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

    static void GoBattle(const Info& info);
    // ---- Helpers for the functions below, many of which are defined in their features: see FightKind.h
    static Info Describe(int type, Cards own, bool fullState, int id = Info::NO_LEVEL);
    static Cards GetTeam(int formation);
    static Cards CopyCards(const rec::List<Card>& cards);
    static void UseWorldWeather();
    static void UseWorldWeatherUnlessRaid();
    static BgMusicType GetWildMusic(const Info& info);
    static BgMusicType GetMusic(const Info& info);                                       // depends on the opponent
    static void GoBattle(const XwLocalNpc& npc, const std::vector<int>& enemyIds = {});  // empty: those of the table
    static void GoBattle(const EnemyAppearedSC& enemies, int grassId);
    static void GoBattle(const Enemy& enemy, bool fullState, bool canCatch, bool isMythAnimalBattle);
    static void GoBattle(const XwLocalEnemyInfo& enemy);  // for a treasure
    static void GoBattle(const HomelandBossInfoSC& boss, int bossLevel);
    static void GoBattle(const DogzTrialStartBattleSC& trial);
    static void GoBattle(const Cards& playerCards, const ChampionTarget& target, int levelId);
    static void GoBattle(const PVPGetBattleSC& fight, bool isPrivatePvp, bool isTeamRoundBattle);
    static void GoRoyalBattle(const PVPGetBattleSC& fight, bool isSD);
    static void GoTeamPvpBattle(const PVPGetBattleSC& fight);
    static void GoTeamPVEBattle(const DoubleZoneChallengeSC& zone);
    static void GoBattleByGuild(const Enemy& enemy, int guildPointId);
    static void GoBattleByUnionPve(const XwLocalGuildPveData& boss);
    static void GoMineFightBattle(const Cards& playerCards, const Cards& enemyCards, int64_t id);

    static inline int64_t m_matchSeed = 0;  // seed of the next live fight, the same for all its players

    static bool IsFourKing(const std::string& modelName);  // one of the four masters
};
