// What one sees of a move on the creature that uses it: objects that are made with the creature and shown in their
// time.
#pragma once
#include <string>
#include <vector>

#include "Object.h"

struct XwEffectProperty {
    enum DirectionType : int { E_COMMON, E_LEFT, E_RIGHT };  // for which side
    using List = std::vector<XwEffectProperty>;

    Ref<Object> m_instance;
    std::string m_effectName;
    int m_direction = E_COMMON;
    int m_belongSkillId = 0;
    bool m_isPreActions = false;  // while the move is prepared
    Vec3 m_defaultRotation;

    static void ActiveEffListLeft(const List& list, int skillId, bool preEffect);  // and hides those of the other phase
    static void ActiveEffListRight(const List& list, int skillId, bool preEffect);
    static void UnactiveEffList(const List& list);
    static void UnactiveEffList(const List& list, int skillId);
    static bool SkillHaveActiveEffect(const List& list, int skillId);
    static Ref<Object> CreateEffect(const Ref<Object>& parent, const std::string& path);
};
