#include "XwUICharacterResetPanel.h"

#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwMoney.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"
#include "XwUIBreakMatSlot.h"
#include "individual_values.h"
#include "named_currencies.h"

XW_COMPONENT(XwUICharacterResetPanel)

using Mgr = XwCharacterDataMgr;
using Panel = XwUICharacterResetPanel;

Panel::Values Panel::GetValues(const rec::List<Ability>& abilities) {
    Values values;
    for (size_t i = 0; i < values.size(); ++i) values[i] = Mgr::GetPersonalAbilityVal(abilities, ORDER[i]);
    return values;
}
Color Panel::GetStageColor(int stage) {
    constexpr uint32_t COLORS[] = {0xE8C840, 0x68B85C, 0x40B0E0, 0x7868D8, 0xF0984C, 0x48C8A0, 0xE26054};
    return Color::Rgb(COLORS[std::clamp(stage, 1, 7) - 1]);
}

void Panel::Created() { OnReply(CardResetIndividualAbilityCS::MESSAGE, &Panel::OnReset); }

void Panel::Show(const CardPtr& card) {
    const bool isOther = m_card != card;
    m_card = card;
    m_abilityList = GetValues(card->individualAbility);
    const int stage = Mgr::GetResetAblityValueStage({m_abilityList.begin(), m_abilityList.end()}, *card);
    const bool isOtherStage = m_resetInfo && stage != m_resetInfo->m_resetStage;
    if (isOther || isOtherStage) m_lockIdList.clear();  // their price has changed
    m_resetInfo = Mgr::GetCharacterResetInfo(stage);
    for (size_t i = 0; i < m_abilityList.size(); ++i) {
        m_nameLabels[i]->SetText(Text("PERSON_" + std::to_string(ORDER[i])));
        m_valueLabels[i]->SetText(std::to_string(m_abilityList[i]));
    }
    const int most = m_resetInfo ? m_resetInfo->m_resetMax : *std::ranges::max_element(m_abilityList);
    const int rim = Mgr::GetCurrCharacterMaxReset(*card);
    if (isOther) m_drawAblityPanel->SetAbilityPoint(m_abilityList, rim, GetStageColor(stage));
    else m_drawAblityPanel->MoveNextPoint(m_abilityList, rim, GetStageColor(stage));
    m_rangeLabel->SetText(m_resetInfo ? Text("RESET_RANGE", m_resetInfo->m_resetMin, most) : "");
    SetActive(m_redPoint, XwCharacterRedPointDataMgr::CheckSelfValueRedPoint(*card));
    UpdateLocks();
    if (IsActive(m_copyValue->GetObject())) m_copyValue->Show(card);
}

// ---- Locks and prices

// Values above the stage's maximum always stay. They need no lock and cost nothing.
bool Panel::IsKept(int value) const { return m_resetInfo && value > m_resetInfo->m_resetMax; }
bool Panel::MayLockMore() const {
    const auto kept = std::ranges::count_if(m_abilityList, [this](int value) { return IsKept(value); });
    return m_lockIdList.size() + size_t(kept) < CST_MAX_LOCK_COUNT;
}

void Panel::OnLock(int place) {
    const int stat = ORDER[place];
    if (IsKept(m_abilityList[size_t(place)])) return XwPopupWindow::ShowPopupWindow(Text("RESET_KEPT"));
    if (!std::erase(m_lockIdList, stat)) {
        if (!MayLockMore()) return XwPopupWindow::ShowPopupWindow(Text("RESET_LOCK_FEWER"));
        m_lockIdList.push_back(stat);
    }
    UpdateLocks();
}

void Panel::UpdateLocks() {
    const char* open = MayLockMore() ? "unlock" : "invalid_lock";
    for (size_t i = 0; i < m_lockSprites.size(); ++i) {
        const bool isLocked = IsKept(m_abilityList[i]) || std::ranges::count(m_lockIdList, ORDER[i]);
        m_lockSprites[i]->SetSpriteName(isLocked ? "locked" : open);
    }
    UpdateResetNeedMatsItems();
}

void Panel::UpdateResetNeedMatsItems() {
    rec::List<XwLocalCharacterResetInfo::ResetItem> costs;
    const auto add = [&](const auto& item) {
        const auto same = std::ranges::find(costs, item.m_itemId, &XwLocalCharacterResetInfo::ResetItem::m_itemId);
        if (same == costs.end()) costs.push_back(item);
        else same->m_itemAmount += item.m_itemAmount;
    };
    if (m_resetInfo) {
        for (const auto& item : m_resetInfo->m_resetItemList) add(item);
        for (const auto* list :
             {&m_resetInfo->m_lockItemList, &m_resetInfo->m_lockItemList2, &m_resetInfo->m_lockItemList3})
            if (const size_t locks = m_lockIdList.size(); locks && locks <= list->size()) add((*list)[locks - 1]);
    }
    m_costGoldNum = m_costCrystal = 0;
    m_resetItemNode->Fill<XwUIBreakMatSlot>("Backpack/UIBreakMatSlot", costs, [&](auto& slot, const auto& cost) {
        slot.Create(cost.m_itemId, cost.m_itemAmount);
        if (cost.m_itemId == Named::GOLD) m_costGoldNum = cost.m_itemAmount;
        if (cost.m_itemId == Named::DEW) m_costCrystal = cost.m_itemAmount;
    });
}

// ---- Drawing new values

bool Panel::IsMaxStageMax() const {
    const auto last = Mgr::GetCurrCharacterMaxResetInfo(*m_card);
    return last && std::ranges::all_of(m_abilityList, [=](int value) { return value >= last->m_resetMax; });
}

void Panel::ResetListen() {
    if (IsMaxStageMax()) return XwPopupWindow::ShowPopupWindow(Text("RESET_TOP"));
    if (!XwMoney::OpenRechargeGold(m_costGoldNum) || !XwMoney::OpenRechargeDiamond(m_costCrystal)) return;
    m_oldPowerValue = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    CardResetIndividualAbilityCS request{.cardId = m_card->id};
    request.lockAttrs.assign(m_lockIdList.begin(), m_lockIdList.end());
    HttpMgr::HttpCmdWaitingRequest(request);
}
void Panel::OnReset() {
    XwCharacterWindow::GetInstance()->GrowthDone(m_oldPowerValue);
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_INDIVIDUAL);
}

void Panel::QuestBtnListen() { XwTeamRuleWin::CreateWin("RESET_RULE"); }

void Panel::ShowCopy(bool on) {
    SetActive(m_abilityMode, !on);
    SetActive(m_copyValue->GetObject(), on);
    if (on) m_copyValue->Show(m_card);
}
