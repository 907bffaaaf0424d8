#include "XwPvePrePareWindow.h"

#include "WindowKit.h"
#include "XwCreateTeamPanel.h"
#include "XwInstanceDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSweep.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"

XW_COMPONENT(XwPvePrePareWindow)

using Window = XwPvePrePareWindow;

void Window::Create() { Create(nullptr); }
void Window::Create(const XwLocalNpc* npc) {
    if (!XwInstanceDataMgr::CheckFirstNpcOpen()) return XwPopupWindow::ShowPopupWindow(Text("TRAINING_UNOPEN"));
    if (!XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_PVE_PREPARE, Make("Windows/PvePrepareWindow"))) return;
    if (!npc || !m_self) return;
    m_self->m_npcId = npc->m_id;
    m_self->ShowArea(npc->m_areaId);
}

void Window::Created() {
    m_self = this;
    OnReply(ProtocolId::E_START_SWEEP_MSG_1213, &Window::OnSwept);
    std::vector<const XwLocalVNAreaInfo*> areas;
    for (const XwLocalVNAreaInfo& area : XwSceneDataMgr::GetAllCheckPointInfo())
        if (!XwSceneDataMgr::GetChapterNpcList(area.m_id).empty()) areas.push_back(&area);
    m_areas->Fill<KitToggle>("Common/Tab", areas, [this](KitToggle& tab, const XwLocalVNAreaInfo* area) {
        tab.GetObject().SetName(std::to_string(area->m_id));
        tab.GetObject().GetBelow<KitLabel>()->SetText(area->m_areaName);
        tab.SetGroup(1213);
        KitBox::On(tab.GetObject()).onClick = [this](Object& clicked) { OnArea(clicked); };
    });
    if (!areas.empty()) ShowArea(areas[0]->m_id);
}

void Window::OnArea(Object& tab) { ShowArea(XwUtils::ParseInt(tab.GetName())); }
void Window::ShowArea(int areaId) {
    m_areaId = areaId;
    for (const auto& tab : m_areas->GetObject().GetOfChildren<KitToggle>())
        tab->SetValue(XwUtils::ParseInt(tab->GetObject().GetName()) == areaId);
    const auto npcs = XwSceneDataMgr::GetChapterNpcList(areaId);
    if (!std::ranges::count(npcs, m_npcId, &XwLocalNpc::m_id)) m_npcId = npcs.empty() ? 0 : npcs[0]->m_id;
    m_npcs->Fill<XwBossItem>("Windows/BossItem", npcs, [](XwBossItem& item, const XwLocalNpc* npc) {
        item.Init(*npc, XwInstanceDataMgr::IsPassLevel(npc->m_id));
    });
    ShowNpc();
}

void Window::OnBoss(Object& row) {
    m_npcId = XwUtils::ParseInt(row.GetName());
    ShowNpc();
}
void Window::ShowNpc() {
    for (const auto& item : m_npcs->GetObject().GetOfChildren<XwBossItem>())
        item->Choose(XwUtils::ParseInt(item->GetObject().GetName()) == m_npcId);
    const XwLocalNpc* npc = XwSceneDataMgr::GetNpcInfo(m_npcId);
    if (!npc) return;
    XwBossItem::ShowOffer(*npc, m_enemies, m_drops);
    const bool isBeaten = XwInstanceDataMgr::IsPassLevel(m_npcId);
    m_cost->SetText(isBeaten ? Text("PVE_COSTS", npc->m_apCost) : "");
    SetActive(m_sweepBtn, isBeaten);
    SetActive(m_severalBtn, isBeaten);
}

void Window::GoBtnClick() {
    const int npcId = m_npcId;
    XwUIWindowMgr::SharedInstance()->CloseAll();
    if (XwMainPlayerController::m_self) XwMainPlayerController::m_self->SeekNpc(npcId);
}
void Window::SweepbtnListen() { Sweep(1); }
void Window::SweepSeveral() { Sweep(5); }
void Window::Sweep(int times) {
    const XwLocalNpc* npc = XwSceneDataMgr::GetNpcInfo(m_npcId);
    if (npc && XwPlayer::Instance->m_ap < npc->m_apCost * times)
        return Messenger::Broadcast(XwMacro::CST_SHOW_BUY_AP_WINDOW);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_START_SWEEP_MSG_1213, StartWipeCS{.levelId = m_npcId, .n = times});
}
void Window::OnSwept(const StartWipeSC& result) { XwSweep::Create(result); }
