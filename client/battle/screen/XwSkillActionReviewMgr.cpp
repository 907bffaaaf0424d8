#include "XwSkillActionReviewMgr.h"

#include "Engine.h"
#include "KitClips.h"
#include "Messenger.h"
#include "Template.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "species_tables.h"

XW_COMPONENT(XwSkillActionReviewMgr)

using Camp = XwCharacterEntity::CampType;

void XwSkillActionReviewMgr::Created() {
    Messenger::AddListener(XwMacro::CST_UIWINDOW_CREATE_STOP, Callback<>(this, &XwSkillActionReviewMgr::QuitReview));
}

void XwSkillActionReviewMgr::Open(const XwLocalCharacterInfo& species) {
    const Ref<Object> stage = Make("Battle/BattleActionView");
    if (!stage) return;
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_VISABLE, false);
    Messenger::Broadcast(XwMacro::CST_HIDE_CURRENCY_PANEL, true);
    Messenger::Broadcast(XwMacro::CST_CITY_HIDE_CAMERA, true);
    XwBattleDataMgr::m_isInSkillReview = true;
    const auto view = stage->GetBelow<XwSkillActionReviewMgr>();
    view->m_element = std::max(0, species.m_elementType1);
    view->m_playerEntity = view->CreateEntity(species.m_modelName, Camp::E_PLAYER);
    view->m_dummy = view->CreateEntity("VNP_COMMON_PET", Camp::E_ENEMY);
}

Ref<CreatureFigure> XwSkillActionReviewMgr::CreateEntity(const std::string& modelName, int campType) {
    XwCharacterEntity& who = XwBattleDataMgr::CreateCharacter(1, modelName, campType, m_characterLayerTrans);
    who.GetObject().SetActive(true);
    return CreatureFigure::Of(who);
}

void XwSkillActionReviewMgr::OnClickAction(Object& button) {
    constexpr float HIT_DELAY = 0.25f;  // seconds until the hit arrives
    const std::string& clip = button.GetName();
    Play(m_playerEntity->m_avatar, clip);
    CancelInvokes();
    if (clip == "buffact") Make("Effects/Common/Qf_Eff_General_Buff_IncreaseBuff", m_playerEntity);
    else Invoke(&XwSkillActionReviewMgr::Strike, HIT_DELAY);
}

void XwSkillActionReviewMgr::Strike() {
    Make("Effects/Common/Hit_" + std::to_string(m_element), m_dummy);
    Play(m_dummy->m_avatar, "hurt");
}

void XwSkillActionReviewMgr::QuitReview() { Destroy(GetObject()); }
void XwSkillActionReviewMgr::Destroyed() {
    XwBattleDataMgr::m_isInSkillReview = false;
    Messenger::Broadcast(XwMacro::CST_CITY_HIDE_CAMERA, false);
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_VISABLE, true);
    Messenger::Broadcast(XwMacro::CST_HIDE_CURRENCY_PANEL,
                         XwUIWindowMgr::IsHideCurrencyBar(XwUIWindowMgr::m_staCurrWindowId));
}

UI_ROUTE(OPENUI_MOVES, speciesId) {
    if (const auto species = XwCharacterDataMgr::GetLocalCharacter(SpeciesId(speciesId)))
        XwSkillActionReviewMgr::Open(*species);
}
