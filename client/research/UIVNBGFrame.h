// A list of the player's creatures, from which one or several can be selected. It is sorted by the order that was last
// chosen on this device.
//
//     <CreatureList ref="m_list" at="225 0" columns="5" rows="4"/>
//     m_list->m_ShowVN = {this, &XwRelease::ShowVN};        // called for each click
//     m_list->F_SetVNList(XwCharacterDataMgr::Instance->m_pbCharacterList);
#pragma once
#include <functional>
#include <vector>

#include "Callback.h"
#include "CardPtr.h"
#include "Component.h"

class KitWidget;
class XwEndlessScrollView;
class XwUIPopupList;
class XwUIVNItem;

class UIVNBGFrame : public Component {
public:
    using Cards = std::vector<CardPtr>;
    static Cards GetWithoutErrands();  // all creatures of the player, except those on errands

    // Scrolls to `show`, or not at all if it is null. Selected creatures stay selected if they are still listed.
    void F_SetVNList(Cards cards, const CardPtr& show = {});
    void F_SetVNSelect(const CardPtr& card, bool on);
    void F_ClearSelect();
    bool F_IsHaveSelectVN(const CardPtr& card) const;
    const Cards& F_GetSelectCardList() const { return m_SelectList; }  // in the order of selection
    const Cards& GetCards() const { return m_cards; }

    Callback<const CardPtr&> m_ShowVN;                // a click has selected or deselected the creature
    std::function<bool(const CardPtr&)> m_maySelect;  // called before a creature is selected; false prevents it

protected:
    void Created() override;
    // delayed: the page may be filling the list right now.
    void Enabled() override { Invoke(&UIVNBGFrame::ReopenIfOutdated, 0); }

private:
    void ReopenIfOutdated();
    void OnSortEvent(int type);
    void OnClickVN(XwUIVNItem& item);
    void OnCardUpdated(const Card& card);
    void Sort();
    void Refresh(int line = -1);
    void Redraw() { Refresh(); }
    Ref<Object> OnCardItemUpdate(Object& row, int index);

    int m_columns = 5, m_rows = 4;
    bool m_isSingleSelected = false;
    bool m_isOutdated = false;  // a listed creature has changed while the list was hidden
    Cards m_cards, m_SelectList;
    Ref<XwEndlessScrollView> m_endlessView;
    Ref<XwUIPopupList> m_order;
    Ref<KitWidget> m_ground;
    Ref<Object> m_listRoot, m_noneTip;
    XW_TEMPLATE(UIVNBGFrame, Component, m_columns, m_rows, m_isSingleSelected, m_ground, m_listRoot, m_noneTip)
};
