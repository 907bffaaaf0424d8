#include "XwLegendWin.h"

#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwPlayer.h"
#include "XwSetRedPoint.h"
#include "XwShowBoxReward.h"
#include "XwTaskDataMgr.h"
#include "XwTeamsData.h"
#include "XwUtils.h"
#include "legend_wishes.h"

XW_COMPONENT(XwLegendWin)
XW_COMPONENT(XwLegendTaskItem)

namespace {

RowPtr<XwLegendQuestListInfo> GetTaskList(const Card& card) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    return species ? FindRow(XwTaskDataMgr::m_questCntx->m_legendQuestList, &XwLegendQuestListInfo::m_questListId,
                             species->m_legendQuestList)
                   : nullptr;
}

}  // namespace

bool XwLegendWin::HasTasks(const Card& card) {
    const bool isOpen = XwPlayer::Instance->m_lv >= XwUtils::ParseInt(Text("LEGEND_OPEN_LV"));
    return isOpen && GetTaskList(card) && !card.legendQuest.empty();
}
bool XwLegendWin::HasReward(const Card& card) {
    return HasTasks(card) && std::ranges::count(card.legendQuest, int(REWARD), &legendQuest::questStatu) > 0;
}

void XwLegendWin::CreatWindow(const CardPtr& card) {
    const Ref<Object> made = card && GetTaskList(*card) ? Make("Windows/XwLegendTaskWin") : nullptr;
    if (!made) return;
    const auto window = made->Get<XwLegendWin>();
    window->m_card = card;
    window->m_model->Show(*card);
    window->m_powerLabel->SetText(std::to_string(XwCharacterDataMgr::GetPetPowerNum(*card)));
    window->SetTasks();
}

void XwLegendWin::Created() {
    Messenger::AddListener(XwMacro::E_LEGEND_TASK_SELECT, this, &XwLegendWin::SetCurTaskInfo);
    Messenger::AddListener(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, this, &XwLegendWin::OnCardUpdated);
    Messenger::AddListener(XwMacro::CloseBack_Compound, this, &XwLegendWin::CloseWindow);
    OnReply(&XwLegendWin::OnReward);
}

// Keeps the chosen task. At first, this is the last one that is in progress or has a reward.
void XwLegendWin::SetTasks() {
    struct Task {
        RowPtr<XwLegendQuestInfos> quest;
        const legendQuest* state;
    };
    std::vector<Task> tasks;
    for (const int id : GetTaskList(*m_card)->m_questIdList) {
        const auto quest =
            FindRow(XwTaskDataMgr::m_questCntx->m_legendQuestInfos, &XwLegendQuestInfos::m_legendQuestId, id);
        const auto* state = FindRow(m_card->legendQuest, &legendQuest::questId, id);
        if (quest && state) tasks.push_back({quest, state});
    }
    if (!m_chosen)
        for (const Task& task : tasks)
            if (!m_chosen || task.state->questStatu == GOING || task.state->questStatu == REWARD)
                m_chosen = task.state->questId;
    Ref<XwLegendTaskItem> chosen;
    m_tasks->Fill<XwLegendTaskItem>("Characters/LegendTaskItem", tasks, [&](XwLegendTaskItem& item, const Task& task) {
        item.Init(*task.quest, *task.state);
        if (task.state->questId == m_chosen) chosen = item;
    });
    if (chosen) chosen->CurItemClick();
}

void XwLegendWin::SetCurTaskInfo(XwLegendTaskItem& item) {
    const XwLegendQuestInfos& quest = item.GetCurData();
    const legendQuest& state = item.GetCurQuestState();
    m_chosen = state.questId;
    Name->SetText(quest.m_questName);
    CompleteShow->SetText(quest.m_finishConditionDescriber);
    CurProgress->SetText(Format("{0}/{1}", state.process, quest.m_finishConditionArgs));
    m_uiprogressBar->SetValue(
        quest.m_finishConditionArgs > 0 ? Clamp01(float(state.process) / float(quest.m_finishConditionArgs)) : 0);
    Condition->SetText(quest.m_unlockConditionArgs > 0 ? quest.m_unlockConditionDescriber : Text("LEGEND_NONE"));
    RewardGrid->DestroyChildren();
    XwCommon::CreateRewardItem(quest.m_dropId, RewardGrid);
    const auto gift = FindRow(XwTaskDataMgr::m_questCntx->m_functionUnlock, &XwFunctionUnlock::m_functionID,
                              quest.m_specialFunctionUnlock);
    SpecialObj->SetText(gift ? Text("LEGEND_SPECIAL", gift->m_functionDescriber) : "");
    constexpr const char* BUTTONS[] = {"LEGEND_LOCKED", "LEGEND_GOING", "LEGEND_GET", "LEGEND_OVER"};
    const int shown = std::clamp(state.questStatu, int(LOCKED), int(OVER));
    XwCommon::SetButtonState(m_btn, shown == REWARD ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY,
                             Text(BUTTONS[shown]));
    KitButton::SetUIButtonUsable(m_btn->GetObject(), shown == REWARD);
}

void XwLegendWin::OprationBtnClick() {
    HttpMgr::HttpCmdWaitingRequest(getLegendQuestRewardCS{.cardId = m_card->id, .legendQuestId = m_chosen});
}
void XwLegendWin::OnReward(const getLegendQuestRewardSC& reply) {
    if (!reply.reward.empty()) XwShowBoxReward::CreatWindow(reply.reward);
}
RED_POINT(CharacterBtn) {
    return int(std::ranges::count_if(XwTeamsData::GetPveTeamCardList(),
                                     [](const CardPtr& card) { return XwLegendWin::HasReward(*card); }));
}
void XwLegendWin::OnCardUpdated(const Card& card) {
    if (card.id == m_card->id) SetTasks();
}
void XwLegendWin::RuleBtnClick() { XwTeamRuleWin::CreateWin("LEGEND_RULE_TIP"); }
void XwLegendWin::CloseWindow() { Destroy(GetObject()); }

void XwLegendTaskItem::Init(const XwLegendQuestInfos& quest, const legendQuest& state) {
    m_data = &quest;
    m_state = state;
    using Win = XwLegendWin;
    m_name->SetText(quest.m_questName);
    constexpr const char *ICONS[] = {"lock", "clock", "star", "check"},
                         *STATES[] = {"LEGEND_LOCKED", "LEGEND_GOING", "LEGEND_READY", "LEGEND_OVER"};
    const int shown = std::clamp(state.questStatu, int(Win::LOCKED), int(Win::OVER));
    m_icon->SetSpriteName(ICONS[shown]);
    m_stateLabel->SetText(Text(STATES[shown]));
    SetActive(RedObj, shown == Win::REWARD);
}
void XwLegendTaskItem::CurItemClick() {
    if (CurSelectItem) SetActive(CurSelectItem->SelectObj, false);
    CurSelectItem = this;
    SetActive(SelectObj, true);
    Messenger::Broadcast(XwMacro::E_LEGEND_TASK_SELECT, *this);
}
