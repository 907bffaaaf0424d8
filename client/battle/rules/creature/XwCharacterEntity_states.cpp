// The states of a creature: idle, acting, being hit, fainted, victorious and so on.
#include "BattleRules.h"
#include "EntityMessageManager.h"
#include "FightKind.h"
#include "Messenger.h"
#include "XwBattlePlayerEntity.h"
#include "XwHealing.h"
#include "XwMoveTowards.h"

using namespace BattleRules;
using enum XwEntityBattleState;
using Self = XwCharacterEntity;

const State<Self> XwCharacterEntity::s_global{nullptr, &Self::GlobalStateExecute, nullptr, &Self::GlobalStateOnMessage};
const State<Self> XwCharacterEntity::s_idle{&Self::IdleStateEnter};
const State<Self> XwCharacterEntity::s_prepareAttack{&Self::PrepareAttackStateEnter};
const State<Self> XwCharacterEntity::s_activeSkill{&Self::PreEnterActiveSkillState, nullptr,
                                                   &Self::ActiveSkillStateExit};
const State<Self> XwCharacterEntity::s_beHitted{&Self::BeHittedStateEnter, nullptr, &Self::BeHittedStateExit};
const State<Self> XwCharacterEntity::s_dead{&Self::DeadStateEnter};
const State<Self> XwCharacterEntity::s_victory{&Self::VictoryStateEnter};
const State<Self> XwCharacterEntity::s_appear{&Self::AppearStateEnter, nullptr, &Self::AppearStateExit};
const State<Self> XwCharacterEntity::s_fieldAppear{&Self::FieldAppearStateEnter};
const State<Self> XwCharacterEntity::s_beCatched{&Self::BeCatchedStateEnter};
const State<Self> XwCharacterEntity::s_stone{&Self::StoneStateEnter, nullptr, &Self::StoneStateExit,
                                             &Self::StoneStateOnMessage};
const State<Self> XwCharacterEntity::s_moveAhead{&Self::MoveAheadStateEnter};

void XwCharacterEntity::Update() { m_stateMachine.SMUpdate(); }
bool XwCharacterEntity::HandleMessage(const Telegram& telegram) { return m_stateMachine.HandleMessage(telegram); }

// A fainted creature stays down, even if one of its routines still calls this.
void XwCharacterEntity::EnterIdle() {
    if (m_battleState != E_DEAD) m_stateMachine.ChangeState(&s_idle);
}

void XwCharacterEntity::GlobalStateExecute() {
    if (!IsIdle() || !XwBattleDataMgr::now.m_staBattleStarted || XwBattleDataMgr::now.m_staBattleFinished) return;
    if (IsDead()) ChangeToDeadState();  // some rules take all health without checking for defeat
    else if (m_battleState == E_IDLE) m_stateMachine.ChangeState(&s_prepareAttack);
}

bool XwCharacterEntity::GlobalStateOnMessage(const Telegram& telegram) {
    switch (telegram.mMsgId) {
        case XwBattleMsgID::E_BT_HEALING_ONCE: BeHealed(std::any_cast<const XwHealing&>(telegram.mUserData)); break;
        case XwBattleMsgID::E_BT_BATTLE_START:
            GetObject().SetLocalPosition(m_prepareCombatPos);
            if (m_battleState != E_IDLE) EnterIdle();
            break;
        case XwBattleMsgID::E_BT_BATTLE_END:
            if (const bool lost = std::any_cast<bool>(telegram.mUserData); !lost && m_battleState != E_DEAD)
                m_stateMachine.ChangeState(&s_victory);
            break;
        case XwBattleMsgID::E_BT_STONE:
            if (m_battleState != E_DEAD) m_stateMachine.ChangeState(&s_stone);
            break;
        case XwBattleMsgID::E_BT_GOTO_NEXT_STAGE:
            if (m_battleState != E_DEAD) m_stateMachine.ChangeState(&s_moveAhead);
            break;
        default: return false;
    }
    return true;
}

void XwCharacterEntity::BeHealed(const XwHealing& healing) {
    if (GetCurrHp() >= GetDefaultHp()) TipAt(*this, "BATTLE_HEALTH_IS_FULL");
    AddCurrHp(healing.m_healingHp);
    if (!healing.m_effectPath.empty()) m_view->ShowHealing(healing);
}

// ---- Waiting and acting

void XwCharacterEntity::IdleStateEnter() {
    SetBattleState(E_IDLE);
    if (IsDead()) ChangeToDeadState();
}

void XwCharacterEntity::PrepareAttackStateEnter() { SetBattleState(E_PREPARE_TO_ATTACK); }

void XwCharacterEntity::DoBattleAction() {
    m_stateMachine.ChangeState(&s_activeSkill);
    m_battleActionType = XwBattleActionType::DO_NOTHING;
}

// ---- Being hit

void XwCharacterEntity::BeHittedStateEnter() {
    SetBattleState(E_BE_HITTED);
    StopRoutine(&Self::BeHittedWaiting);
    StartRoutine(&Self::BeHittedWaiting);
}
void XwCharacterEntity::BeHittedStateExit() { StopRoutine(&Self::BeHittedWaiting); }

Routine XwCharacterEntity::BeHittedWaiting() {
    co_await Seconds(0.5f);
    m_view->PlayClip("hurt");
    co_await Seconds(0.2f);
    EnterIdle();
}

// ---- Defeat

void XwCharacterEntity::DeadStateEnter() {
    SetBattleState(E_DEAD);
    EndDisguises();
    m_playerEntity->AddDeadInfo(*this, XwBattleDataMgr::now.m_staTurnCount);
    XwBattleDataMgr::RemoveAttackerQueueByEntity(*this);
    Messenger::Broadcast(XwMacro::CST_I_AM_DEAD, *this);
    if (m_eCamp == CampType::E_PLAYER)
        Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_VN_SLOT_STATE, m_cardInfo->id, XwBattleSlotState::E_DEAD);
    RemoveFromEntityList();
    if (const WavePoolPtr pool = XwBattleDataMgr::FindWavelPoolByEntity(*this);
        pool && pool->m_state == XwBattleWavesPool::State::E_IDLE)
        pool->m_state = XwBattleWavesPool::State::E_ALL_DEAD;  // fainted while off the field
    for (const auto& who : XwBattleDataMgr::GetFightingEntityList())
        who->RemoveBuffersBy(*this, {Status::PartiallyTrapped});
    m_currUseSkillInfo = nullptr;
    ClearAllBuffers();
    StartRoutine(&Self::DeadAndRemoveThePortrait);
}

Routine XwCharacterEntity::DeadAndRemoveThePortrait() {
    m_view->Faint();
    co_await Seconds(0.5f);
    if (m_eCamp == CampType::E_PLAYER || XwBattleDataMgr::GetKind().isBoss) TipAt(*this, "BATTLE_IS_DOWN");
    else if (m_mastersName.empty()) TipAt(*this, "BATTLE_WILD_ONE_IS_DOWN");
    else Tip("BATTLE_THEIRS_IS_DOWN", m_mastersName, *this);
    co_await Seconds(1.5f);
    GetObject().SetActive(false);
}

// ---- Victory

void XwCharacterEntity::VictoryStateEnter() {
    SetBattleState(E_VICTORY);
    EndDisguises();
    m_view->PlayClip("speact");
    StartRoutine(&Self::VictoryProc);
}
Routine XwCharacterEntity::VictoryProc() {
    co_await NextFrame();
    EnterIdle();
}

// ---- Turned to stone, until E_BT_RECOVER_STONE arrives

void XwCharacterEntity::StoneStateEnter() {
    SetBattleState(E_STONE);
    m_view->TurnToStone(true);
}
bool XwCharacterEntity::StoneStateOnMessage(const Telegram& telegram) {
    if (telegram.mMsgId != XwBattleMsgID::E_BT_RECOVER_STONE) return false;
    EnterIdle();
    return true;
}
void XwCharacterEntity::StoneStateExit() { m_view->TurnToStone(false); }

// ---- Moving on to the next stage

void XwCharacterEntity::MoveAheadStateEnter() {
    constexpr float SPEED = 5;
    constexpr Vec3 DISTANCE{12, 0, 0};
    SetBattleState(E_MOVE_AHEAD);
    m_view->Walk(true);
    XwMoveTowards::Create(GetObject(), SPEED, 0, GetObject().GetLocalPosition() + DISTANCE, {this, [this](Object&) {
                                                                                                 m_view->Walk(false);
                                                                                                 EnterIdle();
                                                                                             }});
}
