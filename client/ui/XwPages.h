// Pages with a grid of entries each. The player turns them by dragging or with arrows; dots mark the current page.
//
//     <Pages ref="m_goods" size="800 400" columns="3" rows="2" cell="262 196"/>
//     m_goods->Fill<XwGoods>("Shop/Goods", items, [](XwGoods& goods, const ShopItem& item) { goods.Show(item); });
#pragma once
#include <functional>
#include <ranges>

#include "KitGrid.h"

class KitCenterOnChild;
class KitScroll;

class XwPages : public Component {
public:
    // Like KitGrid::Fill; the index counts through all pages. The current page stays the same.
    template <class Row, class Records, class F>
    void Fill(const KitGrid::Pattern& pattern, Records&& records, F&& fill) {
        const int count = int(std::size(records)), most = GetPlaces();
        Begin((count + most - 1) / most);
        for (int page = 0; page < GetCount(); ++page) {
            const int first = page * most;
            const auto part =
                std::ranges::subrange(std::begin(records) + first, std::begin(records) + std::min(count, first + most));
            GetGrid(page).Fill<Row>(pattern, part, [&](Row& row, auto& record, int index) {
                if constexpr (std::is_invocable_v<F&, Row&, decltype(record), int>) fill(row, record, first + index);
                else fill(row, record);
            });
        }
        if (GetCount() == 1) Center(count);
        ShowFirst(std::clamp(m_page, 0, std::max(m_count - 1, 0)));
    }
    int GetCount() const { return m_count; }
    int GetPage() const { return m_page; }
    int GetPlaces() const { return columns * rows; }  // per page
    void Turn(int page);                              // scrolls to the page
    void ShowFirst(int page);                         // jumps to the page
    std::function<void(int page)> onTurn;

protected:
    void Created() override;
    void Enabled() override;

private:
    void Begin(int pages);
    void Center(int count);  // centres the lines if there is only one page
    KitGrid& GetGrid(int page) const;
    Object& GetPageObject(int page) const;
    void Mark(int page);
    void OnLeft();
    void OnRight();
    void TurnByItself();

    int m_count = 0, m_page = 0;
    Size size{800, 400};
    int columns = 3, rows = 2;
    Vec2 cell{262, 196};
    bool wraps = false;  // whether the first page follows the last
    float every = 0;     // seconds until the page turns by itself; 0: never
    Ref<KitScroll> m_view;
    Ref<KitGrid> m_pages;
    Ref<Object> m_pattern, m_dot, m_left, m_right;
    XW_TEMPLATE(XwPages, Component, size, columns, rows, cell, wraps, every, m_view, m_pages, m_pattern, m_dot, m_left,
                m_right, OnLeft, OnRight)
};
