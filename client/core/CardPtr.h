// An owned creature lives once, in XwCharacterDataMgr; whoever shows or keeps it holds this. Using none throws, as with
// every reference: the server may take a creature away while its window is open.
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
