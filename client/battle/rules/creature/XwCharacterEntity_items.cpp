// Items that the player uses on a creature in battle. An item is used up and ends the turn even if it has no effect,
// unless the field or an opponent forbids items.
#include "BattleRules.h"
#include "Messenger.h"
#include "NetView.h"
#include "XwBattlePlayerEntity.h"
#include "XwFieldBufferMgr.h"
#include "XwItemDataMgr.h"
#include "XwTimerMgr.h"
#include "XwUIItemBaseItem.h"
#include "item_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using Field = XwFieldBufferMgr::XwFieldBufferType;

static constexpr float TIME_TO_READ = 2;  // seconds to read what the item did, before the others act

void XwCharacterEntity::UseItem(const XwUIItemBaseItem& item, int useType, const SkillPtr& move, bool skipTurn) {
    if (XwFieldBufferMgr::Instance->IsExistBuffer(Field::XwFieldBuffer_MagicRoom))
        return NetView::current.popup(Text("BATTLE_ITEMS_USELESS_HERE"));
    if (const auto who = XwBattleDataMgr::GetCurrOpponentByCharacteristic(Deterrence, GetBattleIndex()))
        return NetView::current.popup(Text("BATTLE_DARES_NO_ITEM", who->m_characterName, m_characterName));

    const XwLocalItemInfo& row = *item.m_localItem;
    XwBattleDataMgr::UpdateUsingItem(row.m_id, 1);
    if (item.m_pbItem && --item.m_pbItem->itemCount < 1) XwItemDataMgr::RemovePbItem(item.m_pbItem);
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    RemoveBuffer(Status::DestinyBond);
    RemoveBuffer(Status::Grudge);
    const bool worked = DoItemEffect(row, useType, move);
    if (skipTurn)
        XwTimerMgr::StartTimer(XwTimerID::E_DELAY_SKIP_THIS_TURN, TIME_TO_READ,
                               Callback(this, &XwCharacterEntity::PlayerSkipThisTurn));
    if (worked) Messenger::Broadcast(XwMacro::BATTLE_USE_ITEM_SUCC, *this);
}

void XwCharacterEntity::PlayerSkipThisTurn() {
    // This creature may be off the field. The command must name the one that is on it.
    m_playerEntity->SetBattleCmdInfo(XwBattleActionType::USE_ITEM, -1, m_playerEntity->m_currCharacterEntity, {});
    Messenger::Broadcast(XwMacro::BATTLE_PLAYER_SKIP_THIS_TURN);
}

bool XwCharacterEntity::DoItemEffect(const XwLocalItemInfo& item, int useType, const SkillPtr& move) {
    if (!item.m_medicineEffectInfo) return false;
    const XwLocalItemMedicineEffect& effect = *item.m_medicineEffectInfo;
    if (useType == XwItem::BattleUseType::E_STATUS) return UseStatusRecoverItem(item, effect.m_statusRecover);
    if (useType != XwItem::BattleUseType::E_HP_PP) return false;
    switch (effect.m_ppCoverType) {
        case XwItem::PPRecoverType::E_ONE_SKILL: return move && UsePpRecoverItem(item, {move});
        case XwItem::PPRecoverType::E_ALL_SKILL: return UsePpRecoverItem(item, m_activeSkillInfoList);
        default: return UseHpRecoverItem(item, effect);
    }
}

bool XwCharacterEntity::UsePpRecoverItem(const XwLocalItemInfo& item, const std::vector<SkillPtr>& moves) {
    if (IsDead()) return !Tip("BATTLE_NO_USE_AT_ALL");
    const int amount = item.m_medicineEffectInfo->m_ppCoverVal;
    for (const SkillPtr& move : moves) move->m_currPPVal = std::min(move->m_currPPVal + amount, move->m_maxPPVal);
    if (item.m_medicineEffectInfo->m_ppCoverType == XwItem::PPRecoverType::E_ONE_SKILL)
        Tip("BATTLE_ITEM_REFILLS_MOVE", *this, item.m_name, moves.front()->m_name, amount);
    else Tip("BATTLE_ITEM_REFILLS_ALL", *this, item.m_name, amount);
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_PP, mId);
    return true;
}

bool XwCharacterEntity::UseHpRecoverItem(const XwLocalItemInfo& item, const XwLocalItemMedicineEffect& effect) {
    if (IsDead()) return !Tip("BATTLE_ITEM_USELESS", *this, item.m_name);
    if (IsExistBuffer(Status::HealBlock)) return !Tip("BATTLE_DLG_BUFFER_29", *this, item.m_name);
    if (effect.m_hpCoverType != XwItem::HpCoverType::E_PERCENT) {
        return Tip("BATTLE_ITEM_HEALS", *this, item.m_name, AddCurrHp(effect.m_hpCoverVal));
    }
    const int64_t healed = AddCurrHp(float(effect.m_hpCoverVal) * 0.01f * float(GetDefaultHp()));
    if (effect.m_statusRecover == XwItem::StatusCoverType::All) RemoveAllExcBuffer();
    return GetCurrHp() < GetDefaultHp() ? Tip("BATTLE_ITEM_HEALS", *this, item.m_name, healed)
                                        : Tip("BATTLE_ITEM_HEALS_FULLY", *this, item.m_name);
}

bool XwCharacterEntity::UseStatusRecoverItem(const XwLocalItemInfo& item, int cures) {
    if (IsDead()) return !Tip("BATTLE_NO_USE_AT_ALL");
    using Cure = XwItem::StatusCoverType;
    const int ailment = FindExpceptionDebufferType();
    const auto curedBy = [](int type) {
        switch (type) {
            case Status::Burn: return Cure::Burn;
            case Status::Freeze: return Cure::Freeze;
            case Status::Paralysis: return Cure::Paralysis;
            case Status::Poison: return Cure::Poison;
            case Status::Sleep: return Cure::Sleep;
            default: return Cure::NONE;
        }
    };
    if (!ailment || (cures != Cure::All && cures != curedBy(ailment)))
        return !Tip("BATTLE_ITEM_USELESS", *this, item.m_name);
    RemoveBuffer(ailment);
    Tip("BATTLE_ITEM_CURES", *this, item.m_name, XwCharacterBuffer::GetBuffName(ailment));
    return cures != Cure::All;
}
