// How effective moves of an element are against the elements of a creature.
#pragma once
#include "Ref.h"

class XwCharacterEntity;
class XwSkillInfo;

class XwVNElementCntx {
public:
    // Only by the chart: 0, 0.5, 1 or 2. Returns 1 for elements outside 0 to 17.
    static float GetFactor(int moveElement, int targetElement);

    // Includes the abilities and statuses of both creatures.
    static float GetElementFactor(const Ref<XwCharacterEntity>& attacker, const XwSkillInfo& move,
                                  XwCharacterEntity& target);
    // Against two elements. Rules that need a missing argument are skipped.
    static float GetElementFactor(int moveElement, int element1, int element2,
                                  const Ref<XwCharacterEntity>& target = {},
                                  const Ref<XwCharacterEntity>& attacker = {}, const XwSkillInfo* move = nullptr);
};
