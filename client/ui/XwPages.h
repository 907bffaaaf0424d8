// Things side by side, so many to a page. A drag or an arrow turns the page, the dots tell which one it is.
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
    // As KitGrid::Fill; the index goes on from page to page. It stays at its page, as lists do.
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
    int GetPlaces() const { return columns * rows; }  // on a page
    void Turn(int page);                              // glides there
    void ShowFirst(int page);                         // stands there at once
    std::function<void(int page)> onTurn;

protected:
    void Created() override;
    void Enabled() override;

private:
    void Begin(int pages);
    void Center(int count);  // the lines of an only page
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
    bool wraps = false;  // from the last page to the first
    float every = 0;     // seconds, after which it turns by itself; 0: never
    Ref<KitScroll> m_view;
    Ref<KitGrid> m_pages;
    Ref<Object> m_pattern, m_dot, m_left, m_right;
    XW_TEMPLATE(XwPages, Component, size, columns, rows, cell, wraps, every, m_view, m_pages, m_pattern, m_dot, m_left,
                m_right, OnLeft, OnRight)
};
