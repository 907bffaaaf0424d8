#include "XwComeResourceWindow.h"

#include "KitWidgets.h"
#include "Template.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwCommon.h"
#include "XwItemDataMgr.h"
#include "XwMoveTowards.h"
#include "XwSingleton.h"

XW_COMPONENT(XwComeResourceWindow)

constexpr float LINE_INTERVAL = 0.4f;  // seconds between two lines
constexpr int MAX_IDLE_INTERVALS = 5;  // hides after this many intervals without a new line
// Each new line raises all others by LINE_HEIGHT units, at SPEED units a second.
constexpr float LINE_HEIGHT = 110, SPEED = 160;

void XwComeResourceWindow::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
    Singletons::OnNextDestroy([] { Destroy(m_self); });  // the login scene shows no lines of the last session
    XwAppManager::SetCameraViewportRect(GetObject(), true);
}

void XwComeResourceWindow::Enabled() { StartRoutine(&XwComeResourceWindow::ComeUpTips); }

void XwComeResourceWindow::AddTipContent(const std::string& content, int propertyId) {
    constexpr size_t MAX_WAITING = 1000;  // shown within seven minutes
    if (!m_self && !Make("Story/ComeUpResourceWindow_UI Root")) return;
    if (m_self->m_waiting.size() >= MAX_WAITING) return;
    m_self->m_waiting.push_back({content, propertyId});
    SetActive(m_self, true);
}

void XwComeResourceWindow::AddTipContent(const std::vector<std::string>& contents,
                                         const std::vector<int>& propertyIds) {
    for (size_t i = 0; i < contents.size(); ++i)
        AddTipContent(contents[i], i < propertyIds.size() ? propertyIds[i] : 0);
}

void XwComeResourceWindow::Hide() { SetActive(m_self, false); }

void XwComeResourceWindow::CleanTips() {
    if (m_self) m_self->m_tipsNode->DestroyChildren();
}

Routine XwComeResourceWindow::ComeUpTips() {
    for (int idleIntervals = 0; idleIntervals < MAX_IDLE_INTERVALS;) {
        co_await Seconds(LINE_INTERVAL);
        // Items won in battle are shown after it.
        while (XwBattleDataMgr::IsInBattleScene()) co_await Seconds(LINE_INTERVAL);
        if (m_waiting.empty()) {
            ++idleIntervals;
            continue;
        }
        Show(m_waiting.front());
        m_waiting.pop_front();
        idleIntervals = 0;
    }
    CleanTips();
    Hide();
}

void XwComeResourceWindow::Show(const Tip& tip) {
    const Ref<Object> line = Make("Story/ComeUpResourceLine", m_tipsNode);
    if (!line) return;
    line->GetBelow<KitLabel>()->SetText(tip.content);
    const Ref<Object> icon = line->Find("Icon");
    if (XwItemDataMgr::GetLocalItemInfo(tip.propertyId)) XwCommon::ShowItem(icon->Get<KitSprite>(), tip.propertyId);
    else SetActive(icon, false);
    for (Object* shown : m_tipsNode->GetChildren())
        XwMoveTowards::Create(shown, SPEED, 0, shown->GetLocalPosition() + Vec3(0, LINE_HEIGHT));
}
