// The road museum: a yard a day, where creatures of some elements fight for a place on its list.
#pragma once
#include "XwChoiceWindow.h"
#include "arena_rankings_gyms.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwCharacterShowItem;

class XwPVPRoadMuseumWindow : public XwChoiceWindow {
public:
    static void Create() { Open(0); }  // on today's yard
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

    int m_first = 0;          // the yard that it opens on
    int m_CurrentShowId = 0;  // the one that it shows
    RankingsItem m_own;       // on its list
    GetGymInfo m_Gyminfo;     // its times run on
    int m_sinceRanking = 0;   // seconds
    Ref<KitLabel> roadMuseumLabel, timeLabel, scoreLabel, rankLabel, ruleLabel;
    Refs<XwCharacterShowItem> m_ShowList;
    Ref<KitGrid> m_elements;
    Ref<KitSprite> formationBtn;
    XW_TEMPLATE(XwPVPRoadMuseumWindow, XwChoiceWindow, roadMuseumLabel, timeLabel, scoreLabel, rankLabel, ruleLabel,
                m_ShowList, m_elements, formationBtn, OnFormation, OnClickJoinBattle, OnClickReward, OnClickMoreRank,
                OnClickDes)
};
