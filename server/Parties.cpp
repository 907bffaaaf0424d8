#include "Parties.h"

#include "FindRow.h"

Party::Member* Party::Find(PlayerId playerId) { return FindRow(members, &Member::id, playerId); }
PlayerId Party::GetOther(PlayerId playerId) const {
    for (const Member& member : members)
        if (member.id != playerId) return member.id;
    return 0;
}
std::vector<Player*> Party::GetPlayers(Server& server) const {
    std::vector<Player*> players;
    for (const Member& member : members)
        if (Player* player = server.FindPlayer(member.id)) players.push_back(player);
    return players;
}
Player* Party::FindOffline(Server& server) const {
    for (Player* player : GetPlayers(server))
        if (!player->IsOnline()) return player;
    return nullptr;
}
