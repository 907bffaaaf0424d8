#include "XwAnimalTrialWindows.h"

#include "Limits.h"
#include "MythicalAnimalTrial.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwAmountPicker.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwRankRows.h"
#include "XwUIItemBaseSlot.h"
#include "old_door_tables.h"
#include "property_root.h"

XW_COMPONENT(XwAnimalTrialReward)
XW_COMPONENT(XwAnimalTrialLv)
XW_COMPONENT(XwAnimalTrialRank)

// ---- Rewards

void XwAnimalTrialReward::Create(const DogzTrialInfoSC& info) {
    if (m_self) return;
    const Ref<Object> made = Make("Windows/AnimalTrialReward");
    if (!made) return;
    m_self = made->Get<XwAnimalTrialReward>();
    rec::List<ItemMsg> items = info.items;
    if (info.itemId) items.push_back({.itemId = info.itemId, .itemCount = 1});
    m_self->m_floor->SetText(Text(info.itemId ? "TRIAL_REACHED_KEY" : "TRIAL_REACHED", info.floor));
    XwCommon::ShowRewards(m_self->m_items, items);
    SetActive(m_self->m_keyBtn, info.itemId != 0);
}
void XwAnimalTrialReward::Take(int type) {
    HttpMgr::HttpCmdWaitingRequest(DogzTrialAwardCS{.type = type});
    Destroy(GetObject());
    m_self = {};
}

// ---- Upgrading keys

void XwAnimalTrialLv::Create(int key, int deepest) {
    const auto& keys = SharedTables::Property->m_KeyUpgradeList;
    const int grade = MythicalAnimalTrial::GetGrade(key), maxGrade = keys.empty() ? 1 : keys[0].m_maxGrade;
    if (!XwItemDataMgr::IsBackpackItemExist(key)) return XwMoney::ShowMissing(key, Text("TRIAL_RAISE_NO_KEY"));
    if (grade >= maxGrade) return XwPopupWindow::ShowPopupWindow(Text("TRIAL_RAISE_TOP"));
    if (grade * Limits::FLOORS_PER_DOOR_KEY >= deepest + Limits::FLOORS_PER_DOOR_KEY)
        return XwPopupWindow::ShowPopupWindow(
            Text("TRIAL_RAISE_TOO_DEEP", grade * Limits::FLOORS_PER_DOOR_KEY, deepest));
    const Ref<Object> made = Make("Windows/AnimalTrialLv");
    if (!made) return;
    XwAnimalTrialLv& window = *made->Get<XwAnimalTrialLv>();
    const int bound = std::min(deepest + Limits::FLOORS_PER_DOOR_KEY, Limits::MAX_DOOR_FLOOR);
    window.m_key = key;
    window.m_currentGrade = grade;
    window.m_slot->Create(key);
    window.m_most->SetText(Text("TRIAL_RAISE_MOST", bound));
    window.m_grade->SetLimit(std::min(bound / Limits::FLOORS_PER_DOOR_KEY, maxGrade) - grade);
    window.m_count->SetLimit(XwItemDataMgr::GetBackpackItemAmount(key));
    window.m_grade->onChange = window.m_count->onChange = [&window](int) { window.Show(); };
    window.Show();
}
int XwAnimalTrialLv::GetGrade() const { return m_currentGrade + m_grade->GetAmount(); }
int XwAnimalTrialLv::GetPrice() const {
    int price = 0;
    for (const XwKeyUpgradeData& key : SharedTables::Property->m_KeyUpgradeList)
        if (key.m_keyGrade >= m_currentGrade && key.m_keyGrade < GetGrade()) price += key.m_itemNum_1;
    return price * m_count->GetAmount();
}
void XwAnimalTrialLv::Show() {
    m_depth->SetText(Text("TRIAL_KEY_DEPTH", GetGrade() * Limits::FLOORS_PER_DOOR_KEY));
    m_price->SetText(Text("TRIAL_RAISE_PRICE", GetPrice()));
}
void XwAnimalTrialLv::OnRaise() {
    XwMoney::AskForDiamond(GetPrice(), Text("TRIAL_RAISE_ASK", GetPrice()), {this, &XwAnimalTrialLv::Raise});
}
void XwAnimalTrialLv::Raise() {
    HttpMgr::HttpCmdWaitingRequest(DogzTrialKeyCS{.itemId = m_key, .floor = GetGrade(), .num = m_count->GetAmount()});
    CloseWindow();
}
void XwAnimalTrialLv::CloseWindow() { Destroy(GetObject()); }

// ---- Ranking

void XwAnimalTrialRank::Create() { Make("Windows/AnimalTrialRank"); }
void XwAnimalTrialRank::Created() {
    OnReply(&XwAnimalTrialRank::OnRanks);
    OnNear();
}
void XwAnimalTrialRank::Ask(int type) {
    m_ranks->ResetPosition();
    HttpMgr::HttpCmdWaitingRequest(RankInfoCS{.type = type});
}
void XwAnimalTrialRank::OnRanks(const RankInfoSC& ranks) {
    if (ranks.typeItems) m_ranks->ShowBoard(*ranks.typeItems);
}
void XwAnimalTrialRank::CloseWindow() { Destroy(GetObject()); }
