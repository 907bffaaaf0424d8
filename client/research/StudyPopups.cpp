#include "StudyPopups.h"

#include "CostList.h"
#include "WindowKit.h"
#include "XwAmountPicker.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "XwUIBackpackSlot.h"
#include "item_tables.h"
#include "items_root.h"
#include "treasure_box_tables.h"

XW_COMPONENT(UIStudyTipPopup)
XW_COMPONENT(UIStudySetPopup)
XW_COMPONENT(UIStudyBuyResultPopup)
XW_COMPONENT(UIStudyDecomposePopup)
XW_COMPONENT(UIStudyExchangePopup)

template <class T>
static Ref<T> Open(const char* path) {
    const Ref<Object> made = Make(path);
    return made ? made->template Get<T>() : Ref<T>();
}

// ---- Opening a box without three wishes

void UIStudyTipPopup::F_Create(const std::string& text, Callback<> choose, Callback<> open) {
    const auto self = Open<UIStudyTipPopup>("Research/StudyTip");
    if (!self) return;
    self->v_Label->SetText(text);
    self->m_choose = std::move(choose);
    self->m_open = std::move(open);
}
void UIStudyTipPopup::OnClickMiddleBtn() {
    CloseWindow();
    m_choose();
}
void UIStudyTipPopup::OnClickRightBtn() {
    CloseWindow();
    m_open();
}
void UIStudyTipPopup::CloseWindow() { Destroy(GetObject()); }

// ---- Wishes

void UIStudySetPopup::F_Create(const XwLocalTreasureSys& box, const rec::List<int32_t>& chosen) {
    const auto self = Open<UIStudySetPopup>("Research/StudyHopes");
    if (!self) return;
    self->m_Mode = &box;
    for (size_t i = 0; i < std::min(chosen.size(), self->m_chosen.size()); ++i) self->m_chosen[i] = chosen[i];
    for (size_t i = 0; i < self->m_AllSelectItemSlot.size(); ++i)
        self->m_AllSelectItemSlot[i]->m_OnClickCallback =
            Callback<XwUIItemBaseSlot&>(self.get(), [self, i] { self->Toggle(self->m_chosen[i]); });
    self->Refresh();
}

void UIStudySetPopup::Refresh() {
    const auto things = FindRows(XwItemDataMgr::m_data->m_TreasureCtrl, [this](const XwLocalTreasureCtrl& row) {
        return row.m_treasureStudyCtrlId == m_Mode->m_treasureStudyCtrlId;
    });
    m_AllItemGrid->Fill<XwUIItemBaseSlot>(
        "Research/WornPiece", things, [this](XwUIItemBaseSlot& slot, const XwLocalTreasureCtrl* row) {
            slot.Create({.itemId = row->m_itemId, .itemCount = row->m_itemNum});
            slot.HideNameLabel(false);
            slot.GetObject().GetParent()->Find("Select")->SetActive(std::ranges::count(m_chosen, row->m_itemId) > 0);
            slot.m_OnClickCallback = Callback<XwUIItemBaseSlot&>(this, [this, id = row->m_itemId] { Toggle(id); });
        });
    for (size_t i = 0; i < m_chosen.size(); ++i)
        if (m_chosen[i]) m_AllSelectItemSlot[i]->Create(m_chosen[i]);
        else m_AllSelectItemSlot[i]->Clear();
}
void UIStudySetPopup::Toggle(int itemId) {
    const auto taken = std::ranges::find(m_chosen, itemId), free = std::ranges::find(m_chosen, 0);
    if (taken != m_chosen.end()) *taken = 0;
    else if (free != m_chosen.end()) *free = itemId;
    else return XwPopupWindow::ShowPopupWindow(Text("Study_Hope_Three"));
    Refresh();
}
void UIStudySetPopup::OnClickConfirm() {
    SetPledgeMinCS request{.treasureId = m_Mode->m_treasureId};
    std::ranges::copy_if(m_chosen, std::back_inserter(request.itemIds), [](int id) { return id != 0; });
    HttpMgr::HttpCmdWaitingRequest(request);
    CloseWindow();
}
void UIStudySetPopup::CloseWindow() { Destroy(GetObject()); }

// ---- Contents of the opened boxes

void UIStudyBuyResultPopup::F_Create(const XwLocalTreasureSys& box, int count, const BuyTreasureSC& found,
                                     Callback<> again) {
    const auto self = Open<UIStudyBuyResultPopup>("Research/StudyResult");
    if (!self) return;
    self->m_OnClickBuyOnceMore = std::move(again);
    XwCommon::ShowItem(self->m_BoxIcon, box.m_treasureName);
    self->StartRoutine(&UIStudyBuyResultPopup::Unpack);
    self->m_Grid->Fill<XwUIItemBaseSlot>(
        "Research/StudyFound", found.itemList, [&](XwUIItemBaseSlot& slot, const ItemMsg& item, int index) {
            slot.Create(item);
            slot.HideNameLabel(false);
            slot.GetObject().GetParent()->Find("Hoped")->SetActive(std::ranges::count(found.pledgeIndexs, index) > 0);
        });
    XwCommon::ShowItem(self->m_icon, box.m_itemId);
    XwCommon::ShowPrice(self->m_cost, count > 1 ? box.itemCost_10 : box.m_itemCost_1,
                        XwItemDataMgr::GetBackpackItemAmount(box.m_itemId));
}
Routine UIStudyBuyResultPopup::Unpack() {
    co_await Seconds(1.6f);
    ShowInside();
}
void UIStudyBuyResultPopup::ShowInside() {
    SetActive(m_EffectObj, false);
    SetActive(m_inside, true);
}
void UIStudyBuyResultPopup::OnClickBugAgain() {
    CloseWindow();
    m_OnClickBuyOnceMore();
}
void UIStudyBuyResultPopup::CloseWindow() {
    if (!IsActive(m_inside)) return ShowInside();  // the first click only skips the animation
    Destroy(GetObject());
}

// ---- Dismantling books

void UIStudyDecomposePopup::F_Create() { Make("Research/StudyApart"); }
void UIStudyDecomposePopup::Created() {
    OnReply(TreasureDecomposeSC::MESSAGE, &UIStudyDecomposePopup::Again);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &UIStudyDecomposePopup::F_Update);
    F_Update();
}
void UIStudyDecomposePopup::Again() {
    m_ready.clear();
    F_Update();
}

// Selected books stay selected as long as the player has them.
void UIStudyDecomposePopup::F_Update() {
    m_bag.clear();
    for (ItemMsg& stack : m_ready)
        stack.itemCount = std::min(int(stack.itemCount), XwItemDataMgr::GetBackpackItemAmount(stack.itemId));
    std::erase_if(m_ready, [](const ItemMsg& stack) { return stack.itemCount < 1; });
    for (const ItemPtr& stack : XwItemDataMgr::GetStudyMachine()) {
        const auto* ready = FindRow(m_ready, &ItemMsg::itemId, stack->itemId);
        const int left = stack->itemCount - (ready ? ready->itemCount : 0);
        if (left > 0) m_bag.push_back({.itemId = stack->itemId, .itemCount = left});
    }
    std::ranges::stable_sort(m_bag, {}, [this](const ItemMsg& stack) {
        const int quality = XwItemDataMgr::GetLocalItemInfo(stack.itemId)->m_qulity;
        return m_LowToHight ? quality : -quality;
    });
    Refresh();
}

void UIStudyDecomposePopup::Refresh() {
    const auto fill = [this](const Ref<KitGrid>& grid, const std::vector<ItemMsg>& items, int count) {
        grid->Fill<XwUIItemBaseSlot>("Backpack/HeapSlot", items, [&](XwUIItemBaseSlot& slot, const ItemMsg& item) {
            slot.Create(item);
            if (count)
                slot.m_OnClickCallback =
                    Callback<XwUIItemBaseSlot&>(this, [this, id = item.itemId, count] { Move(id, count); });
        });
    };
    std::vector<ItemMsg> gives;
    for (const ItemMsg& stack : m_ready)
        AddDrop(gives, XwItemDataMgr::GetLocalItemInfo(stack.itemId)->m_decomposeId, stack.itemCount);
    fill(m_BackpackGrid, m_bag, 1);
    fill(m_ReadyGrid, m_ready, -1);
    fill(m_WatchGrid, gives, 0);
    SetActive(m_nothing, m_bag.empty() && m_ready.empty());
}

// Moves books from the bag to the selected ones, or back if `count` is negative.
void UIStudyDecomposePopup::Move(int itemId, int count) {
    const auto add = [itemId](std::vector<ItemMsg>& items, int more) {
        auto stack = std::ranges::find(items, itemId, &ItemMsg::itemId);
        if (stack == items.end()) stack = items.insert(stack, {.itemId = itemId});
        if ((stack->itemCount += more) < 1) items.erase(stack);
    };
    add(m_bag, -count);
    add(m_ready, count);
    Refresh();
}

void UIStudyDecomposePopup::OnClickDecompose() {
    if (m_ready.empty()) return XwPopupWindow::ShowPopupWindow(Text("Study_Apart_None"));
    TreasureDecomposeCS request;
    request.itemList.assign(m_ready.begin(), m_ready.end());
    HttpMgr::HttpCmdWaitingRequest(request);
}
void UIStudyDecomposePopup::OnClickSortBtn() {
    m_LowToHight = !m_LowToHight;
    Again();
    m_BackpackGrid->GetObject().GetAbove<KitScroll>()->ResetPosition();
}
void UIStudyDecomposePopup::CloseWindow() { Destroy(GetObject()); }

// ---- Exchange

void UIStudyExchangePopup::F_Create(int wanted) {
    const auto self = Open<UIStudyExchangePopup>("Research/StudyExchange");
    const auto& rates = XwItemDataMgr::m_data->m_TreasureExchange;
    const auto row = std::ranges::find(rates, wanted, &XwLocalTreasureExchange::m_exchangeItemId) - rates.begin();
    if (!self || row == std::ssize(rates)) return;
    self->m_Grid->GetObject().GetOfChildren<XwUIBackpackSlot>()[size_t(row)]->Select();
    self->OnClickBtn(int(row));
}
void UIStudyExchangePopup::Created() {
    m_LeftItem->m_OnClickCallback = [](XwUIItemBaseSlot& price) {  // shows where to get more
        XwGainAndComposeWindow::Create(price.GetItemSerId(), GainAndComposeType::GainItem);
    };
    m_amount->onChange = [this](int count) { ShowAmount(count); };
    OnReply(TreasureExchangeCS::MESSAGE, &UIStudyExchangePopup::Again);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &UIStudyExchangePopup::Recount);
    m_Grid->Fill<XwUIBackpackSlot>("Backpack/UIBackpackSlot", XwItemDataMgr::m_data->m_TreasureExchange,
                                   [this](XwUIBackpackSlot& slot, const XwLocalTreasureExchange& row, int index) {
                                       slot.Create(row.m_exchangeItemId);
                                       slot.HideNameLabel(false);
                                       if (index == 0) slot.Select();
                                       slot.m_OnClickCallback =
                                           Callback<XwUIItemBaseSlot&>(this, [this, index] { OnClickBtn(index); });
                                   });
    if (!XwItemDataMgr::m_data->m_TreasureExchange.empty()) OnClickBtn(0);
}
void UIStudyExchangePopup::OnClickBtn(int row) {
    m_CurrentType = row;
    const auto& rate = XwItemDataMgr::m_data->m_TreasureExchange[size_t(row)];
    m_ExchangeTips->SetText(Text("Exchange_Tips", rate.m_costNum, XwItemDataMgr::GetItemName(rate.m_costItemId),
                                 XwItemDataMgr::GetItemName(rate.m_exchangeItemId)));
    m_LeftItem->Create(rate.m_costItemId);
    m_RightItem->Create(rate.m_exchangeItemId);
    Count(1);
}
void UIStudyExchangePopup::Count(int amount) {
    const auto& rate = XwItemDataMgr::m_data->m_TreasureExchange[size_t(m_CurrentType)];
    m_amount->SetLimit(XwItemDataMgr::GetBackpackItemAmount(rate.m_costItemId) / std::max(1, rate.m_costNum), amount);
}
void UIStudyExchangePopup::Recount() { Count(m_amount->GetAmount()); }
void UIStudyExchangePopup::Again() { Count(1); }
void UIStudyExchangePopup::ShowAmount(int count) {  // shows the amounts after the exchange
    const auto& rate = XwItemDataMgr::m_data->m_TreasureExchange[size_t(m_CurrentType)];
    const int owned = XwItemDataMgr::GetBackpackItemAmount(rate.m_costItemId), price = count * rate.m_costNum;
    const bool isEnough = owned >= price;
    m_left->SetText(std::to_string(isEnough ? owned - price : owned));
    m_right->SetText(
        std::to_string(XwItemDataMgr::GetBackpackItemAmount(rate.m_exchangeItemId) + (isEnough ? count : 0)));
    KitButton::SetUIButtonUsable(m_exchange, isEnough);
}
void UIStudyExchangePopup::OnClickExchange() {
    const auto& rate = XwItemDataMgr::m_data->m_TreasureExchange[size_t(m_CurrentType)];
    HttpMgr::HttpCmdWaitingRequest(TreasureExchangeCS{.itemId = rate.m_exchangeItemId, .count = m_amount->GetAmount()});
}
void UIStudyExchangePopup::CloseWindow() { Destroy(GetObject()); }
