#include "XwPointShop.h"

#include "WindowKit.h"
#include "XwAmountWindow.h"
#include "XwComePetShow.h"
#include "XwCountdown.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPages.h"
#include "XwShopShelf.h"
#include "XwStoreRoomWindow.h"
#include "XwUIItemBaseSlot.h"
#include "item_tables.h"
#include "point_shops.h"

XW_COMPONENT(XwPointShop)
XW_COMPONENT(XwPointCreature)

static int GetPoints() { return XwItemDataMgr::GetBackpackItemAmount(XwItem::ID::E_INTEGRAL); }

// ---- Items

void XwPointShop::Created() {
    OnReply(PointShopCS::MESSAGE, &XwPointShop::OnThings);
    OnReply(PointShopBuyCS::MESSAGE, &XwPointShop::OnBought);
    OnReply(RarePointShopCS::MESSAGE, &XwPointShop::OnRare);
    OnReply(RarePointShopBuyCS::MESSAGE, &XwPointShop::OnBought);
    m_time->onOver = {this, &XwPointShop::AskLists};
    AskLists();
}
void XwPointShop::AskLists() {
    HttpMgr::HttpCmdWaitingRequest(PointShopCS{});
    HttpMgr::HttpCmdWaitingRequest(RarePointShopCS{});
}

static void Show(XwShopGoods& cell, const ShopItem& goods) {
    cell.Show(goods, CurShopType::E_SHOP_MYSTICAL);
    cell.m_slot->m_OnClickCallback =
        Callback<XwUIItemBaseSlot&>(&cell, [&cell](auto&) { KitBox::On(cell.GetObject()).Click(); });
}
void XwPointShop::OnThings(const VipShopSC& reply) {
    m_things = reply.itmes;
    m_pages->Fill<XwShopGoods>("Shop/Goods", m_things, &Show);
}
void XwPointShop::OnRare(const VipShopSC& reply) {
    m_rare = reply.itmes;
    m_rareGrid->Fill<XwShopGoods>("Shop/GoodsRow", m_rare, &Show);
    m_time->SetLeft(std::max(1, int(reply.remainingTime)));
}

void XwPointShop::OnGoods(Object& touched) {
    const int itemId = touched.Get<XwShopGoods>()->m_slot->GetItemSerId();
    const bool isRare = touched.IsChildOf(m_rareGrid->GetObject());
    const auto& shelf = isRare ? m_rare : m_things;
    const auto goods = std::ranges::find(shelf, itemId, &ShopItem::itemId);
    if (goods == shelf.end()) return;
    if (goods->num < 1) return XwPopupWindow::ShowPopupWindow(Text("POINTS_SOLD_OUT"));
    if (GetPoints() < goods->discountPrice) return XwMoney::ShowMissing(XwItem::ID::E_INTEGRAL, Text("POINTS_TOO_FEW"));
    XwAmountWindow::Create({.title = Text("BUY"),
                            .itemId = itemId,
                            .most = std::min(int(goods->num), GetPoints() / std::max(1, int(goods->discountPrice))),
                            .price = goods->discountPrice,
                            .priceItem = XwItem::ID::E_INTEGRAL},
                           Callback<int>(this, [this, wanted = *goods, isRare](int amount) {
                               const auto isWanted = [&](const ShopItem& one) { return IsAsAgreed(one, wanted); };
                               if (std::ranges::none_of(isRare ? m_rare : m_things, isWanted))
                                   return XwPopupWindow::ShowPopupWindow(Text("SHOP_CHANGED"));
                               if (isRare)
                                   HttpMgr::HttpCmdWaitingRequest(RarePointShopBuyCS{.id = wanted.id, .num = amount});
                               else HttpMgr::HttpCmdWaitingRequest(PointShopBuyCS{.id = wanted.id, .num = amount});
                           }));
}
void XwPointShop::OnBought() {
    Messenger::Broadcast(XwMacro::CST_UPDATE_HAVE_NUM);
    HttpMgr::HttpCmdWaitingRequest(RarePointShopCS{});
}

// ---- The creature

void XwPointCreature::Created() {
    OnReply(PointCreatureCS::MESSAGE, &XwPointCreature::OnOffer);
    OnReply(PointCreatureBuyCS::MESSAGE, &XwPointCreature::OnCame);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwPointCreature::ShowPrice);
    HttpMgr::HttpCmdWaitingRequest(PointCreatureCS{});
}
void XwPointCreature::OnOffer(const VipShopSC& reply) {
    if (reply.itmes.empty()) return;
    m_offer = reply.itmes[0];
    const auto item = XwItemDataMgr::GetLocalItemInfo(m_offer.itemId);
    if (item) m_pet->InitPetData(item->m_characterId);
    m_text->SetText(item ? item->m_desc : "");
    ShowPrice();
}
void XwPointCreature::ShowPrice() { XwCommon::ShowPrice(m_price, m_offer.discountPrice, GetPoints()); }
void XwPointCreature::OnClickGetBtn() {
    if (GetPoints() < m_offer.discountPrice)
        return XwMoney::ShowMissing(XwItem::ID::E_INTEGRAL, Text("POINTS_TOO_FEW"));
    if (const std::string full = XwStoreRoomWindow::GetFullWarning(); !full.empty())
        return XwPopupWindow::ShowPopupWindow(full);
    XwCommon::Ask(Text("POINTS_BUY_ASK", m_offer.discountPrice),
                  Callback<>(this, [this] { HttpMgr::HttpCmdWaitingRequest(PointCreatureBuyCS{.id = m_offer.id}); }));
}
void XwPointCreature::OnCame() { XwPopupWindow::ShowPopupWindow(Text("POINTS_CALLED")); }
