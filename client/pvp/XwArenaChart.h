// The window of all rankings, the UI "XwArenaChart".
#pragma once
#include "XwChoiceWindow.h"
#include "rankings.h"

class XwRankRows;
struct RspMsgCntx;

class XwArenaChart : public XwChoiceWindow {
protected:
    void Created() override;
    void ShowChoice(int index) override;

private:
    void OnRankings(const RankingsSC& reply);
    void OnLiked(const RspMsgCntx& reply);
    rec::List<RankingsOneTypeListInfo> m_boards;
    Ref<XwRankRows> m_ranking;
    XW_TEMPLATE(XwArenaChart, XwChoiceWindow, m_ranking)
};
