#include "Replies.h"

#include "Texts.h"
#include "XwEveryPackageWindow.h"
#include "XwFirstRechargeData.h"
#include "XwFlickerBtn.h"
#include "XwGetTiredData.h"
#include "XwLightTempleMgr.h"
#include "XwMysticalShopData.h"
#include "XwPlayer.h"
#include "XwQueryWindow.h"
#include "XwSdkMgr.h"
#include "XwShopMgr.h"
#include "XwUISystem.h"
#include "XwVipLocalDataMgr.h"
#include "action_points.h"
#include "item_shops.h"
#include "mall_catalogue.h"
#include "month_card.h"
#include "payment_orders.h"
#include "stamina.h"
#include "vip.h"

namespace {

void Tell(const std::string& text) { XwQueryWindow::ShowNews(text, "", {}); }

void OnMall(MallInfoSC reply) {
    auto& summons = XwUISystem::Mgr<XwLightTempleMgr>();
    summons.m_prices = std::move(reply.expendList);
    summons.m_ShowItemListModel = std::move(reply.showItemList);
    XwUISystem::Mgr<XwShopMgr>().SetMall(std::move(reply));
}

void OnVipRewards(const VipAwardSC& reply) {
    for (const VipReward& reward : reply.vipReward)
        if (XwVipLocalDataMgr::VipPrivilegeId(reward.vipId) >= 0)  // there is such a level
            XwUISystem::Mgr<XwShopMgr>().m_VipReward[reward.vipId] = reward;
}

}  // namespace

// clang-format off
REPLIES(shop) {
    OnReplyFirst([](const GetActionPowerSC& reply) { XwPlayer::Instance->SetAp(reply.power); });
    // Bought for real money
    OnReplyFirst([](const OrderFinishSC& order) {
        XwSdkMgr::SubmitEvent("PurchaseNofity", Format("{0}|{1}|{2}|{3}|{4}", order.goodsId, order.price, order.amount,
                                                       order.pType, order.ext));
        for (MallPageModel& goods : XwUISystem::Mgr<XwShopMgr>().m_goods)
            if (goods.mallGoodsId == order.goodsId) goods.isdouble = false;
    });
    OnReplyFirst([](const PrepaidSC& recharge) {
        XwPlayer::Instance->SetVipInfo(recharge);
        if (recharge.crystal < 1) return;
        Tell(Text("DEW_ARRIVED", recharge.crystal));
        XwSdkMgr::OnPurchaseSuccSubmit(recharge.crystal);
    });
    OnReplyFirst([](const BugMonthCardSC& card) {
        const int type = card.monthCardType;
        XwUISystem::Mgr<XwShopMgr>().SetMonthCard(type, card.monthCardDay);
        if (type >= 0 && type <= 2) Tell(Text("CHARGING_MONTH_CARD_TIP_" + std::to_string(type + 1)));
    }, QUIET);

    // The mall and VIP
    OnReply(&OnMall);
    OnReply(&OnVipRewards);

    // Offers
    OnReplyFirst([](const RecoverFatigueSC& reply) {
        XwGetTiredData::SetTiredRemainTime(reply.remainingRecoverTime);
    });
    OnReplyFirst([](const GetBlackMarketStateSC& shop) {
        if (shop.remaining > 0) XwMysticalShopData::GetMysticalRemainTime(shop.remaining);
    });
    OnReplyFirst([](const FristPayEventSC& event) {
        XwFirstRechargeData::Instance->SetFirstPay(event);
    });
    OnReply([](const DdGiftPackSC& packs) {
        using Window = XwEveryPackageWindow;
        if (std::exchange(Window::m_everyGiftData, false) && !Window::IsOpen()) Window::CreateWindow(packs);
    }, QUIET);
    OnReplyFirst([](const AccPaGetEventSC& event) {
        XwFlickerData::Instance->Set(event);
    });
}
// clang-format on
