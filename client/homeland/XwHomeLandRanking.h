// The ranking of home land players by the score of their houses, and its rewards.
#pragma once
#include "Component.h"
#include "home_land_rankings.h"

class KitGrid;
class KitLabel;

class XwHomeLandRanking : public Component {
public:
    static void CreatHomeRankWindow();

protected:
    void Created() override;

private:
    void SetRankItem(const GetHomelandRankingsSC& reply);
    void AwardBtnClick();  // shows or hides the rewards
    void CloseWindow();

    Ref<KitLabel> m_myRank, m_myGrade;
    Ref<KitGrid> m_rankItemGrid, m_awardGrid;
    Ref<Object> m_nullTip, m_awardPanel;
    XW_TEMPLATE(XwHomeLandRanking, Component, m_myRank, m_myGrade, m_rankItemGrid, m_awardGrid, m_nullTip, m_awardPanel,
                AwardBtnClick, CloseWindow)
};
