// The tutorials, which ones the player has done, and which one may begin now.
#pragma once
#include "XwConfig.h"
#include "XwSingleton.h"
#include "tutorial_table.h"

class XwTutorialDataMgr : public XwSingleton<XwTutorialDataMgr> {
public:
    static const XwConfig<XwTutoriaContext> m_data;

    // None: there is no such row.
    static const XwTutorialStep* GetStep(int stepId);
    static const XwTutorialInfo* GetInfo(int infoId);
    static const XwTutorialStep* GetFirstStep(const XwTutorialInfo& info);  // towns leave out the way out of a window

    // The first that may begin; none: there is nothing to learn now. `isForce`: those that lead by the hand.
    static const XwTutorialInfo* GetCityCanDoInfo(bool isForce);
    static const XwTutorialInfo* GetBattleStartCanDoInfo(int levelId, bool isForce);
    static const XwTutorialInfo* GetBattleEndCanDoInfo();

    // As the server tells it
    static void UpdateFinishedList(const GuideInfoSC& finished);
    bool IsTutorialFinished(int guideId) const { return std::ranges::count(m_finishedTrlIdList, guideId) > 0; }
    bool IsStepFinished(int recordStep) const { return std::ranges::count(m_finishedKeyStepIdList, recordStep) > 0; }
    void AddFinishedTrlId(int guideId) { m_finishedTrlIdList.push_back(guideId); }
    bool IsSkipTutorial = false;  // the player wants none

private:
    std::vector<int> m_finishedTrlIdList, m_finishedKeyStepIdList;
};
