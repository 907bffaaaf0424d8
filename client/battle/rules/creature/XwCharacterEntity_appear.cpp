// How a creature enters the field: out of a bell, or out of the grass if it is wild.
#include "BattleRules.h"
#include "FightKind.h"
#include "Messenger.h"
#include "XwFieldBufferMgr.h"
#include "XwItem.h"
#include "item_tables.h"
#include "status_tables.h"

using namespace BattleRules;
using Gear = XwItem::EquipmentType;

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
    m_view->Hide(true);
    SetBattleState(XwEntityBattleState::E_APPEAR);
    m_isFirstAppear = true;
    Messenger::Broadcast(XwMacro::BATTLE_SHOW_CHARACTER, *this);
}

void XwCharacterEntity::AppearStateEnter() {
    m_view->BeginEntrance();
    BeginAppear();
    m_battleTurnCount = 1;
    m_battleTurnEndCount = 0;
    StartRoutine(&XwCharacterEntity::HandleAppear);
}
void XwCharacterEntity::AppearStateExit() { m_view->EndEntrance(); }

void XwCharacterEntity::FieldAppearStateEnter() {
    BeginAppear();
    StartRoutine(&XwCharacterEntity::EnemyFieldAppearProc);
}

// ---- Out of a bell

Routine XwCharacterEntity::HandleAppear() {
    const bool isOwn = m_eCamp == CampType::E_PLAYER;
    ++m_appearTime;
    if (m_mastersName.empty()) TipAt(*this, "BATTLE_TURNS_UP");
    else if (isOwn) TipAt(*this, "BATTLE_GO");
    else Tip("BATTLE_CALLS_OUT", m_mastersName, *this);
    co_await Seconds(0.3f);
    if (XwBattleDataMgr::IsTeamPve() || XwBattleDataMgr::IsTeamPvp()) co_await Seconds(1.9f);
    const float flight = isOwn || XwBattleDataMgr::GetKind().throwsBell ? 1 : 0;
    m_view->ThrowBell(flight);
    co_await Seconds(flight + 0.2f);
    m_view->ComeOut(true);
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
    m_view->ComeOut(false);
    TipAt(*this, "BATTLE_TURNS_UP");
    DoFirstAppearEquipmentBuffProc();
    XwCharacteristicMgr::AppearCharacteristicProc(*this);
    EnterIdle();
}

// ---- Effects that await the creature

void XwCharacterEntity::DoHealingWish() {
    if (!std::exchange(m_playerEntity->m_needProcessHealingWish, false)) return;
    RemoveAllExcBuffer();
    SetCurrHp(GetDefaultHp());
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
        AddBufferDynamic(row->m_buffType, XwGameUtils::RandomRange(row->m_time, row->m_maxTime), *this,
                         {.value = EquipmentPara(0), .ignoreFullMetalBody = true});
    if (kind == Gear::E_ADD_ATK_SATK_AND_EMM_EQUIPMENT) TipAt(*this, "BATTLE_DLG_EQ_0022_NEW");
    if (kind == Gear::E_ADD_DEF_SDEF_INVALID_WEATHER) TipAt(*this, "BATTLE_DLG_EQ_0025_NEW");
}
