#include "XwShopShelf.h"

#include "Engine.h"
#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPages.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwRiskerItemAttr.h"
#include "XwUIItemBaseSlot.h"
#include "arena_tables.h"
#include "personality_root.h"

XW_COMPONENT(XwShopShelf)
XW_COMPONENT(XwShopGoods)

static std::string GetRankName(int rank) {  // rank in the arena
    const auto& ranks = XwPersonalityDataMgr::m_data->m_localArenaLevelInfoList;
    return rank > 0 && rank <= int(ranks.size()) ? ranks[size_t(rank) - 1].m_arenaLevelName : "";
}

static std::string GetCondition(const ShopItem& goods) {
    if (goods.vipLevelRequire > XwPlayer::Instance->GetVipLv()) return Text("VIP_LV", goods.vipLevelRequire);
    if (goods.needArenaLevel > 0) return Text("SHOP_NEEDS_RANK", GetRankName(goods.needArenaLevel));
    return goods.gashaponScoreLimit > 0 ? Text("SHOP_LEFT", goods.gashaponScoreLimit) : "";
}

void XwShopGoods::Show(const ShopItem& goods, CurShopType type) {
    m_slot->Create({.itemId = goods.itemId, .itemCount = goods.num});
    if (type == CurShopType::E_SHOP_FRIEND) m_slot->SetAmountLabelText(Text("SHOP_STOCK", goods.num));
    if (goods.isUnlimitedPurchase) m_slot->HideAmountLabel(true);
    m_name->SetText(XwItemDataMgr::GetItemNameByQuality(goods.itemId));
    XwCommon::ShowItem(m_priceIcon, XwRiskerItemAttr::GetPriceItem(type, goods));
    m_price->SetText(std::to_string(goods.discountPrice));
    m_before->SetText(Text("SHOP_BEFORE", goods.price));
    SetActive(m_before, goods.price > goods.discountPrice);
    SetActive(m_soldOut, goods.num < 1);
    m_slot->GreyIconSet(goods.num < 1);
    SetActive(m_rank, goods.needArenaLevel > 0);
    if (m_rank) m_rank->SetSpriteName("DW_" + std::to_string(goods.needArenaLevel));
    m_needs->SetText(GetCondition(goods));
}

bool IsAsAgreed(const ShopItem& offer, const ShopItem& agreed) {
    return offer.id == agreed.id && offer.itemId == agreed.itemId && offer.pType == agreed.pType &&
           offer.num >= agreed.num && offer.discountPrice <= agreed.discountPrice;
}

void XwShopShelf::Show(const std::vector<ShopItem>& goods, CurShopType type, const Buy& buy) {
    const ShopItem last = m_goods.empty() ? ShopItem() : m_goods.at(size_t(m_chosen));
    // The player may currently be asked whether to buy something. A yes still counts if the price hasn't risen.
    const auto bought = std::ranges::find_if(
        goods, [&](const ShopItem& offer) { return m_bought >= 0 && IsAsAgreed(offer, m_goods.at(size_t(m_bought))); });
    m_bought = bought == goods.end() ? -1 : int(bought - goods.begin());
    m_goods = goods;
    m_type = type;
    m_buy = buy;
    m_cells.clear();
    m_pages->Fill<XwShopGoods>("Shop/Goods", m_goods, [&](XwShopGoods& cell, const ShopItem& item, int index) {
        cell.Show(item, type);
        cell.m_slot->m_OnClickCallback = Callback<XwUIItemBaseSlot&>(this, [this, index](auto&) { Choose(index); });
        m_cells.push_back(&cell);
    });
    SetActive(m_nothing, goods.empty());
    SetActive(m_detail, !goods.empty());
    if (goods.empty()) return;
    const int sought = std::exchange(m_soughtId, 0);
    const auto find = [&](const auto& is) { return std::ranges::find_if(m_goods, is); };
    // The same item may be offered twice, for different currencies.
    const auto isLast = [&](const ShopItem& one) { return one.itemId == last.itemId && one.pType == last.pType; };
    auto same =
        find([&](const ShopItem& one) { return sought ? one.itemId == sought : one.id == last.id && isLast(one); });
    const bool isOld = !sought && same != m_goods.end();  // the player may have turned to another page since
    if (!sought && !isOld) same = find(isLast);
    if (sought && same == m_goods.end())
        XwPopupWindow::ShowPopupWindow(Text("SHOP_NOT_OUT_NOW", XwItemDataMgr::GetItemName(sought)));
    const int chosen = same == m_goods.end() ? 0 : int(same - m_goods.begin());
    if (!isOld) m_pages->ShowFirst(chosen / m_pages->GetPlaces());
    Choose(chosen);
}
void XwShopShelf::Open(void (*shop)(), int64_t itemId) {
    shop();
    // Leaves out hidden shelves, since the shop may have opened above another one.
    for (const auto& shelf : Engine::FindAll<XwShopShelf>(false)) shelf->m_soughtId = int(itemId);
}
void XwShopShelf::Clear() {
    Show({}, m_type, {});
    SetActive(m_nothing, false);
}

void XwShopShelf::OnGoods(Object& touched) {
    for (size_t i = 0; i < m_cells.size(); ++i)
        if (m_cells[i] && touched.IsChildOf(m_cells[i]->GetObject())) return Choose(int(i));
}
void XwShopShelf::Choose(int index) {
    m_chosen = index;
    for (size_t i = 0; i < m_cells.size(); ++i) SetActive(m_cells[i]->m_chosen, int(i) == index);
    m_detail->Init(m_type, m_goods.at(size_t(index)), {this, &XwShopShelf::Ask});
}

void XwShopShelf::Ask() {
    const ShopItem& goods = m_goods.at(size_t(m_chosen));
    if (goods.num < 1) return XwPopupWindow::ShowPopupWindow(Text("BUY_OVER"));
    if (goods.vipLevelRequire > XwPlayer::Instance->GetVipLv())
        return XwCommon::Ask(Text("BUY_VIP_SHOP_ENOUGH", goods.vipLevelRequire), &XwMoney::GoToShopDiamond);
    m_bought = m_chosen;
    m_amount = m_detail->GetAmount();
    if (m_type == CurShopType::E_SHOP_FRIEND) return Send();
    const int pieces = XwRiskerItemAttr::IsSoldByPiece(m_type, goods) ? m_amount : int(goods.num);
    XwMoney::AskToBuy({.itemId = goods.itemId, .itemCount = pieces}, XwRiskerItemAttr::GetPriceItem(m_type, goods),
                      goods.discountPrice * m_amount, {this, &XwShopShelf::Send});
}
void XwShopShelf::Send() {
    if (m_bought < 0) return XwPopupWindow::ShowPopupWindow(Text("SHOP_CHANGED"));
    m_buy(m_goods.at(size_t(m_bought)), m_amount);
}

void XwShopShelf::Bought() {
    if (m_bought < 0) return;
    ShopItem& goods = m_goods.at(size_t(m_bought));
    if (!goods.isUnlimitedPurchase) goods.num = 0;
    m_cells.at(size_t(m_bought))->Show(goods, m_type);
    if (m_chosen == m_bought) Choose(m_chosen);
    Messenger::Broadcast(XwMacro::CST_UPDATE_HAVE_NUM);
}
