// The creatures of a player. Add them with GiveCreature and remove them with RemoveCreatures: clear(), pop_back() and
// assigning a list are for tests.
#pragma once
#include "TrackedList.h"
#include "creature.h"

class Session;
enum FromTeams : int;

class Cards : public TrackedList<Card> {
public:
    using TrackedList::TrackedList;

private:
    friend bool RemoveCreatures(Session& session, const rec::List<CreatureId>& ids, FromTeams teams);
    using TrackedList::erase;
    using TrackedList::Own;
};
