#include "XwAreaCreatures.h"

#include "HttpMgr.h"
#include "KitWidgets.h"
#include "PropertyItem.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCommonRewardWindow.h"
#include "XwMainPlayerController.h"
#include "XwMapWindow.h"
#include "XwSceneDataMgr.h"
#include "XwUICharacterBaseSlot.h"
#include "areas.h"
#include "encounter_tables.h"

XW_COMPONENT(XwIllustratedBooksItem)

XwAreaCreatures::XwAreaCreatures(int area, const rec::List<SpeciesId>& caughtSpecies) : areaId(area) {
    for (const XwLocalAppearPet* appear : XwSceneDataMgr::GetPetAppearData(area)) {
        const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(appear->m_id);
        const auto species = enemy ? XwCharacterDataMgr::GetLocalCharacter(enemy->m_petId) : nullptr;
        const bool mayCatch = !XwMapWindow::Instance || XwMapWindow::Instance->CanCapture(appear->m_id);
        if (species && mayCatch && !std::ranges::count(entries, species, &Entry::species))
            entries.push_back({species, appear, std::ranges::count(caughtSpecies, species->m_id) > 0});
    }
    std::ranges::stable_sort(entries, std::greater(),
                             [](const Entry& entry) { return std::pair(entry.isCaught, entry.species->m_rare); });
}
int XwAreaCreatures::CountCaught() const { return int(std::ranges::count(entries, true, &Entry::isCaught)); }

bool XwAreaCreatures::HasReward() const {
    const auto area = XwSceneDataMgr::GetAreaInfo(areaId);
    return area && area->m_AtlasRewardId && !entries.empty();
}
void XwAreaCreatures::ShowReward() const {
    using Window = XwCommonRewardWindow;
    if (!HasReward()) return;
    const auto area = XwSceneDataMgr::GetAreaInfo(areaId);
    const bool isTaken = XwSceneDataMgr::Instance->CheckReceiveAreaReward(areaId),
               isComplete = CountCaught() == int(entries.size());
    Window::Create(area->m_AtlasRewardId, Text("MAP_ALL_MET"), Text("MAP_ALL_MET_REWARD", area->m_areaName),
                   isTaken      ? Window::AlreadyReceive
                   : isComplete ? Window::CanReceive
                                : Window::NotReceive,
                   [sceneId = areaId] { HttpMgr::HttpCmdWaitingRequest(ReceiveAreaRewardCS{.sceneId = sceneId}); });
}

void XwIllustratedBooksItem::UpdateInfo(const XwAreaCreatures::Entry& entry) {
    m_wild = entry.wild;
    m_characterSlot->Create(entry.species->m_id);
    m_characterSlot->HideAll();
    m_characterSlot->GrayIcon(!entry.isCaught);
    m_nameLabel->SetText(entry.species->m_name);
    XwCharacterDataMgr::SetPetRareLabel(entry.species->m_rare, m_qualityLabel);
    PropertyItem::CreateBoth(m_elements, *entry.species, 0.6f);
    m_ground->SetSpriteName(entry.isCaught ? "row_chosen" : "row");
}
void XwIllustratedBooksItem::OnGo() {
    if (const auto& player = XwMainPlayerController::m_self) player->MoveToAppearGrassArea(*m_wild);
}
