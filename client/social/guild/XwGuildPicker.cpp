#include "XwGuildPicker.h"

#include "Template.h"
#include "XwAwakePopupList.h"
#include "XwCharacterDataMgr.h"
#include "XwEndlessScrollView.h"
#include "XwPlayer.h"
#include "XwUICharacterSlots.h"

XW_COMPONENT(XwGuildPicker)

XwGuildPicker::Cards XwGuildPicker::GetConsumable(
    const std::function<bool(const Card&, const XwLocalCharacterInfo&)>& test) {
    Cards cards;
    for (const CardPtr& card : XwCharacterDataMgr::Instance->m_pbCharacterList) {
        const auto species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
        if (species && XwCharacterDataMgr::IsConsumable(*card) && !XwCharacterDataMgr::IsImprMat(species) &&
            card->cardId != XwPlayer::Instance->m_mountPetId && test(*card, *species))
            cards.push_back(card);
    }
    return cards;
}

void XwGuildPicker::Show(Cards cards) {
    constexpr int CELL = 106;
    m_cards = m_sortType < 0 ? std::move(cards) : XwCharacterDataMgr::SortCardListBySortType(m_sortType, cards);
    std::erase_if(m_picked, [this](CreatureId id) {
        return std::ranges::none_of(m_cards, [id](const CardPtr& card) { return card->id == id; });
    });
    SetActive(m_nothing, m_cards.empty());
    if (!m_list && m_sorts)
        XwAwakePopupList::CreateCardListSort({this, &XwGuildPicker::OnSort}, GetObject(),
                                             {float(80 - m_columns * CELL / 2), float(m_rows * CELL / 2 + 40)}, 120);
    if (!m_list)
        m_list = XwEndlessScrollView::Create(
            {.m_maxColShow = m_columns,
             .m_maxRowShow = m_rows,
             .m_itemHeight = CELL,
             .m_subItemWidth = CELL,
             .m_clipRegion = {0, 0, float(m_columns * CELL), float(m_rows * CELL)},
             .m_onSubItemUpate = [this](Object& row, int index) { return MakeCell(row, index); }},
            GetObject());
    m_list->Refresh(int(m_cards.size()));
    if (onChange) onChange();
}

void XwGuildPicker::OnSort(int sortType) {
    m_sortType = sortType;
    m_cards = XwCharacterDataMgr::SortCardListBySortType(sortType, m_cards);
    m_list->Refresh(int(m_cards.size()), 0);
}

Ref<Object> XwGuildPicker::MakeCell(Object& row, int index) {
    const CardPtr& card = m_cards.at(size_t(index));
    const auto slot = XwUICharacterReviewSlot::CreateByCardInfo(card, true, row);
    slot->ActiveCheckSpr(std::ranges::count(m_picked, card->id));
    slot->m_OnClickCallback = Callback<const CardPtr&, XwUICharacterBaseSlot&>(
        this, [this, card](const CardPtr&, XwUICharacterBaseSlot&) { OnCard(card); });
    return slot->GetObject();
}

void XwGuildPicker::OnCard(const CardPtr& card) {
    const auto found = std::ranges::find(m_picked, card->id);
    if (found != m_picked.end()) m_picked.erase(found);
    else {
        if (mayPick && !mayPick(*card)) return;
        if (m_single) m_picked.clear();
        m_picked.push_back(card->id);
    }
    Pick(std::move(m_picked));
}
void XwGuildPicker::Pick(std::vector<CreatureId> picked) {
    m_picked = std::move(picked);
    m_list->Refresh(int(m_cards.size()));
    if (onChange) onChange();
}
rec::List<CreatureId> XwGuildPicker::GetForRequest() {
    m_given = m_picked;  // the selection may change before the reply arrives
    return {m_given.begin(), m_given.end()};
}
int XwGuildPicker::RemoveAccepted() {
    const std::vector<CreatureId> given = std::exchange(m_given, {});
    for (const CreatureId id : given) {
        XwCharacterDataMgr::RemovePbCard(id);
        std::erase_if(m_cards, [id](const CardPtr& card) { return card->id == id; });
    }
    Show(std::move(m_cards));
    return int(given.size());
}
