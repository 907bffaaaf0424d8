#include "XwArenaRole.h"

#include "WindowKit.h"
#include "XwArena.h"
#include "XwArenaPetInfo.h"
#include "XwUICharacterBaseSlot.h"

XW_COMPONENT(XwArenaRole)
XW_COMPONENT(XwArenaPetInfo)

void XwArenaRole::Show(const ChallengeTarget& rival) {
    XwCommon::ShowPortrait(m_icon, rival.iconUrl);
    m_name->SetText(rival.name);
    m_level->SetText(Text("LEVEL", rival.level));
    m_vip->SetText(rival.vipLevel > 0 ? Text("VIP_LV", rival.vipLevel) : "");
    m_fighting->SetText(std::to_string(rival.fightingCapacity));
    m_winScore->SetText("+" + std::to_string(rival.winAddScore));
}

void XwArenaPetInfo::Init(const CardPtr& card) {
    m_card = card;
    m_isAcross = true;
    m_petSlot->Create(card);
    m_petSlot->HideNameLabel(true);
    KitBox::On(m_petSlot->GetObject());  // the slot itself adds one only when it is active, which may be later
    XwCommon::F_SetColliderState(m_petSlot->GetObject(), false);
}
void XwArenaPetInfo::OnDragDropEnd() {
    KitListItem::OnDragDropEnd();
    if (XwArena::m_self) XwArena::m_self->ChangeFormationByHand();
}
