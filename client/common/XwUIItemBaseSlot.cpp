#include "XwUIItemBaseSlot.h"

#include "KitWidgets.h"
#include "KitWindow.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "Template.h"
#include "XwCommon.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwItemShortcutShowWindow.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "item_tables.h"
#include "items.h"

XW_COMPONENT(XwUIItemBaseSlot)

// ---- Item

Ref<XwUIItemBaseSlot> XwUIItemBaseSlot::Create(const ItemMsg& item, const Ref<Object>& parent) {
    const Ref<Object> made = Make("Windows/XwItemIcon", parent);
    if (!made) return {};
    const auto slot = made->Get<XwUIItemBaseSlot>();
    slot->Create(item);
    return slot;
}

void XwUIItemBaseSlot::Create(const ItemPtr& item) {
    XwUIItemBaseItem data(item);
    if (data.IsEmpty()) return;
    m_itemData = std::move(data);
    UpdateIconSet();
}
void XwUIItemBaseSlot::Create(const ItemMsg& item) { Create(std::make_shared<ItemMsg>(item)); }
void XwUIItemBaseSlot::Create(int itemId) {
    Create(ItemMsg{.itemId = itemId});
    HideAmountLabel(true);
}

void XwUIItemBaseSlot::UpdateIconSet() {
    if (IsEmpty()) return;
    SetActive(m_itemIconSetCS, true);
    m_itemIconSetCS->SetInfo(m_itemData);
    XwCommon::ShowQuality(bg, GetItemQuality());
    m_shownAmount = GetItemAmount();
    m_isAmountShown = true;
    HideAmountLabel(false);
    HideNameLabel(true);
    HideIsNewSprite(true);
    GreyIconSet(false);
    SetIconToBW(false);
}
void XwUIItemBaseSlot::Clear() {
    m_itemData = {};
    SetActive(m_itemIconSetCS, false);
    SetBgSprite("slot_empty");
}

int XwUIItemBaseSlot::GetItemSerId() const { return IsEmpty() ? -1 : m_itemData.m_localItem->m_id; }
int XwUIItemBaseSlot::GetItemAmount() const { return IsEmpty() ? 0 : m_itemData.m_pbItem->itemCount; }
int XwUIItemBaseSlot::GetItemQuality() const { return IsEmpty() ? -1 : m_itemData.m_localItem->m_qulity; }

void XwUIItemBaseSlot::Init() {
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwUIItemBaseSlot::OnItemsUpdate);
}
void XwUIItemBaseSlot::OnItemsUpdate() {
    if (!m_isAmountShown || m_shownAmount == GetItemAmount()) return;
    m_shownAmount = GetItemAmount();
    m_itemIconSetCS->m_amountLabel->SetText(std::to_string(m_shownAmount));
}

// ---- Marks

void XwUIItemBaseSlot::SetAmountLabelText(const std::string& text) {
    m_isAmountShown = false;
    HideAmountLabel(false);
    m_itemIconSetCS->m_amountLabel->SetText(text);
}
void XwUIItemBaseSlot::HideAmountLabel(bool hide) { SetActive(m_itemIconSetCS->m_amountLabel, !hide); }
void XwUIItemBaseSlot::HideNameLabel(bool hide) { SetActive(m_itemIconSetCS->m_nameLabel, !hide); }
void XwUIItemBaseSlot::HideIsNewSprite(bool hide) { SetActive(m_itemIconSetCS->m_isNewSprite, !hide); }
void XwUIItemBaseSlot::GreyIconSet(bool grey) {
    m_itemIconSetCS->m_iconSprite->SetColor(grey ? Color{.5f, .5f, .5f} : Color{});
}
void XwUIItemBaseSlot::SetIconToBW(bool yes) {
    bg->SetGray(yes);
    m_itemIconSetCS->m_iconSprite->SetGray(yes);
}
void XwUIItemBaseSlot::SetMaskSprite(const std::string& spriteName) { m_maskSprite->SetSpriteName(spriteName); }
void XwUIItemBaseSlot::SetBgSprite(const std::string& spriteName) { bg->SetSpriteName(spriteName); }

void XwUIItemBaseSlot::Select() {
    Messenger::Broadcast(XwMacro::CST_BACKPACK_HIDE_SELECTED_FRAME, *this);
    if (m_selectedSprite->IsSelfActive()) return;
    SetActive(m_selectedSprite, true);
    Messenger::AddListener(XwMacro::CST_BACKPACK_HIDE_SELECTED_FRAME, this, &XwUIItemBaseSlot::OnSelected);
}
void XwUIItemBaseSlot::OnSelected(XwUIItemBaseSlot& selected) {
    if (&selected != this && KitWindow::AreInSameWindow(selected, *this)) HideSelectedFrame();
}
void XwUIItemBaseSlot::HideSelectedFrame() {
    SetActive(m_selectedSprite, false);
    Messenger::RemoveListener(XwMacro::CST_BACKPACK_HIDE_SELECTED_FRAME, this, &XwUIItemBaseSlot::OnSelected);
}

// ---- Touches

void XwUIItemBaseSlot::Clicked() {
    if (!IsEmpty() && !isInvisible && !IsLongPress()) m_OnClickCallback(*this);
    if (IsAlive()) XwUIBaseSlot::Clicked();
}

void XwUIItemBaseSlot::ClickHandler() {
    if (m_OnClickCallback) return;  // the window handles clicks itself
    const auto windows = XwUIWindowMgr::SharedInstance();
    const bool isCreatureShown = windows && windows->IsExist(XwWindowID::E_WINDOW_ID_CHARACTER);
    if (!IsEmpty() && isCreatureShown) XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_WORKSHOP, GetItemSerId());
}

void XwUIItemBaseSlot::LongPressed(bool begins) {
    if (!begins) return XwItemShortcutShowWindow::Close();
    const auto windows = XwUIWindowMgr::SharedInstance();
    const bool isBagShown = windows && windows->IsExist(XwWindowID::E_WINDOW_ID_BACKPACK);
    const int id = GetItemSerId(), type = m_itemData.m_localItem->m_type;
    if (!m_isShortcutOnly && type == XwItem::ItemType::E_DYNAMIC_CHEST && !isBagShown)
        XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_BOX, id);
    else if (!m_isShortcutOnly && type == XwItem::ItemType::E_CARD)
        XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_SPECIES, id);
    else if (!m_isHideItemShortcut) XwItemShortcutShowWindow::Create(id, GetObject());
}
