#include "UIOneCatchInfoPanel.h"

#include "Log.h"
#include "PriceType.h"
#include "WindowKit.h"
#include "XwAmountWindow.h"
#include "XwCharacterDataMgr.h"
#include "XwInsPetItem.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwUIItemBaseSlot.h"

XW_COMPONENT(UIOneCatchInfoPanel)
XW_COMPONENT(UIBallControl)

void UIOneCatchInfoPanel::Created() {
    OnReply(&UIOneCatchInfoPanel::OnShop);
    OnReply(BuyItemCS::MESSAGE, &UIOneCatchInfoPanel::RequestShop);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &UIOneCatchInfoPanel::F_UpdateItemNum);
    RequestShop();
}
void UIOneCatchInfoPanel::RequestShop() { HttpMgr::HttpCmdWaitingRequest(AdventurerShopCS{}); }
void UIOneCatchInfoPanel::OnShop(const AdventurerShopSC& shop) {
    m_goods = shop.itmes;
    F_UpdateItemNum();
}

int UIOneCatchInfoPanel::GetBallIdByCardRare(int rare) {
    constexpr int CATCH_ALL = 2;
    const auto row = FindRow(XwCharacterDataMgr::m_data->m_InscenseAutoPriceList,
                             &XwLocalInscenseAutoPrice::m_incenseAutoType, CATCH_ALL);
    if (row && rare >= 0 && size_t(rare) < row->m_RareBallId.size()) return row->m_RareBallId[size_t(rare)];
    Log::Error("There is no bell for creatures of rarity " + std::to_string(rare));
    return -1;
}

void UIOneCatchInfoPanel::F_SetMode(const rec::List<Enemy>& enemyList, int costTotal) {
    m_enemies = enemyList;
    m_CostTotal->SetText(std::to_string(costTotal));
    F_UpdateItemNum();
}

void UIOneCatchInfoPanel::F_UpdateItemNum() {
    static constexpr int RARITIES[] = {2, 3, 4};  // creatures of other rarities need the bell of the nearest one
    m_Grid->Fill<UIBallControl>("Windows/UIBallControl", RARITIES, [this](UIBallControl& row, int rare) {
        const int ball = GetBallIdByCardRare(rare);
        const auto needed = std::ranges::count_if(m_enemies, [&](const Enemy& enemy) {
            const auto species = XwCharacterDataMgr::GetLocalCharacter(enemy.petId);
            return XwInsPetItem::IsComing(enemy) && species &&
                   std::clamp(int(species->m_rare), RARITIES[0], RARITIES[2]) == rare;
        });
        row.F_SetMode(ball, int(needed), FindRow(m_goods, &ShopItem::itemId, ball));
    });
}

void UIBallControl::F_SetMode(int ballId, int needed, const ShopItem* onSale) {
    m_BallIcon->Create(ballId);
    m_name->SetText(XwItemDataMgr::GetItemNameByQuality(ballId));
    m_HaveLabel->SetText(Text("INCENSE_BELLS_NEEDED", needed, XwItemDataMgr::GetBackpackItemAmount(ballId)));
    const bool canBuy = onSale && onSale->pType == PriceType::GOLD && onSale->num > 0;
    SetActive(m_BuyBtn, canBuy);
    if (canBuy) m_ShopItem = *onSale;
}

void UIBallControl::OnClickBuyBtn() {
    constexpr int MAX_AMOUNT = 99;
    if (!XwMoney::OpenRechargeGold(m_ShopItem.discountPrice)) return;
    XwAmountWindow::Create(
        {.title = Text("BUY_ITEM"),
         .itemId = m_ShopItem.itemId,
         .most = std::min(MAX_AMOUNT, int(m_ShopItem.num)),
         .price = m_ShopItem.discountPrice},
        [goods = m_ShopItem](int amount) { HttpMgr::HttpCmdWaitingRequest(BuyItemCS{.id = goods.id, .num = amount}); });
}
