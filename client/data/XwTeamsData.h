// The player's teams, one for each kind of fight: six positions with the serial ids of creatures, 0 if empty. Each team
// exists in two versions: the one stored on the server, and the one that windows are editing.
//
//     XwTeamsData::Instance->UpdateCacheData(XwTeamsData::E_TYPE_PVE, 2, card->id);     // to the second position
//     XwTeamsData::CheckAndSendUpdateFormationReq();
//
// In messages, teams are strings: "1001,1002,0,0,0,0". Lists and sums ignore creatures that the player no longer has.
// Some modes only have such a string: see GetFormation.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "CardPtr.h"
#include "Formationinfo.h"
#include "TeamType.h"
#include "XwSingleton.h"
#include "creature.h"

class XwTeamsData : public XwSingleton<XwTeamsData> {
public:
    using enum TeamType;
    using Cards = std::vector<CardPtr>;

    struct TeamInfo {
        int m_teamType;
        std::vector<CreatureId> m_heroList{0, 0, 0, 0, 0, 0};   // as stored on the server, starting with position 1
        std::vector<CreatureId> m_cacheList{0, 0, 0, 0, 0, 0};  // as edited

        Cards GetCardList() const;
        bool Contains(CreatureId serId) const;
        int GetCombatPower() const;  // as edited
        bool IsChanged() const;
        Formation PackData() const;                       // as edited
        Formation PackData(const Cards& cards) const;     // with these creatures
        void UpdateCacheData(int pos, CreatureId serId);  // `pos` starts at 1
        void UpdateRealData();                            // when the server has accepted the changes
    };

    // ---- Line-ups as strings, one for each type
    static Formationinfo& GetFormation(Formationtype type);
    static void SetFormation(Formationtype type, const std::string& info) { GetFormation(type).m_FormationInfo = info; }
    static Cards GetCardsPVEWar();  // creatures of the story team with level 10 or higher

    // ---- Apply replies
    static void SetTeams(const GetFormationsSC& reply);
    static void UpdateAllRealData();  // when the server has accepted the changes
    static void ForgetCacheData();    // when it has refused them
    static void ParseFormationInfo(TeamInfo& team, const std::string& info);  // sets both versions

    // ---- Changing a team
    static void UpdateCacheData(int teamType, int pos, CreatureId heroSerId);
    static bool CheckAndSendUpdateFormationReq();              // returns false if nothing has changed
    static void Save(TeamType type, const std::string& info);  // stores a team on the server
    static void SavePveTeam(const Cards& cards);               // makes these the main team, in this order
    enum RemovalResult { WOULD_BE_EMPTY = -1, NOT_IN_TEAM = 0, SENT = 1 };
    // Removes them from the main team, unless it would be empty.
    static RemovalResult TakeOffPveTeam(const Cards& cards);

    // ---- Queries
    static Cards GetPveTeamCardList() { return Instance->m_pveTeamInfo.GetCardList(); }
    static Cards GetSimuPvpCardList() { return Instance->m_pvpTeamInfo.GetCardList(); }
    static Cards GetRealPvpTeamCardList() { return Instance->m_realPvpTeamInfo.GetCardList(); }
    static Cards GetRoadMuseumPvpTeamCardList() { return Instance->m_roadMuseumPvpTeamInfo.GetCardList(); }
    static Cards GetChampionCardList() { return Instance->m_championTeamInfo.GetCardList(); }
    static Cards GetSafariCardList() { return Instance->m_safariTeamInfo.GetCardList(); }
    static Cards GetHomelandBossTeamCardList() { return Instance->m_homelandBossTeamInfo.GetCardList(); }
    static Cards GetCardList(const Formation& formation);
    static int GetTeamsCombatPower(int teamType);    // as edited
    static bool IsPveFormationUsable();              // whether any creature can still fight
    static bool IsPveTeamDown();                     // whether there are creatures, but none can fight
    static bool IsWholePveTeam(const Cards& cards);  // whether the main team would be empty without them
    static bool IsPveExistSkill(int skillId);
    static TeamInfo* GetTeam(int teamType);  // null for types that only have a string

    TeamInfo m_pveTeamInfo{E_TYPE_PVE}, m_pvpTeamInfo{E_TYPE_PVP}, m_realPvpTeamInfo{E_TYPE_REAL_PVP},
        m_roadMuseumPvpTeamInfo{E_TYPE_ROAD_MUSEUM_PVP}, m_championTeamInfo{E_TYPE_CHAMPION},
        m_safariTeamInfo{E_TYPE_SAFARI_TYPE}, m_TeamPVE_1{E_TYPE_TEAM_PVE}, m_Team_Mine{E_TYPE_MINE},
        m_homelandBossTeamInfo{E_TYPE_HOMELAND_BOSS};
    // Copies of the team while the player is in the catching zone, which keep their damage until the player leaves.
    Cards m_safariCopies;
    Cards m_championCopies;           // the line-up for the long stairs, with its damage there
    bool m_isUsePveFormation = true;  // the arena team is the same as the main team
    bool m_isFirstInit = true;        // not yet received from the server

    // ---- The team before a battle, for showing what it has gained. Only id, species, level and experience are set.
    std::vector<Card> m_oldCardList;
    static void SetOldTeamCardList(const Cards& cards);
    static void ClearOldCardList() { Instance->m_oldCardList.clear(); }

    // Unused: never called, but part of the game's design.
    static Cards GetMineTeamCardList() { return Instance->m_Team_Mine.GetCardList(); }
    static bool IsPveFormationDataLegal();  // whether no creature has more experience than its level allows

private:
    std::map<Formationtype, Formationinfo> m_formations;
};
