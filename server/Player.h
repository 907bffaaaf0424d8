// A player's data on the server. Data of a single feature is a part of its own: player.Get<Mill>(), see FeatureData.h.
#pragma once
#include "Cards.h"
#include "FeatureData.h"
#include "Frames.h"
#include "TeamType.h"
#include "formations.h"
#include "items.h"
#include "mail.h"
#include "player_account.h"

class Player : public FeatureData {
public:
    enum Currency { GOLD = 100000001, CRYSTAL, ACTION_POINTS, EXPERIENCE, CREATURE_EXPERIENCE, CAPACITY, TIRED };

    std::string account;
    int64_t accountId = 0;
    PlayerSC info;      // id 0 until the player has created an avatar
    std::string model;  // of the avatar
    int vipLv = 0;
    Cards cards;
    TrackedList<ItemMsg> items;  // also currencies; Session::Give changes them and notifies the client
    TrackedList<Formation> formations;
    TrackedList<MailMsg> mails;

    PlayerSC DescribeToOwner() const;  // info, with the present amounts of currencies
    PlayerInfo Summary();              // for other players
    Card* FindCard(CreatureId id);
    const Card* FindCard(CreatureId id) const;
    std::vector<Card*> GetTeam(int formation = TeamType::E_TYPE_PVE);
    std::vector<const Card*> GetTeam(int formation = TeamType::E_TYPE_PVE) const;
    int CountItem(int itemId) const;
    int CountRoom(int itemId) const;    // how many more the player can own
    void AddItem(const ItemMsg& item);  // counts may be negative; an item with an id of its own replaces the former one

    // Sends a record with the next reply to this player, whatever the request.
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
    bool HasFullOutbox() const;  // too many records are waiting for an offline player: they have to log in again
    // Number of records and private chat lines that this thread has sent to players.
    static inline thread_local int pushCount = 0;

    int64_t lastRequest = 0;  // time of the last request, milliseconds; the client sends one at least every ten seconds
    bool IsOnline() const;
    std::string host = "127.0.0.1";  // this machine, as the player's client has called it
    std::string machine;             // network address of that client; empty for this program itself

    void Snapshot();  // must be called before members that aren't lists are changed

    bool IsTouched() const override {
        return FeatureData::IsTouched() || cards.isTouched || items.isTouched || formations.isTouched ||
               mails.isTouched;
    }

    // The database's view of the players uses these names.
    MEMBERS(accountId, info.id, info.name, info.level, info.exp, info.gold, info.crystal, info.iconId, info.iconFrameId,
            info.createTime, info.allianceName, model, vipLv)

private:
    void Push(Frames::Record record);
    void SaveMembers() override;
    void LoadMembers() override;
};
