#include "XwBattleResultBase.h"

#include "KitPanel.h"
#include "KitWidgets.h"
#include "OpenUIStyle.h"
#include "Texts.h"
#include "XwAvatarMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleUICtrl.h"
#include "XwCommon.h"
#include "XwMainCameraController.h"
#include "XwPlayer.h"
#include "XwSoundMgr.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIDataMgr.h"
#include "XwUnasked.h"
#include "XwUserDataMgr.h"
#include "XwUtils.h"

XW_COMPONENT(XwBattleResultBase)

void XwBattleResultBase::Created() {
    SetActive(m_winPanel, false);
    SetActive(m_losePanel, false);
    SetActive(m_backBtn, false);
    m_alphaPanel->SetAlpha(0);
}

// Otherwise the creature would be seen twice, and a beaten opponent would still be disappearing behind it.
static void ClearField(bool isWin) {
    for (const auto& side : XwBattleDataMgr::now.m_playerEntityList)
        for (const auto& who : side->GetAllEntities())
            if (isWin || who->m_eCamp == XwCharacterEntity::CampType::E_PLAYER) who->m_view->Hide(true);
    if (isWin) XwMainCameraController::self->EndEffects();
}

void XwBattleResultBase::Open(bool isWin) {
    GetObject().SetActive(true);
    SetActive(m_winPanel, isWin);
    SetActive(m_losePanel, !isWin);
    const auto& last = XwBattleEntityManager::m_staCurrHeroEntity;
    const auto& team = XwBattleDataMgr::m_currInstanceInfo.m_playerCardList;
    if (last || !team.empty()) Celebrate(last ? last->m_cardInfo->cardId : team.front()->cardId, isWin);
    ClearField(isWin);
    XwSoundMgr::PlayUiSeByAb(isWin ? UISoundEffectType::E_BATTLE_VICTORY : UISoundEffectType::E_BATTLE_FAILED);
    StopRoutine(&XwBattleResultBase::ResuleAnimationProc);
    StartRoutine(&XwBattleResultBase::ResuleAnimationProc, isWin);
}

void XwBattleResultBase::Celebrate(SpeciesId cardId, bool isWin) {
    constexpr float HOP = 14;
    ShowCreature(cardId);
    m_avatarRoot->SetGray(!isWin);
    const Vec3 at = m_avatarRoot->GetObject().GetLocalPosition();
    if (isWin) KitTweenPosition::Start(m_avatarRoot, at, at + Vec3{0, HOP, 0}, 0.3f)->style = KitTween::PingPong;
}

void XwBattleResultBase::ShowCreature(SpeciesId cardId) {
    constexpr float SIZE = 256;
    XwAvatarMgr::CreateAvatarSlide(cardId, m_avatarRoot);
    m_avatarRoot->SetSize(SIZE, SIZE);
}

Routine XwBattleResultBase::ResuleAnimationProc(bool isWin) {
    constexpr float SPEED = 1500;
    const Ref<Object> word = isWin ? m_winPanel : m_losePanel;
    for (Vec3 at = word->GetLocalPosition(); at.y > 0; co_await NextFrame()) {
        at.y = std::max(0.0f, at.y - SPEED * Time::Delta());
        word->SetLocalPosition(at);
    }
    if (isWin) {
        KitTweenScale::Start(word, {1.3f, 1.3f, 1}, {1, 1, 1}, 0.25f)->ease = Ease::Back;
        co_await Seconds(0.4f);
    }
    for (float alpha = m_alphaPanel->GetAlpha(); alpha < 1; co_await NextFrame()) {
        alpha = std::min(1.0f, alpha + 2 * Time::Delta());
        m_alphaPanel->SetAlpha(alpha);
    }
    Revealed();
}

void XwBattleResultBase::Revealed() { SetActive(m_backBtn, true); }

// Called by a tap anywhere.
void XwBattleResultBase::Goback() {
    if (!IsActive(m_backBtn)) return;
    if (const auto& battle = XwBattleUICtrl::SharedInstance()) battle->BackToMap();
}

void XwBattleResultBase::GetHelp() {
    if (!IsActive(m_backBtn)) return;  // the button isn't visible yet
    Goback();
    // An opponent who has won speaks first.
    XwUnasked::OpenAfterTalk(Callback<>([] { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_HELP_TOO_STRONG); }));
}

void XwBattleResultBase::ShowPlayer() {
    const XwPlayer& player = *XwPlayer::Instance;
    const int need = XwUserDataMgr::GetLvNeedExp(player.m_lv);
    m_playerLvLabel->SetText(Text("LEVEL", player.m_lv));
    m_playerNameLabel->SetText(player.m_name);
    XwCommon::ShowPortrait(m_playerPortrait, player.GetPortrait());
    m_curExpLb->SetText(Format("{0}/{1}", player.m_currExp, need));
    m_expSlider->SetValue(need > 0 ? float(player.m_currExp) / float(need) : 1);
}

void XwBattleResultBase::ShowTeam(const std::vector<CardPtr>& cards) {
    m_teamPetGrid->Fill<XwUICharacterBaseSlot>("Characters/UICharacterReviewSlot", cards,
                                               [](XwUICharacterBaseSlot& slot, const CardPtr& card) {
                                                   slot.Create(card);
                                                   slot.HideNameLabel(true);
                                                   // So that a tap on it also leaves the fight.
                                                   XwUtils::SetBoxColliderUsable(slot.GetObject(), false);
                                               });
}
