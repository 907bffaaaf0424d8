// Runs actions one after another: each starts when the previous one is declared finished.
#pragma once
#include <deque>

#include "Callback.h"

class XwEventQueue {
public:
    int Size() const { return int(list.size()); }  // including the running one
    int Push(Callback<> action);                   // returns the new size, or 0 if the action is empty
    bool FinishToNext();                           // returns false if no action was running

private:
    std::deque<Callback<>> list;  // the first one is running
};
