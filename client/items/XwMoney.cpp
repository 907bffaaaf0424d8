#include "XwMoney.h"

#include "Messenger.h"
#include "NetView.h"
#include "OpenUIStyle.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwCommon.h"
#include "XwGainAndComposeWindow.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwUIDataMgr.h"
#include "XwVipLocalDataMgr.h"
#include "item_tables.h"
#include "items.h"

using ID = XwItem::ID;

namespace {

bool IsRechargeHidden() { return XwAppManager::IsApCheck() && !XwPlatformDataMgr::IsShowRechargeBtn(); }

void AskForMore(const std::string& question) {  // for dew
    if (IsRechargeHidden()) XwPopupWindow::ShowPopupWindow(Text("MAT_NOT_ENOUGH"));
    else XwCommon::Ask(question, &XwMoney::GoToShopDiamond);
}

}  // namespace

bool XwMoney::OpenRecharge(int itemId, int need) {
    if (XwItemDataMgr::GetBackpackItemAmount(itemId) >= need) return true;
    if (itemId == ID::E_CRYSTAL) AskForMore(Text("DEW_GET_MORE_ASK", need));
    else ShowMissing(itemId, Text("LACKS", XwItemDataMgr::GetItemName(itemId), need));
    return false;
}
bool XwMoney::OpenRechargeGold(int needGold) { return OpenRecharge(ID::E_GOLD, needGold); }
bool XwMoney::OpenRechargeDiamond(int needDiamond) { return OpenRecharge(ID::E_CRYSTAL, needDiamond); }

void XwMoney::ShowMissing(int itemId, const std::string& words) {
    if (XwBattleDataMgr::IsInBattleScene()) return XwPopupWindow::ShowPopupWindow(words);  // stay in the fight
    if (itemId == ID::E_CRYSTAL) return AskForMore(words + Text("DEW_FETCH_ASK"));
    XwPopupWindow::ShowPopupWindow(words);
    switch (itemId) {
        case ID::E_GOLD: return XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_GETGOLD);
        case ID::E_AP: return Messenger::Broadcast(XwMacro::CST_SHOW_BUY_AP_WINDOW);
        case ID::E_TIRED: return XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_GET_STAMINA);
        case ID::E_CHARACTER_CAPACITY: return XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_GET_ROOM);
        default: XwGainAndComposeWindow::Create(itemId, GainAndComposeType::GainItem);
    }
}
[[maybe_unused]] static const auto s_lack = NetView::current.showLack = &XwMoney::ShowMissing;

void XwMoney::ShowLimitReached(const char* question, const std::string& before) {
    const int vip = XwPlayer::Instance->GetVipLv();
    if (vip >= XwVipLocalDataMgr::GetMaxVipLv() - 1)
        return XwPopupWindow::ShowPopupWindow(before + Text("AP_BUY_NO_BUY_TIME"));
    XwCommon::Ask(before + Text(question, vip + 1), &XwMoney::GoToShopDiamond);
}

void XwMoney::AskFor(int itemId, int need, const std::string& question, Callback<> yes) {
    if (!OpenRecharge(itemId, need)) return;
    if (itemId == ID::E_CRYSTAL && need > 0) XwCommon::AskWithTouch(question, std::move(yes));
    else XwCommon::Ask(question, std::move(yes));
}
void XwMoney::AskForDiamond(int needDiamond, const std::string& question, Callback<> yes) {
    AskFor(ID::E_CRYSTAL, needDiamond, question, std::move(yes));
}
void XwMoney::AskToBuy(const ItemMsg& goods, int itemId, int price, Callback<> yes) {
    const auto info = XwItemDataMgr::GetLocalItemInfo(goods.itemId);
    const int most = info ? int(info->m_maxAmount) : 0;  // 0: no limit
    if (most > 0 && most - XwItemDataMgr::GetBackpackItemAmount(goods.itemId) < goods.itemCount)
        return XwPopupWindow::ShowPopupWindow(Text("AMOUNT_NO_ROOM"));
    const std::string question =
        Text("ASK_YES_NO_BUY", price, XwItemDataMgr::GetItemName(itemId), XwItemDataMgr::GetItemName(goods.itemId));
    AskFor(itemId, price, question, std::move(yes));
}

void XwMoney::GoToShopDiamond() {
    if (IsRechargeHidden()) XwPopupWindow::ShowPopupWindow(Text("FUNC_NOT_OPEN"));
    else XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_MALL_DEW);
}

void XwMoney::GoToShopGold() { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_MALL_GOLD); }
