#include "XwTeamPvpRankPanel.h"

#include "WindowKit.h"
#include "XwRankRows.h"

XW_COMPONENT(XwTeamPvpRankPanel)

void XwTeamPvpRankPanel::Created() {
    OnReply(&XwTeamPvpRankPanel::OnBoard);
    SendRankType(E_CURR_SERVER);
}
void XwTeamPvpRankPanel::SendRankType(RankType type) {
    m_rankType = type;
    HttpMgr::HttpCmdWaitingRequest(RankInfoCS{.type = type});
}
void XwTeamPvpRankPanel::ShowOnly(RankType type) {
    for (const auto& tab : m_tabs) SetActive(tab->GetObject(), false);
    SendRankType(type);
}
void XwTeamPvpRankPanel::OnBoard(const RankInfoSC& reply) {
    if (reply.typeItems && reply.typeItems->type == m_rankType) m_ranking->ShowBoard(*reply.typeItems);
}
void XwTeamPvpRankPanel::OnTab() {
    const RankType type = m_tabs[1]->GetValue() ? E_ALL_SERVER : E_CURR_SERVER;
    if (type != m_rankType) SendRankType(type);
}
void XwTeamPvpRankPanel::CloseWindow() { Destroy(GetObject()); }
