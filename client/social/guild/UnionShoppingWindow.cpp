#include "UnionShoppingWindow.h"

#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwMoney.h"
#include "XwShopShelf.h"
#include "XwVipLocalDataMgr.h"

XW_COMPONENT(UnionShoppingWindow)

namespace {

constexpr auto KIND = XwVipLocalDataMgr::E_EXP_UNION_SHOP;

}  // namespace

void UnionShoppingWindow::Created() {
    OnReply(&UnionShoppingWindow::ReceiveItem);
    OnReply(RefreshAllianceShopCS::MESSAGE, &UnionShoppingWindow::Request);
    OnReply(AllianceShopBuyItemCS::MESSAGE, &UnionShoppingWindow::OnBought);
    OnNextDay(&UnionShoppingWindow::Request);  // refreshes are available again
    m_time->onOver = {this, &UnionShoppingWindow::Request};
}
void UnionShoppingWindow::Enabled() {
    Messenger::Broadcast(XwMacro::CAST_SHOW_GULID_GX_SHOP, true);
    Request();
}
void UnionShoppingWindow::Disabled() { Messenger::Broadcast(XwMacro::CAST_SHOW_GULID_GX_SHOP, false); }

void UnionShoppingWindow::Request() { HttpMgr::HttpCmdWaitingRequest(AllianceShopCS{}); }
void UnionShoppingWindow::ReceiveItem(const AllianceShopSC& list) {
    m_refreshed = list.refreshTimes;
    m_refreshTimesLabel->SetText(Text("REFRESH_NUM", XwVipLocalDataMgr::GetLimit(KIND) - m_refreshed));
    m_shelf->Show(list.itmes, CurShopType::E_SHOP_UNION, {this, &UnionShoppingWindow::ConfirmBuyListen});
    m_time->SetLeft(list.remainingRefreshTime);
}

void UnionShoppingWindow::ConfirmBuyListen(const ShopItem& goods, int) {
    HttpMgr::HttpCmdWaitingRequest(AllianceShopBuyItemCS{.itemId = goods.itemId});
}
void UnionShoppingWindow::OnBought() { m_shelf->Bought(); }

void UnionShoppingWindow::RefreshListen() {
    const int price = XwVipLocalDataMgr::VipExpendPrice(m_refreshed + 1, KIND);
    if (m_refreshed < XwVipLocalDataMgr::GetLimit(KIND))
        return XwMoney::AskForDiamond(price, Text("REFRESH_EXPEND_CRYSTAL", price), Callback<>(this, [] {
                                          HttpMgr::HttpCmdWaitingRequest(RefreshAllianceShopCS{});
                                      }));
    XwMoney::ShowLimitReached("PLEASE_PAY_VIP");
}
