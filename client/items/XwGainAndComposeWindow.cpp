#include "XwGainAndComposeWindow.h"

#include "ComposePanel.h"
#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwWherePanel.h"
#include "equipment_tables.h"

XW_COMPONENT(XwGainAndComposeWindow)

using Window = XwGainAndComposeWindow;

constexpr float PAGE_OFFSET = 222;  // offset of each page from the centre when both are visible

void Window::Create(int itemId, GainAndComposeType type) {
    if (!XwItemDataMgr::GetLocalItemInfo(itemId)) return;
    if (m_self) m_self->CloseWindow();
    const Ref<Object> made = Make("CommonWindows/GainAndComposeWindow");
    if (!made) return;
    XwCommon::F_SetCameraDepthToMax(made);
    made->Get<Window>()->Show(itemId, type);
}

void Window::Created() {
    m_self = this;
    Messenger::AddListener(XwMacro::CloseBack_Compound, this, &Window::CloseWindow);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Window::HandleUpdateItem);
}
void Window::CloseWindow() {
    m_self = {};
    Destroy(GetObject());
}

void Window::Show(int itemId, GainAndComposeType type) {
    const bool compose = type != GainAndComposeType::GainItem && ItemComposePanel->Show(itemId);
    SetActive(ItemComposePanel, compose);
    m_gain->SetLocalPosition({compose ? -PAGE_OFFSET : 0, 0});
    ShowGains(compose ? ItemComposePanel->GetFirstMaterial() : itemId);
}

void Window::ShowMaterial(int itemId) {
    const auto recipe = XwItemDataMgr::GetEquipmentForgingInfo(itemId);
    if (!recipe || recipe->m_matItemList.empty()) return ShowGains(itemId);
    m_way.push_back(ItemComposePanel->GetTarget());
    SetActive(m_back, true);
    Show(itemId, GainAndComposeType::ThroughType);
}
void Window::OnBack() {
    const int itemId = m_way.back();
    m_way.pop_back();
    SetActive(m_back, !m_way.empty());
    Show(itemId, GainAndComposeType::ThroughType);
}

void Window::ShowGains(int itemId) {
    m_shownId = itemId;
    m_ItemObj->Create(itemId);
    m_itemName->SetText(XwItemDataMgr::GetItemNameByQuality(itemId));
    ItemGainPanel->SetWherePanel(itemId);
    HandleUpdateItem();
}
void Window::HandleUpdateItem() {
    m_ItemNum->SetText(Text("AMOUNT_EX", XwItemDataMgr::GetBackpackItemAmount(m_shownId)));
}

UI_ROUTE(OPENUI_WORKSHOP, itemId) {
    if (!Window::IsOpen()) Window::Create(int(itemId), GainAndComposeType::ComposeItem);
}
