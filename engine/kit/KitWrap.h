// A list of any length that needs only a few rows: a row that scrolls out at one end is reused at the other.
//
//     list->SetRange(1 - int(m_friends.size()), 0);
//     list->onRow = [this](Object& row, int, int realIndex) { Show(row, m_friends[-realIndex]); };
//
// The real index of a row is its position divided by the item size: from top to bottom 0, -1, -2; in a horizontal list
// 0, 1, 2.
#pragma once
#include <functional>

#include "Component.h"

class KitWrap : public Component {
public:
    std::function<void(Object& row, int wrapIndex, int realIndex)> onRow;
    void SetItemSize(int units) { item = units; }
    int GetItemSize() const { return item; }
    void SetRange(int lowest, int highest) {  // equal values mean no limit
        low = lowest;
        high = highest;
    }
    void Refresh();                 // places all rows again and calls onRow for each of them
    Rect GetRoom(Rect rows) const;  // area of the whole list; `rows` is that of its rows

protected:
    void Enabled() override { m_known.clear(); }
    void Update() override;

    int item = 100, low = 0, high = 0;
    bool m_dontResetChildPos = false;  // rows keep their initial positions instead of being placed from 0 on

private:
    bool IsAcross() const;
    float GetViewCenter() const;

    Refs<Object> m_known;  // rows for which onRow has been called
    bool m_placed = false;
    XW_TEMPLATE(KitWrap, Component, item, low, high, m_dontResetChildPos)
};
