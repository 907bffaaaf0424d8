// Tutorials that lead the player step by step.
#pragma once
#include "RowPtr.h"
#include "XwTutorialOverlay.h"
#include "XwUnasked.h"

class XwTutorialMgr : public XwTutorialOverlay {
public:
    static void CheckAndDoCityTutorial();                    // starts the first one that may run in the world
    static void CheckAndDoBattleStartTutorial(int levelId);  // starts the one for the start of this battle
    static void CheckAndDoBattleEndTutorial();
    static void StartGuide(RowPtr<XwTutorialInfo> info);  // no-op while another one is running
    static void Release();

    void OnExit();  // turns all tutorials off

protected:
    void Created() override;
    void Destroyed() override {
        XwTutorialOverlay::Destroyed();
        XwUnasked::m_isTutorialIdle = true;
    }
    void StepDone(const XwTutorialStep& step) override;
    void Ended(const XwTutorialInfo& info) override;

private:
    void OnBattleClosed();
    Routine LockWhileWalking();
    static inline Ref<XwTutorialMgr> m_self;

    XW_TEMPLATE(XwTutorialMgr, XwTutorialOverlay, OnExit)
};
