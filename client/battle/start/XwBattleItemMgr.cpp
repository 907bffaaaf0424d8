#include "XwBattleItemMgr.h"

#include "BattleRules.h"
#include "FightKind.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Texts.h"
#include "XwBattleBottomRightBarPanel.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwItem.h"
#include "XwLockScreenWindow.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwQueryWindow.h"
#include "XwSkillInfo.h"
#include "XwUIBattleUsingItemSlot.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "named_items.h"

XW_COMPONENT(XwBattleItemMgr)

using Flow = XwBattleEntityManager;
using UseType = XwItem::BattleUseType;

void XwBattleItemMgr::Created() {
    Messenger::AddListener(XwMacro::CST_BATTLE_PRE_USING_ITEM, this, &XwBattleItemMgr::PreUsingItem);
    // Only wild creatures can be caught, and the managers of fights with more than two sides don't wait for the reply.
    if (XwBattleDataMgr::GetKind().isWild) OnReply(&XwBattleItemMgr::OnAnswer, &XwBattleItemMgr::OnRefused);
}

void XwBattleItemMgr::PreUsingItem(XwUIBattleUsingItemSlot& slot) {
    m_item = slot.GetItem();
    switch (slot.GetUseType()) {
        case UseType::E_HP_PP:
        case UseType::E_STATUS:
            if (const auto bar = GetObject().GetBelow<XwBattleBottomRightBarPanel>()) bar->SetVnListToUsingItem(m_item);
            break;
        case UseType::E_PETBALL:
        case UseType::E_SAFARI_PETBALL: PreUsingPetball(); break;
        case UseType::E_SAFARI_BATTLE: DoUseSafariProp(); break;
    }
}

// ---- Catching a creature

void XwBattleItemMgr::PreUsingPetball() {
    const auto& enemy = Flow::m_staCurrEnemyEntity;
    if (!enemy) return;
    if (!XwBattleDataMgr::CanCatch()) return XwPopupWindow::ShowPopupWindow(Text("BATTLE_CANT_CATCH_HERE"));
    const int bell = m_item.m_localItem->m_id;
    if (bell == Named::SILENT_BELL && enemy->m_cardInfo->cardId != Named::BELLWHALE)
        return XwPopupWindow::ShowPopupWindow(Text("BATTLE_BELL_FOR_OTHERS"));
    if (bell != XwItem::PetBallId::MasterBall) return DoUsingPetball();
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text("BATTLE_SURE_BELL_ASK"), "", "",
                                   Callback(this, &XwBattleItemMgr::DoUsingPetball), {});
}

Routine XwBattleItemMgr::UsingPetball() {
    const auto& flow = Flow::m_self;
    if (flow->m_isAskingServer) co_return;
    flow->m_isAskingServer = true;
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    XwLockScreenWindow::Create(20);
    BattleRules::Tip("BATTLE_RINGS_BELL", XwPlayer::Instance->m_name, m_item.m_localItem->m_name);
    co_await Seconds(1.5f);

    const XwCharacterEntity& enemy = *Flow::m_staCurrEnemyEntity;
    m_currUsePetBallId = m_item.m_localItem->m_id;
    CatchPetCS request{
        .itemId = m_currUsePetBallId, .petId = enemy.m_cardInfo->cardId, .hp = int32_t(enemy.GetCurrHp()), .buff = {}};
    for (const auto& status : enemy.m_buffList)
        request.buff.push_back({.buffId = status->m_info.m_buffType, .rounds = status->m_turnCount});
    HttpMgr::HttpCmdWaitingRequest(request);
}

void XwBattleItemMgr::OnAnswer(const CatchPetSC& reply) {
    if (!reply.catchRs && reply.isToMail) {  // there is no room for the creature
        XwPopupWindow::ShowPopupWindow(Text("STORAGE_IS_FULL"));
        return OnRefused();
    }
    Flow::m_self->m_isAskingServer = false;
    Flow::CatchPetSuccProc(reply, m_currUsePetBallId);
}

// The bell isn't used up, and the player can choose another action for this turn.
void XwBattleItemMgr::OnRefused() {
    Flow::m_self->m_isAskingServer = false;
    XwLockScreenWindow::Hide();
    Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_SKILL_PANEL);
}

// ---- Items with a move of their own

void XwBattleItemMgr::DoUseSafariProp() {
    const auto who = XwBattleDataMgr::GetSelfPlayerEntity()->m_currCharacterEntity;
    if (!who || !XwBattleDataMgr::now.m_staBattleStarted) return;
    const SkillPtr move = XwSkillInfo::CreateSkillInfo(m_item.m_localItem->m_useEffectId);
    if (!move) return;
    who->SetBattleActionInfo(XwBattleActionType::USE_SKILL, move);
    who->SetCurrUseSkillInfo(move);  // must be set here, since it isn't one of the creature's own moves
    Messenger::Broadcast(XwMacro::CST_BATTLE_DO_MANUAL_SKILL, *who);
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    who->UseItem(m_item, UseType::E_SAFARI_BATTLE, nullptr, false);
}
