#include "XwExChange.h"

#include "SharedTables.h"
#include "WindowKit.h"
#include "XwAmountPicker.h"
#include "XwGlobalConst.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwUIBackpackSlot.h"
#include "XwUIDataMgr.h"
#include "exchange_tables.h"
#include "exchanges.h"
#include "item_tables.h"
#include "property_root.h"

XW_COMPONENT(XwExChange)

using Self = XwExChange;

namespace {

constexpr int EXCHANGE_TYPE = 1;                                    // the only type of exchange
constexpr int ALL_QUALITIES = 1, MIN_QUALITY = 2, MAX_QUALITY = 5;  // choices of the quality filter

std::string GetFilterName(int quality) { return Text("ExChange_Quality_" + std::to_string(quality)); }
int GetFilter(const Ref<KitDropDown>& choice) {
    for (int quality = MIN_QUALITY; quality <= MAX_QUALITY; ++quality)
        if (choice->GetText() == GetFilterName(quality)) return quality;
    return ALL_QUALITIES;
}
bool Passes(const XwLocalItemInfo& item, int quality) {
    return item.m_exchangeType == EXCHANGE_TYPE && (quality == ALL_QUALITIES || item.m_qulity == quality);
}
void Mark(XwUIItemBaseSlot& slot, bool isChosen) {
    const Ref<Object> mark = slot.GetObject().GetParent()->Find("Select");
    mark->SetActive(isChosen);
    mark->SetLocalPosition({-26, -26});  // next to the amount
}

}  // namespace

void Self::CreatWindow(int wanted) {
    const Ref<Object> made = Make("Windows/XwExChange");
    if (!made) return;
    const auto self = made->Get<Self>();
    self->m_rightSelectId = wanted;
    self->ShowLeft();
    self->ShowRight();
}

void Self::Created() {
    OnReply(CoinExchangeInfoCS::MESSAGE, &Self::OnExchangeResp);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE,
                           Callback<>(this, [this] { ShowLeft(m_amount->GetAmount()); }));
    std::vector<std::string> names;
    for (int quality = ALL_QUALITIES; quality <= MAX_QUALITY; ++quality) names.push_back(GetFilterName(quality));
    for (const auto& choice : {m_leftQuality, m_rightQuality}) {
        choice->SetItems(names);
        choice->SetText(names[0]);
    }
    m_leftQuality->onChange = [this](const std::string&) { ShowLeft(); };
    m_rightQuality->onChange = [this](const std::string&) { ShowRight(); };
    m_amount->onChange = [this](int times) { ShowAmount(times); };
}

void Self::ShowLeft(int amount) {
    std::vector<ItemPtr> owned = XwItemDataMgr::GetPbItemList();
    std::erase_if(owned, [filter = GetFilter(m_leftQuality)](const ItemPtr& stack) {
        const auto item = XwItemDataMgr::GetLocalItemInfo(stack->itemId);
        return !item || !Passes(*item, filter);
    });
    std::ranges::stable_sort(
        owned, {}, [](const ItemPtr& stack) { return XwItemDataMgr::GetLocalItemInfo(stack->itemId)->m_qulity; });
    if (!std::ranges::count(owned, m_leftSelectId, [](const ItemPtr& stack) { return stack->itemId; })) {
        const auto other =
            std::ranges::find_if(owned, [this](const ItemPtr& stack) { return stack->itemId != m_rightSelectId; });
        m_leftSelectId = other == owned.end() ? 0 : (*other)->itemId;
    }
    m_left->Fill<XwUIItemBaseSlot>("Research/WornPiece", owned, [this](XwUIItemBaseSlot& slot, const ItemPtr& stack) {
        slot.Create(stack);
        slot.HideNameLabel(false);
        Mark(slot, stack->itemId == m_leftSelectId);
        slot.m_OnClickCallback = Callback<XwUIItemBaseSlot&>(this, [this, id = stack->itemId] {
            m_leftSelectId = id;
            ShowLeft();
        });
    });
    SetActive(m_tipNoItem, owned.empty());
    DetectData(amount);
}

void Self::ShowRight() {
    std::vector<const XwLocalItemInfo*> all;
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList())
        if (Passes(item, GetFilter(m_rightQuality))) all.push_back(&item);
    if (!std::ranges::count(all, m_rightSelectId, &XwLocalItemInfo::m_id)) {  // select another item than on the left
        const auto other = std::ranges::find_if(all, [this](const auto* item) { return item->m_id != m_leftSelectId; });
        m_rightSelectId = other == all.end() ? 0 : (*other)->m_id;
    }
    m_right->Fill<XwUIItemBaseSlot>(
        "Research/WornPiece", all, [this](XwUIItemBaseSlot& slot, const XwLocalItemInfo* item) {
            slot.Create(item->m_id);
            slot.HideNameLabel(false);
            Mark(slot, item->m_id == m_rightSelectId);
            slot.m_OnClickCallback = Callback<XwUIItemBaseSlot&>(this, [this, id = item->m_id] {
                m_rightSelectId = id;
                ShowRight();
            });
        });
    DetectData();
}

void Self::DetectData(int amount) {
    const auto from = m_leftSelectId ? XwItemDataMgr::GetLocalItemInfo(m_leftSelectId) : nullptr,
               to = m_rightSelectId ? XwItemDataMgr::GetLocalItemInfo(m_rightSelectId) : nullptr;
    m_coinData = !from || !to
                     ? nullptr
                     : FindRow(SharedTables::Property->m_CoinExchangeDataList, [=](const XwCoinExchangeData& row) {
                           return row.m_exchangeType == EXCHANGE_TYPE && row.m_itemQuality == from->m_qulity &&
                                  row.m_exchangeQuality == to->m_qulity && row.m_exchangeNum > 0 &&
                                  row.m_getCoinNum > 0;
                       });
    if (from) m_from->Create(m_leftSelectId);
    else m_from->Clear();
    if (to) m_to->Create(m_rightSelectId);
    else m_to->Clear();
    m_amount->SetLimit(
        m_coinData ? XwItemDataMgr::GetBackpackItemAmount(m_leftSelectId) / m_coinData->m_exchangeNum : 1, amount);
}

void Self::ShowAmount(int times) {
    const int cost = m_coinData ? m_coinData->m_costId_1 : 0;
    SetActive(m_shopObj, cost > 0);
    XwCommon::ShowItem(m_coin, cost);
    XwCommon::ShowPrice(m_LessNum, m_coinData ? times * m_coinData->m_exchangeNum : 0,
                        XwItemDataMgr::GetBackpackItemAmount(m_leftSelectId));
    XwCommon::ShowPrice(m_goldNum, m_coinData ? int64_t(times) * m_coinData->m_costNum_1 : 0,
                        XwItemDataMgr::GetBackpackItemAmount(cost));
    m_GetNum->SetText(std::to_string(m_coinData ? times * m_coinData->m_getCoinNum : 0));
}

void Self::OnClickExchangeButton() {
    if (!m_coinData)
        return XwPopupWindow::ShowPopupWindow(Text(m_leftSelectId ? "ExChange_Impossible" : "ExChange_None"));
    const std::string from = XwItemDataMgr::GetItemName(m_leftSelectId),
                      to = XwItemDataMgr::GetItemName(m_rightSelectId);
    if (m_leftSelectId == m_rightSelectId) return XwPopupWindow::ShowPopupWindow(Text("ExChange_Same", from));
    const int times = m_amount->GetAmount(), given = times * m_coinData->m_exchangeNum,
              price = times * m_coinData->m_costNum_1, got = times * m_coinData->m_getCoinNum;
    if (!XwMoney::OpenRecharge(m_leftSelectId, given)) return;
    const bool isGold = m_coinData->m_costId_1 == XwGlobalConst::UI_ITEM_ID_GOLD;
    XwMoney::AskFor(m_coinData->m_costId_1, price,
                    Text(isGold ? "ExChange_Ask_Gold" : "ExChange_Ask_Dew", given, from, price, got, to),
                    Callback(this, [this, got] {
                        HttpMgr::HttpCmdWaitingRequest(CoinExchangeInfoCS{.exchangeType = EXCHANGE_TYPE,
                                                                          .itemId = m_leftSelectId,
                                                                          .targetItemId = m_rightSelectId,
                                                                          .exchangeNum = got});
                    }));
}
void Self::OnExchangeResp() { ShowLeft(); }
void Self::CloseWindow() { Destroy(GetObject()); }

UI_ROUTE(OPENUI_EXCHANGE, itemId) { XwExChange::CreatWindow(int(itemId)); }
