#include "XwTreasure.h"

#include "HaveNumItem.h"
#include "Limits.h"
#include "SharedTables.h"
#include "TreasureHunt.h"
#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwMoney.h"
#include "XwPages.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwShowBoxReward.h"
#include "XwTreasureItemShow.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwVipLocalDataMgr.h"
#include "XwWastageWindow.h"
#include "drop_tables.h"
#include "item_tables.h"
#include "items.h"
#include "send_task_root.h"
#include "treasure_hunt.h"
#include "treasure_hunt_tables.h"
#include "vip_tables.h"

XW_COMPONENT(XwTreasure)

static constexpr int FINDS_DROP_LIST = 650443;

static TreasureInfo& Hunt() { return TreasureHunt::Instance->m_treasureInfoData; }
static RowPtr<XwTreasureLevelData> GetLevel(int bean) {
    return FindRow(SharedTables::SendTask->m_TreasureLevelList, &XwTreasureLevelData::m_itemId, bean);
}

static int CountLeft() {  // hunts left today
    const auto may = XwVipLocalDataMgr::GetVipPrivilegeInfo(XwPlayer::Instance->GetVipLv());
    return std::max(0, (may ? may->m_treasureTime : 0) - Hunt().todayNum);
}

void XwTreasure::CreatWindow() { Make("Windows/XwTreasure"); }
void XwTreasure::CloseWindow() { Destroy(GetObject()); }

void XwTreasure::Created() {
    OnReply(GetTreasureInfoSC::MESSAGE, &XwTreasure::Show);
    OnReply(&XwTreasure::OnPlace);
    OnReply(&XwTreasure::OnGivenUp);
    OnReply(TreasureQuickCS::MESSAGE, &XwTreasure::GoQuickly);
    OnReply(&XwTreasure::OnBoxOpened);
    OnReply(TreasureUpgradeCS::MESSAGE, &XwTreasure::Show);
    Ask();
    if (const auto finds = XwItemDataMgr::GetDropInfo(FINDS_DROP_LIST))
        m_finds->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", finds->m_dropInfoList,
                                        [](XwUIItemBaseSlot& slot, const auto& find) { slot.Create(find.m_itemId); });
    Show();
}
void XwTreasure::Ask() { HttpMgr::HttpCmdWaitingRequest(GetTreasureInfoCS{}); }

void XwTreasure::Show() {
    const int point = TreasureHunt::GetCurrTreasurePointId();
    SetActive(m_choice, !point);
    SetActive(m_hunt, point != 0);
    const auto area = point ? XwSceneDataMgr::GetAreaInfo(XwSceneDataMgr::GetMapIdByTreasurePoint(point)) : nullptr;
    if (area) m_where->SetText(Text("TREASURE_WHERE", area->m_areaName));

    m_left->InitByTile(Text("TREASURE_LEFT"), CountLeft());
    for (size_t i = 0; i < m_marks.size(); ++i) SetActive(m_marks[i], int(i) < Hunt().processNum);
    SetActive(m_boxDot, IsBoxFull());

    std::vector<int> beans;
    for (const XwTreasureLevelData& level : SharedTables::SendTask->m_TreasureLevelList)
        beans.push_back(level.m_itemId);
    if (!m_bean && !beans.empty()) m_bean = beans[0];
    m_beans->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", beans, [this](auto& slot, int bean) {
        slot.GetObject().SetId(bean);
        slot.Create(bean);
        slot.SetAmountLabelText(std::to_string(XwItemDataMgr::GetBackpackItemAmount(bean)));
        slot.GreyIconSet(bean != m_bean);
        slot.m_OnClickCallback = {this, &XwTreasure::OnBean};
    });
    m_chosen->InitData(m_bean);
    const auto level = GetLevel(m_bean);
    const bool isPlain = level && level->m_upgradeItemId;
    SetActive(m_isBest, !isPlain);
    SetActive(m_upgrade, isPlain);
    for (const auto& button : m_upgradeBtns) SetActive(button, isPlain);
    if (!isPlain) return;
    m_needed->InitBtyIcon(m_bean, level->m_exchangeValue);
    m_price->InitBtyIcon(level->m_exchangeCostItem, level->m_exchangeCostNum);
}

bool XwTreasure::IsBoxFull() { return Hunt().processNum >= Limits::FINDS_PER_BOX; }
bool XwTreasure::MustOpenBoxFirst() {
    if (IsBoxFull()) XwPopupWindow::ShowPopupWindow(Text("TREASURE_BOX_FIRST"));
    return IsBoxFull();
}

void XwTreasure::OnBean(XwUIItemBaseSlot& slot) {
    m_bean = slot.GetItemSerId();
    Show();
}
void XwTreasure::OnBegin() {
    if (MustOpenBoxFirst()) return;
    if (CountLeft() && !XwItemDataMgr::IsBackpackItemExist(m_bean)) {  // if no hunts are left, the server says so
        XwMoney::ShowMissing(m_bean, Text("TREASURE_NO_BEAN"));
        return CloseWindow();  // the ways to get beans lead back here, too
    }
    HttpMgr::HttpCmdWaitingRequest(UseTreasureInfoCS{.itemId = m_bean});
}
void XwTreasure::OnPlace(const UseTreasureInfoSC& place) {
    Hunt().useTreasureInfoSC = place;
    ++Hunt().todayNum;
    Messenger::Broadcast(XwMacro::CST_MAP_UPDATA_TREASURE_COLLIDER);
    Show();
}
void XwTreasure::OnGivenUp(const TreasureGiveUpSC& state) {
    Hunt() = state.info ? *state.info : TreasureInfo();
    Messenger::Broadcast(XwMacro::CST_MAP_UPDATA_TREASURE_COLLIDER);
    Show();
}

// ---- The way there: on foot to the field, or for dew immediately to the exact place

void XwTreasure::GoOut(bool isQuick) {
    if (const auto& player = XwMainPlayerController::m_self; player && player->SeekTreasureArea(isQuick)) CloseWindow();
}
void XwTreasure::OnGo() { GoOut(false); }
void XwTreasure::OnQuick() {
    if (MustOpenBoxFirst()) return;
    const auto& hunt = Hunt().useTreasureInfoSC;
    if (!hunt || hunt->isOneKey) return GoQuickly();
    XwMoney::AskForDiamond(hunt->oneKeyCost, Text("TREASURE_QUICK_ASK", hunt->oneKeyCost),
                           {this, &XwTreasure::PayForQuick});
}
void XwTreasure::PayForQuick() { HttpMgr::HttpCmdWaitingRequest(TreasureQuickCS{}); }
void XwTreasure::GoQuickly() {
    if (Hunt().useTreasureInfoSC) Hunt().useTreasureInfoSC->isOneKey = true;
    GoOut(true);
}

void XwTreasure::OnGiveUp() {
    if (!MustOpenBoxFirst()) XwCommon::Ask(Text("TREASURE_GIVE_UP"), {this, &XwTreasure::GiveUp});
}
void XwTreasure::GiveUp() { HttpMgr::HttpCmdWaitingRequest(TreasureGiveUpCS{}); }

// ---- The box after five finds

void XwTreasure::OnBox() {
    if (!IsBoxFull()) {
        XwShowBoxReward::ShowOffered(Hunt().itemMsg, Text("TREASURE_BOX", Limits::FINDS_PER_BOX));
        return;
    }
    OpenBox();
}
void XwTreasure::OpenBox() { HttpMgr::HttpCmdWaitingRequest(TreasureRewardBoxCS{}); }
void XwTreasure::OnBoxOpened(const TreasureRewardBoxSC& box) {
    if (!box.itemMsg.empty()) XwShowBoxReward::CreatWindow(box.itemMsg);
    Ask();
}

// ---- Upgrading beans

void XwTreasure::OnUpgrade() { Upgrade(false); }
// The window shows the price of a single upgrade, so this first shows the total price.
void XwTreasure::OnUpgradeAll() {
    const XwTreasureLevelData& level = *GetLevel(m_bean);
    const int better = level.m_upgradeItemId, most = XwItemDataMgr::GetLocalItemInfo(better)->m_maxAmount;
    int count = most ? std::min(Limits::MAX_TRADE_AMOUNT, most - XwItemDataMgr::GetBackpackItemAmount(better))
                     : Limits::MAX_TRADE_AMOUNT;
    rec::List<ItemMsg> costs = {{.itemId = m_bean, .itemCount = level.m_exchangeValue},
                                {.itemId = level.m_exchangeCostItem, .itemCount = level.m_exchangeCostNum}};
    for (const ItemMsg& cost : costs)
        if (cost.itemCount) count = std::min(count, XwItemDataMgr::GetBackpackItemAmount(cost.itemId) / cost.itemCount);
    if (count < 2) return Upgrade(true);  // the price is as shown, or the server says what is missing
    for (ItemMsg& cost : costs) cost.itemCount *= count;
    XwWastageWindow::Create(Text("TREASURE_UPGRADE_ALL"),
                            Text("TREASURE_UPGRADE_ASK", count, XwItemDataMgr::GetItemName(better)), costs,
                            {this, [this] { Upgrade(true); }});
}
void XwTreasure::Upgrade(bool all) {
    HttpMgr::HttpCmdWaitingRequest(TreasureUpgradeCS{.itemId = m_bean, .isOneKey = all});
}

UI_ROUTE(OPENUI_MBKT) { XwTreasure::CreatWindow(); }
