#include "XwDynamicChestViewWindow.h"

#include "OpenUIStyle.h"
#include "ProtocolId.h"
#include "WindowKit.h"
#include "XwAmountPicker.h"
#include "XwBoxShow.h"
#include "XwItemDataMgr.h"
#include "XwShowBoxReward.h"
#include "XwUIDataMgr.h"
#include "XwUIItemRewardSlot.h"
#include "creature.h"

XW_COMPONENT(XwDynamicChestViewWindow)

using Window = XwDynamicChestViewWindow;

static bool IsSelectable(const Chest2& chest) {
    return chest.itemNum > 0 && (chest.chestType == Window::ChestType::E_TYPE_SELECTABLE ||
                                 chest.chestType == Window::ChestType::E_TYPE_SELECTABLE_NEW);
}

void XwBoxShow::Create(int chestId) { Window::Create(chestId, false); }

void Window::Create(int chestId, bool toOpen) {
    const auto chest = XwItemDataMgr::GetDynamicChestInfo(chestId);
    const Ref<Object> made = chest ? Make("CommonWindows/DynamicChestView_UI Root") : nullptr;
    if (!made) return;
    if (!toOpen) XwCommon::F_SetCameraDepthToMax(made);  // otherwise a new creature must appear above it
    made->Get<Window>()->Show(*chest, toOpen);
}

void Window::Created() {
    OnReply(&Window::OnChests);
    OnReply(&Window::OnOpened);
    OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, &Window::OnNewCreatures);
    Messenger::AddListener(XwMacro::CST_BACKPACK_REWARD_ITEM_ON_CHECK, this, &Window::OnCheck);
    Messenger::AddListener(XwMacro::CST_BACKPACK_REWARD_CLOSE, Callback<bool>(this, [this] { CloseWindow(); }));
    Messenger::AddListener(XwMacro::CloseBack_Compound, this, &Window::CloseWindow);
}
void Window::CloseWindow() { Destroy(GetObject()); }

void Window::Show(const Chest2& chest, bool toOpen) {
    m_currChest = chest;
    const bool toChoose = IsSelectable(chest);
    m_titleLabel->SetText(chest.name);
    m_currShowSlot->Create(chest.id);
    hint->SetText(Text(toChoose                                              ? "CHEST_CHOOSE"
                       : chest.chestType == ChestType::E_TYPE_DYNAMIC_RANDOM ? "CHEST_ONE_OF_TODAY"
                                                                             : "CHEST_ONE_OF_THESE",
                       chest.itemNum));
    const char* slot = toChoose && toOpen ? "Backpack/UIItemRewardSlot" : "Windows/XwItemIcon";
    m_gridCS->Fill<XwUIItemBaseSlot>(slot, chest.dropItem, [](XwUIItemBaseSlot& row, const ItemMsg& item, int index) {
        row.Create(item);
        row.HideNameLabel(false);
        row.m_slotIndex = index;
    });
    SetActive(m_openSet, toOpen);
    m_amount->SetLimit(XwItemDataMgr::GetBackpackItemAmount(chest.id));
}

// Called when a new day begins: chests of type E_TYPE_DYNAMIC_RANDOM get new contents every day.
void Window::OnChests(const ChestListSC&) {
    if (m_currChest.chestType == ChestType::E_TYPE_DYNAMIC_RANDOM)
        Show(*XwItemDataMgr::GetDynamicChestInfo(m_currChest.id), m_openSet->IsSelfActive());
}

// If too many items are checked, the one that was checked first is unchecked.
void Window::OnCheck(XwUIItemRewardSlot& slot, bool on) {
    if (!slot.GetObject().GetAbove<Window>() || slot.GetObject().GetAbove<Window>().get() != this) return;
    std::erase_if(m_selectedItemList, [&](const auto& chosen) { return chosen.get() == &slot; });
    if (!on) return;
    if (int(m_selectedItemList.size()) >= m_currChest.itemNum) {
        m_selectedItemList.front()->ResetCheckBox();
        m_selectedItemList.erase(m_selectedItemList.begin());
    }
    m_selectedItemList.push_back(&slot);
}

void Window::OnConfirm() {
    OpenChest2CS request{.chestId = m_currChest.id, .num = m_amount->GetAmount()};
    if (IsSelectable(m_currChest)) {
        const int missing = m_currChest.itemNum - int(m_selectedItemList.size());
        if (missing != 0) return XwPopupWindow::ShowPopupWindow(Text("CHEST_CHOOSE_MORE", missing));
        for (const auto& slot : m_selectedItemList) request.selectIndex.push_back(slot->m_slotIndex);
    }
    HttpMgr::HttpCmdWaitingRequest(request);
}

void Window::OnOpened(const OpenChest2SC& reply) {
    SetActive(m_chestPanel, false);
    SetActive(m_showPanel, true);
    m_showPanel->SetLocalData(reply.itemList);
}

void Window::OnNewCreatures(const GetCardsSC& reply) {
    if (!reply.isAdd || reply.cards.empty()) return;
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_NEWCOMER, reply.cards[0].id);
}

UI_ROUTE(OPENUI_BOX, chestId) { XwBoxShow::Create(int(chestId)); }
