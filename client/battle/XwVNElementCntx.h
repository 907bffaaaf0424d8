// How strong a move of one element is against creatures of others.
#pragma once
#include "Ref.h"

class XwCharacterEntity;
class XwSkillInfo;

class XwVNElementCntx {
public:
    // The bare chart, 0, 0.5, 1 or 2. Elements outside 0 to 17 count 1.
    static float GetFactor(int moveElement, int targetElement);

    // With the abilities and statuses of both.
    static float GetElementFactor(const Ref<XwCharacterEntity>& attacker, const XwSkillInfo& move,
                                  XwCharacterEntity& target);
    // Against two elements; rules of who or what is missing are left out.
    static float GetElementFactor(int moveElement, int element1, int element2,
                                  const Ref<XwCharacterEntity>& target = {},
                                  const Ref<XwCharacterEntity>& attacker = {}, const XwSkillInfo* move = nullptr);
};
