#include "XwCardTicks.h"

#include "KitWidgets.h"
#include "Settings.h"
#include "Template.h"
#include "Texts.h"
#include "XwAwakePopupList.h"
#include "XwCharacterDataMgr.h"
#include "XwEndlessScrollView.h"
#include "XwFetterDataMgr.h"
#include "XwGlobalConst.h"

XW_COMPONENT(XwTickSlot)
XW_COMPONENT(XwCardTicks)

using Self = XwCardTicks;
using Mgr = XwCharacterDataMgr;

void XwTickSlot::Show(const CardPtr& card, bool isTicked, const char* mark) {
    Create(card);
    HideNameLabel(true);
    ActiveCheckSpr(isTicked);
    ActiveMaskSpr(mark != nullptr);
    SetActive(m_busy, mark);
    if (mark) m_mark->SetText(Text(mark));
}

const char* Self::GetBusyText(const Card& card) {
    return Mgr::IsAllFormationing(card)                   ? "IN_BATTLE"
           : XwFetterDataMgr::PetInAllFetterList(card.id) ? "FETTER_PET"
                                                          : nullptr;
}

void Self::Created() {
    constexpr int WIDTH = 110, HEIGHT = 106, LIST_DEPTH = 60, ORDERS_DEPTH = 120;
    const int width = m_columns * WIDTH, height = m_rows * HEIGHT;
    m_view = XwEndlessScrollView::Create(
        {.m_maxColShow = m_columns,
         .m_maxRowShow = m_rows,
         .m_itemHeight = HEIGHT,
         .m_subItemWidth = WIDTH,
         .m_clipRegion = {0, 0, float(width), float(height)},
         .m_uiPanelDepth = LIST_DEPTH,
         .m_onSubItemUpate = [this](Object& row, int index) { return MakeCell(row, index); }},
        GetObject());
    if (m_keepsOrder) m_sortType = Settings::GetInt(XwGlobalConst::CST_CARDS_SORT_TYPE);
    (m_keepsOrder ? &XwUIPopupList::CreateCardListSort : &XwAwakePopupList::CreateCardListSort)(
        {this, &Self::OnSort}, GetObject(), {float(80 - width / 2), float(height / 2 + 40)}, ORDERS_DEPTH);
}

void Self::Show(std::function<bool(const Card&)> isOffered, int line) {
    m_isOffered = std::move(isOffered);
    Refresh(line);
}
void Self::OnSort(int sortType) {
    m_sortType = sortType;
    if (m_keepsOrder) Settings::SetInt(XwGlobalConst::CST_CARDS_SORT_TYPE, sortType);
    Refresh(0);
}
void Self::Refresh(int line) {
    m_cards = Mgr::SortCardListBySortType(m_sortType, Mgr::Instance->m_pbCharacterList);
    std::erase_if(m_cards, [this](const CardPtr& card) { return m_isOffered && !m_isOffered(*card); });
    std::erase_if(m_ticked, [this](CreatureId id) {  // creatures that are gone or no longer offered
        return std::ranges::none_of(m_cards, [=](const CardPtr& card) { return card->id == id; });
    });
    if (m_most) std::ranges::stable_partition(m_cards, [this](const CardPtr& card) { return IsTicked(card->id); });
    SetActive(m_nobody, m_cards.empty());
    m_view->Refresh(int(m_cards.size()), line);
}

Ref<Object> Self::MakeCell(Object& row, int index) {
    const CardPtr& card = m_cards[size_t(index)];
    const Ref<Object> cell = Make("Characters/TickSlot", &row);
    const auto slot = cell->Get<XwTickSlot>();
    slot->Show(card, IsTicked(card->id), getMark ? getMark(*card) : nullptr);
    slot->m_OnClickCallback = {this, &Self::OnSlot};
    cell->SetName(std::to_string(card->id));
    return cell;
}

// ---- Ticks

bool Self::IsTicked(CreatureId serId) const { return std::ranges::count(m_ticked, serId) > 0; }
void Self::SetTicked(std::vector<CreatureId> serIds) {
    m_ticked = std::move(serIds);
    m_view->Refresh(int(m_cards.size()));
    if (onChange) onChange();
}
void Self::Toggle(CreatureId serId) {
    std::vector<CreatureId> ticked = m_ticked;
    if (!std::erase(ticked, serId)) {
        if (m_most == 1) ticked.clear();  // replaces the other one
        if (m_most && int(ticked.size()) >= m_most) return;
        ticked.push_back(serId);
    }
    SetTicked(std::move(ticked));
}
void Self::OnSlot(const CardPtr& card, XwUICharacterBaseSlot&) {
    if (IsTicked(card->id) || !mayTick || mayTick(*card)) Toggle(card->id);
}
