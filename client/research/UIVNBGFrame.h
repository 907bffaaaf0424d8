// The player's creatures in rows, to choose one or several from, in the order last chosen on this device.
//
//     <CreatureList ref="m_list" at="225 0" columns="5" rows="4"/>
//     m_list->m_ShowVN = {this, &XwRelease::ShowVN};        // each touched one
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
    static Cards GetAtHome();  // the player's, without those on errands

    // Stays where one has scrolled to, unless one is to be shown. The chosen ones stay so while they are listed.
    void F_SetVNList(Cards cards, const CardPtr& show = {});
    void F_SetVNSelect(const CardPtr& card, bool on);
    void F_ClearSelect();
    bool F_IsHaveSelectVN(const CardPtr& card) const;
    const Cards& F_GetSelectCardList() const { return m_SelectList; }  // in the order in which they were chosen
    const Cards& GetCards() const { return m_cards; }

    Callback<const CardPtr&> m_ShowVN;                // one was touched, and chosen or not
    std::function<bool(const CardPtr&)> m_maySelect;  // is asked before one is chosen

protected:
    void Created() override;
    void Enabled() override { Invoke(&UIVNBGFrame::Renew, 0); }  // the page may just be filling it

private:
    void Renew();
    void OnSortEvent(int type);
    void OnClickVN(XwUIVNItem& item);
    void OnCardUpdated(const Card& card);
    void Sort();
    void Refresh(int line = -1);
    void Redraw() { Refresh(); }
    Ref<Object> OnCardItemUpdate(Object& row, int index);

    int m_columns = 5, m_rows = 4;
    bool m_isSingleSelected = false;
    bool m_isOld = false;  // one of them has changed where nobody could see the list
    Cards m_cards, m_SelectList;
    Ref<XwEndlessScrollView> m_endlessView;
    Ref<XwUIPopupList> m_order;
    Ref<KitWidget> m_ground;
    Ref<Object> m_listRoot, m_noneTip;
    XW_TEMPLATE(UIVNBGFrame, Component, m_columns, m_rows, m_isSingleSelected, m_ground, m_listRoot, m_noneTip)
};
