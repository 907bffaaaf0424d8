#include "XwUIRoyalBeforeFight.h"

#include "Messenger.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwMacro.h"
#include "XwMatchWindow.h"

XW_COMPONENT(XwUIRoyalBeforeFight)

void XwUIRoyalBeforeFight::F_Create(const PVPGetBattleSC& fight, bool isSD) {
    const Ref<Object> made = Make("Windows/RoyalBeforeFight");
    if (!made) return XwMatchWindow::GoRoyalBattle(fight, isSD);
    const auto self = made->GetBelow<XwUIRoyalBeforeFight>();
    self->m_battleInfo = fight;
    self->m_IsSD = isSD;
    self->StartRoutine(&XwUIRoyalBeforeFight::PlayerEnterScene);
}

void XwUIRoyalBeforeFight::Created() {  // losing the connection in the meantime cancels the fight
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, Callback<>(this, [this] { Destroy(GetObject()); }));
}

Routine XwUIRoyalBeforeFight::PlayerEnterScene() {
    constexpr float STEP = 0.25f, HEIGHT = 260;
    constexpr int MAX_BELLS = 3;
    m_logoLabel->SetText(Text(m_IsSD ? "ROYAL_TITLE_SD" : "ROYAL_TITLE"));
    co_await RealSeconds(STEP);
    for (const PVPTeam& team : m_battleInfo.teams)
        for (const PVPPlayer& player : team.players) {
            const Ref<Object> fighter = Make("Windows/RoyalFighter", m_row);
            fighter->FindDeep("Name")->Get<KitLabel>()->SetText(player.name);
            const Ref<Object> figure =
                XwAvatarMgr::SetAvatarToUi(XwAvatarMgr::CreateAppearence(player.modelName, fighter->FindDeep("Stand")));
            if (figure) figure->SetLocalScale(HEIGHT);
            for (int i = 0; i < std::min(MAX_BELLS, int(player.defCards.size())); ++i)
                SetActive(fighter->FindDeep("Bells")->GetChildren()[size_t(i)], true);
            m_row->Get<KitStack>()->Layout();
            co_await RealSeconds(STEP);
        }
    SetActive(m_logo, true);
    co_await RealSeconds(1.6f);
    XwMatchWindow::GoRoyalBattle(m_battleInfo, m_IsSD);
    Destroy(GetObject());
}
