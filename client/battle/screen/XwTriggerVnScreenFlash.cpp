#include "XwTriggerVnScreenFlash.h"

#include "Engine.h"
#include "KitTween.h"
#include "Template.h"
#include "XwAppManager.h"
#include "XwLockScreenWindow.h"
#include "XwPlatformDataMgr.h"

XW_COMPONENT(XwTriggerVnScreenFlash)

static constexpr float FLASH_SECONDS = 0.6f, CURTAIN_SECONDS = 1, MAX_LOCK_SECONDS = 10;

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
    for (const auto& tween : part->GetAllBelow<KitTween>(true)) {
        tween->Reset();
        tween->PlayForward();
    }
    part->SetActive(true);
}

Routine XwTriggerVnScreenFlash::Play() {
    XwLockScreenWindow::Create(MAX_LOCK_SECONDS);
    SetActive(m_curtain, false);
    Replay(m_flash);
    co_await Seconds(FLASH_SECONDS);
    SetActive(m_flash, false);
    if (!XwAppManager::m_staIsApCheck && !XwPlatformDataMgr::IsFakeModel()) {
        Replay(m_curtain);
        co_await Seconds(CURTAIN_SECONDS);
    }
    XwLockScreenWindow::Hide();
    m_callBack();
}
