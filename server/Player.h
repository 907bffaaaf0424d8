// What the server knows of a player. What only one feature needs is a part of its own: player.Get<Mill>(), see Parts.h.
#pragma once
#include "Parts.h"
#include "battle_common.h"
#include "creature.h"
#include "item_stacks_and_rewards.h"
#include "mail.h"
#include "player_account.h"

class Player : public Parts {
public:
    enum Currency { GOLD = 100000001, CRYSTAL = 100000002 };

    PlayerSC info;                // id 0 until the player has a name and a look
    int vipLv = 0;
    rec::List<Card> cards;        // the creatures
    rec::List<ItemMsg> items;     // currencies too; the client is told of changes by Session::Give
    rec::List<Formation> formations;
    rec::List<MailMsg> mails;

    PlayerInfo Summary() const;   // as others see the player
    Card* FindCard(int64_t id);
    int64_t CountItem(int itemId) const;
    void AddItem(const ItemMsg& item);  // counts may be negative; a stack with an id of its own is replaced
    int64_t NewId();              // for creatures and pieces; unique on this server

    // Leaves a record that arrives with the next reply to this player, whatever it answers.
    template <rec::Record T>
    void Push(int msgId, const T& record) { Push(msgId, 0, rec::Encode(record)); }
    void Push(int msgId, uint8_t code, std::string body);
};
