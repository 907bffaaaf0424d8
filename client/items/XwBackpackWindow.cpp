#include "XwBackpackWindow.h"

#include "Texts.h"
#include "WindowKit.h"
#include "XwEndlessScrollView.h"
#include "XwItemAttrShowPanel.h"
#include "XwItemDataMgr.h"
#include "XwPopupWindow.h"
#include "XwSetRedPoint.h"
#include "XwUIBackpackSlot.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "item_tables.h"

XW_COMPONENT(XwBackpackWindow)

namespace {

constexpr int COLUMNS = 8, ROWS = 5, WIDTH = 104, HEIGHT = 102;

// Filters of the tabs, in the order of m_tabs.
constexpr bool (*TAB_FILTERS[])(int itemId) = {[](int) { return true; },       &XwItemDataMgr::IsSpriteBall,
                                               &XwItemDataMgr::IsExpendItem,   &XwItemDataMgr::IsStudyBoxItem,
                                               &XwItemDataMgr::IsMaterialType, &XwItemDataMgr::IsOtherItem};

// Fragments of books come first, sorted by amount; all other items are sorted by id. Both are in descending order.
bool IsSortedBefore(const ItemPtr& a, const ItemPtr& b) {
    const auto pieces = [](const ItemPtr& item) {
        const auto row = XwItemDataMgr::GetLocalItemInfo(item->itemId);
        return row->m_isPiece && row->m_type == XwItem::ItemType::E_STUDY_MACHINE ? item->itemCount : 0;
    };
    return std::tuple(pieces(a), a->itemId) > std::tuple(pieces(b), b->itemId);
}

std::vector<ItemPtr> GetItems(int kind) {
    std::vector<ItemPtr> items;
    for (const ItemPtr& item : XwItemDataMgr::GetPbItemList())
        if (item->itemCount > 0 && XwItemDataMgr::GetLocalItemInfo(item->itemId) &&
            !XwItemDataMgr::IsCurrency(item->itemId) && TAB_FILTERS[kind](item->itemId))
            items.push_back(item);
    std::ranges::stable_sort(items, IsSortedBefore);
    return items;
}

bool IsClosedChest(const ItemPtr& item) {
    return item->itemCount > 0 && XwItemDataMgr::CheckIfCanUse(XwItemDataMgr::GetItemType(item->itemId));
}

}  // namespace

void XwBackpackWindow::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_BACKPACK, Make("Windows/BackpackWindow"));
}

void XwBackpackWindow::Created() {
    m_self = this;
    m_endlessView = XwEndlessScrollView::Create(
        {.m_maxColShow = COLUMNS,
         .m_maxRowShow = ROWS,
         .m_itemHeight = HEIGHT,
         .m_subItemWidth = WIDTH,
         .m_clipRegion = {0, 0, COLUMNS * WIDTH, ROWS * HEIGHT},
         .m_onSubItemUpate = [this](Object& row, int index) { return MakeSlot(row, index); }},
        m_listRoot);
    m_bar->SetList(m_endlessView->Get<KitScroll>());
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwBackpackWindow::UpdateAllItems);
}

void XwBackpackWindow::OnTab() {
    const KitToggle& tab = *KitToggle::GetChanging();
    if (!tab.GetValue()) return;
    m_presentKind = int(std::ranges::find(m_tabs, &tab.GetObject()) - m_tabs.begin());
    m_shown.reset();
    m_shownIndex = 0;
    ShowList(0);
}

void XwBackpackWindow::ShowList(int startLine) {
    PresentList = GetItems(m_presentKind);
    const int count = int(PresentList.size());
    const auto shown = std::ranges::find(PresentList, m_shown);
    m_shownIndex = shown != PresentList.end() ? int(shown - PresentList.begin())
                                              : std::clamp(m_shownIndex, 0, std::max(count - 1, 0));
    m_shown = count ? PresentList[m_shownIndex] : nullptr;
    const int lines = std::max((count + COLUMNS - 1) / COLUMNS, ROWS);  // empty slots fill the page
    m_endlessView->Refresh(lines * COLUMNS, startLine);
    m_showAttrPanel->ShowItemAttr(m_shown);
}

Ref<Object> XwBackpackWindow::MakeSlot(Object& row, int index) {
    const ItemPtr item = index < int(PresentList.size()) ? PresentList[index] : nullptr;
    const auto slot = XwUIBackpackSlot::Create(item, index, row, {this, &XwBackpackWindow::ShowItemAttr});
    if (item && item == m_shown) slot->Select();
    if (item) slot->HideIsNewSprite(!IsClosedChest(item));
    return slot->GetObject();
}

void XwBackpackWindow::ShowItemAttr(XwUIItemBaseSlot& slot) {
    m_shown = slot.GetItem().m_pbItem;
    m_shownIndex = slot.m_slotIndex;
    m_showAttrPanel->ShowItemAttr(m_shown);
}

UI_ROUTE(OPENUI_BAG) {
    if (XwItemDataMgr::IsBackPackHaveItem()) XwBackpackWindow::Create();
    else XwPopupWindow::ShowPopupWindow(Text("BACKPACK_NO_ITEM"));
}
RED_POINT_UNTIL_SEEN(BagBtn) {  // the player may be saving the chests
    int closed = 0;
    for (const ItemPtr& item : XwItemDataMgr::GetPbItemList())
        if (IsClosedChest(item)) closed += item->itemCount;
    return closed;
}
