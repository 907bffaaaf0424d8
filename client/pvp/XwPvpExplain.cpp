#include "XwPvpExplain.h"

#include "SharedTables.h"
#include "WindowKit.h"
#include "XwArenaMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwRealPvpDataMgr.h"
#include "XwUIRoyalPvpWindow.h"
#include "XwUIWindowMgr.h"
#include "XwUserDataMgr.h"
#include "arena_tables.h"
#include "personality_root.h"
#include "send_task_root.h"
#include "user_data_root.h"

XW_COMPONENT(XwPvpExplain)

using Kind = XwPvpExplain::Kind;
using Ranks = std::vector<XwPvpExplain::Rank>;

namespace {

template <class Row>
Ranks Read(const rec::List<Row>& rows) {
    Ranks ranks;
    for (const Row& row : rows)
        ranks.push_back({row.m_name, row.m_minScore, row.m_rankNeedLv, row.m_dailyDropId, row.m_monthDropId});
    return ranks;
}

Ranks GetRanks(Kind kind) {
    const XwLocalUserData& tables = *XwUserDataMgr::m_data;
    switch (kind) {
        case Kind::ROYAL: return Read(XwUIRoyalPvpWindow::v_IsSD ? tables.m_royalSDDataList : tables.m_royalDataList);
        case Kind::REAL: return Read(tables.m_realPvpDataList);
        case Kind::PEAK: return Read(SharedTables::SendTask->m_PeakDataList);
        case Kind::TEAM: return Read(tables.m_teamPvpInfoList);
        case Kind::ARENA: break;
    }
    Ranks ranks;
    for (const auto& row : XwPersonalityDataMgr::m_data->m_localArenaLevelInfoList)
        ranks.push_back(
            {row.m_arenaLevelName, row.m_arenaMinScore, row.m_arenaRankNeed, row.m_dailyReward, row.m_monthyReward});
    return ranks;
}

// Returns the player's rank, 0 if there is none yet.
int GetPresent(Kind kind) {
    switch (kind) {
        case Kind::ARENA: return XwArenaMgr::Instance->m_ArenaData.m_Dan;
        case Kind::PEAK: return XwRealPvpDataMgr::Instance->m_peak.level;
        case Kind::ROYAL: return XwUIRoyalPvpWindow::m_level;
        case Kind::TEAM: return XwRealPvpDataMgr::Instance->m_teamLevel;
        default: return XwRealPvpDataMgr::Instance->m_infos.level;
    }
}

const char* GetRule(Kind kind) {
    switch (kind) {
        case Kind::ROYAL: return XwUIRoyalPvpWindow::v_IsSD ? "ROYAL_MODEL_SD_ROLE" : "ROYAL_RULE";
        case Kind::REAL: return "PVP_RULE";
        case Kind::PEAK: return "PEAK_PVP_RULE";
        case Kind::TEAM: return "TEAM_PVP_RULE";
        default: return "ARENA_RULE";
    }
}

XwWindowID GetWindowId(Kind kind) {
    switch (kind) {
        case Kind::ROYAL: return XwWindowID::E_WINDOW_ID_PVPEXPLAIN;
        case Kind::TEAM: return XwWindowID::E_WINDOW_ID_TEAM_PVP_REWARD;
        case Kind::ARENA: return XwWindowID::E_WINDOW_ID_ARENA_REWARD;
        default: return XwWindowID::E_WINDOW_ID_REALPVPREWARD;
    }
}

}  // namespace

void XwPvpExplain::Create(Kind kind) {
    static constexpr const char* TEMPLATES[] = {"XwPvpExplain", "XwArenaReward", "XwPeakReward", "XwTeamPvpReward",
                                                "XwArenaDanReward"};
    XwUIWindowMgr::CreateWindow(GetWindowId(kind), Make(std::string("Windows/") + TEMPLATES[kind]));
}

int XwPvpExplain::GetRankOf(int score) {
    int rank = 1;
    for (const auto& row : XwUserDataMgr::m_data->m_realPvpDataList)
        if (score >= row.m_minScore) rank = row.m_lv;
    return rank;
}

void XwPvpExplain::Created() {
    m_ranks = GetRanks(m_kind);
    m_ruleLabel->SetText(Text(GetRule(m_kind)));
    std::vector<std::string> names;
    for (const Rank& rank : m_ranks) names.push_back(rank.name);
    SetChoices(names, GetPresent(m_kind) - 1);
}

void XwPvpExplain::ShowChoice(int index) {
    const Rank& rank = m_ranks[size_t(index)];
    SetActive(m_LeftBtnObj, index > 0);
    SetActive(m_RightBtnObj, index + 1 < CountChoices());
    m_dan->SetSpriteName("DW_" + std::to_string(index + 1));
    m_name->SetText(rank.name);
    m_need->SetText(Text("PVP_RANK_SCORE", rank.score) +
                    (rank.place > 0 ? "\n" + Text("PVP_RANK_PLACE", rank.place) : ""));
    for (const auto& [grid, drop] : {std::pair(m_dayRewards, rank.dailyDrop), {m_monthRewards, rank.monthDrop}}) {
        grid->DestroyChildren();
        XwCommon::CreateRewardItem(drop, grid);
    }
}
