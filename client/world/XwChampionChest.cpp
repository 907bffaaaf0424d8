#include "XwChampionChest.h"

#include "XwMainPlayerController.h"

XW_COMPONENT(XwChampionChest)

void XwChampionChest::Update() {
    constexpr float REACH = 1.5f, TEAMMATE_REACH = 2.5f;  // tiles; a teammate walks one step behind the captain
    const auto& player = XwMainPlayerController::m_self;
    if (m_isTouched || !player) return;
    if (player->CheckTargetDistance(&GetObject()) > (player->IsTeamMember() ? TEAMMATE_REACH : REACH)) return;
    m_isTouched = true;
    player->OnHandleChestPickUpItem(this);
}

void XwChampionChest::PlayChestAnimation() {
    SetActive(m_closed, false);
    SetActive(m_open, true);
}
