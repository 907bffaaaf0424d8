#include "XwItemChooser.h"

#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwUIBackpackSlot.h"
#include "item_tables.h"

XW_COMPONENT(XwItemChooser)

void XwItemChooser::Created() {
    m_sort->onChange = [this](const std::string&) {
        Sort();
        m_scroll->ResetPosition();
    };
}
void XwItemChooser::CloseWindow() { Destroy(GetObject()); }

std::string XwItemChooser::Describe(const ItemPtr& item) const {
    return XwItemDataMgr::GetLocalItemInfo(item->itemId)->m_desc;
}

void XwItemChooser::Show(const std::string& title, std::vector<ItemPtr> items, std::span<const Order> orders) {
    m_title->SetText(title);
    m_items = std::move(items);
    m_orders = orders;
    if (!std::ranges::count(m_items, m_chosen)) m_chosen.reset();
    SetActive(m_nullState, m_items.empty());
    SetActive(m_sort, orders.size() > 1 && !m_items.empty());
    std::vector<std::string> names;
    for (const Order& order : orders) names.push_back(Text(order.name));
    m_sort->SetItems(names);
    if (!std::ranges::count(names, m_sort->GetText())) m_sort->SetText(names[0]);
    Sort();
    ShowChosen();
}

void XwItemChooser::Sort() {
    for (const Order& order : m_orders)
        if (m_sort->GetText() == Text(order.name)) std::ranges::stable_sort(m_items, std::greater(), order.key);
    m_itemNode->Fill<XwUIBackpackSlot>("Backpack/UIBackpackSlot", m_items,
                                       [this](XwUIBackpackSlot& slot, const ItemPtr& item) {
                                           slot.Create(item);
                                           slot.HideNameLabel(false);
                                           if (item->stone && item->stone->level)
                                               slot.SetAmountLabelText("+" + std::to_string(item->stone->level));
                                           slot.m_OnClickCallback = {this, &XwItemChooser::Choose};
                                           if (item == m_chosen) slot.Select();
                                       });
}

void XwItemChooser::RevealChosen() {
    for (const auto& slot : m_itemNode->GetObject().GetOfChildren<XwUIBackpackSlot>())
        if (slot->GetItem().m_pbItem == m_chosen) m_scroll->Reveal(slot->GetObject());
}

void XwItemChooser::Choose(XwUIItemBaseSlot& slot) {
    m_chosen = slot.GetItem().m_pbItem;
    ShowChosen();
}
void XwItemChooser::ShowChosen() {
    SetActive(m_chosenSet, bool(m_chosen));
    m_confirm->SetGray(!m_chosen);
    if (!m_chosen) return;
    m_itemSlot->Create(m_chosen->itemId);
    m_name->SetText(XwItemDataMgr::GetItemNameByQuality(m_chosen->itemId));
    m_desc->SetText(Describe(m_chosen));
    OnChosen();
}
