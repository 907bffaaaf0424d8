// The yards of the road museum: the config table, the player's score, and the rankings.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "XwConfig.h"
#include "XwSingleton.h"
#include "road_museum.h"
#include "road_museum_tables.h"

class XwPVPRoadMuseumDataMgr : public XwSingleton<XwPVPRoadMuseumDataMgr> {
public:
    XwPVPRoadMuseumDataMgr();
    ~XwPVPRoadMuseumDataMgr();

    static const XwConfig<XwLocalRoadMuseumInfo> m_data;
    static RowPtr<XwLocalRoadMuseum> GetRoadMuseumInfoById(int yard);
    static std::vector<const XwLocalRoadMuseumReward*> GetRoadMuseumReward(int yard);
    // NPCs who fill free places on the list.
    static std::vector<const XwLocalRoadMuseumSpecial*> GetRoadMuseumSpecialNpc(int yard);
    static std::vector<std::string> GetNames();  // in the order of the table

    static int GetRoadMuseumScore() { return Instance->m_GymInfo.score; }
    GetGymInfo m_GymInfo;                           // as last sent by the server
    std::map<int, GymRankingsSC> m_AllRankingDict;  // by yard
};
