// An effect that a move shows on its user. The objects are created with the creature and activated when they are
// needed.
#pragma once
#include <string>
#include <vector>

#include "Object.h"

struct XwEffectProperty {
    enum DirectionType : int { E_COMMON, E_LEFT, E_RIGHT };  // side of the field on which the effect is used
    using List = std::vector<XwEffectProperty>;

    Ref<Object> m_instance;
    std::string m_effectName;
    int m_direction = E_COMMON;
    int m_belongSkillId = 0;
    bool m_isPreActions = false;  // shown while the move is being prepared
    Vec3 m_defaultRotation;

    // Shows the effects of one phase of a move (preparation or use) and hides those of the other.
    static void ActiveEffListLeft(const List& list, int skillId, bool preEffect);
    static void ActiveEffListRight(const List& list, int skillId, bool preEffect);
    static void UnactiveEffList(const List& list);
    static void UnactiveEffList(const List& list, int skillId);
    static Ref<Object> CreateEffect(const Ref<Object>& parent, const std::string& path);

    // Unused: never called, but part of the game's design.
    static bool SkillHaveActiveEffect(const List& list, int skillId);
};
