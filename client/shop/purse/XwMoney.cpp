#include "XwMoney.h"

#include "Named.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwBuyGoldWindow.h"
#include "XwCommon.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwShop.h"

namespace {

bool IsRechargeHidden() { return XwAppManager::IsApCheck() && !XwPlatformDataMgr::IsShowRechargeBtn(); }

}  // namespace

bool XwMoney::OpenRechargeGold(int needGold) {
    if (XwPlayer::Instance->m_gold >= needGold) return true;
    XwBuyGoldWindow::Create();
    return false;
}

bool XwMoney::OpenRechargeGoldNew(int needGold) {
    if (XwPlayer::Instance->m_gold >= needGold) return true;
    XwPopupWindow::ShowPopupWindow(Text("GOLD_RAN_OUT"));
    return false;
}

bool XwMoney::OpenRechargeDiamond(int needDiamond) {
    if (XwPlayer::Instance->m_crystal >= needDiamond) return true;
    if (IsRechargeHidden()) XwPopupWindow::ShowPopupWindow(Text("MAT_NOT_ENOUGH"));
    else XwCommon::Ask(Text("DEW_GET_MORE_ASK", needDiamond), &XwMoney::GoToShopDiamond);
    return false;
}

bool XwMoney::OpenRecharge(int itemId, int need) {
    if (itemId == Named::GOLD) return OpenRechargeGold(need);
    if (itemId == Named::DEW) return OpenRechargeDiamond(need);
    if (XwItemDataMgr::GetBackpackItemAmount(itemId) >= need) return true;
    XwGainAndComposeWindow::TellLack(itemId, Text("ExChange_Too_Little", XwItemDataMgr::GetItemName(itemId)));
    return false;
}

void XwMoney::AskFor(int itemId, int need, const std::string& question, Callback<> yes) {
    if (OpenRecharge(itemId, need)) XwCommon::Ask(question, std::move(yes));
}
void XwMoney::AskForDiamond(int needDiamond, const std::string& question, Callback<> yes) {
    AskFor(Named::DEW, needDiamond, question, std::move(yes));
}

void XwMoney::GoToShopDiamond() {
    if (IsRechargeHidden()) XwPopupWindow::ShowPopupWindow(Text("FUNC_NOT_OPEN"));
    else XwShop::Open(XwShop::DIAMONDS);
}

void XwMoney::GoToShopGold() { XwShop::Open(XwShop::GOLD); }
