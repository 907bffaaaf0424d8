// An object pool: copies of one object that are created in advance and then reused. Unused ones are hidden.
#pragma once
#include "Engine.h"

class GamePool {
public:
    // `origin` itself becomes the first one. With `autoExtend`, more are created once all are in use.
    GamePool(const Ref<Object>& origin, int max, bool autoExtend = false);
    Ref<Object> Pop();  // null if all are in use
    void Recycle(const Ref<Object>& object);

private:
    Ref<Object> m_origin;
    Refs<Object> m_free;  // next one first
    bool m_auto;
};
