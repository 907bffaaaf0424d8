// A long list of cells. Only the visible rows exist, and they are reused while scrolling.
//
//     m_endlessView = XwEndlessScrollView::Create(
//         {.m_maxSubItem = int(m_cards.size()), .m_maxColShow = 4, .m_maxRowShow = 3, .m_itemHeight = 110,
//          .m_subItemWidth = 120, .m_clipRegion = {0, 0, 500, 300},
//          .m_onSubItemUpate = [this](Object& row, int i) { return MakeSlot(row, m_cards[i]); }},
//         m_root, {-177, 35});
//     m_endlessView->Refresh(int(m_cards.size()));  // whenever the data has changed
#pragma once
#include <functional>

#include "Component.h"

class KitScroll;
class KitWrap;

class XwEndlessScrollView : public Component {
public:
    struct Info {
        int m_maxSubItem = 0;                      // total number of cells
        int m_maxColShow = 1, m_maxRowShow = 1;    // visible columns and rows
        int m_itemHeight = 0, m_subItemWidth = 0;  // size of a cell
        Rect m_clipRegion;                         // centre and size
        int m_uiPanelDepth = 1;
        // Creates a cell below the row, which then sets its position. If it returns null, the position stays empty.
        std::function<Ref<Object>(Object& row, int index)> m_onSubItemUpate;
    };
    static Ref<XwEndlessScrollView> Create(Info info, const Ref<Object>& parent, Vec3 localPosition = {},
                                           Vec3 localScale = {1, 1, 1});
    // Recreates all visible cells. Keeps the scroll position, or scrolls until `startLine` is at the top.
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
