// Places its children in cells. The first cell is at the grid's position: child k of a list is at (0, -k * height).
//
//     m_rows->Fill<XwRow>("Windows/XwRow", m_mails, [&](XwRow& row, const MailMsg& mail) { row.SetMail(mail); });
#pragma once
#include <functional>
#include <string>

#include "Component.h"
#include "KitWidget.h"

class KitGrid : public Component {
public:
    // Hidden children get no cell, unless `hiddenToo` is set. Sorting changes the order of the children themselves.
    enum Order : int { ByTree, ByName, Across, Downwards, ByRule };  // ByName puts "10" before "2"

    void Layout();                        // immediately; overwrites positions that were set by code
    void LayoutLater() { m_due = true; }  // on the next frame; not needed for a new grid
    bool NeedsLayout() const { return m_due; }

    // What rows are made from: the path of a template, or an object to copy, which may be a hidden child of the grid.
    struct Pattern {
        std::string path;
        Ref<Object> object;
        Pattern(const char* path) : path(path) {}
        Pattern(const std::string& path) : path(path) {}
        template <class T>
        Pattern(const Ref<T>& original) : object(original) {}
    };
    // Replaces all rows: creates one per record, calls fill(row, record) or fill(row, record, index), and lays them
    // out. Row is Object, or the type of a component that the created object or one of its descendants has.
    template <class Row, class Records, class F>
    void Fill(const Pattern& pattern, Records&& records, F&& fill) {
        Clear(pattern);
        int index = 0;
        for (auto& record : records) {
            const Ref<Object> made = AddRow(pattern);
            if (!made) return;
            Row& row = RowOf<Row>(*made);
            if constexpr (std::is_invocable_v<F&, Row&, decltype(record), int>) fill(row, record, index++);
            else fill(row, record);
        }
        Layout();
    }
    Ref<Object> AddRow(const Pattern& pattern);
    void DestroyChildren() { GetObject().DestroyChildren(); }
    void Clear(const Pattern& keep);  // destroys all children except the pattern

    Vec2 GetCell() const { return cell; }
    void SetCell(Vec2 size) { cell = size; }
    void SetColumns(int cellsALine) { columns = cellsALine; }
    void SetPivot(Pivot newPivot) { pivot = newPivot; }
    void SetOrder(Order newOrder) { order = newOrder; }
    void SetOrder(std::function<bool(const Object&, const Object&)> less) {
        order = ByRule;
        m_less = std::move(less);
    }
    void SetSmooth(bool on) { smooth = on; }  // children move to their cells gradually

protected:
    void Started() override;
    void Update() override;

    Vec2 cell{100, 100};
    int columns = 0;         // cells per line; 0 means no limit
    bool down = false;       // lines run downwards and are placed from left to right; with columns = 1 a single row
    Pivot pivot = TOP_LEFT;  // of all cells together; a centred one also centres short lines
    Order order = ByTree;
    bool smooth = false, hiddenToo = false;

private:
    template <class Row>
    static Row& RowOf(Object& made) {
        if constexpr (std::is_same_v<Row, Object>) return made;
        else return *made.GetBelow<Row>(true);
    }
    void Sort();

    std::function<bool(const Object&, const Object&)> m_less;
    bool m_due = true;
    XW_TEMPLATE(KitGrid, Component, cell, columns, down, pivot, order, smooth, hiddenToo)
};
