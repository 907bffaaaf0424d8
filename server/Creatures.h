// Creatures that the server gives: as a first companion, as a gift, from a draw.
//     session.player.cards.push_back(MakeCreature(session.server, 170101011, 5));
#pragma once
#include "Server.h"
#include "Session.h"

// Points of training over all six stats, which could take twice as many.
inline int GetMostTrained(const Card& card) { return card.awakenAgain ? 420 : 300; }

// Healthy, with its latest moves; throws for unknown species.
Card MakeCreature(Server& server, int petId, int level);
void GiveAbility(Card& card);  // one of its family's, always the same; opponents have one, wild creatures don't
// Somebody else's, the same each time: with an ability, and cared for as long as it takes to come to that level.
Card MakeRival(int petId, int level, int64_t id);
bool HasRoom(Session& session, int count = 1);  // for more of them; else the player is told
void GiveCreature(Session& session,
                  const Card& card);  // and tells the client; how one leaves again: see CreatureRemoval.h
// What creatures were like when they came: nobody has paid for what they had then.
struct Arrivals {
    std::map<int64_t, Card> cards;
    static constexpr const char* NAME = "arrivals";
    template <class V>
    void Each(V& v) {
        v(cards);
    }
};
Card& GetFirst(Player& player, const Card& card);  // as it was then
// Whose moves the player has put in order himself.
struct Arranged {
    std::set<int64_t> cards;
    static constexpr const char* NAME = "arranged";
    template <class V>
    void Each(V& v) {
        v(cards);
    }
};
const std::set<int>& GetKnownSpecies(Player& player);  // all that he has ever had

// A creature of the player; none, and a refusal, for any other.
Card* Claim(Session& session, int64_t id);
void TellCard(Session& session, const Card& card);  // the client hears what has become of it

const XwLocalCharacterInfo& GetSpecies(const Card& card);  // throws for one that this game doesn't know

void ArrangeMoves(Player& player, Card& card);  // the best attack first, unless he has put them in order himself

void Recover(Card& card);                    // full health, all moves as often as ever, no ailments
int MaxHealth(const Card& card);             // 0 for unknown species
int MaxHealth(const Card& card, int enemy);  // of one that nobody owns, by its row
int GetPower(const Card& card);              // combat power

// What it is good for by nature, and the points that came on top. They stay when its nature changes, by growing up or
// waking again: ask for them before, and set them after it.
using Nature = std::array<int, 6>;  // in the order of stats
Nature GetBorn(const Card& card);
Nature GetAdded(const Card& card);
void SetAdded(Card& card, const Nature& added);

// Experience, as far as the player's own level allows; with it come levels, health and, while there is room, moves.
void RaiseCreature(Player& player, Card& card, int experience);
int CountMeals(const Player& player, const Card& card, int experience);  // of so much each, until it learns no more
void CountWish(Player& player, Card& card);  // it was along when a fight was won, as some of legend wish
