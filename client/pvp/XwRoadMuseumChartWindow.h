// Who stands on the list of each yard.
#pragma once
#include "XwChoiceWindow.h"
#include "arena_rankings_gyms.h"

class XwCharacterShowItem;
class XwRankRows;

class XwRoadMuseumChartWindow : public XwChoiceWindow {
public:
    static void Create(int yard);  // its place in the table

protected:
    void Created() override;
    void ShowChoice(int index) override;

private:
    void OnRanking(const GymRankingsSC& ranking);
    int GetYard() const;
    Ref<XwRankRows> m_ranking;
    Ref<XwCharacterShowItem> m_chosen;  // of the list, beside it
    XW_TEMPLATE(XwRoadMuseumChartWindow, XwChoiceWindow, m_ranking, m_chosen)
};
