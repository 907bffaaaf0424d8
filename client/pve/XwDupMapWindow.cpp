#include "XwDupMapWindow.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "NpcType.h"
#include "Template.h"
#include "XwAreaMapView.h"
#include "XwNpcControllerBase.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"

XW_COMPONENT(XwDupMapWindow)

void XwDupMapWindow::Create() {
    if (!Engine::FindOne<XwDupMapWindow>()) Make("Windows/DupMapWindow");
}

void XwDupMapWindow::Started() {
    // The other player may propose to leave the valley while this window is open.
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE, this, &XwDupMapWindow::CloseWindow);
    for (const XwLocalNpc* npc : XwSceneDataMgr::GetSceneNpcInfo(XwSceneDataMgr::Instance->m_CurrentSceneId)) {
        if (npc->m_type != NpcType::NpcType_DupBoss && npc->m_type != NpcType::NpcType_DupRareBoss) continue;
        const auto figure = XwSceneMgr::Instance ? XwSceneMgr::Instance->GetNpcController(npc->m_id) : nullptr;
        if (!figure || !IsActive(figure)) continue;  // beaten
        const Ref<Object> point = Make("Prefabs/Map/DupBossPoint", m_AreaMap->GetObject().FindDeep("Tasks"));
        point->SetLocalPosition(m_AreaMap->GetPlace(figure->GetObject().GetPosition()));
        point->GetBelow<KitLabel>()->SetText(npc->m_name);
    }
}
void XwDupMapWindow::CloseWindow() { Destroy(GetObject()); }
