// A shared pointer to a creature that the player owns. XwCharacterDataMgr has the only copy of its data. Dereferencing
// a null pointer throws instead of crashing, since the server may take a creature away while a window shows it.
#pragma once
#include <memory>

#include "rec.h"

class CardPtr : public std::shared_ptr<Card> {
public:
    using shared_ptr::shared_ptr;
    CardPtr() = default;
    CardPtr(std::shared_ptr<Card> card) : shared_ptr(std::move(card)) {}
    Card& operator*() const {
        if (!*this) rec::ThrowAbsent();
        return *get();
    }
    Card* operator->() const { return &**this; }
};
