#include "XwUICharacterBattleSlot.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwBattleEntityManager.h"
#include "XwCharacterDataMgr.h"
#include "XwItem.h"
#include "XwLockScreenWindow.h"
#include "XwMoveHint.h"
#include "XwPopupWindow.h"
#include "XwUICharacterChangeWindow.h"
#include "item_tables.h"

XW_COMPONENT(XwUICharacterBattleSlot)

using Creature = XwCharacterEntity;

void XwUICharacterBattleSlot::Show(Creature& entity) {
    m_owerEntity = entity;
    SetLongPressable(false);
    HideNameLabel(true);
    Create(entity.m_cardInfo);
    m_eleGrid->DestroyChildren();
    for (const int element : {entity.m_element1, entity.m_element2}) {
        if (element < 0) continue;
        const Ref<Object> badge = Copy(m_eleSetPref, m_eleGrid);
        SetActive(badge, true);
        XwCharacterDataMgr::SetElementSet(badge, element);
    }
    UpdateState(entity.GetCurrHp() > 0 ? State::E_NORMAL : State::E_DEAD);
    UpdateInfo();
}

// Updates everything, since the creature may have changed while the widget was inactive.
void XwUICharacterBattleSlot::UpdateInfo() {
    if (!m_owerEntity) return;
    XwCharacterDataMgr::SetSmallHpSlider(m_hpSlider, m_owerEntity->HpPercent());
    if (m_state == State::E_DEAD && m_owerEntity->GetCurrHp() > 0) m_state = State::E_NORMAL;
    UpdateState(m_state);
    const int ailment = m_owerEntity->FindExpceptionDebufferType();
    SetStatusSprite(ailment ? "spe_status_" + std::to_string(ailment) : "");
    SetActive(m_dangerSign, XwMoveHint::IsInDanger(*m_owerEntity));
    if (XwBattleDataMgr::IsMultySide()) return SetActive(m_upDownSprite, false);
    const auto& enemies = XwBattleDataMgr::GetCharacterListByCamp(Creature::CampType::E_ENEMY);
    XwMoveHint::Show(XwMoveHint::GetBestFactor(*m_owerEntity, enemies.First(), 1), m_upDownSprite);
}

void XwUICharacterBattleSlot::UpdateState(int state) {
    m_state = state;
    SetActive(m_deadBg, state == State::E_DEAD);
    SetActive(m_signs, state != State::E_DEAD && m_clickState == SEND_IN);
    SetActive(m_fightMark, state == State::E_BATTLE);
}

void XwUICharacterBattleSlot::SetClickState(int state, const XwUIItemBaseItem& item) {
    m_clickState = state;
    m_usingitem = item;
    UpdateState(m_state);
}

// ---- Clicks

void XwUICharacterBattleSlot::ClickHandler() {
    using Window = XwUICharacterChangeWindow;
    const auto refuse = [](const std::string& reason) { XwPopupWindow::ShowPopupWindow(reason); };
    if (!m_owerEntity) return;
    if (m_state == State::E_DEAD) return refuse(Text("BATTLE_LET_IT_REST"));
    if (m_clickState == USE_ITEM) return GiveItem();
    if (m_state == State::E_BATTLE) return refuse(Text("BATTLE_ALREADY_ON_FIELD"));
    if (XwBattleDataMgr::GetIsAutoPlay() && !XwBattleDataMgr::IsRealPvp()) return refuse(Text("AUTO_BATTLE_CANT_USE"));

    const Ref<Creature> present = XwBattleEntityManager::m_staCurrHeroEntity;
    const auto& fighting = XwBattleDataMgr::GetCharacterListByCamp(Creature::CampType::E_PLAYER);
    const Ref<Creature> leaving = XwBattleDataMgr::IsMultySide() ? fighting.First() : present;
    if (const std::string reason = leaving ? leaving->CanLeaveBattle() : ""; !reason.empty()) {
        XwLockScreenWindow::Create(0.5f);
        return refuse(reason);
    }

    const auto opponents = XwBattleDataMgr::GetCurrOpponentEntityList(*m_owerEntity);
    const Ref<Creature> enemy = opponents.First();
    const auto manager = XwBattleEntityManager::m_self;
    if (XwBattleDataMgr::now.m_isBatonPass)
        Window::Create(present, m_owerEntity, {this, &XwUICharacterBattleSlot::TakeOver}, {}, {});
    else if (manager && manager->m_changeVNQueryFlag)
        Window::Create(present, m_owerEntity, {manager.get(), &XwBattleEntityManager::ChangeVNQueryConfirmByEntity}, {},
                       enemy);
    else Window::Create({}, m_owerEntity, {this, &XwUICharacterBattleSlot::ChangeVN}, {}, enemy);
}

void XwUICharacterBattleSlot::GiveItem() {
    if (m_usingitem.IsEmpty()) return;
    const XwLocalItemInfo& item = *m_usingitem.m_localItem;
    const auto medicine = item.m_medicineEffectInfo;
    // For an item that restores a single move, the player chooses the move first.
    if (item.m_useType == XwItem::BattleUseType::E_HP_PP && medicine &&
        medicine->m_ppCoverType == XwItem::PPRecoverType::E_ONE_SKILL)
        XwUICharacterUseItemWindow::Create(m_owerEntity, m_usingitem);
    else m_owerEntity->UseItem(m_usingitem, item.m_useType, {}, true);
}

void XwUICharacterBattleSlot::ChangeVN() {
    Messenger::Broadcast(XwMacro::MSG_PLAYER_CHNAGE_PET_END);
    Messenger::Broadcast(XwMacro::CST_BATTLE_CHANGE_VN, *m_owerEntity);
}

// Baton Pass: the newcomer takes over the statuses and stages of the creature that leaves.
void XwUICharacterBattleSlot::TakeOver() {
    const Ref<Creature> from = XwBattleEntityManager::m_staCurrHeroEntity;
    if (from) XwBattleDataMgr::ChangeVNByBatonPass(*from, *m_owerEntity);
}
