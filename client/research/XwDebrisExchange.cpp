#include "XwDebrisExchange.h"

#include "WindowKit.h"
#include "XwGlobalConst.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPersonalityDataMgr.h"
#include "XwUIBackpackSlot.h"
#include "XwUtils.h"
#include "constant_tables.h"
#include "exchanges.h"
#include "item_tables.h"

XW_COMPONENT(XwDebrisExchange)

using Self = XwDebrisExchange;

enum { PIECES = 7, PRICE };  // for GetLocalTypeValueInfo()

void Self::F_Create(SpeciesId petId) {
    const Ref<Object> made = Make("Research/PieceExchange");
    if (!made) return;
    const auto self = made->Get<Self>();
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList())
        if (!self->m_debrisItemId && std::ranges::count(item.m_compoundItemList, petId))
            self->m_debrisItemId = item.m_id;
    self->m_to->Create(self->m_debrisItemId);
    self->m_rightName->SetText(XwItemDataMgr::GetItemName(self->m_debrisItemId));
    self->SetEqSmeltData();
}

void Self::Created() {
    OnReply(ItemRequestExchangeCS::MESSAGE, [] { XwPopupWindow::ShowPopupWindow(Text("EXCHANGE_DONE")); });
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Self::SetEqSmeltData);
    if (const auto pieces = XwPersonalityDataMgr::GetLocalTypeValueInfo(PIECES))
        m_needItemNum = std::max(1, XwUtils::ParseInt(pieces->m_nums));
    if (const auto price = XwPersonalityDataMgr::GetLocalTypeValueInfo(PRICE)) {
        m_buyItem = XwUtils::ParseInt(price->m_ids);
        m_buyNum = XwUtils::ParseInt(price->m_nums);
    }
    for (const auto& coin : m_coins) XwCommon::ShowItem(coin, m_buyItem);
}

// Lists the player's fragments of the same type as the wanted one, sorted by ascending quality.
void Self::SetEqSmeltData() {
    const auto wanted = XwItemDataMgr::GetLocalItemInfo(m_debrisItemId);
    std::vector<ItemPtr> pieces = XwItemDataMgr::GetItemByType(XwItem::ItemType::E_CHARACTER_PIECE);
    std::erase_if(pieces, [&](const ItemPtr& item) {
        return !wanted || XwItemDataMgr::GetLocalItemInfo(item->itemId)->m_petFragmentType != wanted->m_petFragmentType;
    });
    std::ranges::stable_sort(
        pieces, {}, [](const ItemPtr& item) { return XwItemDataMgr::GetLocalItemInfo(item->itemId)->m_qulity; });
    if (!XwItemDataMgr::IsBackpackItemExist(m_selectItemId)) m_selectItemId = 0;
    m_grid->Fill<XwUIBackpackSlot>("Backpack/UIBackpackSlot", pieces,
                                   [this](XwUIBackpackSlot& slot, const ItemPtr& item) {
                                       slot.Create(item);
                                       slot.HideNameLabel(false);
                                       slot.m_OnClickCallback = {this, &Self::OnClickSmeltRightBtn};
                                       if (item->itemId == m_selectItemId) slot.Select();
                                   });
    SetActive(m_noEquipmenSmentTip, pieces.empty());
    ShowSelected();
}

void Self::OnClickSmeltRightBtn(XwUIItemBaseSlot& slot) {
    if (slot.GetItemSerId() == m_debrisItemId) {
        XwPopupWindow::ShowPopupWindow(Text("Pieces_Same"));
        return SetEqSmeltData();  // moves the frame back to the selected one
    }
    m_selectItemId = slot.GetItemSerId();
    ShowSelected();
}

int Self::GetTimes() const { return XwItemDataMgr::GetBackpackItemAmount(m_selectItemId) / m_needItemNum; }

void Self::ShowSelected() {
    const int owned = XwItemDataMgr::GetBackpackItemAmount(m_selectItemId),
              purse = XwItemDataMgr::GetBackpackItemAmount(m_buyItem);
    if (m_selectItemId) m_from->Create(m_selectItemId);
    else m_from->Clear();
    m_leftName->SetText(m_selectItemId ? XwItemDataMgr::GetItemName(m_selectItemId) : Text("Pieces_Choose"));
    m_itemNum->SetText(
        !m_selectItemId ? "" : Format(owned < m_needItemNum ? "[c04838]{0}[-]/{1}" : "{0}/{1}", owned, m_needItemNum));
    XwCommon::ShowPrice(m_oneNeed, m_selectItemId ? m_buyNum : 0, purse);
    XwCommon::ShowPrice(m_allNeed, m_selectItemId ? int64_t(std::max(1, GetTimes())) * m_buyNum : 0, purse);
}

bool Self::MayExchange(int times) const {
    if (!m_selectItemId) XwPopupWindow::ShowPopupWindow(Text("Pieces_Choose_First"));
    return m_selectItemId && XwMoney::OpenRecharge(m_selectItemId, m_needItemNum) &&
           XwMoney::OpenRecharge(m_buyItem, times * m_buyNum);
}
void Self::Send(bool isAll) const {
    HttpMgr::HttpCmdWaitingRequest(
        ItemRequestExchangeCS{.sItemId = m_selectItemId, .tItemId = m_debrisItemId, .isAll = isAll});
}
void Self::OnClickSmeltButton() {
    if (MayExchange(1)) Send(false);
}
void Self::OnClickSmeltUpButton() {
    if (MayExchange(GetTimes())) XwCommon::Ask(Text("Pieces_All_Ask"), Callback(this, [this] { Send(true); }));
}

void Self::CloseWindow() { Destroy(GetObject()); }
