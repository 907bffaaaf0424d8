// The config table of the tutorials, the player's progress, and the choice of the next tutorial.
#pragma once
#include "XwConfig.h"
#include "XwSingleton.h"
#include "tutorial_tables.h"

class XwTutorialDataMgr : public XwSingleton<XwTutorialDataMgr> {
public:
    enum GuideEventType { E_UNLIMITED, E_CITY, E_BATTLE_END, E_BATTLE_START };  // when a tutorial starts
    static const XwConfig<XwTutoriaContext> m_data;

    // These return null if there is no such row.
    static RowPtr<XwTutorialStep> GetStep(int stepId);
    static RowPtr<XwTutorialInfo> GetInfo(int infoId);
    // Skips the first step in towns, if it is only for the world outside.
    static RowPtr<XwTutorialStep> GetFirstStep(const XwTutorialInfo& info);

    // Return the first tutorial that can start now, or null. `isForce` chooses those that lead the player step by step
    // (XwTutorialMgr), otherwise those that only give hints (XwWeakTutorialMgr).
    static RowPtr<XwTutorialInfo> GetCityCanDoInfo(bool isForce);
    static RowPtr<XwTutorialInfo> GetBattleStartCanDoInfo(int levelId, bool isForce);
    static RowPtr<XwTutorialInfo> GetBattleEndCanDoInfo();

    // ---- Progress, as stored on the server
    static void UpdateFinishedList(const GuideInfoSC& finished);
    bool IsTutorialFinished(int guideId) const { return std::ranges::count(m_finishedTrlIdList, guideId) > 0; }
    bool IsStepFinished(int recordStep) const { return std::ranges::count(m_finishedKeyStepIdList, recordStep) > 0; }
    void AddFinishedTrlId(int guideId) { m_finishedTrlIdList.push_back(guideId); }
    bool IsSkipTutorial = false;  // the player has turned tutorials off

private:
    std::vector<int> m_finishedTrlIdList, m_finishedKeyStepIdList;
};
