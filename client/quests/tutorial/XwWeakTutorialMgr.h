// Tutorials that only give hints. A dialogue stops them, and they may start again later.
#pragma once
#include "RowPtr.h"
#include "XwTutorialOverlay.h"

class XwWeakTutorialMgr : public XwTutorialOverlay {
public:
    static bool CheckAndDoCityTutorial();                    // false if there is no hint to give
    static void CheckAndDoBattleStartTutorial(int levelId);  // starts the one for the start of this battle
    static void StartGuide(RowPtr<XwTutorialInfo> info);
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
