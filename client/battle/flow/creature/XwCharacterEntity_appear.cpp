// How a creature enters the field: out of a bell, or out of the grass if it is wild.
#include "BattleRules.h"
#include "FightKind.h"
#include "Messenger.h"
#include "XwFieldBufferMgr.h"
#include "XwItem.h"
#include "XwLockScreenWindow.h"
#include "XwMainCameraController.h"
#include "XwSoundMgr.h"
#include "items.h"
#include "status_effects_move_levels.h"

using namespace BattleRules;
using Camera = XwMainCameraController::AnimationType;
using Gear = XwItem::EquipmentType;

static const FightKind& Kind() { return XwBattleDataMgr::GetKind(); }

void XwCharacterEntity::DoAppear() {
    m_playerEntity->SetCurrWavePool(*this);
    GetObject().SetActive(true);
    m_stateMachine.ChangeState(&s_appear);
}
void XwCharacterEntity::DoFieldAppear() {
    GetObject().SetActive(true);
    m_stateMachine.ChangeState(&s_fieldAppear);
}

void XwCharacterEntity::BeginAppear() {
    m_playerEntity->m_currCharacterEntity = *this;
    Hide(true);
    SetBattleState(XwEntityBattleState::E_APPEAR);
    m_isFirstAppear = true;
    Messenger::Broadcast(XwMacro::BATTLE_SHOW_CHARACTER, *this);
}

void XwCharacterEntity::AppearStateEnter() {
    XwLockScreenWindow::Create(10);
    BeginAppear();
    m_battleTurnCount = 1;
    m_battleTurnEndCount = 0;
    StartRoutine(&XwCharacterEntity::HandleAppear);
}
void XwCharacterEntity::AppearStateExit() { XwLockScreenWindow::Hide(); }

void XwCharacterEntity::FieldAppearStateEnter() {
    BeginAppear();
    StartRoutine(&XwCharacterEntity::EnemyFieldAppearProc);
}

// Returns the delay of the HP panel in seconds. At the beginning of a battle it comes later than the creature, so that
// the two sides are shown one after the other.

static float HpBarDelay(const Creature& who, float first) {
    const bool isOpening = XwBattleDataMgr::now.m_staTurnCount < 2;
    if (isOpening && Kind().isPve && !Kind().hasFloors)
        return XwBattleDataMgr::GetFightingEnemyList(who.GetBattleIndex(), true).empty() ? first : 0.1f;
    if (!isOpening) return 0.1f;
    return who.m_eCamp == XwCharacterEntity::CampType::E_ENEMY ? 0.8f : 1;
}

void XwCharacterEntity::ShowBattleHp() { Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_HP_BAR, *this, true); }

// ---- Out of a bell

// Returns the seconds until the creature can be seen.
float XwCharacterEntity::ThrowBell() {
    const auto ask = [](int animation, int place) {
        Messenger::Broadcast(XwMacro::BATTLE_DO_CAMERA_ANIM, animation, place);
    };
    const int place = m_playerEntity->m_posIndex;
    if (m_eCamp == CampType::E_PLAYER) {
        ask(Camera::E_PLAYER_THROW_BALL_START, XwBattleDataMgr::IsTeamPvp() ? place : 0);
        return 1;
    }
    if (Kind().throwsBell) {
        ask(Camera::E_ENEMY_THROW_BALL_START, 0);
        return 1;
    }
    if (XwBattleDataMgr::IsTeamPvp() && OneOf(place, 1, 2)) ask(Camera::E_PLAYER_THROW_BALL_START, place);
    return 0;
}

Routine XwCharacterEntity::HandleAppear() {
    const bool isOwn = m_eCamp == CampType::E_PLAYER, hasBell = isOwn || !m_mastersName.empty();
    ++m_appearTime;
    if (m_mastersName.empty()) TipAt(*this, "BATTLE_TURNS_UP");
    else if (isOwn) TipAt(*this, "BATTLE_GO");
    else Tip("BATTLE_CALLS_OUT", m_mastersName, *this);
    co_await Seconds(0.3f);
    if (XwBattleDataMgr::IsTeamPve() || XwBattleDataMgr::IsTeamPvp()) co_await Seconds(1.9f);
    if (const float flight = ThrowBell(); flight > 0) co_await Seconds(flight);
    if (hasBell) XwSoundMgr::PlaySeByBigPackage("vn_se_vorlball_throw", "base");
    co_await Seconds(0.2f);

    Invoke(&XwCharacterEntity::ShowBattleHp, HpBarDelay(*this, 2.2f));
    Hide(false);
    AppearChangeColorAndScale();
    if (hasBell) PlayCry();
    Messenger::Broadcast(XwMacro::BATTLE_DO_CAMERA_ANIM,
                         isOwn ? Camera::E_PLAYER_THROW_BALL_FIN : Camera::E_ENEMY_THROW_BALL_FIN, 0);
    DoHealingWish();
    co_await Seconds(0.5f);

    EnterIdle();
    DoFirstAppearEquipmentBuffProc();
    XwCharacteristicMgr::AppearCharacteristicProc(*this);
    XwFieldBufferMgr::DoAppearProc(*this, std::exchange(m_appearByBatonPass, false));
}

// ---- Out of the grass

Routine XwCharacterEntity::EnemyFieldAppearProc() {
    co_await NextFrame();
    co_await Seconds(0.2f);
    Hide(false);
    AppearChangeColorAndScale();
    Invoke(&XwCharacterEntity::ShowBattleHp, HpBarDelay(*this, 1.6f));
    TipAt(*this, "BATTLE_TURNS_UP");
    DoFirstAppearEquipmentBuffProc();
    XwCharacteristicMgr::AppearCharacteristicProc(*this);
    Messenger::Broadcast(XwMacro::BATTLE_DO_CAMERA_ANIM, int(Camera::E_FIELD_APPEAR_END), 0);
    EnterIdle();
}

// ---- Effects that await the creature

void XwCharacterEntity::DoHealingWish() {
    if (!std::exchange(m_playerEntity->m_needProcessHealingWish, false)) return;
    RemoveAllExcBuffer();
    SetCurrHp(GetDefaultHp(), true, true);
    if (std::exchange(m_playerEntity->m_needHealingAllPP, false))
        for (const SkillPtr& move : m_activeSkillInfoList) move->m_currPPVal = move->m_maxPPVal;
}

void XwCharacterEntity::DoFirstAppearEquipmentBuffProc() {
    const int kind = GetEquipmentType();
    if (kind == Gear::E_FIRE_BLADE && m_appearTime == 1) return;
    if (kind == Gear::E_CONFUSED && m_appearTime == 1) {
        Give(*this, Status::Confused, {}, XwGameUtils::RandomRange(1, 5));
        m_attackLevelValue = 1;
    } else if (const auto row = m_appearTime == 1 ? GetEquipmentBuffInfo(false) : nullptr;
               row && row->m_buffEffectType == 1 && Chance(m_equipmentItemInfo->m_equipEffectInfo->m_buffHitRate) &&
               OneOf(row->m_buffType, Status::EQ_ADD_SPD_VAL_UNLIMIT, Status::EQ_ADD_ATK_DEF_VAL_UNLIMIT,
                     Status::EQ_ADD_DEF_SDEF_VAL_UNLIMIT))
        AddBufferDynamic(row->m_buffType, XwGameUtils::RandomRange(row->m_time, row->m_maxTime), *this, 1,
                         EquipmentPara(0), true);
    if (kind == Gear::E_ADD_ATK_SATK_AND_EMM_EQUIPMENT) TipAt(*this, "BATTLE_DLG_EQ_0022_NEW");
    if (kind == Gear::E_ADD_DEF_SDEF_INVALID_WEATHER) TipAt(*this, "BATTLE_DLG_EQ_0025_NEW");
}
