#include "XwPages.h"

#include "Engine.h"
#include "KitCenterOnChild.h"
#include "KitScroll.h"
#include "KitSprite.h"
#include "Template.h"

XW_COMPONENT(XwPages)

void XwPages::Created() {
    m_pages->Get<KitCenterOnChild>()->onCenter = [this](Object& centred) {
        for (int page = 0; page < m_count; ++page)
            if (&GetPageObject(page) == &centred) Mark(page);
    };
    m_view->onDragStart = [this] { CancelInvoke(&XwPages::TurnByItself); };
    m_view->onDragEnd = [this] { Enabled(); };
    const float side = float(size.width) / 2 + 26;
    m_left->SetLocalPosition({-side, 0});
    m_right->SetLocalPosition({side, 0});
    m_dot->GetParent()->SetLocalPosition({0, -float(size.height) / 2 - 16});
    Mark(m_page);
}
void XwPages::Enabled() {
    CancelInvoke(&XwPages::TurnByItself);
    if (every > 0) Invoke(&XwPages::TurnByItself, every, every);
}

Object& XwPages::GetPageObject(int page) const { return *m_pages->GetObject().GetChildren().at(size_t(page)); }
KitGrid& XwPages::GetGrid(int page) const { return *GetPageObject(page).GetBelow<KitGrid>(); }

void XwPages::Begin(int pages) {
    m_count = pages;
    m_pages->SetCell({float(size.width), float(size.height)});
    m_pages->DestroyChildren();
    Object& dots = *m_dot->GetParent();
    for (Object* dot : std::vector(dots.GetChildren()))
        if (!(m_dot == dot)) Destroy(dot);
    for (int i = 0; i < pages; ++i) {
        const Ref<Object> page = m_pages->AddRow(m_pattern);
        KitGrid& grid = *page->GetBelow<KitGrid>();
        grid.SetColumns(columns);
        grid.SetCell(cell);
        grid.GetObject().SetLocalPosition({-cell.x * float(columns - 1) / 2, cell.y * float(rows - 1) / 2});
        if (pages > 1) SetActive(Copy(m_dot, &dots), true);
    }
    m_pages->Layout();
}

void XwPages::Center(int count) {
    const int lines = (count + columns - 1) / columns;
    GetGrid(0).GetObject().SetLocalPosition({-cell.x * float(columns - 1) / 2, cell.y * float(lines - 1) / 2});
}

void XwPages::Mark(int page) {
    m_page = page;
    SetActive(m_left, m_count > 1 && (wraps || page > 0));
    SetActive(m_right, m_count > 1 && (wraps || page < m_count - 1));
    int dot = -1;  // the first object is the pattern
    for (Object* object : m_dot->GetParent()->GetChildren())
        object->Get<KitSprite>()->SetSpriteName(dot++ == page ? "risker_white_bg3" : "risker_white_bg4");
    if (onTurn && m_count) onTurn(page);
}

void XwPages::Turn(int page) {
    if (wraps && m_count) page = (page + m_count) % m_count;
    if (page >= 0 && page < m_count) m_pages->Get<KitCenterOnChild>()->CenterOn(&GetPageObject(page));
}
void XwPages::ShowFirst(int page) {
    m_view->ResetPosition();
    if (page > 0 && page < m_count) m_view->MoveView({float(size.width * page), 0});
    Mark(page);
}
void XwPages::OnLeft() { Turn(m_page - 1); }
void XwPages::OnRight() { Turn(m_page + 1); }
void XwPages::TurnByItself() {
    if (m_count > 1) Turn((m_page + 1) % m_count);
}
