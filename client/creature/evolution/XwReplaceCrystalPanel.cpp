#include "XwReplaceCrystalPanel.h"

#include "Awakening.h"
#include "WindowKit.h"
#include "XwAmountPicker.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "creature_awakening.h"
#include "item_tables.h"

XW_COMPONENT(XwReplaceCrystalPanel)

using Self = XwReplaceCrystalPanel;
using Mgr = XwCharacterDataMgr;

static constexpr const char* SLOT = "Windows/XwItemIcon";

void Self::Create(const Card& card) {
    const Ref<Object> made = Make("Characters/AwakeReplace");
    if (!made) return;
    const auto panel = made->Get<Self>();
    panel->m_card = card;
    const auto targets = Awakening::GetBreakfasts(card);
    panel->m_replaceItemNode->Fill<XwUIItemBaseSlot>(SLOT, targets, [&](XwUIItemBaseSlot& slot, const auto* row) {
        slot.Create(ItemMsg{.itemId = row->m_id, .itemCount = XwItemDataMgr::GetBackpackItemAmount(row->m_id)});
        slot.m_OnClickCallback = {&*panel, &Self::ReplaceItemSlotHandle};
        if (row == targets.front()) panel->ReplaceItemSlotHandle(slot);
    });
}
void Self::CloseWindow() { Destroy(GetObject()); }

void Self::Created() {
    OnReply(AwakenItemConversionCS::MESSAGE, &Self::OnReplaced);
    m_amount->onChange = [this](int count) { ShowAmount(count); };
    SetActive(m_chosen, false);
}

void Self::ReplaceItemSlotHandle(XwUIItemBaseSlot& slot) {
    slot.Select();
    m_target = slot.GetItemSerId();
    m_cost = 0;
    ShowCosts();
    m_expendSlotNode->GetObject().GetAbove<KitScroll>()->ResetPosition();
}

void Self::ShowCosts() {
    const auto target = XwItemDataMgr::GetLocalItemInfo(m_target);
    if (!target) return;
    auto costs = Mgr::GetSameQualityCryStalItemIdList(Mgr::GetCharacterElement1(m_card.cardId), target->m_qulity);
    std::erase_if(costs, [](const auto* row) { return !XwItemDataMgr::IsBackpackItemExist(row->m_id); });
    if (!std::ranges::count(costs, m_cost, &XwLocalItemInfo::m_id)) m_cost = costs.empty() ? 0 : costs.front()->m_id;
    SetActive(m_nothing, costs.empty());
    SetActive(m_chosen, false);
    m_expendSlotNode->Fill<XwUIItemBaseSlot>(SLOT, costs, [this](XwUIItemBaseSlot& slot, const auto* row) {
        slot.Create(XwItemDataMgr::GetPbItemInfo(row->m_id));
        slot.HideNameLabel(false);
        slot.m_OnClickCallback = {this, &Self::ChangeCheckState};
        if (row->m_id == m_cost) ChangeCheckState(slot);
    });
}

void Self::ChangeCheckState(XwUIItemBaseSlot& slot) {
    slot.SetMaskSprite("check");
    for (const auto& other : m_expendSlotNode->GetObject().GetOfChildren<XwUIItemBaseSlot>())
        if (&*other != &slot) other->SetMaskSprite("");
    m_cost = slot.GetItemSerId();
    SetActive(m_chosen, true);
    const int need = std::max(1, Mgr::GetReplaceCrystalCount(m_target));
    m_amount->SetLimit(std::max(1, XwItemDataMgr::GetBackpackItemAmount(m_cost) / need));
}

void Self::ShowAmount(int count) {
    if (!m_cost) return;
    const int need = std::max(1, Mgr::GetReplaceCrystalCount(m_target)) * count;
    m_leftSlot->Create(ItemMsg{.itemId = m_cost, .itemCount = need});
    m_rightSlot->Create(ItemMsg{.itemId = m_target, .itemCount = count});
}

void Self::ReplaceBtnListen() {
    HttpMgr::HttpCmdWaitingRequest(
        AwakenItemConversionCS{.awakenItemId = m_target, .awakenItemNum = m_amount->GetAmount(), .costItemId = m_cost});
}
void Self::OnReplaced() {
    XwPopupWindow::ShowPopupWindow(Text("AWAKE_REPLACE_SUCC"));
    for (const auto& slot : m_replaceItemNode->GetObject().GetOfChildren<XwUIItemBaseSlot>())
        slot->SetAmountLabelText(std::to_string(XwItemDataMgr::GetBackpackItemAmount(slot->GetItemSerId())));
    ShowCosts();
}
