// Moves that a creature could learn since it has risen, while it already knows as many as it can.
#pragma once

class XwCharacterUnLockSkillData {
public:
    // Since it had that level. If there are any, its red dot is lit, here and on the server.
    static void MarkNewMoves(int oldCardLv, Card& card);
};
