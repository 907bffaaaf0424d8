#include "XwUIBattleUsingItemSlot.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Template.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "item_tables.h"

XW_COMPONENT(XwUIBattleUsingItemSlot)

Ref<XwUIBattleUsingItemSlot> XwUIBattleUsingItemSlot::Create(const ItemPtr& item, const Ref<Object>& parent) {
    const Ref<Object> made = Make("Backpack/UIBattleUsingItemSlot", parent);
    const auto slot = made ? made->GetBelow<XwUIBattleUsingItemSlot>() : Ref<XwUIBattleUsingItemSlot>();
    if (slot) slot->Show(item);
    return slot;
}

void XwUIBattleUsingItemSlot::Init() {
    XwUIItemBaseSlot::Init();
    SetLongPressable(false);  // the row already has all details, and a slow tap must also use the item
}

void XwUIBattleUsingItemSlot::Show(const ItemPtr& item) {
    XwUIItemBaseSlot::Create(item);
    if (IsEmpty()) return;
    m_nameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(GetItemSerId()));
    const bool isUseless = GetUseType() == XwItem::BattleUseType::E_PETBALL && !XwBattleDataMgr::CanCatch();
    SetIconToBW(isUseless);
    m_desLbl->SetText(isUseless ? Text("BATTLE_CANT_CATCH_HERE") : GetItem().m_localItem->m_desc);
}

int XwUIBattleUsingItemSlot::GetUseType() const { return IsEmpty() ? 0 : GetItem().m_localItem->m_useType; }

void XwUIBattleUsingItemSlot::ClickHandler() {
    if (!IsEmpty()) Messenger::Broadcast(XwMacro::CST_BATTLE_PRE_USING_ITEM, *this);
}
