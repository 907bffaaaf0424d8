// The rankings, the UI "XwArenaChart".
#pragma once
#include "XwChoiceWindow.h"
#include "arena_rankings_gyms.h"

class XwRankRows;

class XwArenaChart : public XwChoiceWindow {
public:
    static void Open(int board);  // its type, as the server numbers them

protected:
    void Created() override;
    void ShowChoice(int index) override;

private:
    void OnRankings(const RankingsSC& reply);
    rec::List<RankingsOneTypeListInfo> m_boards;
    int m_first = 0;  // type; 0: the first of all
    Ref<XwRankRows> m_ranking;
    XW_TEMPLATE(XwArenaChart, XwChoiceWindow, m_ranking)
};
