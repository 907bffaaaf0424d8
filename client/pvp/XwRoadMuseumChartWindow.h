// The rankings of all yards of the road museum.
#pragma once
#include "XwChoiceWindow.h"
#include "road_museum.h"

class XwCharacterShowItem;
class XwRankRows;

class XwRoadMuseumChartWindow : public XwChoiceWindow {
public:
    static void Create(int yard);  // index into the table of yards

protected:
    void Created() override;
    void ShowChoice(int index) override;

private:
    void OnRanking(const GymRankingsSC& ranking);
    int GetYard() const;
    Ref<XwRankRows> m_ranking;
    Ref<XwCharacterShowItem> m_chosen;  // the selected player, beside the list
    XW_TEMPLATE(XwRoadMuseumChartWindow, XwChoiceWindow, m_ranking, m_chosen)
};
