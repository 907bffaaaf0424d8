// Making creatures, giving them to players, and their levels, moves and stats.
//     session.player.cards.push_back(MakeCreature(session.server, 170101011, 5));
#pragma once
#include "Server.h"
#include "Session.h"

// Makes a creature with full health and the last moves that it learns up to this level. Throws for an unknown species.
Card MakeCreature(Server& server, SpeciesId petId, int level);
// Sets the limit for the training points of all stats together, and adds missing entries for the single stats: other
// clients only offer training for stats that have one.
void PrepareTraining(Card& card);
void GiveAbility(Card& card);  // one of its species', chosen by its id; wild creatures have none
// Makes an opponent's creature, always the same for the same arguments: with an ability, and with stats as good as
// those of players' creatures at this level.
Card MakeRival(SpeciesId petId, int level, CreatureId id);
bool HasRoom(Session& session, int count = 1);  // else refuses the request
// Also notifies the client. See CreatureRemoval.h for the opposite.
void GiveCreature(Session& session, const Card& card);
// Creatures as they were when the player got them. Resetting a creature leads back to this state and refunds the rest.
struct Arrivals {
    std::map<CreatureId, Card> cards;
    SAVED("arrivals", cards)
};
Card& GetArrival(Player& player, const Card& card);  // its entry in Arrivals
// Ids of the creatures whose moves the player has sorted.
struct Arranged {
    std::set<CreatureId> cards;
    SAVED("arranged", cards)
};
const std::set<SpeciesId>& GetKnownSpecies(Player& player);  // all that the player has ever owned

// Finds a creature of the player. If they have none with this id, refuses the request and returns null.
Card* FindOwnCard(Session& session, CreatureId id);
void SendCard(Session& session, const Card& card);  // sends its present state to the client

const XwLocalCharacterInfo& GetSpecies(const Card& card);  // throws if it is unknown

void ArrangeMoves(Player& player, Card& card);  // best attack first, unless the player has sorted them

void Recover(Card& card);                    // full health, all uses of its moves, no ailments
int MaxHealth(const Card& card);             // 0 for unknown species
int MaxHealth(const Card& card, int enemy);  // of a wild creature or an NPC's; enemy: XwLocalEnemyInfo::m_id
int GetPower(const Card& card);              // combat power

// The base values of a species, and the points that the player has added. Evolution and the second awakening change the
// base values but keep the points: call GetAddedStats before them and SetAddedStats afterwards.
using Nature = std::array<int, 6>;  // in the order of stats
Nature GetBaseStats(const Card& card);
Nature GetAddedStats(const Card& card);
void SetAddedStats(Card& card, const Nature& added);

// Adds experience, up to the limit that the player's level sets. A new level restores health and moves, and brings new
// moves while there are free slots.
void AddCreatureExperience(Player& player, Card& card, int experience);
// Raises the creatures that have a full bar and were only waiting for the player's next level.
void RaiseWaitingCreatures(Session& session);
// Returns how many portions of this much experience it takes to reach that limit.
int CountPortions(const Player& player, const Card& card, int experience);
void CountWinForWishes(Player& player, Card& card);  // counts a win for the wishes that legendary creatures have
