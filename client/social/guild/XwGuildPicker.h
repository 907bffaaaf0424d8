// Creatures of the player in a long list, to be ticked by a touch. With sorts="1" their orders stand above it.
//
//     <Use template="Guild/Picker" ref="m_picker" columns="7" rows="4"/>
//     m_picker->onChange = [this] { ShowWorth(); };
//     m_picker->Show(XwGuildPicker::GetConsumable([](const Card& card, const XwLocalCharacterInfo& species) { ... }));
#pragma once
#include <functional>

#include "CardPtr.h"
#include "Component.h"

class XwEndlessScrollView;

class XwGuildPicker : public Component {
public:
    using Cards = std::vector<CardPtr>;
    // Those that nobody needs, and that pass a test: neither busy nor locked, and the player doesn't ride on their
    // kind.
    static Cards GetConsumable(const std::function<bool(const Card&, const XwLocalCharacterInfo&)>& test);

    void Show(Cards cards);  // the ticked ones stay so while they are offered
    void Pick(std::vector<int64_t> picked);
    const std::vector<int64_t>& GetPicked() const { return m_picked; }  // serial ids, in the order of the touches
    const Cards& GetCards() const { return m_cards; }
    rec::List<int64_t> GiveAway();  // the ticked ones, for the request that does so
    int RemoveGiven();              // the server has taken them; how many

    std::function<void()> onChange;
    std::function<bool(const Card&)> mayPick;  // asked before a tick; refuses with a word of its own

private:
    void OnSort(int sortType);
    Ref<Object> MakeCell(Object& row, int index);
    void OnCard(const CardPtr& card);

    int m_columns = 7, m_rows = 4;
    bool m_single = false;  // a tick takes the one before away
    bool m_sorts = false;   // offers the orders of creature lists, above itself
    Cards m_cards;
    std::vector<int64_t> m_picked, m_given;
    Ref<XwEndlessScrollView> m_list;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwGuildPicker, Component, m_columns, m_rows, m_single, m_sorts, m_nothing)
};
