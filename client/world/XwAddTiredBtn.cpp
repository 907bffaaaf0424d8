#include "XwAddTiredBtn.h"

#include "HttpMgr.h"
#include "KitBox.h"
#include "OnReply.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwBuyGoldWindow.h"
#include "XwCommon.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwUISystem.h"
#include "XwVipLocalDataMgr.h"
#include "player_account.h"

XW_COMPONENT(XwAddTiredBtn)

void XwAddTiredBtn::Created() {
    KitBox::On(GetObject()).onClick = [](Object&) { AddTiredClick(); };
    OnReply(ProtocolId::E_GET_TIRED_INFO_9103, &XwAddTiredBtn::OnOffer);
    if (XwAppManager::IsApCheck()) GetObject().SetActive(false);
}

void XwAddTiredBtn::AddTiredClick() { HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_GET_TIRED_INFO_9103, 0); }

void XwAddTiredBtn::OnOffer(const GetBuyFatigueInfoSC& offer) {
    if (offer.remainingBuyTimes > 0)
        return XwBuyGoldWindow::ShowQueryWindow(offer.needCrystal, offer.addFatigue, offer.remainingBuyTimes,
                                                Callback(this, &XwAddTiredBtn::BuyTiredReq), {}, true);
    const int topLevel = XwVipLocalDataMgr::GetMaxVipLv() - 1;
    if (XwPlayer::Instance->GetVipLv() >= topLevel) return XwPopupWindow::ShowPopupWindow(Text("AP_BUY_NO_BUY_TIME"));
    XwCommon::Ask(Text("TIRED_BUY_RECHARGE_TIP"), Callback(&*XwUISystem::Instance, &XwUISystem::GoToShopDiamond));
}

void XwAddTiredBtn::BuyTiredReq() { HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_BUY_TIRED_INFO_9104, 0); }
