// Returns the first row of a list that has a value in a field, or that passes a test; null if there is none. This is a
// linear search, for short lists.
//
//     FindRow(pets.m_lvExpList, &XwLocalCharacterLvExp::m_lv, 7)
#pragma once
#include <vector>

#include "RowPtr.h"

template <class Row, class Test>
RowPtr<Row> FindRow(const std::vector<Row>& rows, const Test& test) {
    for (const Row& row : rows)
        if (test(row)) return &row;
    return nullptr;
}
template <class Row, class Field, class Value>
RowPtr<Row> FindRow(const std::vector<Row>& rows, Field Row::*field, const Value& value) {
    return FindRow(rows, [&](const Row& row) { return row.*field == value; });
}
// The row of a list that isn't const can be changed, and is returned as a plain pointer.
template <class Row, class Field, class Value>
Row* FindRow(std::vector<Row>& rows, Field Row::*field, const Value& value) {
    for (Row& row : rows)
        if (row.*field == value) return &row;
    return nullptr;
}
// Returns all rows that pass the test, in the order of the list.
template <class Row, class Test>
std::vector<const Row*> FindRows(const std::vector<Row>& rows, const Test& test) {
    std::vector<const Row*> found;
    for (const Row& row : rows)
        if (test(row)) found.push_back(&row);
    return found;
}
