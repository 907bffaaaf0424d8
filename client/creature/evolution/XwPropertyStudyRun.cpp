#include "XwPropertyStudyRun.h"

#include "RuleWindow.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwServerTime.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwVipLocalDataMgr.h"
#include "ability_tables.h"
#include "property_root.h"
#include "vip_tables.h"
#include "xwGetItemWindRun.h"

XW_COMPONENT(XwPropertyStudySan)
XW_COMPONENT(XwPropertyStudyRun)

using Self = XwPropertyStudyRun;

namespace {

constexpr int HOUR = 3600;

const XwPropertyInfo& Tables() { return *SharedTables::Property; }
RowPtr<XwRoughResearchData> GetRough(int stoneId) {
    return FindRow(Tables().m_RoughResearchList, &XwRoughResearchData::m_roughId, stoneId);
}
int GetPrice(int XwRoughResearchSysData::*price, int defaultPrice) {
    const auto& rows = Tables().m_RoughResearchSysList;
    return rows.empty() ? defaultPrice : rows.back().*price;
}
int GetColumnOf(Object& button) { return button.GetAbove<XwPropertyStudySan>()->GetColumnId(); }

}  // namespace

// ---- A place

int XwPropertyStudySan::GetSecondsLeft() const {
    const auto rough = GetRough(m_column.roughId);
    if (!rough) return 0;
    return int(
        std::max<int64_t>(0, rough->m_researchTime * HOUR - XwServerTime::GetSecondsSince(m_column.trainingTime)));
}

void XwPropertyStudySan::Show(const RoughTrainingColumn& column, int placedStone) {
    m_column = column;
    m_placed = placedStone;
    const int stone = column.roughId ? column.roughId : placedStone;
    const bool isOpen = column.level > 0;
    SetActive(m_stone, stone != 0);
    if (stone) m_stone->Create(stone);
    m_name->SetText(!isOpen ? Text("STUDY_LOCKED") : stone ? XwItemDataMgr::GetItemName(stone) : Text("STUDY_FREE"));
    SetActive(LockBtn, !isOpen);
    SetActive(StartBtn, isOpen && !column.roughId && placedStone);
    SetActive(CloseBtn, isOpen && !column.roughId && placedStone);
    ShowTime();
}

void XwPropertyStudySan::ShowTime() {
    const int left = GetSecondsLeft();
    SetActive(OverBtn, m_column.roughId && left > 0);
    SetActive(OpenBtn, m_column.roughId && left == 0);
    const auto placed = GetRough(m_placed);
    m_time->SetText(m_column.roughId ? XwCountdown::ToClock(left)
                    : placed         ? Text("STUDY_HOURS", placed->m_researchTime)
                                     : "");
}

// ---- The workbench

void Self::Created() {
    OnReply(&Self::OnColumns);
    OnReply(UnlockRoughTrainingColumnSC::MESSAGE, &Self::Ask);
    OnReply(StartRoughTrainingSC::MESSAGE, &Self::Ask);
    OnReply(TrainingByTakeAShortcutSC::MESSAGE, &Self::OnOver);
    OnReply(&Self::OnStone);
    OnNextDay(&Self::Ask);                                                 // the daily limit starts again
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &Self::Ask);  // and VIPs have a higher one
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Self::SetLocalUIData);
    Messenger::AddListener(XwMacro::CloseBack_Compound, this, &Self::CloseWindow);
    SetLocalUIData();
    Ask();
    InvokeReal(&Self::ShowTimes, 1, 1);
}
void Self::CloseWindow() { Destroy(GetObject()); }
void Self::Ask() { HttpMgr::HttpCmdRequest(RoughTrainingColumnListCS{}, true); }

void Self::OnColumns(const RoughTrainingColumnListSC& reply) {
    m_RoughData = reply;
    // Replaces the elapsed time by the time of the start, which stays valid when rows are shown again later.
    for (RoughTrainingColumn& column : m_RoughData.columns)
        column.trainingTime = XwServerTime::GetServerTime() - std::max<int64_t>(0, column.trainingTime);
    std::erase_if(m_placed, [&](const auto& placed) {  // those that have been started
        const auto column = FindRow(reply.columns, &RoughTrainingColumn::itemId, placed.first);
        return !column || column->roughId;
    });
    SetUIData();
    SetLocalUIData();
}

void Self::SetUIData() {
    m_columns->Fill<XwPropertyStudySan>("Characters/StudyPlace", m_RoughData.columns,
                                        [this](XwPropertyStudySan& row, const RoughTrainingColumn& column) {
                                            const auto placed = m_placed.find(column.itemId);
                                            row.Show(column, placed == m_placed.end() ? 0 : placed->second);
                                        });
    const int times = GetTimesLeft();
    m_times->SetText(Text("STUDY_LEFT_TODAY", times, times + m_RoughData.hasTrainingTimes));
}
void Self::ShowTimes() {
    for (const auto& row : m_columns->GetObject().GetOfChildren<XwPropertyStudySan>()) row->ShowTime();
}

int Self::CountPlaced(int stoneId) const {
    return int(std::ranges::count_if(m_placed, [=](const auto& placed) { return placed.second == stoneId; }));
}
void Self::SetLocalUIData() {
    m_stones->Fill<XwUIItemBaseSlot>(
        "Backpack/HeapSlot", Tables().m_RoughResearchList,
        [this](XwUIItemBaseSlot& slot, const XwRoughResearchData& rough) {
            slot.Create(ItemMsg{.itemId = rough.m_roughId});
            slot.SetAmountLabelText(
                std::to_string(XwItemDataMgr::GetBackpackItemAmount(rough.m_roughId) - CountPlaced(rough.m_roughId)));
            slot.HideNameLabel(false);
            slot.m_OnClickCallback = {this, &Self::OnClickAdddBtn};
        });
}

// The daily limit depends on the player's VIP level.
int Self::GetTimesLeft() const {
    const auto allowed = XwVipLocalDataMgr::GetVipPrivilegeInfo(XwPlayer::Instance->GetVipLv());
    return (allowed ? allowed->m_roughResearchTime : 0) - m_RoughData.hasTrainingTimes;
}

// ---- Placing stones

void Self::OnClickAdddBtn(XwUIItemBaseSlot& stone) {
    const int id = stone.GetItemSerId();
    if (XwItemDataMgr::GetBackpackItemAmount(id) - CountPlaced(id) < 1)
        return XwMoney::ShowMissing(id, Text("STUDY_STONE_IS_GONE"));
    const auto free = FindRow(m_RoughData.columns, [this](const RoughTrainingColumn& column) {
        return column.level > 0 && !column.roughId && !m_placed.contains(column.itemId);
    });
    if (!free) return XwPopupWindow::ShowPopupWindow(Text("STUDY_NO_ROOM"));
    m_placed[free->itemId] = id;
    SetUIData();
    SetLocalUIData();
}
void Self::OnClickDownStoneBtn(Object& button) {
    m_placed.erase(GetColumnOf(button));
    SetUIData();
    SetLocalUIData();
}

// ---- Opening stones

void Self::OnClickLockBtn(Object& button) {
    m_StarLan = GetColumnOf(button);
    const int price = GetPrice(&XwRoughResearchSysData::m_roughResearchUnlockCost, 0);
    XwMoney::AskForDiamond(price, Text("STUDY_UNLOCK_ASK", price), Callback<>(this, [this] {
                               HttpMgr::HttpCmdWaitingRequest(UnlockRoughTrainingColumnCS{.itemId = m_StarLan});
                           }));
}
void Self::OnClickStartBtn(Object& button) {
    if (GetTimesLeft() < 1) return XwPopupWindow::ShowPopupWindow(Text("STUDY_TIRED_TODAY"));
    const int column = GetColumnOf(button);
    HttpMgr::HttpCmdWaitingRequest(StartRoughTrainingCS{.roughId = m_placed[column], .itemId = column});
}
void Self::OnClickOverBtn(Object& button) {
    m_StarLan = GetColumnOf(button);
    const int minutes = (button.GetAbove<XwPropertyStudySan>()->GetSecondsLeft() + 59) / 60;
    const int price = minutes * GetPrice(&XwRoughResearchSysData::m_acceleratePrice, 1);
    XwMoney::AskForDiamond(price, Text("STUDY_HURRY_ASK", price), Callback<>(this, [this] {
                               HttpMgr::HttpCmdWaitingRequest(TrainingByTakeAShortcutCS{.itemId = m_StarLan});
                           }));
}
void Self::OnOver() { HttpMgr::HttpCmdWaitingRequest(GetFeatureStoneCS{.itemId = m_StarLan}); }
void Self::OnClickOpenBtn(Object& button) {
    m_StarLan = GetColumnOf(button);
    OnOver();
}
void Self::OnStone(const GetFeatureStoneSC& reply) {
    xwGetItemWindRun::Create(reply.stoneId);
    Ask();
}
void Self::OnClickOpenRuleBtn() { XwTeamRuleWin::CreateWin("STUDY_RULE"); }

UI_ROUTE(OPENUI_ABILITY_STUDY) { Make("Windows/XwPropertyStudy"); }
