#include "XwTeamPvpRankPanel.h"

#include "WindowKit.h"
#include "XwRankRows.h"

XW_COMPONENT(XwTeamPvpRankPanel)

void XwTeamPvpRankPanel::Created() {
    OnReply(&XwTeamPvpRankPanel::OnBoard);
    SendRankType(RankingBoard::TEAM);
}
void XwTeamPvpRankPanel::SendRankType(RankingBoard type) {
    m_rankType = type;
    m_ranking->ResetPosition();
    HttpMgr::HttpCmdWaitingRequest(RankInfoCS{.type = type});
}
void XwTeamPvpRankPanel::OnBoard(const RankInfoSC& reply) {
    if (reply.typeItems && reply.typeItems->type == m_rankType) m_ranking->ShowBoard(*reply.typeItems);
}
void XwTeamPvpRankPanel::OnTab() {
    const RankingBoard type = m_tabs[1]->GetValue() ? RankingBoard::TEAM_EVERYWHERE : RankingBoard::TEAM;
    if (type != m_rankType) SendRankType(type);
}
void XwTeamPvpRankPanel::CloseWindow() { Destroy(GetObject()); }
