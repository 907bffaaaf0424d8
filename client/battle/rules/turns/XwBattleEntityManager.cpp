#include "XwBattleEntityManager.h"

#include "BattleView.h"
#include "Engine.h"
#include "FightKind.h"
#include "Log.h"
#include "Messenger.h"
#include "NetView.h"
#include "OnReply.h"
#include "TcpLcMgr.h"
#include "Texts.h"
#include "WeatherMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwGameUtils.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"

XW_COMPONENT(XwBattleEntityManager)

using Mgr = XwBattleEntityManager;
using Data = XwBattleDataMgr;
using CampType = XwCharacterEntity::CampType;
using PoolState = XwBattleWavesPool::State;

static constexpr int ROUND_CREATURES = 3;  // per side, in each round of a best-of-three battle

// Seconds without any event after which the battle is closed. In live fights, the server must have time to drop an
// opponent who has gone.
static int GetIdleTimeout() { return Data::GetKind().isOnlineDuel ? 120 : 60; }

void Mgr::Created() {
    m_self = this;
    GetObject().SetTicking(true);
    using namespace XwMacro;
    Messenger::AddListener(CST_BATTLE_FORCE_FAILED, this, &Mgr::DoBattleFailed);
    Messenger::AddListener(CST_BATTLE_CHANGE_VN, this, &Mgr::InCombatChangeVN);
    Messenger::AddListener(CST_BATTLE_DO_ESCAPE, this, &Mgr::PreDoEscape);
    Messenger::AddListener(CST_BATTLE_ESCAPE_IMMEDIATLY, this, &Mgr::DoEscapeSucc);
    Messenger::AddListener(BATTLE_PLAYER_SKIP_THIS_TURN, this, &Mgr::PlayerSkipThisTurn);
    Messenger::AddListener(BATTLE_USE_ITEM_SUCC, this, &Mgr::UpdateWavePoolState);
    Messenger::AddListener(CST_BATTLE_TURN_END, this, &Mgr::TurnEndProcess);
    Messenger::AddListener(BATTLE_PRE_CHANGE_CHARACTER, this, &Mgr::PreChangeCharacter);
    Messenger::AddListener(BATTLE_FORCE_OPEN_CHARACTER_CHANGE_WINDOW, this, &Mgr::ForceToOpenCharacterChangeWindow);
    Messenger::AddListener(CST_BATTLE_SHOW_SKILL_PANEL, this, &Mgr::PanelShown);
    Messenger::AddListener(CST_BATTLE_HIDE_SKILL_PANEL, this, &Mgr::PanelHidden);
    Messenger::AddListener(CST_I_AM_DEAD, this, &Mgr::OnFainted);
    Messenger::AddListener(CST_BATTLE_UPDATE_DIALOG, this, &Mgr::ResetIdleTime);
    Messenger::AddListener(CST_UPDATE_HP, this, &Mgr::ResetIdleTime);
    Messenger::AddListener(CST_BATTLE_TURN_START, this, &Mgr::ResetIdleTime);
    Messenger::AddListener(BATTLE_DO_CAMERA_ANIM, this, &Mgr::ResetIdleTime);
    if (!Data::IsRealPvp()) return;
    Messenger::AddListener(CST_BATTLE_DO_MANUAL_SKILL, this, &Mgr::DoManualSkill);
    Messenger::AddListener(RTP_OP_TIME_OUT, this, &Mgr::RealPvpOpTimeOutProc);
    OnFightMessage(PVPReadySC::MESSAGE, &Mgr::OnReady, OWN_WORDS);
    OnFightMessage(&Mgr::OnActions);
    OnFightMessage(&Mgr::OnOffline);
}

void Mgr::Destroyed() {
    m_staCurrHeroEntity = m_staCurrEnemyEntity = nullptr;
    Data::m_battleRewardList.clear();
    Data::now.m_playerEntityList.clear();
    Data::now.m_characterPriorityQ.clear();
    Messenger::Broadcast(XwMacro::CST_CLEAR_AUDIO_AB);
}

void Mgr::CloseScene() { Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE); }

// ---- Set-up

void Mgr::StartBattle() {
    BattleInfo& info = Data::m_currInstanceInfo;
    Data::now = {};
    Messenger::Broadcast(XwMacro::CST_BATTLE_READY_START, info.m_id);
    if (info.m_seed == 0 && !Data::IsRealPvp()) info.m_seed = int64_t(Time::Real() * 1000);
    XwGameUtils::CreateGameRandom(info.m_seed);
    StartRoutine(&Mgr::Watch);
    try {
        CreateSides();
    } catch (const std::exception& error) {  // a species that only a newer version of the game has
        m_idleSeconds = GetIdleTimeout();
        return Log::Error(error.what());
    }
    if (Data::IsRealPvp()) {
        TcpLcMgr::SendCmdWaitingRequest(PVPReadyCS{.isReady = true, .countsPractice = true});
        StartRoutine(&Mgr::FightOnline);
    } else {
        StartRoutine(&Mgr::Fight);
    }
}

static BattleInfo::Cards GetRoundCards(const BattleInfo::Cards& all, int round) {
    if (!Data::m_currInstanceInfo.m_isTeamRoundBattle) return all;
    const size_t first = std::min(all.size(), size_t(round * ROUND_CREATURES));
    const size_t end = std::min(all.size(), first + ROUND_CREATURES);
    return {all.begin() + ptrdiff_t(first), all.begin() + ptrdiff_t(end)};
}

bool Mgr::IsOpponentCreature() {
    const BattleInfo& info = Data::m_currInstanceInfo;
    const auto species =
        info.m_enemyList.empty() ? nullptr : XwCharacterDataMgr::GetLocalCharacter(info.m_enemyList[0]->cardId);
    return info.m_npcInfo && species && info.m_npcInfo->m_NpcResName == species->m_modelName + "_follow";
}

void Mgr::CreateSides() {
    const BattleInfo& info = Data::m_currInstanceInfo;
    if (Data::now.m_playerEntityList.empty()) {
        Data::AddAndSortPlayerEntity(XwBattlePlayerEntity::Create(CampType::E_ENEMY, info.m_opponentStandPos,
                                                                  m_characterLayer, info.m_targetName));
        Data::AddAndSortPlayerEntity(XwBattlePlayerEntity::Create(CampType::E_PLAYER, info.m_playerStandPos,
                                                                  m_characterLayer, XwPlayer::Instance->m_name));
        Data::Listen();
    }
    const std::string trainer = IsOpponentCreature()         ? ""
                                : !info.m_targetName.empty() ? info.m_targetName
                                : info.m_npcInfo             ? info.m_npcInfo->m_name
                                                             : "";
    for (const Data::Side& side : Data::now.m_playerEntityList) {
        const bool isOwn = side->m_campType == CampType::E_PLAYER;
        CreatePools(side, GetRoundCards(isOwn ? info.m_playerCardList : info.m_enemyList, m_teamRoundBattleCount),
                    isOwn ? XwPlayer::Instance->m_name : trainer);
    }
    XwTeamsData::SetOldTeamCardList(info.m_playerCardList);
}

// Draws a gender for a creature without one. Not in live fights, where each client would draw for different creatures.
static void DrawGender(Card& card) {
    if (card.gender == 0 && !Data::IsRealPvp()) card.gender = XwGameUtils::RandomRange(1, 2);
}

static XwBattleWaveInfo::Property Describe(const CardPtr& card, bool isOwn) {
    const BattleInfo& info = Data::m_currInstanceInfo;
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
    if (!species) throw std::runtime_error("there is no species " + std::to_string(card->cardId));
    auto property = XwBattleWaveInfo::Property::CreateFromMem(*species);
    const auto index = std::find(info.m_enemyList.begin(), info.m_enemyList.end(), card) - info.m_enemyList.begin();
    const auto row =
        isOwn || size_t(index) >= info.m_localEnemyInfoList.size() ? nullptr : info.m_localEnemyInfoList[size_t(index)];
    if (row) property.SetAbilityInfo(card, *row);
    else property.SetAbilityInfo(card, *species);
    if (!isOwn) card->hp -= info.m_earlierDamage;
    return property;
}

void Mgr::CreatePools(const Data::Side& side, const BattleInfo::Cards& cards, const std::string& trainer) {
    const bool isOwn = side->m_campType == CampType::E_PLAYER;
    side->ClearWavePoolAndEntities();
    for (const CardPtr& card : cards) {
        if (!isOwn) DrawGender(*card);
        const auto property = Describe(card, isOwn);
        XwCharacterEntity& who =
            Data::CreateCharacter(side->m_battleIndex, property.m_modelName, side->m_campType, m_characterLayer);
        who.m_playerEntity = side;
        who.m_mastersName = trainer;
        who.SetProperty(property, side->m_campType);

        const auto pool = std::make_shared<XwBattleWavesPool>();
        pool->m_index = int(side->m_wavePoolList.size());
        pool->m_ownerPlayer = side;
        pool->m_characterList.push_back(who);
        if (who.IsDead()) pool->m_state = PoolState::E_ALL_DEAD;
        side->m_wavePoolList.push_back(pool);
    }
    if (!side->m_wavePoolList.empty()) side->m_currWavePool = side->m_wavePoolList[0];
    Messenger::Broadcast(XwMacro::CST_BATTLE_INIT_VN_LIST, *side, isOwn ? 1 : 2);
}

// ---- Entrance

static WavePoolPtr Next(int camp) {
    return Data::FindUsableWavePool(Data::GetPlayerEntityByCamp(camp)->m_wavePoolList);
}

static bool IsEnemyFirst(const WavePoolPtr& enemy, const WavePoolPtr& own) {
    if (!Data::IsRealPvp()) return true;
    const int enemySpeed = enemy->m_characterList[0]->GetSpeed(), ownSpeed = own->m_characterList[0]->GetSpeed();
    const BattleInfo& info = Data::m_currInstanceInfo;
    return enemySpeed == ownSpeed ? info.m_opponentStandPos < info.m_playerStandPos : enemySpeed > ownSpeed;
}

Routine Mgr::Prepare() {
    const WavePoolPtr enemy = Next(CampType::E_ENEMY), own = Next(CampType::E_PLAYER);
    if (!enemy || !own) {
        co_await Seconds(3);
        CloseScene();
        co_return;
    }
    const bool enemyFirst = IsEnemyFirst(enemy, own);
    co_await Seconds(2.8f);
    constexpr float MAX_TALK_TIME = 20, STEP = 0.2f;  // seconds to wait for the NPC's lines
    for (float left = MAX_TALK_TIME; left > 0 && BattleView::current.isNpcTalking() && !Data::GetIsAutoPlay();
         left -= STEP)
        co_await Seconds(STEP);
    enemyFirst ? ShowWaveEnemy(enemy) : ShowWaveHero(own);
    co_await Until(&Data::AreAllIdle);
    enemyFirst ? ShowWaveHero(own) : ShowWaveEnemy(enemy);
    co_await Until(&Data::AreAllIdle);
}

// Starts the turns once all creatures are in place.
Routine Mgr::OpenCombat() {
    co_await Until(&Data::AreAllIdle);
    Data::BrocastMsgToAllEntities(XwBattleMsgID::E_BT_BATTLE_START);
    Data::now.m_staBattleStarted = true;
}

void Mgr::ShowWaveHero(const WavePoolPtr& pool) {
    const Data::Side side = pool->m_ownerPlayer;
    side->m_currEntityList.clear();
    side->m_currWavePool = pool;
    pool->m_state = PoolState::E_IN_BATTLE;
    for (const auto& who : pool->m_characterList) {
        who->DoAppear();
        who->AddToEntityList();
        Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, *who);
        Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_VN_SLOT_STATE, who->m_cardInfo->id,
                             int(XwBattleSlotState::E_BATTLE));
    }
}

// Changes the music when the last creature of an important opponent comes in.
static void PlayLastRounds(const WavePoolPtr& pool) {
    const auto& pools = pool->m_ownerPlayer->m_wavePoolList;
    const auto hasFallen = [](const WavePoolPtr& other) { return other->m_state == PoolState::E_ALL_DEAD; };
    const BgMusicType music = FightKind::GetMusic(Data::m_currInstanceInfo);
    const bool isImportant = music == BgMusicType::E_KEEPER_BATTLE || music == BgMusicType::E_PVP_BATTLE;
    if (isImportant && pools.size() > 1 && std::ranges::count_if(pools, hasFallen) + 1 == std::ssize(pools))
        BattleView::current.playMusic(BgMusicType::E_LAST_ROUNDS, true);
}

void Mgr::ShowWaveEnemy(const WavePoolPtr& pool) {
    PlayLastRounds(pool);
    pool->m_ownerPlayer->m_currWavePool = pool;
    pool->m_state = PoolState::E_IN_BATTLE;
    for (const auto& who : pool->m_characterList) {
        Data::GetKind().isWild ? who->DoFieldAppear() : who->DoAppear();
        who->AddToEntityList();
    }
}
void Mgr::ShowWaveByEntity(const Creature& who) {
    const WavePoolPtr pool = Data::FindWavelPoolByEntity(who);
    if (pool) who->m_eCamp == CampType::E_PLAYER ? ShowWaveHero(pool) : ShowWaveEnemy(pool);
}

// ---- Watchdog

Routine Mgr::Watch() {
    while (m_idleSeconds < GetIdleTimeout()) {
        co_await Seconds(1);
        const bool isCatching =
            m_staCurrEnemyEntity && m_staCurrEnemyEntity->m_battleState == XwEntityBattleState::E_BE_CATCHING;
        const bool waitsForPlayer =
            m_isInSelectingSkill || m_changeVNQueryFlag || Data::now.m_isBatonPass || isCatching;
        // In live fights the time to choose is limited and the result arrives by itself, so only the open result panel
        // may stay as long as the player likes.
        const bool mayStayIdle = Data::GetKind().isOnlineDuel
                                     ? BattleView::current.isResultOpen()
                                     : waitsForPlayer || m_isAskingServer || Data::now.m_staBattleFinished;
        if (mayStayIdle || Data::now.m_isEscapeBattle) ResetIdleTime();
        else ++m_idleSeconds;
    }
    std::string state = Format("Closing a stuck battle of kind {0} in turn {1}:", Data::GetCurrInstanceType(),
                               Data::now.m_staTurnCount);
    for (const auto& who : Data::GetFightingEntityList())
        state += Format(" {0} {1}/{2} state {3}", who->m_characterName, who->GetCurrHp(), who->GetDefaultHp(),
                        who->m_battleState);
    Log::Error(state);
    // The scene must be closed even if nothing else works, for example because the battle has used up all objects.
    Guard(*this, "report", &Mgr::ReportLeaving);
    CloseScene();
    NetView::current.popup(Text("BATTLE_STANDS_STILL"));
}
