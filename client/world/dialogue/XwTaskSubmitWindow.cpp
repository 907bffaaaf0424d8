#include "XwTaskSubmitWindow.h"

#include "TaskKind.h"
#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterSetShowWindow.h"
#include "XwFetterDataMgr.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTaskItem.h"
#include "XwTeamsData.h"
#include "XwUICharacterAbilityItem.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUtils.h"
#include "named_tasks.h"
#include "task_tables.h"

XW_COMPONENT(XwTaskSubmitWindow)
XW_COMPONENT(XwTaskSubmitCardItem)

void XwTaskSubmitWindow::Create(SpeciesId cardId, int count, int taskId) {
    const Ref<Object> object = Make("CityPrefab/Task/TaskSubmitWindow_UI Root");
    if (!object) return;
    XwAppManager::SetCameraViewportRect(object, true);
    const auto window = object->Get<XwTaskSubmitWindow>();
    window->m_taskId = taskId;
    window->m_needCount = count;
    window->Show(cardId);
}

void XwTaskSubmitWindow::ExplainTeam(const TaskData& task) {
    const auto row = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
    const bool takesCreature = row && row->completeNpc && XwTaskDataMgr::GetConditionType(*row) == TaskKind::OWN;
    if (takesCreature && !XwTaskItem::CheckTaskComponent(task) &&
        !XwCharacterDataMgr::GetPbCardList(SpeciesId(row->conditionArgs)).empty())
        XwPopupWindow::ShowPopupWindow(Text("SUBMIT_PET_NONE"));
}

void XwTaskSubmitWindow::Show(SpeciesId cardId) {
    m_submitNumLabel->SetText(Text("SUBMIT_PET_NUM", m_needCount));
    auto cards = XwCharacterDataMgr::GetPbCardList(cardId);
    std::erase_if(cards, [](const CardPtr& card) {
        return XwTeamsData::Instance->m_pveTeamInfo.Contains(card->id) ||
               XwTeamsData::Instance->m_realPvpTeamInfo.Contains(card->id);
    });
    const auto main = XwTaskController::GetCurrentMainTask();
    SetActive(m_tipsEff, main && main->taskId == Named::COMPANY_FOR_GRANNY && !cards.empty());
    SetActive(m_empty, cards.empty());
    int key = 0;
    m_cardItemNode->Fill<XwTaskSubmitCardItem>("CityPrefab/Task/TaskSubmitCardItem", cards,
                                               [&](auto& row, const CardPtr& card) {
                                                   row.Create(card);
                                                   row.GetObject().SetTag(std::to_string(++key));
                                               });
}

bool XwTaskSubmitWindow::Choose(CreatureId id, bool on) {
    if (on && int(m_cardSerdIdList.size()) >= m_needCount) {
        XwPopupWindow::ShowPopupWindow(Text("ENOUGH_SUBMIT"));
        return false;
    }
    SetActive(m_tipsEff, false);
    if (on) m_cardSerdIdList.push_back(id);
    else std::erase(m_cardSerdIdList, id);
    const int left = m_needCount - int(m_cardSerdIdList.size());
    m_submitNumLabel->SetText(left ? Text("SUBMIT_PET_NUM", left) : Text("SUBMIT_PET_CHOSEN"));
    return true;
}

void XwTaskSubmitWindow::OnClickConfirm() {
    if (int(m_cardSerdIdList.size()) < m_needCount) return XwPopupWindow::ShowPopupWindow(Text("No_Choice_Pet"));
    const std::string warning = XwFetterDataMgr::GetLossWarning(m_cardSerdIdList);
    if (warning.empty()) Submit();
    else XwCommon::AskWithTouch(warning + Text("SUBMIT_PET_ASK"), Callback(this, &XwTaskSubmitWindow::Submit));
}
void XwTaskSubmitWindow::Submit() {
    const TaskData* task = XwTaskController::GetTaskDataById(m_taskId);
    if (!task) return;
    XwTaskController::CompleteTask(*task, m_cardSerdIdList);
    Destroy(GetObject());
}
void XwTaskSubmitWindow::OnClickCancel() { Destroy(GetObject()); }

// ---- A creature

void XwTaskSubmitCardItem::Create(const CardPtr& card) {
    m_cardSerdId = card->id;
    const int health = XwCharacterDataMgr::GetCharacterAbility(*card).m_hp;
    m_nameLabel->SetText(XwCharacterDataMgr::GetNameByCard(*card));
    m_progress->SetValue(float(card->hp) / float(std::max(1, health)));
    m_progressLabel->SetText(Format("{0} {1}/{2}", Text("HP_EX"), card->hp, health));
    m_personality->SetText(Text("RESEARCH_PERSONALITY", Text("ELFPETINDEX_TYPE_" + std::to_string(card->personalityId)),
                                XwCharacterSetShowWindow::GetChanges(card->personalityId)));
    m_stats->SetText(XwUICharacterAbilityItem::Describe(*card));
    m_characterSlot->Create(card);
    m_characterSlot->HideNameLabel(true);
    XwUtils::SetBoxColliderUsable(m_characterSlot->GetObject(), false);  // so that touches reach the row
}

void XwTaskSubmitCardItem::OnClick() {
    if (!GetObject().GetAbove<XwTaskSubmitWindow>()->Choose(m_cardSerdId, !m_isOnclick)) return;
    m_isOnclick = !m_isOnclick;
    SetActive(m_checkSprite, m_isOnclick);
    m_cardItemBg->SetSpriteName(m_isOnclick ? "row_chosen" : "row");
}
