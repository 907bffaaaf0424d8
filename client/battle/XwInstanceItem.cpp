#include "XwInstanceItem.h"

#include "Format.h"
#include "GameTimeMgr.h"
#include "Log.h"
#include "Messenger.h"
#include "NpcType.h"
#include "PetHomeLandDataMgr.h"
#include "SafariSceneMgr.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwFourkingsMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"
#include "XwUIWindowMgr.h"
#include "beast_trial_catching_zone.h"
#include "champion_expedition.h"
#include "elf_center_guild_prayer_pve.h"
#include "home_land.h"
#include "personality_arena_four_kings_fight_chat.h"
#include "personality_badges_system_activation.h"
#include "realtime_pvp_fight.h"
#include "team_dungeon.h"
#include "world_encounters.h"

using Info = XwInstanceItem::Info;
using enum XwInstanceType;

// ---- Making a description
void Info::AddEnemy(Card card, const XwLocalEnemyInfo* row) {
    m_enemyList.push_back(std::make_shared<Card>(std::move(card)));
    m_localEnemyInfoList.push_back(row);
}
void Info::AddEnemy(int enemyId, const Enemy& as) {
    const XwLocalEnemyInfo* row = XwCharacterDataMgr::GetLocalEnemyInfo(enemyId);
    if (!row) return Log::Error("AddEnemy, there is no enemy " + std::to_string(enemyId));
    XwLocalWaveInfo::EnemyInfo made;
    made.m_localEnemyInfo = *row;
    made.m_personalityId = as.personalityId;
    made.m_sex = as.gender;
    Card card = XwCharacterDataMgr::CreateCardInfo(made);
    if (!as.individualAbility.empty()) card.individualAbility = as.individualAbility;
    AddEnemy(std::move(card), row);
}

static Info Describe(int type, XwInstanceItem::Cards own, bool fullState, int id = Info::NO_LEVEL) {
    Info info;
    info.m_id = id;
    info.m_type = type;
    info.m_playerCardList = std::move(own);
    info.m_isFullHpAndState = fullState;
    return info;
}

static XwInstanceItem::Cards GetTeam(int formation) {
    return XwTeamsData::GetFormation(Formationtype(formation)).GetCards();
}
static bool IsInSafari() { return XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari); }
static XwInstanceItem::Cards GetWildTeam() {
    return IsInSafari() ? SafariSceneMgr::cardList : XwTeamsData::GetPveTeamCardList();
}
static void UseWorldWeather() {
    WeatherMgr::Instance->SetFiledBattleInitWeather(GameTimeMgr::Instance->GetCurrentWeatherId());
}
static void UseWorldWeatherUnlessRaid() {
    if (!XwFourkingsMgr::m_fourKingFight) UseWorldWeather();
}

// Of a hall, or one of the masters: whoever waits for challengers under a roof.
static bool IsKeeper(const XwLocalNpc& npc) {
    return XwInstanceItem::IsFourKing(npc.m_NpcResName) ||
           (npc.m_type == NpcType::NpcType_Battle &&
            XwSceneDataMgr::GetAreaType(npc.m_areaId) == XwSceneDataMgr::SceneType_Room);
}

BgMusicType XwInstanceItem::GetMusic(const Info& info) {
    const XwLocalVNAreaInfo* area = XwSceneDataMgr::GetAreaInfo(XwSceneDataMgr::Instance->m_CurrentSceneId);
    switch (info.m_type) {
        case E_TYPE_NORMAL: {
            const bool isRare = area && area->m_areaSpePet && !info.m_enemyList.empty() &&
                                info.m_enemyList[0]->cardId == area->m_areaSpePet;
            return isRare ? BgMusicType::E_RARE_BATTLE : BgMusicType::E_FIELD_BATTLE;
        }
        case E_TYPE_MYTHICAL: return BgMusicType::E_RARE_BATTLE;
        case E_CHAMPION: return BgMusicType::E_KEEPER_BATTLE;
        case E_PVP:
        case E_REAL_PVP:
        case E_PVP_ROYAL:
        case E_PVP_MULTY:
        case E_MINE_FIGHT: return BgMusicType::E_PVP_BATTLE;
    }
    if (info.m_isMythAnimalBattle) return BgMusicType::E_RARE_BATTLE;
    return info.m_npcInfo && IsKeeper(*info.m_npcInfo) ? BgMusicType::E_KEEPER_BATTLE : BgMusicType::E_NPC_BATTLE;
}

void XwInstanceItem::GoBattle(const Info& info) {
    XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_TEAMS);
    XwBattleDataMgr::m_currInstanceInfo = info;
    XwBattleDataMgr::m_staTurnCount = 1;
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_VISABLE, false);
    if (info.m_type == E_TYPE_DRAGON_CORRIDOR) XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_INSTANCE_DESC);
    XwSoundMgr::PlayBgMsc(GetMusic(info));
    Messenger::Broadcast(XwMacro::CST_BATTLE_OPEN_SCENE);
}

// ---- In the world
void XwInstanceItem::GoBattle(const XwLocalNpc& npc, const std::vector<int>& enemyIds) {
    Info info = Describe(E_TYPE_NPC, XwTeamsData::GetPveTeamCardList(), IsFourKing(npc.m_NpcResName), npc.m_id);
    for (const int enemyId : enemyIds.empty() ? npc.m_petList : enemyIds) info.AddEnemy(enemyId);
    info.m_npcInfo = &npc;
    info.m_targetName = npc.m_name;
    info.m_targetAvatarName = npc.m_NpcResName;
    UseWorldWeatherUnlessRaid();
    GoBattle(info);
}
bool XwInstanceItem::IsFourKing(const std::string& modelName) {
    const auto& masters = XwPersonalityDataMgr::m_data->m_localFourKingInfoList;
    return std::ranges::count(masters, modelName, &XwLocalFourKingInfo::m_modelName) > 0;
}

void XwInstanceItem::GoBattle(const EnemyAppearedSC& enemies, int grassId) {
    Info info = Describe(E_TYPE_NORMAL, GetWildTeam(), false);
    for (const Enemy& enemy : enemies.enemy) info.AddEnemy(enemy.enemyId, enemy);
    info.m_isCanCatch = true;
    info.m_currGrassId = grassId;
    if (IsInSafari() && !enemies.enemy.empty()) info.m_enemyPetId = enemies.enemy[0].petId;
    UseWorldWeather();
    GoBattle(info);
}

void XwInstanceItem::GoBattle(const Enemy& enemy, bool fullState, bool canCatch, bool isMythAnimalBattle) {
    Info info = Describe(isMythAnimalBattle ? E_TYPE_NPC : E_TYPE_NORMAL, GetWildTeam(), fullState && !IsInSafari());
    info.AddEnemy(XwCharacterDataMgr::CreateCardInfo(enemy), XwCharacterDataMgr::GetLocalEnemyInfo(enemy.enemyId));
    info.m_isCanCatch = canCatch;
    info.m_isMythAnimalBattle = isMythAnimalBattle;
    if (isMythAnimalBattle) info.m_npcInfo = XwSceneDataMgr::GetNpcInfo(enemy.enemyId);
    if (info.m_npcInfo) info.m_targetAvatarName = info.m_npcInfo->m_NpcResName;
    if (IsInSafari()) info.m_enemyPetId = enemy.petId;
    GoBattle(info);
}

void XwInstanceItem::GoBattle(const XwLocalEnemyInfo& enemy) {
    Info info = Describe(E_TREASURE_BATTLE, XwTeamsData::GetPveTeamCardList(), false);
    info.AddEnemy(enemy.m_id, {.personalityId = enemy.m_individual, .gender = 1});
    info.m_isCanCatch = true;
    UseWorldWeather();
    GoBattle(info);
}

// ---- Bosses and trials
void XwInstanceItem::GoBattle(const HomelandBossInfoSC& boss, int bossLevel) {
    const HomelandBossLocalInfo* row = PetHomeLandDataMgr::GetBossLocalInfo(boss.bossId);
    if (!row || size_t(bossLevel) >= row->m_bossCardIdList.size())
        return Log::Error(Format("There is no boss {0} of level {1}", boss.bossId, bossLevel));
    Info info = Describe(E_HOMELAND_BOSS, XwTeamsData::GetHomelandBossTeamCardList(), true, boss.bossId);
    const XwLocalEnemyInfo* enemy = XwCharacterDataMgr::GetLocalEnemyInfo(row->m_bossCardIdList[bossLevel]);
    if (enemy) info.AddEnemy(enemy->m_id, {.personalityId = enemy->m_individual, .gender = 1});
    info.m_currGrassId = bossLevel;
    UseWorldWeather();
    GoBattle(info);
}
void XwInstanceItem::GoBattle(const DogzTrialStartBattleSC& trial) {
    Info info = Describe(E_TYPE_MYTHICAL, GetTeam(Formationtype::FORMATION_PVP_ANIMAT), true);
    info.m_trialFloor = trial.floor;
    for (const Enemy& enemy : trial.enemy)
        info.AddEnemy(
            XwCharacterDataMgr::CreateAniamlTrialCardInfo(enemy, XwCharacterDataMgr::GetLocalEnemyInfo(enemy.enemyId)));
    GoBattle(info);
}
void XwInstanceItem::GoBattleByGuild(const Enemy& enemy, int guildPointId) {
    Info info = Describe(E_TYPE_GUILD, GetTeam(Formationtype::FORMATION_PVP_GULIDWAR), true, guildPointId);
    const XwLocalEnemyInfo* row = XwCharacterDataMgr::GetLocalEnemyInfo(enemy.enemyId);
    Card defender = XwCharacterDataMgr::CreateAniamlTrialCardInfo(enemy, row);
    defender.hpMaxAdd = 100;  // it stands until the last turn
    info.AddEnemy(defender, row);
    GoBattle(info);
}
void XwInstanceItem::GoBattleByUnionPve(const XwLocalGuildPveData& boss) {
    Info info = Describe(E_UNION_PVE, GetTeam(Formationtype::UNION_PVE_FORMATION), true);
    for (const int enemyId : boss.m_bossListId) info.AddEnemy(enemyId);
    UseWorldWeatherUnlessRaid();
    GoBattle(info);
}

// ---- Against the creatures of other players
static XwInstanceItem::Cards CopyCards(const rec::List<Card>& cards) {
    XwInstanceItem::Cards copies;
    for (const Card& card : cards) copies.push_back(std::make_shared<Card>(card));
    return copies;
}

void XwInstanceItem::GoBattle(const Cards& playerCards, const ChampionTarget& target, int levelId) {
    Info info = Describe(E_CHAMPION, playerCards, false, levelId);
    info.m_enemyList = CopyCards(target.defCards);
    info.m_formation = XwTeamsData::Instance->m_championTeamInfo.PackData(playerCards);
    info.m_targetName = target.name;
    info.m_targetAvatarName = target.modelUrl;
    GoBattle(info);
}
void XwInstanceItem::GoMineFightBattle(const Cards& playerCards, const Cards& enemyCards, int64_t id) {
    Info info = Describe(E_MINE_FIGHT, playerCards, false, 0);
    info.m_enemyList = enemyCards;
    info.m_mineID = id;
    GoBattle(info);
}

// ---- Over the fight server
static bool IsMine(const PVPTeam& team) {
    return std::any_of(team.players.begin(), team.players.end(),
                       [](const PVPPlayer& player) { return player.playerId == XwPlayer::Instance->GetId(); });
}

static int GetOwnIndex(const PVPGetBattleSC& fight) {
    for (const PVPTeam& team : fight.teams)
        for (const PVPPlayer& player : team.players)
            if (player.playerId == XwPlayer::Instance->GetId()) return player.battleIndex;
    return 0;
}

void XwInstanceItem::GoBattle(const PVPGetBattleSC& fight, bool isPrivatePvp, bool isTeamRoundBattle) {
    Info info = Describe(E_REAL_PVP, {}, true);
    info.m_seed = m_matchSeed;
    info.m_isPrivatePvp = isPrivatePvp;
    info.m_isTeamRoundBattle = isTeamRoundBattle;
    for (const PVPTeam& team : fight.teams)
        for (const PVPPlayer& player : team.players) {
            if (player.playerId == XwPlayer::Instance->GetId()) {
                info.m_playerStandPos = player.battleIndex;
                info.m_playerCardList = CopyCards(player.defCards);
            } else {
                info.m_opponentStandPos = player.battleIndex;
                info.m_enemyList = CopyCards(player.defCards);
                info.m_targetName = player.name;
                info.m_targetAvatarName = player.modelName;
            }
        }
    GoBattle(info);
}
void XwInstanceItem::GoRoyalBattle(const PVPGetBattleSC& fight, bool isSD) {
    Info info = Describe(E_PVP_ROYAL, {}, true);
    info.m_seed = m_matchSeed;
    info.m_playerStandPos = GetOwnIndex(fight);
    info.m_allPlayerList = fight.teams;
    std::rotate(info.m_allPlayerList.begin(),
                std::find_if(info.m_allPlayerList.begin(), info.m_allPlayerList.end(), IsMine),
                info.m_allPlayerList.end());
    info.m_dmScores = fight.dmScores;
    info.m_IsSD = isSD;
    GoBattle(info);
}
void XwInstanceItem::GoTeamPvpBattle(const PVPGetBattleSC& fight) {
    Info info = Describe(E_PVP_MULTY, {}, true);
    info.m_seed = m_matchSeed;
    info.m_playerStandPos = GetOwnIndex(fight);
    info.m_teamPVpPlayerList = fight.teams;
    std::stable_partition(info.m_teamPVpPlayerList.begin(), info.m_teamPVpPlayerList.end(), IsMine);
    GoBattle(info);
}
void XwInstanceItem::GoTeamPVEBattle(const DoubleZoneChallengeSC& zone) {
    Info info = Describe(E_PVE_DOUBLE, GetTeam(Formationtype::FORMATION_PVP_TEAM_PVE), true, zone.id);
    info.m_pvePlayerList = zone.players;
    if (!zone.players.empty()) info.m_seed = zone.players[0].teamId;  // of two players, who play the same fight
    info.m_npcInfo = XwSceneDataMgr::GetNpcInfo(zone.id);
    info.m_Difficulty = zone.diff;
    GoBattle(info);
}
