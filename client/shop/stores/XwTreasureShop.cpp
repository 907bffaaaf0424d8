#include "XwTreasureShop.h"

#include "PriceType.h"
#include "WindowKit.h"
#include "XwAmountWindow.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwUIItemBaseSlot.h"
#include "named_currencies.h"
#include "treasure_hunt.h"

XW_COMPONENT(XwTreasureShop)
XW_COMPONENT(XwTreasureShopItem)

using Shop = XwTreasureShop;

static int GetCurrency(const ShopItem& goods) { return goods.pType == PriceType::GOLD ? Named::GOLD : Named::DEW; }

void Shop::CreatWindow(const rec::List<ShopItem>& items) {
    const Ref<Object> made = Make("Windows/XwTreasureShop");
    if (!made) return;
    made->Get<Shop>()->m_items = items;
    made->Get<Shop>()->Show();
}
void Shop::Created() { OnReply(TreasureShopCS::MESSAGE, &Shop::OnBought); }
void Shop::CloseWindow() { Destroy(GetObject()); }
void Shop::Show() {
    m_grid->Fill<XwTreasureShopItem>("Windows/XwTreasureShopItem", m_items,
                                     [](XwTreasureShopItem& row, const ShopItem& goods) { row.Show(goods); });
}

void Shop::Ask(int itemId) {
    const auto goods = std::ranges::find(m_items, itemId, &ShopItem::itemId);
    if (goods == m_items.end() || goods->num < 1) return XwPopupWindow::ShowPopupWindow(Text("TREASURE_SOLD_OUT"));
    if (!XwMoney::OpenRecharge(GetCurrency(*goods), goods->discountPrice)) return;
    m_itemId = itemId;
    XwAmountWindow::Create({.title = Text("TREASURE_BUY"),
                            .itemId = itemId,
                            .most = goods->num,
                            .price = goods->discountPrice,
                            .priceItem = GetCurrency(*goods)},
                           {this, &Shop::Buy});
}
void Shop::Buy(int amount) {
    m_amount = amount;
    HttpMgr::HttpCmdWaitingRequest(TreasureShopCS{.itemId = m_itemId, .itemNum = amount});
}
void Shop::OnBought() {
    if (ShopItem* goods = FindRow(m_items, &ShopItem::itemId, m_itemId)) goods->num -= m_amount;
    Show();
}

void XwTreasureShopItem::Show(const ShopItem& goods) {
    m_itemId = goods.itemId;
    m_slot->Create(goods.itemId);
    m_slot->SetAmountLabelText(std::to_string(goods.num));
    const bool isSoldOut = goods.num < 1;
    m_slot->GreyIconSet(isSoldOut);
    SetActive(m_buy, !isSoldOut);
    SetActive(m_soldOut, isSoldOut);
    m_name->SetText(XwItemDataMgr::GetItemNameByQuality(goods.itemId));
    m_price->SetText(std::to_string(goods.discountPrice));
    XwCommon::ShowItem(m_currency, GetCurrency(goods));
}
void XwTreasureShopItem::OnClick() { GetObject().GetAbove<Shop>()->Ask(m_itemId); }
