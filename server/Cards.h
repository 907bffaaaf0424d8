// The creatures of a player. Add them with GiveCreature and remove them with RemoveCreatures: clear(), pop_back() and
// assigning a list are for tests. The first access in a request that isn't const copies all of them for the
// Transaction, so read by std::as_const.
#pragma once
#include "Transaction.h"
#include "creature.h"

class Session;
enum FromTeams : int;

class Cards {
public:
    using value_type = Card;
    Cards() = default;
    Cards(rec::List<Card> cards) : m_cards(std::move(cards)) {}
    Cards(std::initializer_list<Card> cards) : m_cards(cards) {}
    operator const rec::List<Card>&() const { return m_cards; }

    auto begin() { return Own().begin(); }
    auto end() { return Own().end(); }
    auto begin() const { return m_cards.begin(); }
    auto end() const { return m_cards.end(); }
    size_t size() const { return m_cards.size(); }
    bool empty() const { return m_cards.empty(); }
    Card& operator[](size_t i) { return Own()[i]; }
    const Card& operator[](size_t i) const { return m_cards[i]; }
    Card& front() { return Own().front(); }
    Card& back() { return Own().back(); }

    void push_back(Card card) { Own().push_back(std::move(card)); }
    Card& emplace_back(const Card& card) { return Own().emplace_back(card); }
    auto insert(rec::List<Card>::const_iterator where, Card card) { return Own().insert(where, std::move(card)); }
    void pop_back() { Own().pop_back(); }
    void clear() { Own().clear(); }

private:
    friend bool RemoveCreatures(Session& session, const rec::List<int64_t>& ids, FromTeams teams);
    rec::List<Card>& Own() {
        Transaction::Snapshot(m_cards);
        return m_cards;
    }
    rec::List<Card> m_cards;
};
