// Announces moves that a creature could learn after a new level, but for which it has no free slot.
#pragma once

class XwCharacterUnLockSkillData {
public:
    // Looks for moves of the levels above `oldCardLv`. If there are any, it turns on the creature's red dot, here and
    // on the server.
    static void MarkNewMoves(int oldCardLv, Card& card);
};
