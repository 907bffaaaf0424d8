// The marker on the last chosen move, in fights with more than two sides.
#pragma once
#include "Engine.h"

class SkillSelectEffectMgr {
public:
    static void F_SetLastSelectVisible(bool visible) { SetActive(m_LastSelectObj, visible); }

    // Unused: never called, but part of the game's design.
    static void F_SetSelectObj(const Ref<Object>& selectObj) { m_LastSelectObj = selectObj; }

private:
    static inline Ref<Object> m_LastSelectObj;
};
