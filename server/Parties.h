// Groups of players: two in the valley for two, two in a team fight, a room and its guest. Bots can be members, too.
// Each feature derives its own kind of party:
//
//     struct Trip : Party {
//         int diff = 1;
//         SAVED("trips", id, members, diff)  // if they have to survive a restart of the server
//     };
//     Trip& trip = CreateParty<Trip>(session.server, session.player.info.id);
//     if (const Trip* trip = FindParty<Trip>(server, playerId)) ...  // the player's party
//     if (Trip* trip = EditParty<Trip>(server, playerId)) ...        // the same, to change it
//     Leave<Trip>(server, playerId);
#pragma once
#include "Server.h"

struct Party {
    struct Member {
        PlayerId id;
        bool isReady = false;
        MEMBERS(id, isReady)
    };
    int id = 0;
    std::vector<Member> members;  // the first one is the leader
    std::set<PlayerId> invited;

    PlayerId GetLeader() const { return members.empty() ? PlayerId() : members[0].id; }
    Member* Find(PlayerId playerId);
    const Member* Find(PlayerId playerId) const { return const_cast<Party*>(this)->Find(playerId); }
    bool Has(PlayerId playerId) const { return std::ranges::count(members, playerId, &Member::id); }
    PlayerId GetOther(PlayerId playerId) const;  // for parties of two; 0 if the player is alone

    // Sends a record to the other players of the party, with their next replies.
    template <rec::Message T>
    void SendToOthers(Server& server, PlayerId playerId, const T& record) const {
        for (Player* player : GetPlayers(server))
            if (player->info.id != playerId) player->Push(record);
    }
    void SendToOthers(Server& server, PlayerId playerId, int msgId) const {
        for (Player* player : GetPlayers(server))
            if (player->info.id != playerId) player->Push(msgId);
    }
    Player* FindOffline(Server& server) const;              // a player who is offline; null if there is none
    std::vector<Player*> GetPlayers(Server& server) const;  // without the bots
};

template <class T>
struct Parties {
    std::map<int, T> open;  // by id
};
template <Listed T>
struct Parties<T> {
    std::map<int, T> open;
    SAVED(T::NAME, open)
};

template <class T>
const std::map<int, T>& GetParties(const Server& server) {
    return server.Get<Parties<T>>().open;
}
template <class T>
std::map<int, T>& EditParties(Server& server) {
    return server.Edit<Parties<T>>().open;
}
template <class T>
const T* FindParty(const Server& server, PlayerId playerId) {
    for (const auto& [id, party] : GetParties<T>(server))
        if (party.Has(playerId)) return &party;
    return nullptr;
}
template <class T>
T* EditParty(Server& server, PlayerId playerId) {
    const T* party = FindParty<T>(server, playerId);
    return party ? &EditParties<T>(server).at(party->id) : nullptr;
}
template <class T>
T& CreateParty(Server& server, PlayerId leader) {
    const int id = int(server.NewId());
    T& party = EditParties<T>(server)[id];
    party.id = id;
    party.members = {{leader}};
    return party;
}
// The party ends with its last player, even if bots are left.
template <class T>
void Leave(Server& server, PlayerId playerId) {
    T* party = EditParty<T>(server, playerId);
    if (!party) return;
    std::erase_if(party->members, [=](const Party::Member& member) { return member.id == playerId; });
    if (party->GetPlayers(server).empty()) EditParties<T>(server).erase(party->id);
}
