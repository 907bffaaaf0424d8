// The player's creatures to be ticked, in several orders and as many as there are:
//
//     <CreatureTicks ref="m_ticks" at="-224 -32" columns="5" rows="4"/>
//     m_ticks->onChange = [this] { ShowMaterials(); };
//     m_ticks->Show([](const Card& card) { return !card.locked; });
//
// A text over a creature tells what it is busy with.
#pragma once
#include <functional>
#include <vector>

#include "CardPtr.h"
#include "Component.h"
#include "XwUICharacterSlots.h"

class KitLabel;
class XwEndlessScrollView;

class XwTickSlot : public XwUICharacterReviewSlot {
public:
    void Show(const CardPtr& card, bool isTicked, const char* mark);

private:
    Ref<Object> m_busy;
    Ref<KitLabel> m_mark;
    XW_TEMPLATE(XwTickSlot, XwUICharacterReviewSlot, m_busy, m_mark)
};

class XwCardTicks : public Component {
public:
    // The list begins at this line; -1: it stays where it is. Whoever has one of few places comes first.
    void Show(std::function<bool(const Card&)> isOffered, int line = 0);
    void Refresh(int line = -1);                                        // who is offered now
    const std::vector<CardPtr>& GetCards() const { return m_cards; }    // offered
    const std::vector<int64_t>& GetTicked() const { return m_ticked; }  // in the order of their ticks
    bool IsTicked(int64_t serId) const;
    void SetTicked(std::vector<int64_t> serIds);
    void Toggle(int64_t serId);
    static const char* GetBusyText(const Card& card);  // a key of the text table; none for who has nothing to do

    int m_most = 0;                  // ticks at a time; 0: any number
    std::function<void()> onChange;  // of the ticks
    std::function<bool(const Card&)> mayTick;
    std::function<const char*(const Card&)> getMark = GetBusyText;

protected:
    void Created() override;

private:
    void OnSort(int sortType);
    Ref<Object> MakeCell(Object& row, int index);
    void OnSlot(const CardPtr& card, XwUICharacterBaseSlot& slot);

    int m_columns = 5, m_rows = 4, m_sortType = 0;
    bool m_keepsOrder = false;  // the one last chosen in any such list
    std::function<bool(const Card&)> m_isOffered;
    std::vector<CardPtr> m_cards;
    std::vector<int64_t> m_ticked;
    Ref<XwEndlessScrollView> m_view;
    Ref<Object> m_nobody;
    XW_TEMPLATE(XwCardTicks, Component, m_columns, m_rows, m_most, m_keepsOrder, m_nobody)
};
