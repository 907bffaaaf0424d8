#include "XwChampionChest.h"

#include "XwMainPlayerController.h"

XW_COMPONENT(XwChampionChest)

void XwChampionChest::Update() {
    constexpr float BESIDE = 1.5f;  // tiles
    const auto& player = XwMainPlayerController::m_self;
    if (m_isTouched || !player || player->CheckTargetDistance(&GetObject()) > BESIDE) return;
    m_isTouched = true;
    player->OnHandleChestPickUpItem(this);
}

void XwChampionChest::PlayChestAnimation() {
    SetActive(m_closed, false);
    SetActive(m_open, true);
}
