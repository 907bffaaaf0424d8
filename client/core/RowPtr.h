// A pointer to a row of a config table, for storing; may be null. Dereferencing null throws instead of crashing, since
// the server may send ids that are in no table.
#pragma once
#include "rec.h"

template <class Row>
class RowPtr {
public:
    RowPtr(const Row* row = nullptr) : m_row(row) {}
    operator const Row*() const { return m_row; }
    const Row& operator*() const {
        if (!m_row) rec::ThrowAbsent();
        return *m_row;
    }
    const Row* operator->() const { return &**this; }

private:
    const Row* m_row;
};
