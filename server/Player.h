// What the server knows of a player. What only one feature needs is data of its own: player.Get<Mill>(), see
// FeatureData.h.
#pragma once
#include "Cards.h"
#include "FeatureData.h"
#include "Frames.h"
#include "TeamType.h"
#include "battle_common.h"
#include "item_stacks_and_rewards.h"
#include "mail.h"
#include "player_account.h"

class Player : public FeatureData {
public:
    enum Currency { GOLD = 100000001, CRYSTAL, ACTION_POINTS, EXPERIENCE, CREATURE_EXPERIENCE, CAPACITY, TIRED };

    std::string account;
    int64_t accountId = 0;
    PlayerSC info;      // id 0 until the player has chosen a name and a look
    std::string model;  // the figure on the map
    int vipLv = 0;
    Cards cards;
    rec::List<ItemMsg> items;  // currencies too; Session::Give changes them and tells the client
    rec::List<Formation> formations;
    rec::List<MailMsg> mails;

    PlayerSC Own() const;  // the player's own record, with what the purse holds
    PlayerInfo Summary();  // as other players see this one
    Card* FindCard(int64_t id);
    std::vector<Card*> GetTeam(int formation = TeamType::E_TYPE_PVE);
    int CountItem(int itemId) const;
    int CountRoom(int itemId) const;    // how many more of it he can own
    void AddItem(const ItemMsg& item);  // counts may be negative; a piece with an id of its own is replaced

    // A record that arrives with the next reply to this player, whatever that answers.
    template <rec::Record T>
    void Push(int msgId, const T& record) {
        Push({msgId, 0, rec::Encode(record)});
    }
    template <rec::Message T>
    void Push(const T& record) {
        Push(T::MESSAGE, record);
    }
    void Push(int msgId) { Push({msgId, 0, {}}); }
    std::vector<Frames::Record> outbox;
    bool HasMissedSome() const;  // too much has waited while he was away: he has to enter anew
    // Records that this thread has given to players.
    static inline thread_local int told = 0;

    int64_t heard = 0;  // his last request, milliseconds; the client sends one every ten seconds at least
    bool IsHere() const;
    std::string host = "127.0.0.1";  // this machine, as he knows it

    void Snapshot();  // see Transaction
    std::string Save();
    void Load(std::string_view bytes);

private:
    void Push(Frames::Record record);
    template <class V>
    void Each(V& v) {
        v(accountId, info, model, vipLv, cards, items, formations, mails);
    }
};
