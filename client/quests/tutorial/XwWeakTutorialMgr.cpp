#include "XwWeakTutorialMgr.h"

#include "WindowKit.h"
#include "XwFunctionOpen.h"
#include "XwTutorialDataMgr.h"

XW_COMPONENT(XwWeakTutorialMgr)

using Self = XwWeakTutorialMgr;

bool Self::CheckAndDoCityTutorial() {
    const auto info = XwFunctionOpen::m_isShowFunctionOpenPanel ? nullptr : XwTutorialDataMgr::GetCityCanDoInfo(false);
    StartGuide(info);
    return bool(info);
}
void Self::CheckAndDoBattleStartTutorial(int levelId) {
    StartGuide(XwTutorialDataMgr::GetBattleStartCanDoInfo(levelId, false));
}

void Self::StartGuide(RowPtr<XwTutorialInfo> info) {
    if (!info) return;
    if (!m_self)
        if (const auto object = Make("CommonWindows/Tutorial UI Root(Weak)")) m_self = object->Get<XwWeakTutorialMgr>();
    if (!m_self) return;
    m_self->SetEyeOpen(true);
    m_self->Run(*info);
}
void Self::Release() { Destroy(m_self); }

void Self::Created() {
    XwTutorialOverlay::Created();
    Messenger::AddListener(XwMacro::CST_CLEAR_CURR_WEAK_TUTORIAL, this, &Self::ClearCurrTutorial);
    Messenger::AddListener(XwMacro::SHOW_TOP_DIALOG, Callback<bool>(this, [this](bool) { ClearCurrTutorial(); }));
    Messenger::AddListener(XwMacro::CST_HIDE_BATTLE_UI, this, &Self::ShowForBattle);
    Messenger::AddListener(XwMacro::CST_HIDE_BATTLE_UI_AND_MAP, this, &Self::ShowForBattle);
}
void Self::SetEyeOpen(bool open) { GetObject().GetBelow<KitCamera>(true)->SetEnabled(open); }

void Self::Ended(const XwTutorialInfo& info) {
    constexpr int MAIN_TASK_HINT = 9999;
    Messenger::Broadcast(XwMacro::CST_FINISHED_WEAK_TUTORIAL, info.m_id != MAIN_TASK_HINT);
}
