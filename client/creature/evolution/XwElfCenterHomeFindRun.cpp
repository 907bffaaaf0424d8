#include "XwElfCenterHomeFindRun.h"

#include "GameTimeMgr.h"
#include "OpenUIStyle.h"
#include "PropertyItem.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwFunctionOpen.h"
#include "XwSceneDataMgr.h"
#include "XwUICharacterSlots.h"
#include "XwUIDataMgr.h"
#include "area_tables.h"

XW_COMPONENT(XwElfCenterHomeFindRun)

using Self = XwElfCenterHomeFindRun;
using Mgr = XwCharacterDataMgr;

// The catching zone can only be entered through SafariWin, with a ticket.
static bool IsCatchingZone(int areaId) {
    return XwSceneDataMgr::GetAreaType(areaId) == XwSceneDataMgr::SceneType_Safari;
}
static bool IsOpen(int areaId, bool tells) {
    if (IsCatchingZone(areaId)) return XwFunctionOpen::Instance->IsCheckFunctionOpen(XwFunctionOpen::E_HUNTING, tells);
    const bool isOpen = XwSceneDataMgr::ContentConditionForCheckPointId(areaId);
    if (!isOpen && tells) XwPopupWindow::ShowPopupWindow(Text("LOCK_CHAPTER"));
    return isOpen;
}

// Returns a text that says when the species appears in the area, "" if it does so now.
static std::string GetAppearanceText(SpeciesId petId, int areaId) {
    const std::vector<int> kinds = Mgr::GetEnemyIdByPetId(petId);
    std::string away;
    for (const XwLocalAppearPet* wild : XwSceneDataMgr::GetPetAppearData(areaId))
        if (std::ranges::count(kinds, wild->m_id) && (away = GameTimeMgr::DescribeAbsence(*wild)).empty()) break;
    return away;
}

void Self::Create(SpeciesId petId) {
    if (!Mgr::GetLocalCharacter(petId)) return;
    if (const Ref<Object> made = Make("Characters/HomeFinder")) made->Get<Self>()->InitUIData(petId);
}
void Self::CloseWindow() { Destroy(GetObject()); }

void Self::InitUIData(SpeciesId petId) {
    Messenger::AddListener(XwMacro::CST_UIWINDOW_CLOSE_ALL, this, &Self::CloseWindow);
    const auto& species = *Mgr::GetLocalCharacter(petId);
    m_slot->Create(petId);
    m_slot->HideNameLabel(true);
    m_name->SetText(species.m_name);
    m_number->SetText(Format("No.{0:D3}", species.m_petIndexId));
    const int elements[] = {species.m_elementType1, species.m_elementType2};
    for (size_t i = 0; i < m_elements.size() && i < std::size(elements); ++i) {
        SetActive(m_elements[i], elements[i] >= 0);
        if (elements[i] >= 0) m_elements[i]->Init(elements[i]);
    }
    std::vector<const XwLocalVNAreaInfo*> areas;
    for (const int enemy : Mgr::GetEnemyIdByPetId(petId)) {
        const auto area = XwSceneDataMgr::GetEnemyAppearArea(enemy);
        if (area && !std::ranges::count(areas, area)) areas.push_back(&*area);
    }
    SetActive(m_nowhere, areas.empty());
    m_areas->Fill<KitSprite>("Characters/HomeRow", areas, [](KitSprite& row, const XwLocalVNAreaInfo* area) {
        row.GetObject().SetId(area->m_id);
        row.GetObject().GetBelow<KitLabel>()->SetText(area->m_areaName);
        row.SetGray(!IsOpen(area->m_id, false));
    });
}

void Self::OnClickMap(int areaId) {
    if (!IsOpen(areaId, true)) return;
    if (IsCatchingZone(areaId)) {
        CloseWindow();
        return XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_SAFARI);
    }
    const std::string away = GetAppearanceText(m_slot->GetCardId(), areaId);
    if (XwSceneDataMgr::IsCurScene(areaId))  // the way there would end at the area's entrance
        return XwPopupWindow::ShowPopupWindow(away + Text("UNABLE_TRANSMIT_TIPS"));
    XwCommon::Ask(away + Text("HOME_GO_ASK"),
                  Callback<>(this, [this, areaId] { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_AREA, areaId); }));
}
