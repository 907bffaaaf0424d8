#include "XwArenaChart.h"

#include "RankingBoard.h"
#include "SystemType.h"
#include "WindowKit.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwProtocol.h"
#include "XwRankRows.h"
#include "XwUIDataMgr.h"

XW_COMPONENT(XwArenaChart)

namespace {
constexpr struct {
    int type;
    const char* name;
} BOARDS[] = {{RankingBoard::POWER, "RANKS_POWER"},
              {RankingBoard::REAL, "RANKS_REAL"},
              {RankingBoard::REAL_EVERYWHERE, "RANKS_REAL_ALL"},
              {RankingBoard::ARENA, "RANKS_ARENA"},
              {RankingBoard::LEVEL, "RANKS_LEVEL"},
              {RankingBoard::CREATURES, "RANKS_CREATURES"},
              {RankingBoard::TEAM, "RANKS_TEAM"},
              {RankingBoard::TEAM_EVERYWHERE, "RANKS_TEAM_ALL"},
              {RankingBoard::PEAK, "RANKS_PEAK"}};
}  // namespace

static const XwUISystem::Gate s_gate("XwArenaChart",
                                     [] { return XwFunctionOpenDataMgr::GetLevelHint(SystemType::E_System_RankList); });

void XwArenaChart::Created() {
    OnReply(&XwArenaChart::OnRankings);
    OnReply(FallInLoveWithCS::MESSAGE, &XwArenaChart::OnLiked);
    HttpMgr::HttpCmdWaitingRequest(RankingsCS{});
}
void XwArenaChart::OnRankings(const RankingsSC& reply) {
    const bool isFromArena = m_boards.empty() && XwUISystem::Instance->IsOpen("XwArena");
    m_boards = reply.typeItems;
    std::vector<std::string> names;
    int first = GetChosen();
    for (const auto& board : BOARDS) {
        if (isFromArena && board.type == RankingBoard::ARENA) first = int(names.size());
        names.push_back(Text(board.name));
    }
    SetChoices(names, first);
}
// The row has counted the like itself, but is created anew when the player comes back to its list.
void XwArenaChart::OnLiked(const RspMsgCntx& reply) {
    if (const auto liked = GetAccepted<FallInLoveWithCS>(reply))
        for (RankingsOneTypeListInfo& board : m_boards)
            for (RankingsItem& row : board.rankingItems)
                if (row.pinfo && row.pinfo->id == liked->playerId) ++row.pinfo->loveNum;
}
void XwArenaChart::ShowChoice(int index) {
    m_ranking->ResetPosition();
    const auto board = std::ranges::find(m_boards, BOARDS[index].type, &RankingsOneTypeListInfo::type);
    if (board == m_boards.end()) m_ranking->Show({}, {});
    else m_ranking->ShowBoard(*board);
}

UI_ROUTE(OPENUI_RANKINGS) { XwUISystem::Instance->ShowUI("XwArenaChart"); }
