// The player's team for the valley for two: a captain and a teammate, who walk and fight together.
//
//     if (const TeamInfo* team = XwTeamDataMgr::GetTeam()) ...
//
// When the team changes, E_TEAM_EXIST_STATE is sent, or E_TEAM_OUT_STATE if the player is in none any more.
#pragma once
#include "XwSingleton.h"
#include "team_party.h"

class XwTeamDataMgr : public XwSingleton<XwTeamDataMgr> {
public:
    static const TeamInfo* GetTeam();  // null if the player is in none
    static bool IsInTeam() { return GetTeam(); }
    static bool IsExist(PlayerId playerId);                // whether that player is in the team
    static bool IsCaptain();                               // whether the player is the captain
    static const TeamPlayer* GetCaptain();                 // null without a team
    static const TeamPlayer* GetTeammate();                // the member who isn't the captain; null if there is none
    static bool IsReady() { return Instance->m_isReady; }  // whether the teammate is ready
    static void SetDataNull();                             // forgets the team until the server sends it again
    void InitTeamData(const TeamInfoSC& data);
    void SetReady(const TeamMateReadySC& ready) { m_isReady = ready.confirm; }

    bool m_isSecret = false;  // whether the player's own team is private; not sent by the server

private:
    friend XwSingleton;
    XwTeamDataMgr();
    void JoinFollow();
    void FollowCaptain();
    void CancelFollow(const TeamInfo& team);

    TeamInfoSC m_data;
    bool m_isReady = false;
};
