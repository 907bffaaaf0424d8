// A list of the player's creatures to be ticked, with a choice of sort orders:
//
//     <CreatureTicks ref="m_ticks" at="-224 -32" columns="5" rows="4"/>
//     m_ticks->onChange = [this] { ShowMaterials(); };
//     m_ticks->Show([](const Card& card) { return !card.locked; });
//
// Busy creatures are marked with the reason.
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
    // Lists the creatures for which `isOffered` is true, ticked ones first if m_most is set. Scrolls to this line; -1
    // keeps the scroll position.
    void Show(std::function<bool(const Card&)> isOffered, int line = 0);
    void Refresh(int line = -1);                                           // calls isOffered again
    const std::vector<CardPtr>& GetCards() const { return m_cards; }       // all listed ones
    const std::vector<CreatureId>& GetTicked() const { return m_ticked; }  // in the order of ticking
    bool IsTicked(CreatureId serId) const;
    void SetTicked(std::vector<CreatureId> serIds);
    void Toggle(CreatureId serId);
    static const char* GetBusyText(const Card& card);  // text key; null if it isn't busy

    int m_most = 0;                  // maximum number of ticks; 0: no limit
    std::function<void()> onChange;  // when the ticks have changed
    std::function<bool(const Card&)> mayTick;
    std::function<const char*(const Card&)> getMark = GetBusyText;

protected:
    void Created() override;

private:
    void OnSort(int sortType);
    Ref<Object> MakeCell(Object& row, int index);
    void OnSlot(const CardPtr& card, XwUICharacterBaseSlot& slot);

    int m_columns = 5, m_rows = 4, m_sortType = 0;
    bool m_keepsOrder = false;  // uses and stores the sort order that other lists share
    std::function<bool(const Card&)> m_isOffered;
    std::vector<CardPtr> m_cards;
    std::vector<CreatureId> m_ticked;
    Ref<XwEndlessScrollView> m_view;
    Ref<Object> m_nobody;
    XW_TEMPLATE(XwCardTicks, Component, m_columns, m_rows, m_most, m_keepsOrder, m_nobody)
};
