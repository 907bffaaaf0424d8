#include "XwRankRows.h"

#include "LoginServer.h"
#include "PlayerInfoPanel.h"
#include "RankingBoard.h"
#include "WindowKit.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "rankings.h"

XW_COMPONENT(XwRankRows)
XW_COMPONENT(XwRankRow)

static std::string PlaceName(int place) { return place > 0 ? std::to_string(place) : Text("PVP_NO_RANK"); }

void XwRankRows::Show(const rec::List<RankingsItem>& rows, Value value, int unranked) {
    ShowOwn(0, unranked);
    for (const RankingsItem& row : rows)
        if (row.pinfo && row.pinfo->id == XwPlayer::Instance->GetId()) ShowOwn(row.ranking, value(row));
    Fill(rows, value);
}

void XwRankRows::ShowBoard(const RankingsOneTypeListInfo& board) {
    const Value value = [&]() -> Value {
        switch (board.type) {
            case RankingBoard::ARENA: return [](const RankingsItem& row) { return row.arenaScore; };
            case RankingBoard::POWER:
                return [](const RankingsItem& row) { return row.pinfo ? row.pinfo->fightingCapacity : 0; };
            case RankingBoard::CREATURES: return [](const RankingsItem& row) { return row.petsGetCount; };
            case RankingBoard::LEVEL: return [](const RankingsItem& row) { return row.pinfo ? row.pinfo->lv : 0; };
            case RankingBoard::OLD_DOOR:
            case RankingBoard::OLD_DOOR_EVERYWHERE: return [](const RankingsItem& row) { return row.rankScore; };
            default: return [](const RankingsItem& row) { return row.pvpScore; };
        }
    }();
    if (board.rankingItems.empty()) return;
    RankingsItem own = board.rankingItems[0];
    for (const RankingsItem& row : board.rankingItems)  // other servers may fill in only the player's row on the board
        if (row.pinfo && row.pinfo->id == XwPlayer::Instance->GetId()) own = row;
    ShowOwn(own.ranking, value(own));
    Fill({board.rankingItems.begin() + 1, board.rankingItems.end()}, value, board.type);
}

void XwRankRows::ResetPosition() { m_rows->GetObject().GetAbove<KitScroll>()->ResetPosition(); }

void XwRankRows::ShowOwn(int place, int value) {
    m_ownPlace->SetText(PlaceName(place));
    m_ownValue->SetText(std::to_string(value));
}
void XwRankRows::Fill(const std::vector<RankingsItem>& rows, Value value, int board) {
    constexpr int EVERYWHERE[] = {RankingBoard::REAL_EVERYWHERE, RankingBoard::TEAM_EVERYWHERE, RankingBoard::PEAK};
    const bool isNear = board && !std::ranges::count(EVERYWHERE, board);
    SetActive(m_empty, rows.empty());
    m_rows->Fill<XwRankRow>("Windows/XwRankRow", rows, [&](XwRankRow& row, const RankingsItem& item) {
        row.Show(item, value(item));
        if (isNear) row.OfferLike(board);
    });
}

void XwRankRow::Show(const RankingsItem& row, int value) {
    constexpr int MEDALS = 3;
    const PlayerInfo info = row.pinfo ? *row.pinfo : PlayerInfo();
    const bool hasMedal = row.ranking >= 1 && row.ranking <= MEDALS;
    m_shown = row;
    SetActive(m_medal->GetObject(), hasMedal);
    if (hasMedal) m_medal->SetSpriteName("medal_" + std::to_string(row.ranking));
    m_place->SetText(hasMedal ? "" : PlaceName(row.ranking));
    XwCommon::ShowPortrait(m_portrait, info.iconUrl);
    m_name->SetText(info.name);
    m_server->SetText(LoginServer::GetShortServerName(row.serverId));
    m_level->SetText(Text("LEVEL", info.lv));
    m_value->SetText(std::to_string(value));
}

void XwRankRow::Created() { OnReply(FallInLoveWithCS::MESSAGE, &XwRankRow::OnLiked); }
void XwRankRow::OfferLike(int board) {
    if (!m_shown.pinfo) return;
    m_board = board;
    SetActive(m_likeBtn, true);
    m_likeLabel->SetText(std::to_string(m_shown.pinfo->loveNum));
    KitButton::SetUIButtonUsable(m_likeBtn, m_shown.pinfo->id != XwPlayer::Instance->GetId());
}
void XwRankRow::OnClickLike() {
    m_isLikePending = true;
    HttpMgr::HttpCmdWaitingRequest(FallInLoveWithCS{.playerId = m_shown.pinfo->id, .rankType = m_board});
}
void XwRankRow::OnLiked(const RspMsgCntx& reply) {
    if (!std::exchange(m_isLikePending, false) || reply.code) return;
    m_likeLabel->SetText(std::to_string(++m_shown.pinfo->loveNum));
    XwPopupWindow::ShowPopupWindow(Text("LIKE_SENT"));
}

void XwRankRow::OnClick() {
    if (!m_shown.pinfo) return;
    const auto list = GetObject().GetAbove<XwRankRows>();  // null if the row is used in another list
    if (list && list->onRow) list->onRow(m_shown);
    else PlayerInfoPanel::Look(m_shown.pinfo->id, m_shown.serverId);
}
