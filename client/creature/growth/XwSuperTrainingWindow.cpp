#include "XwSuperTrainingWindow.h"

#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterPage.h"
#include "XwEffortValueDataMgr.h"
#include "XwForcePropGainWindow.h"
#include "XwGainAndComposeWindow.h"
#include "XwGainRoadEnemyWindow.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwTeamsData.h"
#include "XwUIBackpackSlot.h"
#include "XwWastageWindow.h"
#include "effort_value_tables.h"
#include "effort_values.h"

XW_COMPONENT(XwSuperTrainingWindow)
XW_COMPONENT(XwEffortValueItem)

using Mgr = XwEffortValueDataMgr;

namespace {

constexpr int STATS = 6;
constexpr float HOLD_DELAY = 0.5f, REPEAT_INTERVAL = 0.1f;  // seconds

std::string GetStatName(int type) { return Text("PERSON_" + std::to_string(type)); }

// Returns the value that a stat would have with this many training points.
int GetStat(Card card, int type, int points) {
    using Stats = XwCharacterAbility;
    constexpr int Stats::*VALUES[] = {&Stats::m_hp,         &Stats::m_physicalDmg, &Stats::m_physicalDef,
                                      &Stats::m_magicalDmg, &Stats::m_magicalDef,  &Stats::m_speed};
    const auto effort = std::ranges::find(card.hardAbility, type, &Ability::type);
    if (effort != card.hardAbility.end()) effort->value = points;
    else card.hardAbility.push_back({.type = type, .value = points});
    return XwCharacterDataMgr::GetCharacterAbility(card).*VALUES[type - 1];
}

RowPtr<Ability> FindEffort(const Card& card, int type) { return FindRow(card.hardAbility, &Ability::type, type); }

// Returns how many items the points of a stat have cost.
int CountResetReturnValue(int type, int value) {
    int cost = 0, before = 0;
    for (const XwEffortValue* phase : Mgr::GetEffortValueInfoByType(type)) {
        cost += std::max(0, std::min(value, phase->m_BaseStatMaxCount) - before) * phase->m_BaseStatCost;
        before = phase->m_BaseStatMaxCount;
    }
    return cost;
}

}  // namespace

void XwSuperTrainingWindow::Create(const CardPtr& card) {
    if (!card || !CharacterPageInfo::Of("Training").CheckOpen()) return;
    XwCharacterWindow::Create(card->id);
    if (const auto& window = XwCharacterWindow::GetInstance()) window->OpenPage("Training");
}

void XwSuperTrainingWindow::Created() {
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwSuperTrainingWindow::ShowRows);
    for (const int id : {AddBaseStatCS::MESSAGE, UnlockBaseStatCS::MESSAGE, ResetBaseStatCS::MESSAGE})
        OnReply(id, &XwSuperTrainingWindow::OnAnswer, &XwSuperTrainingWindow::ShowRows);
}
void XwSuperTrainingWindow::Disabled() { UploadPlusValue(); }

void XwSuperTrainingWindow::Show(const CardPtr& card) {
    if (m_CardInfo != card) {
        UploadPlusValue();
        effortValueItemGrid->DestroyChildren();  // a button that is still held is for the previous one
    }
    m_CardInfo = card;
    ShowRows();
}

void XwSuperTrainingWindow::ShowRows() {
    if (!m_CardInfo) return;
    const auto rows = effortValueItemGrid->GetObject().GetOfChildren<XwEffortValueItem>();
    if (rows.empty()) {
        constexpr int TYPES[] = {1, 2, 3, 4, 5, 6};
        effortValueItemGrid->Fill<XwEffortValueItem>("Characters/EffortValueItem", TYPES,
                                                     [](auto& row, int type) { row.Show(type); });
    } else {
        for (int type = 1; type <= int(rows.size()); ++type) rows[size_t(type - 1)]->Show(type);
    }
    const std::string sum = std::to_string(GetSum());
    sumValueLabel->SetText(Text("EFFORT_VALUE_SUM", m_CardInfo->hardAbilityCapped > 0
                                                        ? Format("{0}/{1}", sum, m_CardInfo->hardAbilityCapped)
                                                        : sum));
    m_slotGrid->Fill<XwUIBackpackSlot>("Backpack/UIBackpackSlot", XwItemDataMgr::GetEffortValueItemMsg(),
                                       [this](auto& slot, const ItemPtr& item) {
                                           slot.Create(item->itemId);
                                           slot.SetAmountLabelText(std::to_string(CountOwned(item->itemId)));
                                           slot.m_OnClickCallback = {this, &XwSuperTrainingWindow::ShowSource};
                                       });
}

void XwSuperTrainingWindow::ShowSource(XwUIItemBaseSlot& rice) {
    XwGainAndComposeWindow::Create(rice.GetItemSerId(), GainAndComposeType::ThroughType);
}

// ---- Points

int XwSuperTrainingWindow::GetValue(int type) const {
    const auto effort = FindEffort(*m_CardInfo, type);
    const auto added = m_CurrentPlusValue.find(type);
    return (effort ? effort->value : 0) + (added == m_CurrentPlusValue.end() ? 0 : added->second);
}
RowPtr<XwEffortValue> XwSuperTrainingWindow::GetUnlocked(int type) const {
    const auto effort = FindEffort(*m_CardInfo, type);
    const auto phase = effort ? Mgr::GetEffortValueInfoById(effort->baseStatId) : nullptr;
    return phase ? phase : Mgr::GetEffortValueIdByPhase(type, effort ? effort->value : 0);
}
int XwSuperTrainingWindow::GetSum() const {
    int sum = 0;
    for (int type = 1; type <= STATS; ++type) sum += GetValue(type);
    return sum;
}
bool XwSuperTrainingWindow::IsAtMaximum() const {
    return m_CardInfo->hardAbilityCapped > 0 && GetSum() >= m_CardInfo->hardAbilityCapped;
}
int XwSuperTrainingWindow::CountOwned(int itemId) const {
    const auto eaten = m_spentItems.find(itemId);
    return XwItemDataMgr::GetBackpackItemAmount(itemId) - (eaten == m_spentItems.end() ? 0 : eaten->second);
}

bool XwSuperTrainingWindow::PlusEffortValue(int type) {
    const auto refuse = [](const char* text) {
        XwPopupWindow::ShowPopupWindow(Text(text));
        return false;
    };
    const auto unlocked = GetUnlocked(type), phase = Mgr::GetEffortValueIdByPhase(type, GetValue(type) + 1);
    if (!phase || !unlocked || GetValue(type) >= unlocked->m_BaseStatMaxCount) return refuse("EFFORT_VALUE_MAX");
    if (IsAtMaximum()) return refuse("EFFORT_VALUE_OUT");
    // Uses the stat's own rice first, then the rice for any stat.
    const int own = std::min(CountOwned(phase->m_BaseStatCostItem), phase->m_BaseStatCost),
              missing = phase->m_BaseStatCost - own;
    if (missing > 0 && (phase->m_BaseStatCostItem == Mgr::ANY_STAT_ITEM || CountOwned(Mgr::ANY_STAT_ITEM) < missing)) {
        if (!m_spentItems.empty()) return refuse("NO_EFFORT_VALUE_POINT");  // the button is still held
        XwMoney::ShowMissing(phase->m_BaseStatCostItem, Text("NO_EFFORT_VALUE_POINT"));
        return false;
    }
    m_spentItems[phase->m_BaseStatCostItem] += own;
    if (missing > 0) m_spentItems[Mgr::ANY_STAT_ITEM] += missing;
    ++m_CurrentPlusValue[type];
    ShowRows();
    return true;
}

void XwSuperTrainingWindow::UploadPlusValue() {
    if (m_CurrentPlusValue.empty()) return;
    AddBaseStatCS request{.cardId = m_CardInfo->id};
    for (const auto& [type, points] : m_CurrentPlusValue) request.add.push_back({.abilityType = type, .value = points});
    m_CurrentPlusValue.clear();  // the reply has the new points, unless it's a refusal
    m_spentItems.clear();
    m_OldValue = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(request);
}

void XwSuperTrainingWindow::OnAnswer() { XwCharacterWindow::GetInstance()->GrowthDone(m_OldValue); }

// ---- Unlocking phases and resetting

void XwSuperTrainingWindow::UnLockEffortValue(int type) {
    if (IsAtMaximum()) return XwPopupWindow::ShowPopupWindow(Text("EFFORT_VALUE_OUT"));
    UploadPlusValue();
    const auto unlocked = GetUnlocked(type);
    const auto next = unlocked ? Mgr::GetEffortValueInfoById(unlocked->m_NextStatId) : nullptr;
    if (!next || !next->m_UnlockCondition) return XwPopupWindow::ShowPopupWindow(Text("EFFORT_VALUE_MAX"));
    rec::List<ItemMsg> costs;
    for (const auto& cost : next->m_UnlockCondition->m_CostItemList) {
        if (!XwMoney::OpenRecharge(cost.m_CostItemId, cost.m_CostItemCount)) return;
        costs.push_back({.itemId = cost.m_CostItemId, .itemCount = cost.m_CostItemCount});
    }
    m_unlocking = type;
    XwWastageWindow::Create(Text("EFFORT_VALUE_DEBLOCKING_MAX"),
                            Text("EFFORT_VALUE_DEBLOCKING_CONTENT", GetStatName(type), next->m_BaseStatMaxCount), costs,
                            {this, &XwSuperTrainingWindow::OnUnlock});
}
void XwSuperTrainingWindow::OnUnlock() {
    m_OldValue = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(UnlockBaseStatCS{.cardId = m_CardInfo->id, .abilityType = m_unlocking});
}

void XwSuperTrainingWindow::OnResetEffortValue() {
    UploadPlusValue();
    rec::List<ItemMsg> returned;
    for (const Ability& effort : m_CardInfo->hardAbility) {
        const auto phases = Mgr::GetEffortValueInfoByType(effort.type);
        const int count = CountResetReturnValue(effort.type, effort.value);
        if (phases.empty() || !count) continue;
        const auto same = std::ranges::find(returned, phases[0]->m_BaseStatCostItem, &ItemMsg::itemId);
        if (same != returned.end()) same->itemCount += count;
        else returned.push_back({.itemId = phases[0]->m_BaseStatCostItem, .itemCount = count});
    }
    if (returned.empty()) return XwPopupWindow::ShowPopupWindow(Text("EFFORT_VALUE_NONE"));
    const auto& prices = Mgr::m_data->m_EffortValueResetInfo;
    const int price = prices.empty() ? 0 : prices[0].m_ResetItemCount;
    if (!XwMoney::OpenRechargeDiamond(price)) return;
    XwWastageWindow::Create(Text("EFFORT_VALUE_RESET_TITLE"), Text("EFFORT_VALUE_RESET_CONTENT", price), returned,
                            {this, &XwSuperTrainingWindow::OnReset}, true);
}
void XwSuperTrainingWindow::OnReset() {
    m_OldValue = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(ResetBaseStatCS{.cardId = m_CardInfo->id});
}

void XwSuperTrainingWindow::OnCheckItemGain() { XwForcePropGainWindow::Create(); }
void XwSuperTrainingWindow::OnCheckEnemyGain() { XwGainRoadEnemyWindow::Create(); }
void XwSuperTrainingWindow::OnOpenQuestWindow() {
    XwQuestTipsWindow::ShowQuestTipsWindow(Text("TIP"), Text("EFFORT_VALIE_QUEST"));
}

// ---- The row of a stat

void XwEffortValueItem::Created() {
    KitBox::On(plusBtn).onPress = [this](Object&, bool down) { OnLongPressPlusBtn(down); };
}
void XwEffortValueItem::Disabled() { CancelInvoke(&XwEffortValueItem::PlusValue); }

void XwEffortValueItem::Show(int type) {
    m_type = type;
    const auto page = GetObject().GetAbove<XwSuperTrainingWindow>();
    const int value = page->GetValue(type);
    const auto unlocked = page->GetUnlocked(type), phase = Mgr::GetEffortValueIdByPhase(type, value + 1);
    SetActive(GetObject(), unlocked != nullptr);
    if (!unlocked) return;
    m_abilityName->SetText(GetStatName(type));
    m_abilityValue->SetText(std::to_string(GetStat(*page->GetCard(), type, value)));
    effortValue_icon->SetSpriteName("icon_00" + std::to_string(type + 2));
    const int most = unlocked->m_BaseStatMaxCount;
    valueLabel->SetText(Format("{0}/{1}", value, most));
    // Each phase is an equal part of the bar.
    const int phases = Mgr::GetEffortValueMaxPhase(type, !page->GetCard()->awakenAgain);
    valueProgressBar->SetValue(float(value) / float(std::max(1, most)) * float(unlocked->m_BaseStatStage) /
                               float(std::max(1, phases)));
    const bool isFull = value >= most;
    effortPointLabel->SetText(isFull || !phase ? ""
                                               : Text("EFFORT_POINT", phase->m_BaseStatCost,
                                                      XwItemDataMgr::GetItemName(phase->m_BaseStatCostItem),
                                                      phase->m_abilityTransform));
    SetActive(plusBtn, !isFull);
    SetActive(UnlockDes, isFull && Mgr::GetEffortValueInfoById(unlocked->m_NextStatId));
    if (isFull && !IsActive(UnlockDes)) effortPointLabel->SetText(Text("EFFORT_VALUE_TOP"));
}

void XwEffortValueItem::OnLongPressPlusBtn(bool down) {
    CancelInvoke(&XwEffortValueItem::PlusValue);
    if (!down) return GetObject().GetAbove<XwSuperTrainingWindow>()->UploadPlusValue();
    Invoke(&XwEffortValueItem::PlusValue, HOLD_DELAY, REPEAT_INTERVAL);
    PlusValue();
}
void XwEffortValueItem::PlusValue() {
    const auto page = GetObject().GetAbove<XwSuperTrainingWindow>();
    if (page->PlusEffortValue(m_type)) return;
    CancelInvoke(&XwEffortValueItem::PlusValue);
    page->UploadPlusValue();
}
void XwEffortValueItem::OnClickLockBtn() { GetObject().GetAbove<XwSuperTrainingWindow>()->UnLockEffortValue(m_type); }
