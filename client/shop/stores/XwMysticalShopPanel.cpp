#include "XwMysticalShopPanel.h"

#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwMysticalShopData.h"
#include "XwSceneDataMgr.h"
#include "XwShopShelf.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwMysticalShopPanel)

using Self = XwMysticalShopPanel;

void Self::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_MYSTICALSHOP, Make("Shop/MysticalShopPanel"));
}

void Self::Created() {
    isChampionBlack = XwSceneDataMgr::IsCurAreaType(SceneType::SceneType_Champion);
    // NPCs with a stall open the same window. Then there is no time limit.
    const bool isTravelling = !isChampionBlack && XwMysticalShopData::GetLeft() > 0;
    GetObject().Find("Title")->GetBelow<KitLabel>()->SetText(Text(isChampionBlack ? "CHAMPION_MYSTICAL_TITLE"
                                                                  : isTravelling  ? "MYSTICAL_SHOP"
                                                                                  : "STALL"));
    m_tip->SetText(Text(isChampionBlack ? "CHAMPION_MYSTICAL_TIP" : isTravelling ? "MYSTICAL_TIP" : "STALL_TIP"));
    SetActive(m_time, isTravelling);
    if (isTravelling) {
        m_time->SetLeft(XwMysticalShopData::GetLeft());
        m_time->onOver = {this, &Self::OnGone};
    }
    // The server sends the new goods of both shops, whichever is open.
    if (isChampionBlack) OnReply(&Self::OnChampion);
    else OnReply(&Self::OnBlack);
    OnReply(BlackShopBuyItemCS::MESSAGE, &Self::OnBought);
    OnReply(ChampionShopBuyItemCS::MESSAGE, &Self::OnBought);
    HttpMgr::HttpCmdWaitingRequest(isChampionBlack ? AnyRequest(ChampionShopCS{}) : BlackShopCS{});
}
void Self::OnGone() {
    Close();
    XwPopupWindow::ShowPopupWindow(Text("ACTIVITY_CLOSED"));
}
void Self::OnBlack(const BlackShopSC& reply) {
    m_shelf->Show(reply.itmes, CurShopType::E_SHOP_MYSTICAL, {this, &Self::Buy});
}
void Self::OnChampion(const ChampionShopSC& reply) {
    m_shelf->Show(reply.itmes, CurShopType::E_SHOP_BLACKMAN, {this, &Self::Buy});
}

void Self::Buy(const ShopItem& goods, int) {
    if (isChampionBlack) HttpMgr::HttpCmdWaitingRequest(ChampionShopBuyItemCS{.id = goods.id});
    else HttpMgr::HttpCmdWaitingRequest(BlackShopBuyItemCS{.id = goods.id});
}
void Self::OnBought() { m_shelf->Bought(); }

UI_ROUTE(OPENUI_BLOCK_SHOP, itemId) { XwShopShelf::Open(&XwMysticalShopPanel::Create, itemId); }
