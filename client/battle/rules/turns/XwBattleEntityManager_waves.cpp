// After a creature has fainted or was caught: the next one comes in, or the battle ends.
#include "BattleView.h"
#include "Engine.h"
#include "FightKind.h"
#include "Messenger.h"
#include "XwBattleEntityManager.h"
#include "XwCharacteristicMgr.h"

using Mgr = XwBattleEntityManager;
using Data = XwBattleDataMgr;
using CampType = XwCharacterEntity::CampType;
using PoolState = XwBattleWavesPool::State;

static WavePoolPtr Next(int camp) {
    return Data::FindUsableWavePool(Data::GetPlayerEntityByCamp(camp)->m_wavePoolList);
}
static bool HasFallen(int camp) { return Data::GetCharacterListByCamp(camp).empty(); }

void Mgr::OnFainted(XwCharacterEntity& who) { m_lastFaintedCamp = who.m_eCamp; }

Routine Mgr::ChangeWave() {
    const bool enemyFell = HasFallen(CampType::E_ENEMY), ownFell = HasFallen(CampType::E_PLAYER);
    for (const int camp : {CampType::E_PLAYER, CampType::E_ENEMY})
        if (HasFallen(camp)) Data::GetPlayerEntityByCamp(camp)->m_currWavePool->m_state = PoolState::E_ALL_DEAD;
    m_playerEntityDeadCount += ownFell;
    m_currWaveIndex += enemyFell;
    Messenger::Broadcast(XwMacro::CST_BATTLE_WAVE_CLEAR, m_currWaveIndex);

    // If neither side has a creature left, the player has won.
    if (enemyFell && !Next(CampType::E_ENEMY)) co_await Finish(false);
    else if (ownFell && !Next(CampType::E_PLAYER)) co_await Finish(true);
    else {
        const bool isAutoPlay = Data::GetIsAutoPlay();
        Data::now.m_appearsWithoutOpponent = enemyFell && ownFell;
        if (ownFell && isAutoPlay) {
            co_await Seconds(2);
            ShowWaveHero(Next(CampType::E_PLAYER));
            co_await Until(&Data::AreAllIdle);
        }
        if (enemyFell) co_await ReplaceEnemy();
        if (ownFell && !isAutoPlay) co_await ReplaceOwn(enemyFell);
        if (enemyFell && ownFell)  // the creature that came in first has an opponent now, so its ability takes effect
            for (const Creature& first :
                 Creatures(Data::GetCharacterListByCamp(isAutoPlay ? CampType::E_PLAYER : CampType::E_ENEMY)))
                XwCharacteristicMgr::AppearCharacteristicProc(*first);
    }
}

Routine Mgr::ReplaceEnemy() {
    co_await Seconds(2);
    const Data::Side side = Data::GetPlayerEntityByCamp(CampType::E_ENEMY);
    const Creatures& own = Data::GetCharacterListByCamp(CampType::E_PLAYER);
    const Creature opponent = own.empty() ? Creature() : own[0];
    ShowWaveEnemy(Data::IsEnemyUseNewAi() ? Data::FindUsableAllelopathyWavePool(side->m_battleIndex, opponent, nullptr)
                                          : Next(CampType::E_ENEMY));
    co_await Until(&Data::AreAllIdle);
}

Routine Mgr::ReplaceOwn(bool enemyFell) {
    co_await Seconds(enemyFell ? 4 : 2);
    // The player may have turned on automatic play in the meantime. Then there is no choice to wait for.
    if (Data::GetIsAutoPlay() || Data::GetLeftEntityListByCamp(CampType::E_PLAYER).size() < 2) {
        ShowWaveHero(Next(CampType::E_PLAYER));
    } else {
        m_changeVNQueryFlag = true;
        Messenger::Broadcast(XwMacro::MSG_PLAYER_CHANGE_PET, true);
        co_await Until([this] { return !m_changeVNQueryFlag; });
        co_await Seconds(2);
    }
    co_await Until(&Data::AreAllIdle);
}

void Mgr::ChangeVNQueryConfirmByEntity(const Creature& from, const Creature& chosen, const Creature&) {
    if (!std::exchange(m_changeVNQueryFlag, false)) return;
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    Messenger::Broadcast(XwMacro::MSG_PLAYER_CHNAGE_PET_END);
    if (Data::IsRealPvp()) SendSwitch(from, chosen);
    else if (HasFallen(CampType::E_PLAYER)) ShowWaveByEntity(chosen);
}

void Mgr::ChangeVNQueryCancel(const Creature&) {
    if (!std::exchange(m_changeVNQueryFlag, false)) return;
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    const bool mustChange = HasFallen(CampType::E_PLAYER);
    if (Data::IsRealPvp()) SendSwitch({}, mustChange ? Next(CampType::E_PLAYER)->m_characterList[0] : Creature());
    else if (mustChange) ShowWaveHero(Next(CampType::E_PLAYER));
}

// ---- The result

static void PlayVictoryMusic() {
    if (FightKind::GetMusic(Data::m_currInstanceInfo) == BgMusicType::E_KEEPER_BATTLE)
        return BattleView::current.playMusic(BgMusicType::E_KEEPER_VICTORY, false);
    if (const auto victory = Data::GetKind().victory) BattleView::current.playMusic(*victory, false);
}

Routine Mgr::Finish(bool lost) {
    Data::now.m_characterPriorityQ.clear();
    if (lost) co_await Seconds(1);
    Messenger::Broadcast(XwMacro::CST_BATTLE_FINISHED, lost);
    Messenger::Broadcast(XwMacro::CST_CLEAR_CURR_WEAK_TUTORIAL);
    Data::now.m_staBattleFinished = true;
    co_await Until(&Data::AreAllIdle);
    Data::BrocastMsgToHeroes(XwBattleMsgID::E_BT_BATTLE_END, lost);
    Messenger::Broadcast(XwMacro::CST_HIDE_BATTLE_UI, true, false);
    if (lost) Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_LOST_PANEL);
    else PlayVictoryMusic();
    if (Data::GetKind().isWild) co_await Seconds(1);
    if (Data::GetKind().isTrainer && !lost && m_staCurrHeroEntity) m_staCurrHeroEntity->m_view->Hide(true);
    BattleEndProc(lost);
}
