#include "XwForcePropGainWindow.h"

#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwUIHoldSlot.h"
#include "XwUIItemBaseItem.h"
#include "backpack.h"
#include "drop_tables.h"
#include "item_tables.h"

XW_COMPONENT(XwForcePropGainWindow)

namespace {

void Add(rec::List<ItemMsg>& items, int itemId, int count) {
    const auto same = std::ranges::find(items, itemId, &ItemMsg::itemId);
    if (same == items.end()) items.push_back({.itemId = itemId, .itemCount = count});
    else same->itemCount += count;
}

}  // namespace

void XwForcePropGainWindow::Create() { Make("Windows/ForcePropGainWindow_UI Root"); }

void XwForcePropGainWindow::Created() {
    OnReply(OpenItemBatchCS::MESSAGE, &XwForcePropGainWindow::OnOpened);
    const auto sacks = XwItemDataMgr::GetItemByType(XwItem::ItemType::E_EFFORT_VALUE);
    for (size_t i = 0; i < sacks.size(); ++i)
        XwUIEffortValueSlot::CreateByInfo(*sacks[i], int(i), selectGrid->GetObject(),
                                          {this, &XwForcePropGainWindow::OnClickSlot});
    selectGrid->Layout();
    SetActive(m_emptyTips, sacks.empty());
}

void XwForcePropGainWindow::OnClickSlot(const XwUIItemBaseItem& sack) {
    const auto row = sack.m_localItem;
    const auto drop = row ? XwItemDataMgr::GetDropInfo(row->m_packageReference) : nullptr;
    if (!drop || drop->m_dropInfoList.empty()) return;
    Add(m_OpenItems, row->m_id, 1);
    Add(m_gains, drop->m_dropInfoList[0].m_itemId, drop->m_dropInfoList[0].m_amount);
    XwCommon::ShowRewards(gainGrid, m_gains);
    Invoke(&XwForcePropGainWindow::ShowIfEmpty, 0);  // later, as a used-up slot is removed only after this call
}
void XwForcePropGainWindow::ShowIfEmpty() { SetActive(m_emptyTips, selectGrid->GetObject().GetChildCount() == 0); }

void XwForcePropGainWindow::OnConfirm() {
    if (m_OpenItems.empty()) return XwPopupWindow::ShowPopupWindow(Text("SELECT_PROP"));
    OpenItemBatchCS request;
    for (const ItemMsg& item : m_OpenItems)
        request.openItems.push_back({.itemId = item.itemId, .itemCount = item.itemCount});
    HttpMgr::HttpCmdWaitingRequest(request);
}
void XwForcePropGainWindow::OnOpened() {
    m_OpenItems.clear();
    m_gains.clear();
    gainGrid->DestroyChildren();
}
void XwForcePropGainWindow::CloseWindow() { Destroy(GetObject()); }
