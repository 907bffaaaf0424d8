// How well a move would do against a creature: an arrow and a word. Widgets may be none.
#pragma once
#include "XwSkillInfo.h"

class KitLabel;
class KitSprite;

class XwMoveHint {
public:
    // 1 for moves whose element doesn't count, and 0 for those of them that are lost on the target
    static float GetFactor(const XwSkillInfo& move, const Ref<XwCharacterEntity>& target,
                           const Ref<XwCharacterEntity>& user = {});
    // Of all moves of a creature: above 1 when any is strong, 1 when there is nobody to hit, `harmless` when none
    // hurts.
    static float GetBestFactor(const XwCharacterEntity& who, const Ref<XwCharacterEntity>& target, float harmless);
    static void Show(float factor, const Ref<KitSprite>& arrow, const Ref<KitLabel>& word = {});
};
