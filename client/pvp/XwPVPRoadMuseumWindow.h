// The road museum: every day, another yard holds a contest for creatures of certain elements, with its own ranking.
#pragma once
#include "XwChoiceWindow.h"
#include "rankings.h"
#include "road_museum.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwCharacterShowItem;

class XwPVPRoadMuseumWindow : public XwChoiceWindow {
public:
    static void Create() { Open(0); }  // shows today's yard
    static void Open(int yard);

protected:
    void Created() override;
    void Enabled() override;
    void ShowChoice(int index) override;

private:
    void OnInfo(const GetGymInfo& info);
    void OnRanking(const GymRankingsSC& ranking);
    static void RequestInfo();
    void RequestRanking() const;
    void CountDown();
    void ShowContest();
    void SaveTeam(const std::string& team);

    void OnFormation();
    void OnClickJoinBattle();
    void OnClickReward();
    void OnClickMoreRank();
    void OnClickDes();

    int m_first = 0;          // the yard to show first; 0: today's
    int m_CurrentShowId = 0;  // the yard that is shown; 0 before the first reply
    RankingsItem m_own;       // the player's row in its ranking
    GetGymInfo m_Gyminfo;     // the times in it are counted down
    int m_sinceRanking = 0;   // seconds since the ranking was requested
    Ref<KitLabel> roadMuseumLabel, timeLabel, scoreLabel, rankLabel, ruleLabel;
    Refs<XwCharacterShowItem> m_ShowList;
    Ref<KitGrid> m_elements;
    Ref<KitSprite> formationBtn, m_join;
    XW_TEMPLATE(XwPVPRoadMuseumWindow, XwChoiceWindow, roadMuseumLabel, timeLabel, scoreLabel, rankLabel, ruleLabel,
                m_ShowList, m_elements, formationBtn, m_join, OnFormation, OnClickJoinBattle, OnClickReward,
                OnClickMoreRank, OnClickDes)
};
