#include "XwCharacterGetPetEffWindow.h"

#include "Format.h"
#include "KitClips.h"
#include "KitQuad.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "ProtocolId.h"
#include "RarityColor.h"
#include "ResourceMgr.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwSoundMgr.h"

XW_COMPONENT(XwCharacterGetPetEffWindow)
XW_COMPONENT(XwNewCreatures)

void XwCharacterGetPetEffWindow::Create(SpeciesId cardId, Callback<> closed, bool isAwakenAgainAction, bool canSkip) {
    constexpr float MAX_LOCK_TIME = 99, TIME_TO_NOTICE = 1;
    const auto species = XwCharacterDataMgr::GetLocalCharacter(cardId);
    const Ref<Object> made = species ? ResourceMgr::CreateUiPrefab("AcquirePetEffectPanel") : nullptr;
    if (!made) return closed();
    const auto window = made->Get<XwCharacterGetPetEffWindow>();
    window->m_functionCb = std::move(closed);
    // The captain of the player's team may begin a fight meanwhile.
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, window.get(), [made] { Destroy(made); });
    window->m_storyLabel->SetText(Text(isAwakenAgainAction ? "GILGUL_DONE" : "GetPetTips", species->m_name));
    window->m_rays->SetColor(GetRarityColor(species->m_rare));
    window->m_voice = species->m_petVoice;
    XwAvatarMgr::CreateBlackAvatar(cardId, window->m_avtarRoot);
    XwSoundMgr::StopBgMusic();
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_EVOLUTION_SUCC, true);
    window->StartRoutine(&XwCharacterGetPetEffWindow::FadeIn, canSkip ? TIME_TO_NOTICE : MAX_LOCK_TIME);
}

void XwNewCreatures::Created() { OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, &XwNewCreatures::OnNewCreatures); }
void XwNewCreatures::OnNewCreatures(const GetCardsSC& reply) {
    if (GetObject().IsActive() && reply.isAdd && !reply.cards.empty())
        XwCharacterGetPetEffWindow::Create(reply.cards[0].cardId, {}, false);
}

Routine XwCharacterGetPetEffWindow::FadeIn(float lockTime) {
    constexpr float DARKENING = 0.5f, SHADOW = 1.5f, LIGHTING_UP = 1;
    const Ref<KitClips> clips = m_avtarRoot->GetBelow<KitClips>(true);
    const Ref<KitQuad> figure = m_avtarRoot->GetBelow<KitQuad>(true);
    XwLockScreenWindow::Create(lockTime);
    co_await Seconds(DARKENING);
    SetActive(m_getPetNode, true);
    co_await Seconds(SHADOW);
    clips->Stop();  // while a clip plays, it keeps setting the colour that the figure had at its start
    for (float light = 0; light < 1; light += Time::Delta() / LIGHTING_UP) {
        figure->SetColor({light, light, light});
        co_await NextFrame();
    }
    figure->SetColor({1, 1, 1});
    clips->Play("idle");
    XwSoundMgr::PlaySeByBigPackage(Format("{0:d3}", m_voice), "shout");
    SetActive(m_storyPanel, true);
    XwLockScreenWindow::Hide();
}

void XwCharacterGetPetEffWindow::ClosePanel() {
    Messenger::Broadcast(XwMacro::E_SCENE_SWITCH_BG_MUSIC, true, true);
    Destroy(GetObject());
}
void XwCharacterGetPetEffWindow::Destroyed() {
    if (!IsActive(m_storyPanel)) XwLockScreenWindow::Hide();
    XwSoundMgr::StopUiSoundEffect();
    std::exchange(m_functionCb, {})();
}
