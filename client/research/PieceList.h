// A list of items that creatures can carry, from which the player selects one or several. The player can change the
// order.
//
//     <Pieces ref="m_list" at="240 0" columns="4" height="430"/>
//     m_list->m_changed = {this, &XwSmith::Refresh};
//     m_list->Show(pieces);
#pragma once
#include <functional>
#include <vector>

#include "Callback.h"
#include "Component.h"
#include "ItemPtr.h"

class KitDropDown;
class XwEndlessScrollView;
class XwUIItemBaseSlot;

class PieceList : public Component {
public:
    using Pieces = std::vector<ItemPtr>;
    static Pieces GetSpare();  // items in the bag that creatures can carry
    static Pieces GetWorn();   // items that creatures carry, with the creature's id as their own
    static bool IsStrengthened(const ItemPtr& piece);  // whether others were used to strengthen it

    void Show(Pieces pieces);  // selected pieces stay selected if they are still listed
    void Choose(const ItemPtr& piece, bool on);
    void ScrollTo(const ItemPtr& piece);  // scrolls to it
    void Clear();
    const Pieces& GetChosen() const { return m_chosen; }
    const Pieces& GetPieces() const { return m_pieces; }

    Callback<> m_changed;                             // the player has changed the selection
    std::function<bool(const ItemPtr&)> m_mayChoose;  // called before a piece is selected; false prevents it

protected:
    void Created() override;

private:
    void Refresh(int startLine = -1);  // -1 keeps the scroll position
    Ref<Object> MakeCell(Object& row, const ItemPtr& piece);
    void OnClick(XwUIItemBaseSlot& slot);

    bool m_isSingle = false;
    int m_columns = 4, m_height = 430;
    Pieces m_pieces, m_chosen;
    Ref<XwEndlessScrollView> m_view;
    Ref<KitDropDown> m_sort;
    Ref<Object> m_listRoot, m_nothing;
    XW_TEMPLATE(PieceList, Component, m_isSingle, m_columns, m_height, m_listRoot, m_sort, m_nothing)
};
