// The order in which the sides act. Two sides are compared by the first rule that decides. Some rules draw random
// numbers, so a different sorting algorithm would change the result.
#include "Messenger.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwFieldBufferMgr.h"
#include "XwGameUtils.h"
#include "XwItem.h"

using Mgr = XwBattleDataMgr;
using Entity = XwBattlePlayerEntity;
using Characteristic = XwCharacteristicMgr::Characteristic;

static bool Switches(const Entity& side) { return side.m_battleActionType == XwBattleActionType::CHANGE_VN; }
static bool Has(const Entity& side, int ability) { return side.GetCharacteristicId() == ability; }

// Whether the ability QuickSand is active: below half of its health, a creature may act before moves of higher
// priority.
static bool IsHaveLiuShaCharacteristic(const Entity& side) {
    const Ref<XwCharacterEntity>& who = side.m_currCharacterEntity;
    return who && !who->IsDead() && who->GetCharacteristicId() == Characteristic::QuickSand &&
           float(who->GetDefaultHp()) * 0.5f > float(who->GetCurrHp());
}

// The carried item that may let a creature act first. Returns 1 if b acts first, 0 if a does, -1 if the item doesn't
// decide.
static int FirstStrike(const Entity& a, const Entity& b) {
    const auto holds = [](const Entity& side) {
        return side.m_currCharacterEntity &&
               side.m_currCharacterEntity->GetEquipmentType() == XwItem::EquipmentType::E_ATTACK_FIRST;
    };
    const auto strikes = [](const Entity& side) {
        const auto& args = side.m_currCharacterEntity->m_equipmentSpeArgs;
        return XwGameUtils::ProbabilityHappend(args.empty() ? 0 : args[0]);
    };
    const bool aHolds = holds(a), bHolds = holds(b);
    if (bHolds && !aHolds && strikes(b)) return 1;
    if (aHolds && !bHolds && strikes(a)) return 0;
    return -1;
}

static bool AnyoneStalls() {
    for (const auto& who : Mgr::GetFightingEntityList())
        if (!who->IsDead() && who->GetCharacteristicId() == Characteristic::Stall) return true;
    return false;
}

static bool GoesFirst(const Entity& b, const Entity& a) {
    if (Switches(a) && Switches(b) && a.GetSpeed() < b.GetSpeed()) return true;
    if (!Switches(a) && Switches(b)) return true;
    if (!a.GetCurrUseSkillInfo() || !b.GetCurrUseSkillInfo()) return false;

    const int aPriority = a.GetCurrUseSkillPriority(), bPriority = b.GetCurrUseSkillPriority();
    if (aPriority < bPriority)
        return !IsHaveLiuShaCharacteristic(a) &&
               WeatherMgr::Instance->CurBattleWeather() != WeatherMgr::BattleWeatherType::BWBigWeather;
    if (aPriority > bPriority) return IsHaveLiuShaCharacteristic(b) && a.GetSpeed() < b.GetSpeed();

    if (const int strike = FirstStrike(a, b); strike >= 0) return strike;
    int aSpeed = a.GetSpeed(), bSpeed = b.GetSpeed();
    if (AnyoneStalls()) {
        if (Has(a, Characteristic::Stall) != Has(b, Characteristic::Stall)) return Has(a, Characteristic::Stall);
    } else if (XwFieldBufferMgr::Instance->IsExistBuffer(XwFieldBufferMgr::XwFieldBuffer_TrickRoom)) {
        std::swap(aSpeed, bSpeed);
    }
    return aSpeed == bSpeed ? b.m_battleIndex < a.m_battleIndex : aSpeed < bSpeed;
}

void XwBattleDataMgr::SortAttacksQueue() {
    ResetAttackQueue();
    Sides& queue = now.m_characterPriorityQ;
    for (size_t i = 0; i + 1 < queue.size(); ++i)
        for (size_t j = i + 1; j < queue.size(); ++j)
            if (GoesFirst(*queue[j], *queue[i])) std::swap(queue[i], queue[j]);
    for (const Side& side : queue) {
        side->m_isChangeFinished = !Switches(*side);
        side->SetIsLastAttack(side == queue.back());
    }
}

void XwBattleDataMgr::ResetAttackQueue() {
    if (IsMultySide()) return;  // their managers fill the queue
    now.m_characterPriorityQ = now.m_playerEntityList;
    std::erase_if(now.m_characterPriorityQ, [](const Side& side) {
        return side->m_currCharacterEntity && side->m_currCharacterEntity->m_isSkipThisTurn;
    });
}

void XwBattleDataMgr::RemoveAttackerQueueByEntity(const Side& side) {
    if (!side) return;
    side->m_isProcessingAction = false;
    if (const auto& fighting = side->m_currEntityList; !fighting.empty() && !fighting[0]->IsExistStiffBuffType()) {
        fighting[0]->SetCurrUseSkillInfo(nullptr);
        fighting[0]->ClearTargetList();
    }
    side->m_battleActionType = XwBattleActionType::DO_NOTHING;
    std::erase(now.m_characterPriorityQ, side);
}

bool XwBattleDataMgr::IsAllAttackersEntityActed() {
    return std::all_of(now.m_characterPriorityQ.begin(), now.m_characterPriorityQ.end(),
                       [](const Side& side) { return side->m_isProcessingAction; });
}

void XwBattleDataMgr::TurnStartProc() {
    Messenger::Broadcast(XwMacro::CST_BATTLE_TURN_START, now.m_staTurnCount);
    ++now.m_staTurnCount;
}
