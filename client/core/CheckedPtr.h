// A shared pointer that throws when it is null and dereferenced, instead of crashing. For objects that a record can
// make disappear: the server may take a creature away while a window shows it, and a creature's move ends when it
// faints.
#pragma once
#include <memory>

#include "rec.h"

template <class T>
class CheckedPtr : public std::shared_ptr<T> {
public:
    using std::shared_ptr<T>::shared_ptr;
    CheckedPtr() = default;
    CheckedPtr(std::shared_ptr<T> target) : std::shared_ptr<T>(std::move(target)) {}
    T& operator*() const {
        if (!*this) rec::ThrowAbsent();
        return *this->get();
    }
    T* operator->() const { return &**this; }
};
