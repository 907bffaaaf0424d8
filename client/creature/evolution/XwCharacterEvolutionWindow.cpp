#include "XwCharacterEvolutionWindow.h"

#include "KitTypewriter.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwLockScreenWindow.h"
#include "XwSoundMgr.h"
#include "XwUICharacterBaseItem.h"
#include "XwUICharacterTransferSuccPanel.h"

XW_COMPONENT(XwCharacterEvolutionWindow)

using Self = XwCharacterEvolutionWindow;

static std::string GetName(SpeciesId petId) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(petId);
    return species ? species->m_name : "";
}

void Self::Create(const CardPtr& card, const Card& before, SpeciesId to, int oldPowerValue) {
    const Ref<Object> made = Make("Characters/EvolutionPanel");
    if (!made) return;
    const auto window = made->Get<Self>();
    window->m_card = card;
    window->m_before = before;
    window->m_from = before.cardId;
    window->m_to = card->cardId == before.cardId ? to : card->cardId;  // the server may have sent it already
    window->m_oldPowerValue = oldPowerValue;
    XwSoundMgr::StopBgMusic();
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_EVOLUTIONING, true);
    window->StartRoutine(&Self::Evolve);
}

void Self::ShowText(const std::string& text) {
    m_storyLabel->SetText(text);
    m_storyLabel->Get<KitTypewriter>()->Clear();
}

Routine Self::Evolve() {
    constexpr float MAX_LOCK_TIME = 99, TEXT_TIME = 1.7f, FLICKER = 4, HOLD = 1, MIN_SCALE = 0.3f;
    XwLockScreenWindow::Create(MAX_LOCK_TIME);
    XwAvatarMgr::CreateAvatarSlide(m_from, m_avatarTexture);
    const std::string name = XwCharacterDataMgr::GetNameByCard(m_before);
    ShowText(Text("EVOLUTION_BEFORE", name));
    SetActive(m_evolutionEff, true);
    co_await Seconds(TEXT_TIME);

    ShowText(Text("EVOLUTIONING"));
    m_avatarTexture->SetShader("Unlit/Transparent Colored_White");
    float passed = 0, scale = 1, way = -1;
    bool isNew = false;
    while (passed < FLICKER) {
        passed += Time::Delta();
        scale = std::clamp(scale + way * Time::Delta() * (1 + 2 * passed), MIN_SCALE, 1.0f);
        if (scale == MIN_SCALE) {
            isNew = !isNew;
            XwAvatarMgr::CreateAvatarSlide(isNew ? m_to : m_from, m_avatarTexture);
        }
        if (scale == MIN_SCALE || scale == 1) way = -way;
        m_avatarTexture->GetObject().SetLocalScale(scale);
        co_await NextFrame();
    }
    XwAvatarMgr::CreateAvatarSlide(m_to, m_avatarTexture);
    m_avatarTexture->GetObject().SetLocalScale(1);
    XwSoundMgr::StopUiSoundEffect();
    co_await Seconds(HOLD);

    m_avatarTexture->SetShader("Unlit/Transparent Colored");
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_EVOLUTION_SUCC);
    ShowText(Text("EVOLUTION_FINISH", name, GetName(m_to)));
    m_isOver = true;
    XwLockScreenWindow::Hide();
}

void Self::StatEvolutionListen() {
    // The player may still be tapping, in the hope of skipping the animation.
    if (!m_isOver || m_storyLabel->Get<KitTypewriter>()->IsWriting()) return;
    const CardPtr card = m_card;
    const Card before = m_before;
    const SpeciesId to = m_to;
    const int oldPowerValue = m_oldPowerValue;
    Destroy(GetObject());
    if (card->cardId != to) XwUICharacterBaseItem(card).DoEvolve(to);
    if (const auto& window = XwCharacterWindow::GetInstance()) window->GrowthDone(oldPowerValue);
    XwUICharacterTransferSuccPanel::Create(before, *card);
}

void Self::Destroyed() {
    if (!m_isOver) XwLockScreenWindow::Hide();
    XwSoundMgr::StopUiSoundEffect();
    if (!XwBattleDataMgr::IsInBattleScene())  // battles have their own music
        Messenger::Broadcast(XwMacro::E_SCENE_SWITCH_BG_MUSIC, true, true);
}
