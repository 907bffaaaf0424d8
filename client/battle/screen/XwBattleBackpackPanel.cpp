#include "XwBattleBackpackPanel.h"

#include "FightKind.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "Texts.h"
#include "Touch.h"
#include "XwBattleDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwUIBattleUsingItemSlot.h"
#include "item_tables.h"

XW_COMPONENT(XwBattleBackpackPanel)

namespace {
using UseType = XwItem::BattleUseType;
bool IsBell(int useType) { return useType == UseType::E_PETBALL || useType == UseType::E_SAFARI_PETBALL; }
}  // namespace

void XwBattleBackpackPanel::Created() {
    XwBattleDataMgr::now.m_isLastTimeUsePetball = false;
    Messenger::AddListener(XwMacro::CST_BATTLE_PRE_USING_ITEM, this, &XwBattleBackpackPanel::PreUsingItem);
    Messenger::AddListener(XwMacro::CST_BATTLE_DO_MANUAL_SKILL, Callback<XwCharacterEntity&>(this, [] {
                               XwBattleDataMgr::now.m_isLastTimeUsePetball = false;
                           }));
}

// After a failed attempt to catch a creature, the panel opens with the bells, so that the player can try another one.
void XwBattleBackpackPanel::Enabled() {
    if (XwBattleDataMgr::now.m_isLastTimeUsePetball &&
        ShowItemList(XwBattleDataMgr::GetKind().hasOwnItems ? UseType::E_SAFARI_PETBALL : UseType::E_PETBALL))
        return;
    if (m_backToTop) BackToMenu();
    m_backToTop = true;
}

void XwBattleBackpackPanel::PreUsingItem(XwUIBattleUsingItemSlot& slot) {
    XwBattleDataMgr::now.m_isLastTimeUsePetball = IsBell(slot.GetUseType());
}

void XwBattleBackpackPanel::OnClickType(int type) {
    ShowItemList(type);
    Touch::OnMenuOpened();
}

bool XwBattleBackpackPanel::ShowItemList(int type) {
    SetActive(m_typesMenuRoot, false);
    SetActive(m_safariMenuRoot, false);
    SetActive(m_itemBackBtn, true);
    SetActive(m_itemListRoot, true);
    const bool isMythical = XwBattleDataMgr::GetKind().hasFloors;
    std::vector<ItemPtr> items;
    for (const ItemPtr& item : XwItemDataMgr::GetPbItemList()) {
        const auto row = XwItemDataMgr::GetLocalItemInfo(item->itemId);
        if (row && row->m_useType == type && (row->m_type == XwItem::ItemType::E_MYTHICAL_BATTLE_ITEM) == isMythical)
            items.push_back(item);
    }
    if (IsBell(type))
        std::stable_sort(items.begin(), items.end(),
                         [](const ItemPtr& a, const ItemPtr& b) { return a->itemId < b->itemId; });
    m_itemGrisCS->Fill<XwUIBattleUsingItemSlot>("Backpack/UIBattleUsingItemSlot", items,
                                                [](XwUIBattleUsingItemSlot& slot, const ItemPtr& item) {
                                                    slot.Show(item);
                                                    slot.GetObject().SetId(item->itemId);
                                                });
    m_itemScroll->ResetPosition();
    m_emptyTip->SetText(Text(type == UseType::E_PETBALL ? "BATTLE_BAG_NO_BELLS" : "BATTLE_BAG_EMPTY"));
    SetActive(m_emptyTip, items.empty());
    return !items.empty();
}

void XwBattleBackpackPanel::BackToMenu() {
    SetActive(m_safariMenuRoot, XwBattleDataMgr::GetKind().hasOwnItems);
    SetActive(m_typesMenuRoot, !XwBattleDataMgr::GetKind().hasOwnItems);
    SetActive(m_itemBackBtn, false);
    SetActive(m_itemListRoot, false);
}
