// A long list in cells: a few rows are filled anew while it scrolls, so its length costs nothing.
//
//     m_list = XwEndlessScrollView::Create({.m_maxSubItem = int(m_cards.size()), .m_maxColShow = 4, .m_maxRowShow = 3,
//                                           .m_itemHeight = 110, .m_subItemWidth = 120, .m_clipRegion = {0, 0, 500,
//                                           300}, .m_onSubItemUpate = [this](Object& row, int i) { return MakeSlot(row,
//                                           m_cards[i]); }},
//                                          m_root, {-177, 35, 0});
//     m_list->Refresh(int(m_cards.size()));      // whenever the records have changed
#pragma once
#include <functional>

#include "Component.h"

class KitPanel;
class KitWidget;
class KitWrap;

class XwEndlessScrollView : public Component {
public:
    struct Info {
        int m_maxSubItem = 0;                      // cells in all
        int m_maxColShow = 1, m_maxRowShow = 0;    // in sight
        int m_itemHeight = 0, m_subItemWidth = 0;  // of a cell
        Rect m_clipRegion;                         // centre and size
        int m_uiPanelDepth = 1;
        std::function<Ref<Object>(Object& row, int index)>
            m_onSubItemUpate;  // makes a cell below the row, which places it
    };
    static Ref<XwEndlessScrollView> Create(Info info, const Ref<Object>& parent, Vec3 localPosition = {},
                                           Vec3 localScale = {1, 1, 1});
    // Fills all rows anew. Without a start line it stays where it is; resetClipOffset scrolls to the line.
    void Refresh(int subItemMount, int startLine = -1, bool resetClipOffset = false);
    void SetInfo(Info info);  // the next Refresh uses it
    int GetLineCount() const;
    int GetTopLine() const;

private:
    void Begin();
    void Fill(Object& row, int line);

    Info m_info;
    Ref<KitWrap> m_wrapContent;
    Ref<KitWidget> m_emptyLabel;  // behind the cells, so that a drag between them scrolls too
    Ref<KitPanel> m_uiPanel;
    XW_TEMPLATE(XwEndlessScrollView, Component, m_wrapContent, m_emptyLabel, m_uiPanel)
};
