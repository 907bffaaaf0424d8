// Actions one after another: each begins when the one before it is declared finished.
#pragma once
#include <deque>

#include "Callback.h"

class XwEventQueue {
public:
    int Size() const { return int(list.size()); }  // the running one included
    int Push(Callback<> action);                   // the new size; 0 for an empty action
    bool FinishToNext();                           // false when none was running

private:
    std::deque<Callback<>> list;  // the running one first
};
