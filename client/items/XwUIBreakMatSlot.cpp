#include "XwUIBreakMatSlot.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"

XW_COMPONENT(XwUIBreakMatSlot)

void XwUIBreakMatSlot::Init() {
    XwUIItemBaseSlot::Init();
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwUIBreakMatSlot::UpdateItem);
}

void XwUIBreakMatSlot::Create(int itemId, int need) {
    XwUIItemBaseSlot::Create(itemId);
    m_needAmount = need;
    const bool canUpdate = std::exchange(m_isCanUpdate, true);
    UpdateItem();
    m_isCanUpdate = canUpdate;
}

bool XwUIBreakMatSlot::IsEnough() const { return XwItemDataMgr::GetBackpackItemAmount(GetItemSerId()) >= m_needAmount; }

void XwUIBreakMatSlot::UpdateItem() {
    if (!m_isCanUpdate || IsEmpty()) return;
    // The player's money is left out: the number may be too long for the slot, and it is visible above the window.
    const int id = GetItemSerId();
    const std::string text = id == XwItem::ID::E_GOLD || id == XwItem::ID::E_CRYSTAL
                                 ? std::to_string(m_needAmount)
                                 : Format("{0}/{1}", XwItemDataMgr::GetBackpackItemAmount(id), m_needAmount);
    SetAmountLabelText(IsEnough() ? text : "[ff6a5a]" + text + "[-]");
}

void XwUIBreakMatSlot::ClickHandler() {
    if (!m_OnClickCallback) XwGainAndComposeWindow::Create(GetItemSerId(), GainAndComposeType::ThroughType);
}
