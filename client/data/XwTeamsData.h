// The player's teams, one for each kind of fight: six places with the serial ids of creatures, 0 for an empty one.
// Every team exists twice: as the server knows it, and as windows are arranging it.
//
//     XwTeamsData::Instance->UpdateCacheData(XwTeamsData::E_TYPE_PVE, 2, card->id);     // into the second place
//     XwTeamsData::CheckAndSendUpdateFormationReq();
//
// Teams travel as texts: "1001,1002,0,0,0,0". Creatures that the player no longer has are left out of all lists and
// sums. Modes that only keep a text have theirs in GetFormation.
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
        std::vector<int64_t> m_heroList{0, 0, 0, 0, 0, 0};   // as the server knows it; place 1 comes first
        std::vector<int64_t> m_cacheList{0, 0, 0, 0, 0, 0};  // as it is being arranged

        Cards GetCardList() const;
        bool Contains(int64_t serId) const;
        int GetCombatPower() const;  // as it is being arranged
        bool IsChanged() const;
        Formation PackData() const;                    // as it is being arranged
        Formation PackData(const Cards& cards) const;  // of these creatures
        void UpdateCacheData(int pos, int64_t serId);  // from 1
        void UpdateRealData();                         // the server has taken it
    };

    // ---- Line-ups as texts, one of each kind
    static Formationinfo& GetFormation(Formationtype type);
    static void SetFormation(Formationtype type, const std::string& info) { GetFormation(type).m_FormationInfo = info; }
    static Cards GetCardsPVEWar();  // of the story team, from level 10

    // ---- As replies tell them
    static void SetTeams(const GetFormationsSC& reply);
    static void UpdateAllRealData();                                          // the server has taken what was arranged
    static void ForgetCacheData();                                            // or not
    static void ParseFormationInfo(TeamInfo& team, const std::string& info);  // both copies

    // ---- Changing a team
    static void UpdateCacheData(int teamType, int pos, int64_t heroSerId);
    static bool CheckAndSendUpdateFormationReq();              // false: nothing has changed
    static void Save(TeamType type, const std::string& info);  // the server is to keep it so
    static void SavePveTeam(const Cards& cards);               // these are the main team, in this order
    enum TakenOff { LAST_ONES = -1, NOBODY = 0, SENT = 1 };
    static TakenOff TakeOffPveTeam(const Cards& cards);  // off the main team, unless nobody would be left
    static bool CheckIfCanModifyPvpFormation();          // tells the player why not

    // ---- Questions
    static Cards GetPveTeamCardList() { return Instance->m_pveTeamInfo.GetCardList(); }
    static Cards GetSimuPvpCardList() { return Instance->m_pvpTeamInfo.GetCardList(); }
    static Cards GetRealPvpTeamCardList() { return Instance->m_realPvpTeamInfo.GetCardList(); }
    static Cards GetRoadMuseumPvpTeamCardList() { return Instance->m_roadMuseumPvpTeamInfo.GetCardList(); }
    static Cards GetChampionCardList() { return Instance->m_championTeamInfo.GetCardList(); }
    static Cards GetSafariCardList() { return Instance->m_safariTeamInfo.GetCardList(); }
    static Cards GetMineTeamCardList() { return Instance->m_Team_Mine.GetCardList(); }
    static Cards GetHomelandBossTeamCardList() { return Instance->m_homelandBossTeamInfo.GetCardList(); }
    static Cards GetCardList(const Formation& formation);
    static int GetTeamsCombatPower(int teamType);  // as it is being arranged
    static bool IsPveFormationUsable();            // somebody can still fight
    static bool IsPveTeamDown();                   // there are some, and nobody can
    static bool IsPveFormationDataLegal();         // nobody has more experience than its level takes
    static bool IsPveExistSkill(int skillId);
    static TeamInfo* GetTeam(int teamType);  // none for those that only have a text

    TeamInfo m_pveTeamInfo{E_TYPE_PVE}, m_pvpTeamInfo{E_TYPE_PVP}, m_realPvpTeamInfo{E_TYPE_REAL_PVP},
        m_roadMuseumPvpTeamInfo{E_TYPE_ROAD_MUSEUM_PVP}, m_championTeamInfo{E_TYPE_CHAMPION},
        m_safariTeamInfo{E_TYPE_SAFARI_TYPE}, m_TeamPVE_1{E_TYPE_TEAM_PVE}, m_Team_Mine{E_TYPE_MINE},
        m_homelandBossTeamInfo{E_TYPE_HOMELAND_BOSS};
    bool m_isUsePveFormation = true;  // the arena team follows the main team
    bool m_isFirstInit = true;        // the server hasn't told them yet

    // ---- The team before a battle, to show what it gains: id, species, level and experience alone
    std::vector<Card> m_oldCardList;
    static void SetOldTeamCardList(const Cards& cards);
    static void ClearOldCardList() { Instance->m_oldCardList.clear(); }

private:
    std::map<Formationtype, Formationinfo> m_formations;
};
