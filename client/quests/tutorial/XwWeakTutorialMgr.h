// Tutorials that only hint: any dialogue ends them, and they come again.
#pragma once
#include "XwTutorialOverlay.h"

class XwWeakTutorialMgr : public XwTutorialOverlay {
public:
    static bool CheckAndDoCityTutorial();                    // false: there is nothing to hint at
    static void CheckAndDoBattleStartTutorial(int levelId);  // the one that belongs to the start of this battle
    static void StartGuide(const XwTutorialInfo* info);
    static void Release();

protected:
    void Created() override;
    void Ended(const XwTutorialInfo& info) override;

private:
    void ShowForBattle(bool isHidden, bool) { SetEyeOpen(!isHidden); }
    void SetEyeOpen(bool open);
    static inline Ref<XwWeakTutorialMgr> m_self;

    XW_TEMPLATE(XwWeakTutorialMgr, XwTutorialOverlay)
};
