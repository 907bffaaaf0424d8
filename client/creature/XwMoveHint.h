// Shows how effective a move would be against a creature: an arrow and a word. The widgets may be null.
#pragma once
#include "XwSkillInfo.h"

class KitLabel;
class KitSprite;

class XwMoveHint {
public:
    // Moves whose element doesn't count return 0 if the target is immune to their ailments, otherwise 1.
    static float GetFactor(const XwSkillInfo& move, const Ref<XwCharacterEntity>& target,
                           const Ref<XwCharacterEntity>& user = {});
    // Returns the highest factor of a creature's moves: 1 without a target, `harmless` if the element of none of them
    // counts.
    static float GetBestFactor(const XwCharacterEntity& who, const Ref<XwCharacterEntity>& target, float harmless);
    // Returns whether an opponent on the field has a move that would defeat the creature in about two hits. In live
    // fights, only moves that the opponent has already used count, since players don't know the others.
    static bool IsInDanger(XwCharacterEntity& who);
    static void Show(float factor, const Ref<KitSprite>& arrow, const Ref<KitLabel>& word = {});
    // The word is empty for moves whose element doesn't count, unless the target is immune.
    static void Show(const XwSkillInfo& move, const Ref<XwCharacterEntity>& target, const Ref<XwCharacterEntity>& user,
                     const Ref<KitSprite>& arrow, const Ref<KitLabel>& word);
};
