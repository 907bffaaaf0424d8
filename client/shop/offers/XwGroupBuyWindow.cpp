#include "XwGroupBuyWindow.h"

#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwGift.h"
#include "XwSdkMgr.h"
#include "XwStageBar.h"
#include "XwStringUtils.h"
#include "XwUIDataMgr.h"
#include "payment_orders.h"

XW_COMPONENT(XwGroupBuyWindow)

namespace {
enum Bag { NOT_BOUGHT, BOUGHT, TAKEN };
}

void XwGroupBuyWindow::Create() { Make("Windows/GroupBuyWindow"); }

void XwGroupBuyWindow::Created() {
    OnReply(&XwGroupBuyWindow::OnOffer);
    OnReply(GetGroupGiftCS::MESSAGE, &XwGroupBuyWindow::Ask);
    OnReply(GetStageGiftSC::MESSAGE, &XwGroupBuyWindow::Ask);
    OnReply(OrderFinishSC::MESSAGE, &XwGroupBuyWindow::Ask);  // perhaps for the bag
    OnNextDay(&XwGroupBuyWindow::Ask);                        // a new week may have begun
    m_stages->onChoose = [this](int stage) { ShowStage(stage); };
    Ask();
}
void XwGroupBuyWindow::Ask() { HttpMgr::HttpCmdWaitingRequest(ServerGiftInfoSC{}); }

void XwGroupBuyWindow::OnOffer(const ServerGiftInfoSC& offer) {
    m_data = offer;
    m_time->SetLeft(double(offer.surplusTime));
    m_people->SetText(Text("GROUP_BUY_PEOPLE", offer.num));
    ShowBag();
    std::vector<XwStageBar::Stage> stages;
    for (const GiftState& stage : offer.giftState)
        stages.push_back({stage.require, enBtnState(std::clamp(int(stage.state), 0, 2))});
    m_stages->Show(offer.num, offer.allNum, stages);
}

void XwGroupBuyWindow::ShowBag() {
    Gift bag{.title = m_data.goodsName, .items = m_data.reward};
    if (m_data.state == NOT_BOUGHT) {
        bag.isLink = true;
        bag.button = Text("PRICE_IN_YUAN", XwStringUtils::GetRealCurrencyVal(m_data.goodsPrice));
        bag.onClick = Callback<>(this, &XwGroupBuyWindow::Buy);
    } else {
        bag.state = m_data.state == BOUGHT ? enBtnState::CanGet : enBtnState::HaveGet;
        bag.onClick = Callback<>(this, [] { HttpMgr::HttpCmdWaitingRequest(GetGroupGiftCS{}); });
    }
    m_bag->Show(bag);
}
void XwGroupBuyWindow::Buy() {
    if (m_time->IsOver()) XwPopupWindow::ShowPopupWindow(Text("GROUP_BUY_OVER"));
    else XwSdkMgr::GetOrderId(m_data.goodsId, m_data.goodsPrice, m_data.goodsName, false);
}

void XwGroupBuyWindow::ShowStage(int stage) {
    const GiftState& gift = m_data.giftState[size_t(stage)];
    const enBtnState state = enBtnState(std::clamp(int(gift.state), 0, 2));
    m_reward->Show({.title = Text("GROUP_BUY_STAGE", gift.require),
                    .items = gift.reward,
                    .state = state,
                    .isLink = state == enBtnState::DontGet,
                    .onClick = Callback<>(this, [this, state, index = int(gift.index)] {
                        if (state == enBtnState::CanGet) HttpMgr::HttpCmdWaitingRequest(GetStageGiftSC{.index = index});
                        else
                            XwPopupWindow::ShowPopupWindow(
                                Text(m_data.state == NOT_BOUGHT ? "GROUP_BUY_BUY_FIRST" : "GROUP_BUY_TOO_FEW"));
                    })});
}

void XwGroupBuyWindow::OnRule() { RuleWindow::Create(Text("RULES"), m_data.activityInfo); }
void XwGroupBuyWindow::CloseWindow() { Destroy(GetObject()); }

UI_ROUTE(OPENUI_GROUP_BUY) { XwGroupBuyWindow::Create(); }
