// A list in which the player selects creatures by tapping them. With sorts="1", the sort order can be chosen above it.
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
    // Returns the creatures that pass the test and may be given away: they aren't busy or locked, and the player
    // doesn't ride on their species.
    static Cards GetConsumable(const std::function<bool(const Card&, const XwLocalCharacterInfo&)>& test);

    void Show(Cards cards);  // those that are still listed stay selected
    void Pick(std::vector<CreatureId> picked);
    const std::vector<CreatureId>& GetPicked() const { return m_picked; }  // ids, in the order of selection
    const Cards& GetCards() const { return m_cards; }
    rec::List<CreatureId> GetForRequest();  // the selected ones, for the request that gives them away
    int RemoveAccepted();                   // call this when the server has accepted them; returns their number

    std::function<void()> onChange;
    std::function<bool(const Card&)> mayPick;  // called before a selection; must tell the player if it refuses

private:
    void OnSort(int sortType);
    Ref<Object> MakeCell(Object& row, int index);
    void OnCard(const CardPtr& card);

    int m_columns = 7, m_rows = 4;
    bool m_single = false;  // only one can be selected
    bool m_sorts = false;   // the player can choose the sort order
    int m_sortType = -1;    // the chosen one; -1 keeps the order of the caller
    Cards m_cards;
    std::vector<CreatureId> m_picked, m_given;
    Ref<XwEndlessScrollView> m_list;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwGuildPicker, Component, m_columns, m_rows, m_single, m_sorts, m_nothing)
};
