#include "XwArenaChart.h"

#include "WindowKit.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwPlayer.h"
#include "XwRankRows.h"

XW_COMPONENT(XwArenaChart)

namespace {
constexpr struct {
    int type;
    const char* name;
} BOARDS[] = {{2, "RANKS_POWER"}, {8, "RANKS_REAL"},      {30, "RANKS_REAL_ALL"},
              {1, "RANKS_ARENA"}, {4, "RANKS_LEVEL"},     {3, "RANKS_CREATURES"},
              {12, "RANKS_TEAM"}, {32, "RANKS_TEAM_ALL"}, {36, "RANKS_PEAK"}};
}  // namespace

static const XwUISystem::Gate s_gate("XwArenaChart", [] {
    constexpr int RANKINGS = 43;  // the function that opens them
    const int needed = XwFunctionOpenDataMgr::GetOpenFunctionLv(RANKINGS);
    return XwPlayer::Instance->m_lv < needed ? Text("FUNCTION_NOTOPEN", needed) : "";
});

void XwArenaChart::Created() {
    OnReply(&XwArenaChart::OnRankings);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_RECHARGE_ARENAS_MSG_1607, 0);
}
void XwArenaChart::OnRankings(const RankingsSC& reply) {
    m_boards = reply.typeItems;
    std::vector<std::string> names;
    for (const auto& board : BOARDS) names.push_back(Text(board.name));
    SetChoices(names, GetChosen());
}
void XwArenaChart::ShowChoice(int index) {
    const auto board = std::ranges::find(m_boards, BOARDS[index].type, &RankingsOneTypeListInfo::type);
    if (board == m_boards.end()) m_ranking->Show({}, {});
    else m_ranking->ShowBoard(*board);
}
