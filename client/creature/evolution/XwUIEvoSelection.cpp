#include "XwUIEvoSelection.h"

#include "WindowKit.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterShowAbilityWindow.h"
#include "XwSkillShowWindow.h"
#include "XwUICharacterSlots.h"
#include "creature.h"
#include "evolution.h"

XW_COMPONENT(XwUIEvoSelection)

using Self = XwUIEvoSelection;

void Self::F_Create(EvoSelectionMode mode, Callback<SpeciesId> chosen) {
    const Ref<Object> made = mode.branches.empty() ? nullptr : Make("Characters/EvoSelectionFrame");
    if (!made) return;
    const auto window = made->Get<Self>();
    const bool isOne = std::ranges::count(mode.branches, mode.chosen) > 0;
    window->m_Mode = std::move(mode);
    window->m_chosen = std::move(chosen);
    window->m_LeftItem->Create(window->m_Mode.forkId);
    window->m_Grid->Fill<XwUICharacterReviewSlot>(
        "Characters/UICharacterReviewSlot", window->m_Mode.branches,
        [&](XwUICharacterReviewSlot& slot, SpeciesId petId) {
            slot.Create(petId);
            slot.m_OnClickCallback = Callback<const CardPtr&, XwUICharacterBaseSlot&>(
                &*window, [self = &*window](const CardPtr&, XwUICharacterBaseSlot& clicked) { self->OnSlot(clicked); });
        });
    window->F_OnClick(isOne ? window->m_Mode.chosen : window->m_Mode.branches.front());
}
void Self::OnClickClose() { Destroy(GetObject()); }

void Self::OnSlot(XwUICharacterBaseSlot& slot) { F_OnClick(slot.GetCardId()); }
void Self::F_OnClick(SpeciesId petId) {
    if (std::exchange(m_CardId, petId) == petId) return;
    const Card& own = *m_Mode.card;  // evolving changes neither level nor quality and stars
    m_EvoCard->Show({.cardId = petId, .level = own.level, .star = own.star, .quality = own.quality});
    for (const auto& slot : m_Grid->GetObject().GetOfChildren<XwUICharacterReviewSlot>())
        slot->ActiveCheckSpr(slot->GetCardId() == petId);
}

void Self::OnSkill() { XwSkillShowWindow::ShowSkill(m_CardId); }
void Self::OnRace() {
    XwCharacterShowAbilityWindow::Create(std::make_shared<Card>(Card{.cardId = m_CardId, .level = 1}), false);
}
void Self::OnSelection() {
    SelectBranch(m_Mode.card, m_CardId);
    const auto chosen = m_chosen;
    const SpeciesId petId = m_CardId;
    OnClickClose();
    chosen(petId);
}

void Self::SelectBranch(const CardPtr& card, SpeciesId branchId) {
    card->branchId = branchId;
    // The record has room only for the lower 32 bits of the id.
    HttpMgr::HttpCmdWaitingRequest(CardBranchSelectCS{.cardId = int32_t(card->id), .selectBranchCardId = branchId});
}
