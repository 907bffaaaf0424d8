// Tutorials that lead the player by the hand.
#pragma once
#include "XwTutorialOverlay.h"

class XwTutorialMgr : public XwTutorialOverlay {
public:
    static inline bool m_isTutorialIdle = true;              // none is running
    static void CheckAndDoCityTutorial();                    // the first that may run in the world
    static void CheckAndDoBattleStartTutorial(int levelId);  // the one that belongs to the start of this battle
    static void CheckAndDoBattleEndTutorial();
    static void StartGuide(const XwTutorialInfo* info);  // unless another one runs
    static void Release();

    void OnExit();  // the player wants no more of them

protected:
    void Destroyed() override { XwTutorialOverlay::Destroyed(), m_isTutorialIdle = true; }
    void Answered(const XwTutorialStep& step) override;
    void Ended(const XwTutorialInfo& info) override;

private:
    Routine LockWhileWalking();
    static inline Ref<XwTutorialMgr> m_self;

    XW_TEMPLATE(XwTutorialMgr, XwTutorialOverlay, OnExit)
};
