#include "XwCombatPowerUpdateWindow.h"

#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"

XW_COMPONENT(XwCombatPowerUpdateWindow)

void XwCombatPowerUpdateWindow::Create(int oldVal, int newVal) {
    // The captain of the player's team may have begun a fight meanwhile.
    if (oldVal == newVal || XwBattleDataMgr::IsInBattleScene()) return;
    if (!m_self) {
        const Ref<Object> made = Make("CommonWindows/CombatPowerUpdateWindow_UI Root");
        if (!made) return;
        m_self = made->Get<XwCombatPowerUpdateWindow>();
    }
    m_self->StopRoutines();
    m_self->StartRoutine(&XwCombatPowerUpdateWindow::Count, oldVal, newVal);
}

Routine XwCombatPowerUpdateWindow::Count(int from, int to) {
    constexpr int MAX_FRAMES = 30;
    constexpr float HOLD_TIME = 0.5f;
    const int difference = std::abs(to - from), step = difference > MAX_FRAMES ? difference / MAX_FRAMES + 1 : 1;
    const bool grows = to > from;
    SetActive(m_addPowerLabel, grows);
    SetActive(m_subPowerLabel, !grows);
    (grows ? m_addPowerLabel : m_subPowerLabel)->SetText((grows ? "+" : "-") + std::to_string(difference));
    m_uiPanel->SetAlpha(1);
    for (int shown = from; shown != to;) {
        shown = grows ? std::min(shown + step, to) : std::max(shown - step, to);
        m_currPowerLabel->SetText(std::to_string(shown));
        co_await NextFrame();
    }
    co_await Seconds(HOLD_TIME);
    for (float alpha = 1; alpha > 0; alpha -= Time::Delta()) {
        m_uiPanel->SetAlpha(alpha);
        co_await NextFrame();
    }
    Destroy(GetObject());
}
