// The player's party of adventurers: a captain and one more, who walk and fight together.
//
//     if (const TeamInfo* team = XwTeamDataMgr::GetTeam()) ...          // E_TEAM_EXIST_STATE, E_TEAM_OUT_STATE: it has
//     changed
#pragma once
#include "XwSingleton.h"
#include "team_party.h"

class XwTeamDataMgr : public XwSingleton<XwTeamDataMgr> {
public:
    static const TeamInfo* GetTeam();  // none: the player is in none
    static bool IsInTeam() { return GetTeam(); }
    static bool IsExist(int playerId);                     // in the player's own one
    static bool IsCaptain();                               // the player leads it
    static const TeamPlayer* GetCaptain();                 // none without a team
    static const TeamPlayer* GetTeammate();                // who isn't the captain; none: he is alone
    static bool IsReady() { return Instance->m_isReady; }  // the teammate
    static bool IsBusy();       // the player: the captain's call would tear him out of a fight
    static void SetDataNull();  // until the server tells it anew
    void InitTeamData(const TeamInfoSC& data);
    void SetReady(const TeamMateReadySC& ready) { m_isReady = ready.confirm; }

    bool m_isSecret = false;  // as the player has founded his own; the server doesn't tell

private:
    friend XwSingleton;
    XwTeamDataMgr();
    void JoinFollow();
    void FollowCaptain();
    void CancelFollow(const TeamInfo& team);
    void OnAdventure();
    void OnAnswer(const TeamConfirmSC& answer);

    TeamInfoSC m_data;
    bool m_isReady = false;
};
