// A row of a config table that somebody keeps, or none. Using none throws, as with every reference: what the server
// speaks of may be in no table.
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
