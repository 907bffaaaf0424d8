#include "XwEndlessScrollView.h"

#include "KitWidgets.h"
#include "Template.h"

XW_COMPONENT(XwEndlessScrollView)

Ref<XwEndlessScrollView> XwEndlessScrollView::Create(Info info, const Ref<Object>& parent, Vec3 localPosition,
                                                     Vec3 localScale) {
    const Ref<Object> made = Make("CommonWindows/EndlessScrollView", parent);
    if (!made) return {};
    made->SetLocalPosition(localPosition);
    made->SetLocalScale(localScale);
    const auto list = made->Get<XwEndlessScrollView>();
    list->Init(std::move(info));
    return list;
}

void XwEndlessScrollView::Init(Info info) {
    m_info = std::move(info);
    const Rect clip = m_info.m_clipRegion;
    const auto height = float(std::max(m_info.m_itemHeight, 1));
    KitPanel& panel = m_scroll->GetPanel();
    panel.SetClip(clip);
    panel.SetDepth(m_info.m_uiPanelDepth);
    // The first cell is in the top left corner.
    m_wrapContent->GetObject().SetLocalPosition(
        {clip.x + (float(m_info.m_subItemWidth) - clip.width) / 2, clip.y + (clip.height - height) / 2});
    m_wrapContent->SetItemSize(int(height));
    m_wrapContent->onRow = [this](Object& row, int, int realIndex) { Fill(row, -realIndex); };
    const int rows = std::max(m_info.m_maxRowShow, int(std::ceil(clip.height / height))) + 1;
    for (int i = 1; i <= rows; ++i) Object::Create(std::to_string(i), m_wrapContent->GetObject());
    Refresh(m_info.m_maxSubItem, 0);
}

int XwEndlessScrollView::GetLineCount() const {
    const int columns = std::max(m_info.m_maxColShow, 1);
    return std::max(1, (m_info.m_maxSubItem + columns - 1) / columns);
}

void XwEndlessScrollView::Refresh(int subItemMount, int startLine) {
    m_info.m_maxSubItem = subItemMount;
    m_wrapContent->SetRange(std::min(1 - GetLineCount(), -1), 0);  // equal limits would mean no limit
    if (startLine >= 0) {
        m_scroll->ResetPosition();
        m_scroll->MoveView({0, -float(startLine * m_wrapContent->GetItemSize())});
    }
    m_scroll->Fit();
    m_wrapContent->Refresh();
}

void XwEndlessScrollView::Fill(Object& row, int line) {
    row.DestroyChildren();
    const int columns = std::max(m_info.m_maxColShow, 1), first = line * columns;
    if (line < 0 || !m_info.m_onSubItemUpate) return;
    for (int i = 0; i < columns && first + i < m_info.m_maxSubItem; ++i)
        if (const Ref<Object> cell = m_info.m_onSubItemUpate(row, first + i))
            cell->SetLocalPosition({float(i * m_info.m_subItemWidth), 0});
}
