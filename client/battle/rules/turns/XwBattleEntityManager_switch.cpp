// Switching creatures: by command, by a creature's own move, or by a move of an opponent.
#include "BattleRules.h"
#include "BattleView.h"
#include "Engine.h"
#include "FightKind.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwBattleEntityManager.h"
#include "XwBuffers.h"
#include "XwCharacteristicMgr.h"
#include "XwSkillInfo_SkillId.h"

using Mgr = XwBattleEntityManager;
using Data = XwBattleDataMgr;
using CampType = XwCharacterEntity::CampType;
using SkillId = XwSkillInfo::SkillId;
using Status = XwCharacterBuffer::BuffType;

static WavePoolPtr Next(int camp) {
    return Data::FindUsableWavePool(Data::GetPlayerEntityByCamp(camp)->m_wavePoolList);
}
static bool IsOver() { return Data::now.m_staBattleFinished || Data::now.m_isEscapeBattle; }

void Mgr::PreChangeCharacter(const Creature& old, const Creature& newcomer, SwitchKind kind) {
    if (newcomer && !IsOver()) StartRoutine(&Mgr::DoChangeCharacter, old, newcomer, kind);
}

static Mgr::Creature& Present(int camp) {
    return camp == CampType::E_PLAYER ? Mgr::m_staCurrHeroEntity : Mgr::m_staCurrEnemyEntity;
}

Routine Mgr::DoChangeCharacter(Creature old, Creature newcomer, SwitchKind kind) {
    const bool forced = kind == SwitchKind::FORCED, batonPass = kind == SwitchKind::BATON_PASS;
    const Data::Side side = newcomer->m_playerEntity;
    const Creature opponent = Present(newcomer->m_eCamp == CampType::E_PLAYER ? CampType::E_ENEMY : CampType::E_PLAYER);
    ++m_switches;
    side->m_isChangeFinished = false;
    Data::now.m_staBattleStarted = false;
    Data::now.m_changeVNType = old ? ChangeVnType::E_BATTLE_ING : ChangeVnType::E_WAVE_END;
    if (forced) co_await Seconds(0.8f);
    if (old && !batonPass) co_await BePursued(old, opponent);
    if (old && !IsOver()) co_await Leave(old, newcomer, forced);

    if (!IsOver()) {
        Present(newcomer->m_eCamp) = newcomer;
        newcomer->m_appearByBatonPass = batonPass;
        ShowWaveByEntity(newcomer);
        co_await Until([&newcomer] { return newcomer->IsIdleOrDead(); });
        if (old) {
            old->GetObject().SetActive(false);
            old->RemoveFromEntityList();
        }
        if (!newcomer->IsDead()) {
            if (newcomer->m_eCamp == CampType::E_PLAYER) Messenger::Broadcast(XwMacro::MSG_PLAYER_CHNAGE_PET_END);
            else Messenger::Broadcast(XwMacro::BATTLE_CHANGE_CHARACTER_FIN, *newcomer);
            if (old && batonPass) newcomer->PassStatusByBatonPassSkill(*old);
        }
        if (old) {
            const auto wish = forced ? old->FindBuffer(Status::Wish) : nullptr;
            if (wish) static_cast<XwWishBuffer&>(*wish).m_isAddHp = false;
            const bool isAlive = !old->IsDead();
            old->DoActionBeChange();
            if (isAlive) old->RemoveAllLimitBuffers();
        }
    }

    Data::RemoveAttackerQueueByEntity(side);
    side->m_isChangeFinished = true;
    Data::now.m_isBatonPass = false;
    --m_switches;
    if (m_switches > 0 || IsOver()) co_return;
    Data::now.m_changeVNType = ChangeVnType::E_NONE;
    Data::now.m_staBattleStarted = true;
}

// An opponent that has chosen Pursuit and hasn't acted yet hits the creature before it leaves.
Routine Mgr::BePursued(Creature old, Creature opponent) {
    const SkillPtr move = opponent ? opponent->m_currUseSkillInfo : nullptr;
    const auto& queue = Data::now.m_characterPriorityQ;
    if (!move || move->m_id != SkillId::Pursuit || old->IsDead()) co_return;
    if (std::find(queue.begin(), queue.end(), opponent->m_playerEntity) == queue.end()) co_return;  // it has acted
    old->m_isPursuited = true;
    opponent->DoBattleAction();
    co_await Until([&opponent] { return opponent->IsIdleOrDead(); });
}

Routine Mgr::Leave(Creature old, Creature newcomer, bool forced) {
    if (old->IsDead()) {
        old->m_playerEntity->m_currWavePool->m_state = XwBattleWavesPool::State::E_ALL_DEAD;
        m_playerEntityDeadCount += old->m_eCamp == CampType::E_PLAYER;
        co_await Seconds(1.1f);
    } else {
        forced ? BattleRules::Tip("BATTLE_DRIVEN_OFF", old->m_mastersName, old)
               : BattleRules::Tip("BATTLE_COME_BACK", old);
        Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_VN_SLOT_STATE, old->m_cardInfo->id,
                             int(XwBattleSlotState::E_NORMAL));
        old->m_playerEntity->m_currWavePool->m_state = XwBattleWavesPool::State::E_IDLE;
        XwCharacteristicMgr::HandleForceTractionCharacteristicProc(*newcomer);
    }
    old->m_view->Hide(true);
    old->m_view->DeadChangeColorAndScale();
    co_await Seconds(0.5f);
    old->m_view->MarkDeparture();
    co_await Seconds(1.5f);
    old->ChangePetHandleBuff(newcomer, Data::GetFightingEnemyList(old->GetBattleIndex(), true));
}

// ---- By an opponent's move

bool Mgr::ForceToChangeVN(int campType, int skillId) {
    const WavePoolPtr next = Next(campType);
    const Creature target = Present(campType);
    if (!next) {
        if (campType != CampType::E_ENEMY || !Data::GetKind().isWild) return false;
        StopFighting();
        StartRoutine(&Mgr::PreForceBattleEnd, target->m_characterName);
        return true;
    }
    switch (skillId) {
        case SkillId::Roar:
        case SkillId::Whirlwind:
        case SkillId::CircleThrow:
        case SkillId::DragonTail:
            if (target->IsExistBuffer(Status::MagicCoat)) return false;
            Data::RemoveAttackerQueueByEntity(target);
            PreChangeCharacter(target, next->m_characterList[0], SwitchKind::FORCED);
            return true;
        case SkillId::Teleport: return false;
        default: return true;
    }
}

// ---- By its own move; the player chooses the next creature

void Mgr::ForceToOpenCharacterChangeWindow(XwCharacterEntity& who) {
    m_changeVNQueryFlag = true;
    const auto& enemies = Data::GetCharacterListByCamp(CampType::E_ENEMY);
    BattleView::current.chooseNewcomer(
        who, Data::GetInBattleEntityList(CampType::E_PLAYER), enemies.empty() ? Creature() : enemies[0],
        {this, &Mgr::ChangeVNQueryConfirmByForce}, {this, &Mgr::ChangeVNQueryCancelByForce});
}
void Mgr::ChangeVNQueryConfirmByForce(const Creature& from, const Creature& chosen, const Creature&) {
    if (std::exchange(m_changeVNQueryFlag, false)) PreChangeCharacter(from, chosen);
}
void Mgr::ChangeVNQueryCancelByForce(const Creature& from) {
    if (!std::exchange(m_changeVNQueryFlag, false)) return;
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    const WavePoolPtr next = Next(CampType::E_PLAYER);
    PreChangeCharacter(from, next ? next->m_characterList[0] : Creature());
}
