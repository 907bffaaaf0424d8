#include "XwPVPRoadMuseumDataMgr.h"

#include "OnReply.h"

using Mgr = XwPVPRoadMuseumDataMgr;

const XwConfig<XwLocalRoadMuseumInfo> Mgr::m_data("/Xml/RC2/roadMuseum.pb");

Mgr::XwPVPRoadMuseumDataMgr() {
    OnReplyFirst([](const GetGymInfo& info) { Instance->m_GymInfo = info; }, QUIET);
    OnReplyFirst(
        [](const GymRankingsSC& ranking) {
            if (GetRoadMuseumInfoById(ranking.gymId)) Instance->m_AllRankingDict[ranking.gymId] = ranking;
        },
        QUIET);
    OnReplyFirst(
        Replies::NEXT_DAY, [] { Instance->m_AllRankingDict.clear(); }, QUIET);
}
Mgr::~XwPVPRoadMuseumDataMgr() { Replies::Unsubscribe(this); }

template <class Row>
static std::vector<const Row*> RowsOf(const rec::List<Row>& rows, int yard) {
    std::vector<const Row*> found;
    for (const Row& row : rows)
        if (row.m_RoadMuseumId == yard) found.push_back(&row);
    return found;
}

RowPtr<XwLocalRoadMuseum> Mgr::GetRoadMuseumInfoById(int yard) {
    return FindRow(m_data->m_RoadMuseum, &XwLocalRoadMuseum::m_RoadMuseumId, yard);
}
std::vector<const XwLocalRoadMuseumReward*> Mgr::GetRoadMuseumReward(int yard) {
    return RowsOf(m_data->m_RoadMuseumReward, yard);
}
std::vector<const XwLocalRoadMuseumSpecial*> Mgr::GetRoadMuseumSpecialNpc(int yard) {
    return RowsOf(m_data->m_RoadMuseumSpecial, yard);
}
std::vector<std::string> Mgr::GetNames() {
    std::vector<std::string> names;
    for (const auto& yard : m_data->m_RoadMuseum) names.push_back(yard.m_RoadMuseumName);
    return names;
}
