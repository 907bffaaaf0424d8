#include "PetSelectWindow.h"

#include "HttpMgr.h"
#include "KitWidgets.h"
#include "Log.h"
#include "OnReply.h"
#include "PropertyItem.h"
#include "ProtocolId.h"
#include "Template.h"
#include "Texts.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterGetPetEffWindow.h"
#include "XwCommon.h"
#include "XwProtocol.h"
#include "XwRecommendSkill.h"
#include "XwSkillDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUserDataMgr.h"
#include "game_session.h"
#include "user_data_root.h"

XW_COMPONENT(PetSelectWindow)
XW_COMPONENT(PetSkillShowItem)

void PetSelectWindow::CreatePetSelectWindow(Callback<> chosen) {
    const Ref<Object> window = Make("Windows/PetSelectWindow");
    if (XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_PETSELECT, window))
        window->Get<PetSelectWindow>()->m_selectFinishCallback = std::move(chosen);
}

void PetSelectWindow::Created() {
    OnReply(SelectRoleCS::MESSAGE, &PetSelectWindow::OnChosen, &PetSelectWindow::OnRefused);
    // Some servers only send the creature.
    OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, &PetSelectWindow::OnChosen);
    const auto& pets = XwUserDataMgr::m_data->m_selectPetData;
    for (size_t i = 0; i < m_petButtons.size() && i < pets.size(); ++i)
        XwAvatarMgr::CreateUiAvatar(pets[i].m_petId, m_petButtons[i]->Find("Avatar"));
    ShowWindow();
}
void PetSelectWindow::Destroyed() { m_selectFinishCallback(); }

SpeciesId PetSelectWindow::GetPetId() const {
    const auto& pets = XwUserDataMgr::m_data->m_selectPetData;
    return m_currentIndex < pets.size() ? pets[m_currentIndex].m_petId : SpeciesId();
}

void PetSelectWindow::HandleBallBtn(Object& button) {
    m_currentIndex = size_t(std::ranges::find(m_petButtons, &button) - m_petButtons.begin());
    ShowWindow();
}

void PetSelectWindow::ShowWindow() {
    m_chooseBtnSpt->SetParent(m_petButtons[m_currentIndex]);
    m_chooseBtnSpt->SetLocalPosition({});
    const auto species = XwCharacterDataMgr::GetLocalCharacter(GetPetId());
    if (!species || !species->m_abilityInfo) return;
    XwCommon::DestroyAllChildren(m_petAvatarParent);
    XwAvatarMgr::CreateUiAvatarWithAnimation(GetPetId(), m_petAvatarParent);

    const XwLocalAbilityInfo& of = *species->m_abilityInfo;
    const std::pair<int, int> stats[] = {{of.m_hp, of.m_hpLimit},
                                         {of.m_speed, of.m_speedLimit},
                                         {of.m_physicalDmg, of.m_physicalDamageLimit},
                                         {of.m_physicalDef, of.m_physicalDefenceLimit},
                                         {of.m_magicalDmg, of.m_specialDamageLimit},
                                         {of.m_magicalDef, of.m_specialDefenceLimit}};
    int sum = 0;
    for (size_t i = 0; i < std::size(stats) && i < m_abilityLbls.size(); ++i) {
        const auto [value, limit] = stats[i];
        m_abilityLbls[i]->SetText(std::to_string(value));
        m_abilitySliders[i]->SetValue(limit > 0 ? float(value) / float(limit) : 0);
        sum += value;
    }
    m_raceTotalNumber->SetText(std::to_string(sum));
    m_nameLbl->SetText(species->m_name);
    m_describe->SetText(species->m_desc);
    m_Illustration->SetText(Text("TUJIAN_SELECTNO", species->m_petIndexId));
    const int elements[] = {species->m_elementType1, species->m_elementType2};
    for (size_t i = 0; i < m_types.size(); ++i) {
        m_types[i]->GetObject().SetActive(elements[i] >= 0);
        if (elements[i] >= 0) m_types[i]->Init(elements[i]);
    }
    m_skillGrid->Fill<PetSkillShowItem>("Windows/PetSkillShowItem", XwRecommendSkill::GetSkills(*species),
                                        [](PetSkillShowItem& row, int skill) { row.Show(skill); });
    ShowEvolution(*species);
}

void PetSelectWindow::ShowEvolution(const XwLocalCharacterInfo& species) {
    RowPtr form = &species;
    for (const Ref<Object>& place : m_evolutionParents) {
        XwCommon::DestroyAllChildren(place);
        if (form) XwAvatarMgr::CreateUiAvatar(form->m_id, place);
        form = form ? XwCharacterDataMgr::GetLocalCharacter(form->m_superiorId) : nullptr;
    }
}

void PetSelectWindow::HandleConfirmBtn() {
    m_isAsking = true;
    HttpMgr::HttpCmdWaitingRequest(SelectRoleCS{.selectedFormationIds = {GetPetId()}});
}
// If only the reply was unreadable, the creature is still to come.
void PetSelectWindow::OnRefused(const ErrSC& error) { m_isAsking = error.code == XwProtocol::UNREADABLE; }
void PetSelectWindow::OnChosen() {
    if (!std::exchange(m_isAsking, false)) return;
    XwCharacterGetPetEffWindow::Create(
        GetPetId(), [] { XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_PETSELECT); }, false);
}

void PetSkillShowItem::Show(int skillId) {
    const auto skill = XwSkillDataMgr::GetActiveSkillInfo(skillId);
    if (!skill) return Log::Error("没有当前技能数据,skillId:" + std::to_string(skillId));
    const std::string element = std::to_string(skill->m_elementType), uses = std::to_string(skill->m_ppVal);
    m_name->SetText(skill->m_name);
    m_skillTypeBg->SetSpriteName("skill_ele_type_" + element);
    m_skillElementTypeSpt->SetSpriteName("element_type_" + element);
    m_skillPP->SetText(Text("SKILL_PP_VAL", uses + "/" + uses));
}
