// Players who do something together: two on their way to the valley, two side by side in a fight, a room and its guest.
// They belong to the server; the people of the valley are members like others. Each feature has a kind of its own, with
// what only that one needs:
//
//     struct Trip : Party {
//         int diff = 1;
//         static constexpr const char* NAME = "trips";
//     };
//     Trip& trip = Found<Trip>(session.server, session.player.info.id);
//     if (Trip* trip = FindParty<Trip>(server, playerId)) ...    // in which he is
//     Leave<Trip>(server, playerId);
#pragma once
#include "Server.h"

struct Party {
    struct Member {
        int id = 0;
        bool isReady = false;
        template <class V>
        void Each(V& v) {
            v(id, isReady);
        }
    };
    int id = 0;
    std::vector<Member> members;  // the first leads
    std::set<int> invited;        // players

    int GetLeader() const { return members.empty() ? 0 : members[0].id; }
    Member* Find(int playerId);
    bool Has(int playerId) const { return std::ranges::count(members, playerId, &Member::id); }
    int GetOther(int playerId) const;  // of two; 0 while he is alone

    // To the other players in it, with their next answers.
    template <rec::Record T>
    void TellOthers(Server& server, int playerId, int msgId, const T& record) const {
        for (Player* player : GetPlayers(server))
            if (player->info.id != playerId) player->Push(msgId, record);
    }
    void TellOthers(Server& server, int playerId, int msgId) const {
        for (Player* player : GetPlayers(server))
            if (player->info.id != playerId) player->Push(msgId);
    }
    Player* FindAbsent(Server& server) const;               // one who has gone without a word
    std::vector<Player*> GetPlayers(Server& server) const;  // without the people of the valley
};

// Kept between runs by those kinds that list their members.
template <class T>
struct Parties {
    std::map<int, T> open;  // by id
    static constexpr const char* NAME = T::NAME;
    template <class V>
    void Each(V& v) {
        if constexpr (Listed<T>) v(open);
    }
};

template <class T>
std::map<int, T>& GetParties(Server& server) {
    return server.Get<Parties<T>>().open;
}
template <class T>
T* FindParty(Server& server, int playerId) {
    for (auto& [id, party] : GetParties<T>(server))
        if (party.Find(playerId)) return &party;
    return nullptr;
}
template <class T>
T& Found(Server& server, int leader) {
    const int id = int(server.NewId());
    T& party = GetParties<T>(server)[id];
    party.id = id;
    party.members = {{leader}};
    return party;
}
// It ends with its last player.
template <class T>
void Leave(Server& server, int playerId) {
    T* party = FindParty<T>(server, playerId);
    if (!party) return;
    std::erase_if(party->members, [=](const Party::Member& member) { return member.id == playerId; });
    if (party->GetPlayers(server).empty()) GetParties<T>(server).erase(party->id);
}
