#include "XwRiskerItemAttr.h"

#include <map>

#include "PriceType.h"
#include "WindowKit.h"
#include "XwAmountPicker.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "item_tables.h"
#include "named_currencies.h"

XW_COMPONENT(XwRiskerItemAttr)

namespace {

constexpr int MAX_AMOUNT = 99;

struct Shop {
    const char* name;  // key of the title; "" keeps the current one
    int currency = Named::DEW;
    std::map<int, int> others = {};  // other currencies, by PriceType; all other numbers stand for the shop's own
};
using enum PriceType;
const Shop SHOPS[] = {
    {"RISKER_SHOP", Named::DEW, {{GOLD, Named::GOLD}, {FAVOUR, Named::FAVOUR}}},
    {"VIP_SHOP", Named::DEW, {{GOLD, Named::GOLD}}},
    {"HONOR_SHOP", XwItem::ID::E_PVP_BOOK},
    {"WILD_SHOP", XwItem::ID::E_STAR_CLASTIC},
    {"REAL_PVP_SHOP", XwItem::ID::E_REAL_PVP_REWARD},
    {"TILE_SHOP", Named::DEW, {{ROOF_TILE, Named::ROOF_TILE}}},
    {"", Named::DEW, {{GOLD, Named::GOLD}, {SUMMON_POINTS, Named::SUMMON_POINTS}}},
    {"", Named::DEW, {{GOLD, Named::GOLD}}},
    {"SAFARI_SHOP", Named::DEW, {{GOLD, Named::GOLD}, {ZONE_BEAN, Named::ZONE_BEAN}}},
    {"", XwItem::ID::E_GULID_GX, {{MARKET_TICKET, Named::MARKET_TICKET}}},
};
static_assert(std::size(SHOPS) == size_t(CurShopType::MAX));

}  // namespace

int XwRiskerItemAttr::GetAmount() const { return m_amount->GetAmount(); }

int XwRiskerItemAttr::GetPriceItem(CurShopType type, const ShopItem& goods) {
    const Shop& shop = SHOPS[int(type)];
    const auto other = shop.others.find(goods.pType);
    return other == shop.others.end() ? shop.currency : other->second;
}

bool XwRiskerItemAttr::IsSoldByPiece(CurShopType type, const ShopItem& goods) {
    return type == CurShopType::E_SHOP_FRIEND || (type == CurShopType::E_SHOP_GULIDGX && goods.isUnlimitedPurchase);
}

void XwRiskerItemAttr::Created() {
    m_amount->onChange = [this](int) { ShowPrice(); };
    Messenger::AddListener(XwMacro::CST_UPDATE_HAVE_NUM, this, &XwRiskerItemAttr::ShowOwned);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwRiskerItemAttr::ShowOwned);
    Messenger::AddListener(XwMacro::CST_UPDATE_CURRENCY, this, &XwRiskerItemAttr::ShowOwned);
}

void XwRiskerItemAttr::Init(CurShopType type, const ShopItem& goods, const Callback<>& buy) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(goods.itemId);
    const Shop& shop = SHOPS[int(type)];
    m_type = type;
    m_shopData = goods;
    CurFun = buy;
    SetActive(m_chosen, true);
    Icon->Create(goods.itemId);
    Name->SetText(XwItemDataMgr::GetItemNameByQuality(goods.itemId));
    CurDesc->SetText(item ? item->m_desc : "");
    if (*shop.name) ShopName->SetText(Text(shop.name));
    XwCommon::ShowItem(PriceIconSpr, GetPriceItem(type, goods));
    const bool isSoldOut = goods.num < 1;
    const int stock = !goods.isUnlimitedPurchase     ? goods.num
                      : goods.gashaponScoreLimit > 0 ? goods.gashaponScoreLimit
                                                     : MAX_AMOUNT;
    SetActive(m_amount, !isSoldOut && IsSoldByPiece(type, goods) && stock > 1);
    SetActive(BuyBtn, !isSoldOut);
    SetActive(BuyOverBtn, isSoldOut);
    m_amount->SetLimit(std::clamp(stock, 1, MAX_AMOUNT));
    ShowOwned();
}

void XwRiskerItemAttr::Set(const std::string& spriteName) { PriceIconSpr->SetSpriteName(spriteName); }

void XwRiskerItemAttr::ShowOwned() {
    if (Icon->IsEmpty()) return;
    Num->SetText(Text("AMOUNT_EX", XwItemDataMgr::GetBackpackItemAmount(m_shopData.itemId)));
    ShowPrice();
}
void XwRiskerItemAttr::ShowPrice() {
    XwCommon::ShowPrice(TotalPrice, int64_t(m_shopData.discountPrice) * m_amount->GetAmount(),
                        XwItemDataMgr::GetBackpackItemAmount(GetPriceItem(m_type, m_shopData)));
}
void XwRiskerItemAttr::OnBuy() { CurFun(); }
