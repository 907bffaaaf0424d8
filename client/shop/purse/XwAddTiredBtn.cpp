#include "XwAddTiredBtn.h"

#include "HttpMgr.h"
#include "KitBox.h"
#include "OnReply.h"
#include "XwAppManager.h"
#include "XwBuyGoldWindow.h"
#include "XwMoney.h"
#include "XwUIDataMgr.h"
#include "stamina.h"

XW_COMPONENT(XwAddTiredBtn)

void XwAddTiredBtn::Created() {
    KitBox::On(GetObject()).onClick = [](Object&) { AddTiredClick(); };
    OnReply(&XwAddTiredBtn::OnOffer);
    if (XwAppManager::IsApCheck()) GetObject().SetActive(false);
}

void XwAddTiredBtn::AddTiredClick() { HttpMgr::HttpCmdWaitingRequest(GetBuyFatigueInfoCS{}); }

void XwAddTiredBtn::OnOffer(const GetBuyFatigueInfoSC& offer) {
    if (offer.remainingBuyTimes > 0)
        return XwBuyGoldWindow::ShowQueryWindow(offer.needCrystal, offer.addFatigue, offer.remainingBuyTimes,
                                                Callback(this, &XwAddTiredBtn::BuyTiredReq), {}, true);
    XwMoney::ShowLimitReached("TIRED_BUY_RECHARGE_TIP");
}

void XwAddTiredBtn::BuyTiredReq() { HttpMgr::HttpCmdWaitingRequest(BugFatigueCS{}); }

UI_ROUTE(OPENUI_GET_STAMINA) { XwAddTiredBtn::AddTiredClick(); }
