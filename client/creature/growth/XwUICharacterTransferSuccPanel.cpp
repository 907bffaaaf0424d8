#include "XwUICharacterTransferSuccPanel.h"

#include "KitWidgets.h"
#include "Template.h"
#include "XwCharacterDataMgr.h"
#include "XwUICharacterAbilityItem.h"
#include "XwUICharacterBaseSlot.h"

XW_COMPONENT(XwUICharacterTransferSuccPanel)

void XwUICharacterTransferSuccPanel::Create(const Card& before, const Card& after) {
    const Ref<Object> made = Make("CommonWindows/TransferSucc");
    if (!made) return;
    const auto panel = made->Get<XwUICharacterTransferSuccPanel>();
    panel->m_oldSlot->Create(before);
    panel->m_newSlot->Create(after);
    panel->m_oldCombatPowerLabel->SetText(std::to_string(XwCharacterDataMgr::GetPetPowerNum(before)));
    panel->m_newCombatPowerLabel->SetText(std::to_string(XwCharacterDataMgr::GetPetPowerNum(after)));
    XwUICharacterAbilityChangeItem::ShowAll(panel->m_itemsGrid, XwCharacterDataMgr::GetCharacterAbility(before),
                                            XwCharacterDataMgr::GetCharacterAbility(after));
}
void XwUICharacterTransferSuccPanel::CloseWindow() { Destroy(GetObject()); }
