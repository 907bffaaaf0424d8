#include "XwTriggerVnScreenFlash.h"

#include "Engine.h"
#include "KitTween.h"
#include "Template.h"
#include "XwAppManager.h"
#include "XwLockScreenWindow.h"
#include "XwPlatformDataMgr.h"

XW_COMPONENT(XwTriggerVnScreenFlash)

static constexpr float FLASHES = 0.6f, CURTAIN = 1, LONGEST_LOCK = 10;  // seconds

Ref<XwTriggerVnScreenFlash> XwTriggerVnScreenFlash::Create() {
    const Ref<Object> made = Make("CommonWindows/TriggerVnScreenFlash_UI Root");
    if (!made) return nullptr;
    made->SetPosition({333, 444, 555});
    made->SurviveSceneLoads();
    made->SetActive(false);
    return made->GetBelow<XwTriggerVnScreenFlash>(true);
}

void XwTriggerVnScreenFlash::Show(Callback<> finished) {
    Hide();
    m_callBack = std::move(finished);
    GetObject().SetActive(true);
    StartRoutine(&XwTriggerVnScreenFlash::Play);
}
void XwTriggerVnScreenFlash::Hide() { GetObject().SetActive(false); }
void XwTriggerVnScreenFlash::Disabled() { XwLockScreenWindow::Hide(); }

static void Replay(const Ref<Object>& part) {
    for (const auto& tween : part->GetAllBelow<KitTween>(true)) tween->Reset(), tween->PlayForward();
    part->SetActive(true);
}

Routine XwTriggerVnScreenFlash::Play() {
    XwLockScreenWindow::Create(LONGEST_LOCK);
    SetActive(m_curtain, false);
    Replay(m_flash);
    co_await Seconds(FLASHES);
    SetActive(m_flash, false);
    if (!XwAppManager::m_staIsApCheck && !XwPlatformDataMgr::IsFakeModel()) {
        Replay(m_curtain);
        co_await Seconds(CURTAIN);
    }
    XwLockScreenWindow::Hide();
    m_callBack();
}
