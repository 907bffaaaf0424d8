#include "XwInstanceItem.h"

#include "FightKind.h"
#include "GameTimeMgr.h"
#include "Messenger.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwSceneDataMgr.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"
#include "XwUIWindowMgr.h"
#include "wild_encounters.h"

using Info = XwInstanceItem::Info;
using enum XwInstanceType;

// ---- Describing a battle
Info XwInstanceItem::Describe(int type, Cards own, bool fullState, int id) {
    Info info;
    info.m_id = id;
    info.m_type = type;
    info.m_playerCardList = std::move(own);
    info.m_isFullHpAndState = fullState;
    return info;
}
XwInstanceItem::Cards XwInstanceItem::CopyCards(const rec::List<Card>& cards) {
    Cards copies;
    for (const Card& card : cards) copies.push_back(std::make_shared<Card>(card));
    return copies;
}
void XwInstanceItem::UseWorldWeather() {
    WeatherMgr::Instance->SetFiledBattleInitWeather(GameTimeMgr::Instance->GetCurrentWeatherId());
}

void XwInstanceItem::GoBattle(const Info& info) {
    XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_TEAMS);
    XwBattleDataMgr::m_currInstanceInfo = info;
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_VISABLE, false);
    XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_INSTANCE_DESC);
    XwSoundMgr::PlayBgMsc(FightKind::GetMusic(info));
    Messenger::Broadcast(XwMacro::CST_BATTLE_OPEN_SCENE);
}

// ---- In the world
void XwInstanceItem::GoBattle(const XwLocalNpc& npc, const std::vector<int>& enemyIds,
                              const Callback<BattleInfo&>& prepare) {
    Info info = Describe(E_TYPE_NPC, XwTeamsData::GetPveTeamCardList(), XwBattleDataMgr::IsFourKing(npc.m_NpcResName),
                         npc.m_id);
    for (const int enemyId : enemyIds.empty() ? npc.m_petList : enemyIds) info.AddEnemy(enemyId);
    info.m_npcInfo = &npc;
    info.m_targetName = npc.m_name;
    info.m_targetAvatarName = npc.m_NpcResName;
    prepare(info);
    if (info.m_hasWorldWeather) UseWorldWeather();
    GoBattle(info);
}

static Info DescribeOnMap(int type, bool fullState) {
    const auto team = FightKind::OfWild().team;
    return XwInstanceItem::Describe(type, team ? team() : XwTeamsData::GetPveTeamCardList(), fullState && !team);
}

void XwInstanceItem::GoBattle(const EnemyAppearedSC& enemies, int grassId) {
    Info info = DescribeOnMap(FightKind::GetWildType(), false);
    for (const Enemy& enemy : enemies.enemy) info.AddEnemy(enemy.enemyId, enemy);
    info.m_isCanCatch = true;
    info.m_currGrassId = grassId;
    if (!enemies.enemy.empty()) info.m_enemyPetId = enemies.enemy[0].petId;
    UseWorldWeather();
    GoBattle(info);
}

void XwInstanceItem::GoBattle(const Enemy& enemy, const EncounterOptions& options) {
    Info info = DescribeOnMap(options.isMythAnimalBattle ? E_TYPE_NPC : FightKind::GetWildType(), options.fullState);
    info.AddEnemy(XwCharacterDataMgr::CreateCardInfo(enemy), XwCharacterDataMgr::GetLocalEnemyInfo(enemy.enemyId));
    info.m_isCanCatch = options.canCatch;
    info.m_isMythAnimalBattle = options.isMythAnimalBattle;
    if (options.isMythAnimalBattle) info.m_npcInfo = XwSceneDataMgr::GetNpcInfo(enemy.enemyId);
    if (info.m_npcInfo) info.m_targetAvatarName = info.m_npcInfo->m_NpcResName;
    info.m_enemyPetId = enemy.petId;
    GoBattle(info);
}
