#include "XwMythicalAnimalsTips.h"

#include "KitWidgets.h"
#include "ResourceMgr.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwMainPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwUICharacterBaseSlot.h"
#include "species_tables.h"

XW_COMPONENT(XwMythicalAnimalsTips)
XW_COMPONENT(XwSpecialVorlListPanel)

namespace {

RowPtr<XwLocalCharacterInfo> GetSpecies(const CatchRemainInfo& creature) {
    const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(creature.petId);
    return enemy ? XwCharacterDataMgr::GetLocalCharacter(enemy->m_petId) : nullptr;
}

}  // namespace

void XwMythicalAnimalsTips::Create(const std::vector<CatchRemainInfo>& creatures, Vec3 place,
                                   const Ref<Object>& parent) {
    const auto species = creatures.empty() ? nullptr : GetSpecies(creatures.front());
    const Ref<Object> made = species ? Make("Prefabs/Map/MythicalAnimalsTips", parent) : nullptr;
    if (!made) return;
    made->SetLocalPosition(place);
    const auto mark = made->Get<XwMythicalAnimalsTips>();
    mark->m_SpecialPetList = creatures;
    mark->characterSlot->Create(species->m_id);
    mark->characterSlot->HideAll();
    XwCommon::F_SetColliderState(&mark->characterSlot->GetObject(), false);  // let the mark receive the taps
}
void XwMythicalAnimalsTips::OnClick() { XwSpecialVorlListPanel::Show(m_SpecialPetList); }

void XwSpecialVorlListPanel::Show(const std::vector<CatchRemainInfo>& creatures) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("SpecialVorlListPanel");
    if (!made) return;
    const auto panel = made->Get<XwSpecialVorlListPanel>();
    panel->m_VorlGrid->Fill<Object>("Prefabs/Map/SpecialVorlItem", creatures, [](Object& row, const auto& creature) {
        row.SetId(creature.petId);
        const auto species = GetSpecies(creature);
        if (!species) return;
        const auto slot = row.GetBelow<XwUICharacterBaseSlot>();
        slot->Create(species->m_id);
        slot->HideAll();
        row.Find("Name")->Get<KitLabel>()->SetText(species->m_name);
        row.Find("Times")->Get<KitLabel>()->SetText(Text("CAPTURE_VORL_TIMES", creature.remain));
        SetActive(row.Find("Go"), creature.remain > 0);
    });
}
void XwSpecialVorlListPanel::OnGo(int enemyId) {
    const auto& player = XwMainPlayerController::m_self;
    const auto wild = XwSceneDataMgr::GetAppearSpecialPet(enemyId);
    if (player && wild && player->MoveToAppearGrassArea(*wild)) CloseWindow();
}
void XwSpecialVorlListPanel::CloseWindow() { Destroy(GetObject()); }
