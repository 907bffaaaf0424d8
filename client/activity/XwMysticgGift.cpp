#include "XwMysticgGift.h"

#include "WindowKit.h"
#include "XwCheckActivityPanelMgr.h"
#include "XwCountdown.h"
#include "XwSdkMgr.h"
#include "XwStringUtils.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "payment_orders.h"

XW_COMPONENT(XwMysticgGift)
XW_COMPONENT(XwMysticgGiftSan)

void XwMysticgGiftSan::Show(const SecretGiftAwardItem& gift, int place, int bought) {
    constexpr int FINE_BOX_PRICE = 328;  // in cents; a finer box is shown from this price
    m_gift = gift;
    const bool isLocked = place > bought + 1, isNext = place == bought + 1;
    SetActive(NoShow, isLocked);
    SetActive(Open, !isLocked);
    SetActive(BuyBtn, isNext);
    SetActive(hasBuyBtn, !isLocked && !isNext);
    GiftIcon->SetSpriteName(isLocked ? "GiftBox3" : gift.goodsPrice < FINE_BOX_PRICE ? "GiftBox1" : "GiftBox2");
    Name->SetText(gift.goodsName);
    Num->SetText(Text("PRICE_IN_YUAN", XwStringUtils::GetRealCurrencyVal(gift.goodsPrice)));
    XwCommon::ShowRewards(ItemPos, gift.dropItem, 0.7f);
}
void XwMysticgGiftSan::OnBuyBtn() { XwSdkMgr::GetOrderId(m_gift.goodsId, m_gift.goodsPrice, m_gift.goodsName, false); }

void XwMysticgGift::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_MYSTICG_GIFT, Make("Windows/XwMysticgGift"));
}
void XwMysticgGift::Created() {
    OnReply(&XwMysticgGift::OnMysticgGiftResp);
    OnReply(OrderFinishSC::MESSAGE, &XwMysticgGift::Ask);  // perhaps for a pack
    Ask();
}
void XwMysticgGift::Ask() { HttpMgr::HttpCmdWaitingRequest(SecretGiftCS{}); }

void XwMysticgGift::OnMysticgGiftResp(const SecretGiftSC& reply) {
    if (!reply.secretGiftInfo) return;
    const auto& gifts = reply.secretGiftInfo->awards;
    m_time->SetLeft(double(reply.surplusTime) / 1000);
    m_des->SetText(reply.secretGiftInfo->activityDesc);
    int bought = 0;  // place of the last pack bought
    for (size_t i = 0; i < gifts.size(); ++i)
        if (gifts[i].isHave == 1) bought = int(i) + 1;
    const Object* next = nullptr;
    m_gifts->Fill<XwMysticgGiftSan>("Windows/XwMysticgGiftSan", gifts, [&](auto& box, const auto& gift, int i) {
        box.Show(gift, i + 1, bought);
        if (i == bought) next = &box.GetObject();
    });
    if (next) m_gifts->GetObject().GetAbove<KitScroll>()->Reveal(*next);
}
void XwMysticgGift::OnCloseUIBtn() {
    Close();
    XwCheckActivityPanelMgr::OpenNextActivityPanel();
}

UI_ROUTE(OPENUI_MYSTERY) { XwMysticgGift::Create(); }
