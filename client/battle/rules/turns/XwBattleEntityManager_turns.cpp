// The turns of battles that aren't live fights.
#include "FightKind.h"
#include "Messenger.h"
#include "XwBattleEntityManager.h"

using Mgr = XwBattleEntityManager;
using Data = XwBattleDataMgr;
using Action = XwBattleActionType;
using CampType = XwCharacterEntity::CampType;

bool Mgr::BothStand() {
    return !Data::GetCharacterListByCamp(CampType::E_PLAYER).empty() &&
           !Data::GetCharacterListByCamp(CampType::E_ENEMY).empty();
}

Routine Mgr::Fight() {
    co_await Prepare();
    while (!Data::now.m_staBattleFinished) {
        co_await OpenCombat();
        while (BothStand()) co_await PlayTurn();
        Data::now.m_staBattleStarted = false;
        co_await ChangeWave();
    }
}

Routine Mgr::PlayTurn() {
    co_await Seconds(0.1f);
    if (std::exchange(Data::now.m_delayStartNextRound, false)) co_await Seconds(1.5f);
    if (!BothStand()) co_return;
    if (!SetUpTurn()) {
        DoBattleFailed();
        co_return;
    }
    co_await WaitForChoice();
    if (!BothStand()) co_return;  // the wild creature was caught
    m_hasTurnEnded = false;
    Data::SortAttacksQueue();
    Data::TurnStartProc();
    co_await RunQueue(false);
    co_await EndTurn();
}

// ---- Choosing actions

bool Mgr::SetUpTurn() {
    m_staCurrHeroEntity = Data::GetCharacterListByCamp(CampType::E_PLAYER)[0];
    m_staCurrEnemyEntity = Data::GetCharacterListByCamp(CampType::E_ENEMY)[0];
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, *m_staCurrHeroEntity);
    if (IsOverTime()) return false;
    for (const Creature& who : {m_staCurrEnemyEntity, m_staCurrHeroEntity}) {
        who->CheckAndResetSubstitute();
        who->m_isSkipThisTurn = false;
        who->StautsNeedSkipRound();
    }
    ChooseForEnemy();
    m_staCurrHeroEntity->SelectSkillByBuff();
    return true;
}

void Mgr::ChooseForEnemy() {
    const Creature& enemy = m_staCurrEnemyEntity;
    if (Data::IsEnemyUseNewAi() && enemy->m_battleTurnCount > 1 && enemy->CanLeaveBattle().empty()) {
        const WavePoolPtr present = enemy->m_playerEntity->m_currWavePool;
        const auto better = Data::FindUsableAllelopathyWavePool(enemy->GetBattleIndex(), m_staCurrHeroEntity, present);
        if (better && better != present)
            return enemy->SetBattleActionInfo(Action::CHANGE_VN, 0, better->m_characterList[0]);
    }
    enemy->SelectSkillByAuto(m_staCurrHeroEntity);
}

bool Mgr::IsOverTime() {
    const int turn = Data::now.m_staTurnCount;
    const FightKind& kind = Data::GetKind();
    const int limit = kind.turnLimit();
    return kind.isOverTime ? kind.isOverTime(turn) : limit > 0 && turn > limit;
}

bool Mgr::HasChosen() const {
    const Creature& who = m_staCurrHeroEntity;
    return !BothStand() || who->m_currUseSkillInfo || who->m_isSkipThisTurn ||
           who->m_battleActionType == Action::CHANGE_VN;
}

Routine Mgr::WaitForChoice() {
    const auto choose = [this] { m_staCurrHeroEntity->SelectSkillByAuto(m_staCurrEnemyEntity); };
    // Chooses before the next frame, in which automatic play may already be off.
    if (!HasChosen() && Data::GetIsAutoPlay()) choose();
    if (!HasChosen()) Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_SKILL_PANEL);
    // The player may turn on automatic play while this waits. It doesn't choose a move if the player has already used
    // an item or is trying to escape.
    co_await Until([=, this] {
        if (!HasChosen() && m_isInSelectingSkill && Data::GetIsAutoPlay()) choose();
        return HasChosen();
    });
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
}

void Mgr::InCombatChangeVN(XwCharacterEntity& newcomer) {
    Data::now.m_isLastTimeUsePetball = false;
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    if (!m_staCurrHeroEntity) return;
    m_staCurrHeroEntity->SetBattleActionInfo(Action::CHANGE_VN, -1, newcomer);
    if (Data::IsRealPvp()) SendDecision(m_staCurrHeroEntity->m_playerEntity);
}

void Mgr::PlayerSkipThisTurn() {
    if (!m_staCurrHeroEntity) return;
    Data::RemoveAttackerQueueByEntity(m_staCurrHeroEntity);
    m_staCurrHeroEntity->m_isSkipThisTurn = true;
}

// ---- Actions, one after the other

Routine Mgr::RunQueue(bool withFallen) {
    const auto goesOn = [withFallen] { return withFallen || BothStand(); };
    while (goesOn() && !Data::IsCharacterQueueEmpty()) {
        const Data::Side side = Data::now.m_characterPriorityQ[0];
        side->m_isProcessingAction = side->m_hadDoThisAction = true;
        Act(side);
        co_await Until([&, this] {  // until it has left the queue and all switches that it caused are over
            const auto& queue = Data::now.m_characterPriorityQ;
            return !IsSwitching() && (!goesOn() || std::find(queue.begin(), queue.end(), side) == queue.end());
        });
    }
}

void Mgr::Act(const Data::Side& side) {
    const Creature who = side->m_currCharacterEntity, newcomer = side->m_changeCharacterEntity;
    if (side->m_battleActionType == Action::USE_SKILL && who && !who->m_isSkipThisTurn) return who->DoBattleAction();
    if (side->m_battleActionType == Action::CHANGE_VN && newcomer) return PreChangeCharacter(who, newcomer);
    side->m_isChangeFinished = true;
    Data::RemoveAttackerQueueByEntity(side);
}

bool Mgr::IsIdle() const {
    return !IsSwitching() && !Data::now.m_waitingForTurnEnd && Data::AreAllIdle() &&
           !m_characterLayer->GetBelow<XwBullet>();
}

// Sends the end of the turn if no move has done so, and waits for everything that it causes.
Routine Mgr::EndTurn() {
    co_await Until([this] { return IsIdle(); });
    Data::now.m_characterPriorityQ.clear();
    if (!m_hasTurnEnded) Messenger::Broadcast(XwMacro::CST_BATTLE_TURN_END, Data::now.m_staTurnCount);
    co_await Until([this] { return IsIdle(); });
}
