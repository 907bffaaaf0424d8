// Places its children in cells. The first one is where the grid stands: child k of a list is at (0, -k * cell height).
//
//     m_rows->Fill<XwRow>("Windows/XwRow", m_mails, [&](XwRow& row, const MailMsg& mail) { row.SetMail(mail); });
#pragma once
#include <functional>
#include <string>

#include "Component.h"
#include "KitWidget.h"

class KitGrid : public Component {
public:
    // Hidden children take no cell, unless `hiddenToo`. Sorting changes the order in which children read back.
    enum Order : int { ByTree, ByName, Across, Downwards, ByRule };  // names as texts: "10" before "2"

    void Layout();                        // inside this call; places set by hand hold until the next one
    void LayoutLater() { m_due = true; }  // on the next frame, as by itself at its first
    bool IsDue() const { return m_due; }

    // What rows are made from: a template, or an object, which may be a hidden child of the grid.
    struct Pattern {
        std::string path;
        Ref<Object> object;
        Pattern(const char* path) : path(path) {}
        Pattern(const std::string& path) : path(path) {}
        template <class T>
        Pattern(const Ref<T>& original) : object(original) {}
    };
    // Empties the grid, makes a row for each record, calls fill(row, record) or fill(row, record, index), and lays out.
    // A row is the object, or the component of that type at or below it.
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
    void Clear(const Pattern& keep);  // all but the pattern

    Vec2 GetCell() const { return cell; }
    void SetCell(Vec2 size) { cell = size; }
    void SetColumns(int cellsALine) { columns = cellsALine; }
    void SetPivot(Pivot newPivot) { pivot = newPivot; }
    void SetOrder(Order newOrder) { order = newOrder; }
    void SetOrder(std::function<bool(const Object&, const Object&)> less) { order = ByRule, m_less = std::move(less); }
    void SetSmooth(bool on) { smooth = on; }  // children glide to their cells

protected:
    void Started() override;
    void Update() override;

    Vec2 cell{100, 100};
    int columns = 0;         // cells a line, counted along the direction; 0 is no limit
    bool down = false;       // lines run downwards, the next one to the right: with 1 a line a row running to the right
    Pivot pivot = TOP_LEFT;  // with a centred one short lines stand centred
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
