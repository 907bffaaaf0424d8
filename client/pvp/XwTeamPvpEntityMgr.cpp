#include "XwTeamPvpEntityMgr.h"

#include "Messenger.h"

XW_COMPONENT(XwTeamPvpEntityMgr)

using Mgr = XwTeamPvpEntityMgr;
using Data = XwBattleDataMgr;

// Position 1 is the player, 2 the teammate, 3 and 4 are the opponents.
std::vector<Mgr::Seat> Mgr::GetSeats() const {
    std::vector<Seat> seats;
    int team = 0;
    for (const PVPTeam& one : Data::m_currInstanceInfo.m_teamPVpPlayerList) {  // the player's own team is the first
        ++team;
        int place = 0;  // within the team
        for (const PVPPlayer& player : one.players) {
            const bool isOwn = player.battleIndex == Data::m_currInstanceInfo.m_playerStandPos;
            seats.push_back({player, team == 1 ? (isOwn ? 1 : 2) : 3 + place++, team});
        }
    }
    return seats;
}

Vec3 Mgr::GetPlace(int posIndex) const {
    constexpr Vec3 PLACES[] = {{-3.9f, -0.12f, 0.2f}, {-3.6f, -0.06f, -0.75f}, {3.77f, 0, 0.65f}, {4.13f, 0, -0.42f}};
    return PLACES[std::clamp(posIndex, 1, 4) - 1];
}

// A team has lost when both of its players have no creatures left.
bool Mgr::IsOver() const { return std::ranges::any_of(Data::now.m_playerEntityList, &Mgr::IsTeamOut); }

void Mgr::ShowTargets(const Creature& chooser, bool visible) {
    Messenger::Broadcast(XwMacro::BATTLE_SELECT_TARGET_VISIBLE_BYTEAM, chooser, visible);
}
