// A list of any length from a few rows: what scrolls out at one end comes in at the other and is filled anew.
//
//     list->SetRange(1 - int(m_friends.size()), 0);
//     list->onRow = [this](Object& row, int, int realIndex) { Show(row, m_friends[-realIndex]); };
//
// A row's real index is its place divided by the item size: 0 on top, then -1, -2; to the sides 0, 1, 2.
#pragma once
#include <functional>

#include "Component.h"

class KitWrap : public Component {
public:
    std::function<void(Object& row, int wrapIndex, int realIndex)> onRow;
    void SetItemSize(int units) { item = units; }
    int GetItemSize() const { return item; }
    void SetRange(int lowest, int highest) { low = lowest, high = highest; }  // equal ones are no limit
    void Refresh();                 // places and reports every row anew, within this call
    Rect GetRoom(Rect rows) const;  // of all entries, when the rows take this one

protected:
    void Enabled() override { m_known.clear(); }
    void Update() override;

    int item = 100, low = 0, high = 0;
    bool m_dontResetChildPos = false;  // rows stay where they are when the list begins, else they are placed from 0 on

private:
    bool IsAcross() const;
    float GetViewCenter() const;

    Refs<Object> m_known;  // rows that have been reported
    bool m_placed = false;
    XW_TEMPLATE(KitWrap, Component, item, low, high, m_dontResetChildPos)
};
