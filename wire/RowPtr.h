// A pointer to a row of a config table, or to another element of a list; may be null. Dereferencing null throws instead
// of crashing, since the row may have been removed from the tables, or the server may have sent an unknown id. It isn't
// converted to a plain pointer, so that no code loses this check.
//
//     const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
#pragma once
#include "rec.h"

template <class Row>
class RowPtr {
public:
    RowPtr(const Row* row = nullptr) : m_row(row) {}
    explicit operator bool() const { return m_row; }
    const Row& operator*() const {
        if (!m_row) rec::ThrowAbsent();
        return *m_row;
    }
    const Row* operator->() const { return &**this; }
    template <class Field, class Base>
    const Field& operator->*(Field Base::*field) const {
        return (**this).*field;
    }
    bool operator==(const RowPtr&) const = default;

private:
    const Row* m_row;
};
