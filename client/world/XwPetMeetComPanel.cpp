#include "XwPetMeetComPanel.h"

#include "Engine.h"
#include "KitTween.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "Texts.h"
#include "Touch.h"
#include "VnMapDataMgr.h"
#include "XwAppManager.h"
#include "XwCharacterDataMgr.h"
#include "XwInscenseWin.h"
#include "XwMainPlayerController.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTipsBase.h"
#include "XwUICharacterBaseSlot.h"
#include "encounter_tables.h"

XW_COMPONENT(XwPetMeetComPanel)

using Self = XwPetMeetComPanel;

// Returns the levels of this species in the area, such as "2-4".
static std::string GetLevelRange(const XwLocalAppearPet& kind) {
    const auto row = [](const XwLocalAppearPet& pet) { return XwCharacterDataMgr::GetLocalEnemyInfo(pet.m_id); };
    int least = row(kind)->m_lv, most = least;
    for (const XwLocalAppearPet* pet : XwSceneDataMgr::GetPetAppearData(kind.m_areaId))
        if (const auto other = row(*pet); other && other->m_petId == row(kind)->m_petId) {
            least = std::min(least, int(other->m_lv));
            most = std::max(most, int(other->m_lv));
        }
    return std::to_string(least) + (most > least ? "-" + std::to_string(most) : "");
}

static bool IsSought(const XwLocalAppearPet& kind) {
    return XwSceneDataMgr::Instance->IsSought(XwCharacterDataMgr::GetLocalEnemyInfo(kind.m_id)->m_petId);
}

void Self::Created() {
    Messenger::AddListener(XwMacro::EnterOrLeave_GrassAear, this, &Self::CheckMeetPet);
    Messenger::AddListener(
        XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN,
        Callback<const std::string&, int, int>(this, [this](const std::string&, int, int) { CheckMeetPet(0, false); }));
    Messenger::AddListener(XwMacro::CST_HIDE_PETMEETCOM, this, &Self::OnHidePetmeetComPanel);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, Callback<>(this, [this] {
                               if (!XwSceneDataMgr::Instance->m_soughtEnemyId) ShowSought({});  // it has been caught
                           }));
    CheckMeetPet(0, false);
    if (XwAppManager::IsApCheck()) GetObject().SetActive(false);
}

void Self::Enabled() {
    if (m_tipsAreThere) StartRoutine(&Self::CheckActive);  // it ended when the panel was disabled
}

void Self::CheckMeetPet(int grassAreaId, bool isEnter) {
    constexpr size_t SHOWN = 3;
    infos.clear();
    if (isEnter) infos.push_back({.grassId = grassAreaId, .distance = 0});
    auto kinds = isEnter ? VnMapDataMgr::GetSpeciesInGrass(grassAreaId) : std::vector<const XwLocalAppearPet*>();
    // Puts the creature that the player is looking for among those that are shown.
    for (size_t i = SHOWN; i < kinds.size(); ++i)
        if (IsSought(*kinds[i])) std::swap(kinds[SHOWN - 1], kinds[i]);
    ShowSought(kinds);
    m_more->SetText(kinds.size() > SHOWN ? Text("HUD_MEET_MORE", int(kinds.size() - SHOWN)) : "");
    kinds.resize(std::min(kinds.size(), SHOWN));
    SetActive(ShowNullTips, kinds.empty());
    MeetPetGrid->Fill<XwUICharacterBaseSlot>(
        "Characters/UICharacterBaseSlot", kinds, [this](XwUICharacterBaseSlot& slot, const XwLocalAppearPet* kind) {
            slot.Create(XwCharacterDataMgr::GetLocalEnemyInfo(kind->m_id)->m_petId);
            slot.HideLvLabel(false);
            slot.GetIconSetCS()->m_lvLabel->SetText(GetLevelRange(*kind));
            slot.m_OnClickCallback = [this, kind] {
                if (IsSought(*kind)) {
                    XwSceneDataMgr::Instance->m_soughtEnemyId = 0;
                    ShowSought({});
                    XwPopupWindow::ShowPopupWindow(Text("SEEK_ENDED"));
                    Touch::OnRequestAnswered();  // a double click doesn't start the search again
                } else if (XwMainPlayerController::m_self) XwMainPlayerController::m_self->MoveToAppearGrassArea(*kind);
            };
        });
    ShowOrHidePanel(!kinds.empty());
}

// Names the creature that the player is looking for, if it lives in this grass.
void Self::ShowSought(const std::vector<const XwLocalAppearPet*>& kinds) {
    const auto sought = std::ranges::find_if(kinds, [](const auto& kind) { return IsSought(*kind); });
    if (sought == kinds.end()) return m_title->SetText(Text("HUD_MEET"));
    const SpeciesId species = XwCharacterDataMgr::GetLocalEnemyInfo((*sought)->m_id)->m_petId;
    m_title->SetText(Text("HUD_MEET_SOUGHT", XwCharacterDataMgr::GetLocalCharacter(species)->m_name));
}

void Self::OnClickOneMeetBtn() { XwInscenseWin::Create(infos); }

// ---- Sliding in and out

void Self::ShowOrHidePanel(bool isShow) {
    m_isShow = isShow;
    Slide();
}

void Self::Slide() {
    constexpr float SECONDS = 0.25f;
    const Vec3 at = GetObject().GetLocalPosition();
    const float x = m_tipsAreThere ? m_away : m_isShow ? m_in : m_out;
    KitTweenPosition::Start(&GetObject(), at, {x, at.y}, SECONDS);
    GuoFlag->SetLocalAngles({0, 0, m_isShow ? 180.0f : 0.0f});
}

void Self::OnHidePetmeetComPanel() {
    if (std::exchange(m_tipsAreThere, true)) return;
    Slide();
    StartRoutine(&Self::CheckActive);
}
Routine Self::CheckActive() {
    co_await Until([] { return XwTipsBase::m_showCount <= 0; });
    m_tipsAreThere = false;
    Slide();
}
