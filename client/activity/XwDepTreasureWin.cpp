#include "XwDepTreasureWin.h"

#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwGlobalConst.h"
#include "XwLampRing.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwShowBoxReward.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwDepTreasureWin)
XW_COMPONENT(XwDepTreasureItem)

void XwDepTreasureItem::Init(const DepTreasureItem& item) {
    m_data = item;
    m_slot->Create({.itemId = item.itemId, .itemCount = std::max(1, int(item.itemNum))});
    m_slot->m_OnClickCallback = Callback<XwUIItemBaseSlot&>(this, [this](auto&) {
        HttpMgr::HttpCmdWaitingRequest(DepTreasureCloseOrOpenCS{.index = m_data.index, .isClose = !m_data.close});
    });
    SetClosed(item.close);
}
void XwDepTreasureItem::SetClosed(bool closed) {
    m_data.close = closed;
    SetActive(CloseFlag, closed);
}

void XwDepTreasureWin::CreatWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_DEP_TREASURE_WIN, Make("Windows/XwDepTreasureWin"));
}

void XwDepTreasureWin::Created() {
    OnReply(&XwDepTreasureWin::Init);
    OnReply(&XwDepTreasureWin::OnDrawn);
    OnReply(&XwDepTreasureWin::OnLog);
    OnReply(&XwDepTreasureWin::OnClosed);
    OnReply(&XwDepTreasureWin::OnRecharge);
    m_lamps->m_isClosed = [this](int place) { return depTreatureItems[size_t(place)]->IsClosed(); };
    HttpMgr::HttpCmdWaitingRequest(DepTreasureCS{});
}

void XwDepTreasureWin::Init(DepTreasureSC data) {
    m_data = std::move(data);
    m_time->SetLeft(m_data.leftTime);
    for (size_t i = 0; i < std::min(m_data.itemList.size(), depTreatureItems.size()); ++i)
        depTreatureItems[i]->Init(m_data.itemList[i]);
    m_lamps->Set(0);
    ShowNumbers();
    ShowRecords();
}

void XwDepTreasureWin::ShowNumbers() {
    const int step = m_data.price, done = m_data.curRecharge;
    LeftNum->SetText(Text("DEP_LEFT", m_data.leftNum));
    LochargeUpLimit->SetText(Text("DEP_USED", m_data.useNum, m_data.totalNum));
    SetActive(m_payments, step > 0);  // else the server sells no draws
    TotalRecharge->SetText(Text("DEP_RECHARGED", done));
    NextRechargeNum->SetText(Text("DEP_RECHARGE_MORE", step > 0 ? step - done % step : 0));
    ConsumeNum->SetText(std::to_string(m_data.consume));
}

// Shows the latest wins of all players, newest first.
void XwDepTreasureWin::ShowRecords() {
    constexpr size_t MAX_RECORDS = 6;
    std::vector<DepTreasureMsg> shown(m_data.msgList.rbegin(), m_data.msgList.rend());
    shown.resize(std::min(shown.size(), MAX_RECORDS));
    SetActive(m_nobody, shown.empty());
    RecordGrid->Fill<KitLabel>("Windows/XwDepTreasureRecord", shown, [](KitLabel& line, const DepTreasureMsg& won) {
        line.SetText(Text("DEP_RECHARGE_LOG", won.name, won.reward));
    });
}

// ---- Draws

void XwDepTreasureWin::Draw(int count) {
    const int price = m_data.consume * count;
    if (m_time->IsOver()) return XwPopupWindow::ShowPopupWindow(Text("DEP_OVER"));
    if (m_data.leftNum < count) return XwPopupWindow::ShowPopupWindow(Text("DEP_TOO_FEW_LEFT"));
    if (m_data.useNum + count > m_data.totalNum) return XwPopupWindow::ShowPopupWindow(Text("DEP_ALL_OPENED"));
    if (count > 1 && price > 0)
        return XwMoney::AskForDiamond(price, Text("DEP_LOTTERY_TEN_CONSUME_TIP", price),
                                      Callback<>(this, [this] { Send(10); }));
    if (XwMoney::OpenRechargeDiamond(price)) Send(count);
}
void XwDepTreasureWin::Send(int count) {
    enum Type { ONE = 1, TEN };
    HttpMgr::HttpCmdWaitingRequest(
        DepTreasureLotteryCS{.type = count == 1 ? ONE : TEN, .consumeCrystal = m_data.consume * count});
}

void XwDepTreasureWin::OnDrawn(const DepTreasureLotterySC& reply) {
    m_data.leftNum = reply.leftNum;
    m_data.useNum = reply.useNum;
    ShowNumbers();
    m_prizes = reply.RewardList;
    if (m_prizes.size() == 1) m_lamps->Run(m_prizes[0].index, Callback(this, &XwDepTreasureWin::ShowPrizes));
    else if (!m_prizes.empty()) ShowPrizes();
}
void XwDepTreasureWin::ShowPrizes() {
    std::vector<ItemMsg> items;
    for (const DepTreasureItem& prize : m_prizes)
        items.push_back({.itemId = prize.itemId, .itemCount = std::max(1, int(prize.itemNum))});
    XwShowBoxReward::CreatWindow(items);
}

// ---- Messages from the server

// The list is updated once the light has stopped; otherwise it would reveal the player's prize.
void XwDepTreasureWin::OnLog(const DepTreasureLotteryLogSC& log) {
    constexpr float RECORDS_DELAY = 4;  // seconds
    m_data.msgList = log.msgList;
    CancelInvoke(&XwDepTreasureWin::ShowRecords);
    Invoke(&XwDepTreasureWin::ShowRecords, RECORDS_DELAY);
}
void XwDepTreasureWin::OnClosed(const DepTreasureCloseOrOpenSC& reply) {
    if (reply.index >= 0 && reply.index < int(depTreatureItems.size()))
        depTreatureItems[size_t(reply.index)]->SetClosed(reply.isClose);
    m_data.consume = reply.consumeCrystal;
    ShowNumbers();
}
void XwDepTreasureWin::OnRecharge(const DepTreasureRechargeUpdateSC& update) {
    m_data.leftNum = update.leftNum;
    m_data.curRecharge = update.curRecharge;
    ShowNumbers();
}

void XwDepTreasureWin::RuleBtnClick() { RuleWindow::Create(Text("RULES"), m_data.ruleTxt); }
void XwDepTreasureWin::RechargeBtnClick() { XwUISystem::Instance->ShowUI(XwGlobalConst::UI_NAME_SHOP); }

UI_ROUTE(OPENUI_TREASURE) { XwDepTreasureWin::CreatWindow(); }
