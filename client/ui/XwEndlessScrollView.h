// A long list in cells: a few rows are filled anew while it scrolls, so its length costs nothing.
//
//     m_endlessView = XwEndlessScrollView::Create(
//         {.m_maxSubItem = int(m_cards.size()), .m_maxColShow = 4, .m_maxRowShow = 3, .m_itemHeight = 110,
//         .m_subItemWidth = 120,
//          .m_clipRegion = {0, 0, 500, 300}, .m_onSubItemUpate = [this](Object& row, int i) { return MakeSlot(row,
//          m_cards[i]); }},
//         m_root, {-177, 35});
//     m_endlessView->Refresh(int(m_cards.size()));  // whenever the records have changed
#pragma once
#include <functional>

#include "Component.h"

class KitScroll;
class KitWrap;

class XwEndlessScrollView : public Component {
public:
    struct Info {
        int m_maxSubItem = 0;                      // cells in all
        int m_maxColShow = 1, m_maxRowShow = 1;    // in sight
        int m_itemHeight = 0, m_subItemWidth = 0;  // of a cell
        Rect m_clipRegion;                         // centre and size
        int m_uiPanelDepth = 1;
        // Makes the cell below the row, which then places it; none leaves the place empty.
        std::function<Ref<Object>(Object& row, int index)> m_onSubItemUpate;
    };
    static Ref<XwEndlessScrollView> Create(Info info, const Ref<Object>& parent, Vec3 localPosition = {},
                                           Vec3 localScale = {1, 1, 1});
    // Makes all visible cells anew. It stays where it is, or scrolls until the start line is on top.
    void Refresh(int subItemMount, int startLine = -1);
    int GetLineCount() const;

private:
    void Init(Info info);
    void Fill(Object& row, int line);

    Info m_info;
    Ref<KitWrap> m_wrapContent;
    Ref<KitScroll> m_scroll;
    XW_TEMPLATE(XwEndlessScrollView, Component, m_wrapContent, m_scroll)
};
