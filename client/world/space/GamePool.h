// Copies of one object, made at once and lent out. Free ones wait hidden.
#pragma once
#include "Engine.h"

class GamePool {
public:
    // The object itself is the first of them. With `autoExtend` there is always one more.
    GamePool(const Ref<Object>& origin, int max, bool autoExtend = false);
    Ref<Object> Pop();  // none: all are out
    void Recycle(const Ref<Object>& object);

private:
    Ref<Object> m_origin;
    Refs<Object> m_free;  // the next one first
    bool m_auto;
};
