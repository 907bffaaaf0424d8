#include "XwMarqueeWindow.h"

#include "Engine.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "Messenger.h"
#include "Template.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"

XW_COMPONENT(XwMarqueeWindow)

void XwMarqueeWindow::Create(const std::string& content, int repeat) {
    if (XwAppManager::IsApCheck()) return;
    if (!m_self && !Make("CommonWindows/MarqueeWindow_UI Root")) return;
    constexpr size_t MAX_LINES = 100;  // more would take a quarter of an hour
    std::deque<Content>& lines = m_self->m_marqueeContentList;
    if (repeat == 0) repeat = 1;
    if (repeat > 0) lines.push_back({content, repeat});
    if (lines.size() > MAX_LINES) lines.pop_front();
    if (XwBattleDataMgr::IsInBattleScene()) m_self->HideForBattle();
}

void XwMarqueeWindow::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
    GetObject().SetLocalPosition({0, 5000, 0});
    XwAppManager::SetCameraViewportRect(m_camera);
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, this, &XwMarqueeWindow::HideForBattle);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &XwMarqueeWindow::ShowAfterBattle);
}
void XwMarqueeWindow::HideForBattle() { m_camera->SetEnabled(false); }
void XwMarqueeWindow::ShowAfterBattle() { m_camera->SetEnabled(true); }

// Moves one line at a time, from beyond the right end of the bar to beyond its left end.
void XwMarqueeWindow::Update() {
    constexpr float SPEED = 120;  // units per second
    if (!m_camera->IsEnabled()) return;
    Object& line = m_marqueeItem->GetObject();
    if (!m_isRunning) {
        m_marqueeBackGround->SetActive(!m_marqueeContentList.empty());
        if (m_marqueeContentList.empty()) return;
        auto& [content, repeat] = m_marqueeContentList.front();
        m_marqueeItem->SetText(content);
        if (--repeat == 0) m_marqueeContentList.pop_front();
        line.SetLocalPosition({m_barWidth / 2, 0, 0});
        m_isRunning = true;
    }
    Vec3 place = line.GetLocalPosition();
    place.x -= SPEED * Time::UnscaledDelta();
    line.SetLocalPosition(place);
    m_isRunning = place.x > -m_barWidth / 2 - float(m_marqueeItem->GetWidth());
}

void XwMarqueeWindow::CloseMarqueeWindow() {
    if (m_self) Destroy(m_self->GetObject());
}
