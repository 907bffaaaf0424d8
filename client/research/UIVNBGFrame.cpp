#include "UIVNBGFrame.h"

#include "Errands.h"
#include "Settings.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwEndlessScrollView.h"
#include "XwGlobalConst.h"
#include "XwUIPopupList.h"
#include "XwUIResearchBase.h"
#include "XwUIVNItem.h"

XW_COMPONENT(UIVNBGFrame)

static constexpr int CELL = 108;

UIVNBGFrame::Cards UIVNBGFrame::GetWithoutErrands() {
    Cards cards = XwCharacterDataMgr::Instance->m_pbCharacterList;
    std::erase_if(cards, [](const CardPtr& card) { return Errands::GetIsSendTask(card->id); });
    return cards;
}

void UIVNBGFrame::Created() {
    const auto width = float(m_columns * CELL), height = float(m_rows * CELL);
    m_ground->SetSize(width + 24, height + 20);
    m_endlessView = XwEndlessScrollView::Create(
        {.m_maxColShow = m_columns,
         .m_maxRowShow = m_rows,
         .m_itemHeight = CELL,
         .m_subItemWidth = CELL,
         .m_clipRegion = {0, 0, width, height},
         .m_onSubItemUpate = [this](Object& row, int index) { return OnCardItemUpdate(row, index); }},
        m_listRoot);
    Messenger::AddListener(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, this, &UIVNBGFrame::OnCardUpdated);
    Messenger::AddListener(XwMacro::DOWN_FORMATION_TEAM, this, &UIVNBGFrame::OnCardUpdated);
}

// Called when the list becomes visible again. Reopens the page if listed creatures have changed or left meanwhile.
void UIVNBGFrame::ReopenIfOutdated() {
    const auto isGone = [](const CardPtr& card) { return !XwCharacterDataMgr::GetPbCard(card->id); };
    const auto page = GetObject().GetAbove<XwUIResearchBase>();
    if (page && (m_isOutdated || std::ranges::any_of(m_cards, isGone))) page->F_Open();
}

void UIVNBGFrame::OnSortEvent(int type) {
    Settings::SetInt(XwGlobalConst::CST_CARDS_SORT_TYPE, type);
    Sort();
    Refresh(0);
}
void UIVNBGFrame::Sort() {
    m_cards = XwCharacterDataMgr::SortCardListBySortType(Settings::GetInt(XwGlobalConst::CST_CARDS_SORT_TYPE), m_cards);
}

void UIVNBGFrame::F_SetVNList(Cards cards, const CardPtr& show) {
    if (m_order) Destroy(m_order->GetObject());  // another list may have changed the order
    m_order = XwUIPopupList::CreateCardListSort({this, &UIVNBGFrame::OnSortEvent}, GetObject(),
                                                Vec3(62 - m_columns * CELL / 2, m_rows * CELL / 2 + 42), 120);
    m_cards = std::move(cards);
    m_isOutdated = false;
    Sort();
    std::erase_if(m_SelectList, [&](const CardPtr& card) { return !std::ranges::count(m_cards, card); });
    const auto place = std::ranges::find(m_cards, show);
    SetActive(m_noneTip, m_cards.empty());
    Refresh(place == m_cards.end() ? -1 : int(place - m_cards.begin()) / m_columns);
}
void UIVNBGFrame::Refresh(int line) { m_endlessView->Refresh(int(m_cards.size()), line); }
void UIVNBGFrame::OnCardUpdated(const Card& card) {
    const bool isListed = std::ranges::count(m_cards, card.id, [](const CardPtr& listed) { return listed->id; });
    m_isOutdated |= isListed && !GetObject().IsActive();
    if (isListed && !IsInvoking(&UIVNBGFrame::Redraw)) Invoke(&UIVNBGFrame::Redraw, 0);  // once for many updates
}

Ref<Object> UIVNBGFrame::OnCardItemUpdate(Object& row, int index) {
    const CardPtr& card = m_cards[size_t(index)];
    const auto item = XwUIVNItem::F_CreateVNItem(row, card, {this, &UIVNBGFrame::OnClickVN});
    item->F_SetSelect(F_IsHaveSelectVN(card));
    return item->GetObject();
}

// ---- Selection

bool UIVNBGFrame::F_IsHaveSelectVN(const CardPtr& card) const { return std::ranges::count(m_SelectList, card); }

void UIVNBGFrame::F_SetVNSelect(const CardPtr& card, bool on) {
    if (m_isSingleSelected && on) m_SelectList.clear();
    std::erase(m_SelectList, card);
    if (on) m_SelectList.push_back(card);
    Refresh();
}
void UIVNBGFrame::F_ClearSelect() {
    m_SelectList.clear();
    Refresh();
}

void UIVNBGFrame::OnClickVN(XwUIVNItem& item) {
    const CardPtr card = item.GetCardInfo();
    const bool on = m_isSingleSelected || !F_IsHaveSelectVN(card);
    if (on && m_maySelect && !m_maySelect(card)) return;
    F_SetVNSelect(card, on);
    m_ShowVN(card);
}
