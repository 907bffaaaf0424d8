#include "XwEventQueue.h"

int XwEventQueue::Push(Callback<> action) {
    if (!action) return 0;
    list.push_back(std::move(action));
    const int size = Size();
    if (size == 1) Callback<>(list.front())();
    return size;
}

bool XwEventQueue::FinishToNext() {
    if (list.empty()) return false;
    list.pop_front();
    if (!list.empty()) Callback<>(list.front())();
    return true;
}
