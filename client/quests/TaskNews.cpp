// Tells the player what has happened to their tasks: how the story goes on, which creature was part of a reward, and
// after a certain task the news and offers.
#include "Messenger.h"
#include "OnReply.h"
#include "ProtocolId.h"
#include "XwFirstRechargeData.h"
#include "XwFirstRechargeWindow.h"
#include "XwGetCharacterWindow.h"
#include "XwNoticeWindowData.h"
#include "XwNoticesWindow.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTaskItem.h"
#include "XwTopDialog.h"
#include "XwUnasked.h"
#include "XwUserDataMgr.h"
#include "creature.h"

namespace {

class TaskNews : public XwSingleton<TaskNews> {
public:
    TaskNews() {
        Messenger::AddListener(XwMacro::TASK_CHANGED, this, &TaskNews::OfferAfterTask);
        Messenger::AddListener(XwMacro::CST_UPDATE_ACH_INFO, this, &TaskNews::NarrateNextStep);
        OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, &TaskNews::GetCardAward);
    }

private:
    void OfferAfterTask(const TaskData*, const TaskData& task) {
        if (task.state != XwTaskItem::TASK_STATE_COMPLETE || task.taskId != XwUserDataMgr::GetBillboardCondQestId())
            return;
        if (XwNoticeWindowData::IsExistNoctice()) XwUnasked::Open(XwUnasked::NEWS, &XwNoticesWindow::Create);
        else if (XwFirstRechargeData::CanBuyOrCollect())
            XwUnasked::Open(XwUnasked::OFFER, &XwFirstRechargeWindow::Create);
    }

    // When the player gets the story's next task, or a new level unlocks it.
    void NarrateNextStep() {
        const auto task = XwTaskController::GetCurrentMainTask();
        const int step = task ? task->taskId : 0;
        if (step <= m_storyStep) return;
        const bool isLogin = std::exchange(m_storyStep, step) < 0;
        if (const auto row = XwTaskDataMgr::GetTaskItemInfo(step); row && !isLogin)
            XwUnasked::Open(XwUnasked::STORY,
                            Callback<>([text = std::string(row->questDescription)] { XwTopDialog::Show({}, {text}); }));
    }

    void GetCardAward(const GetCardsSC& reply) {
        if (!std::exchange(XwTaskController::Instance->m_isCreatureInReward, false)) return;
        if (reply.isAdd && !reply.cards.empty()) XwGetCharacterWindow::Create(reply.cards[0], reply.cards[0].name, {});
    }

    int m_storyStep = -1;  // id of the latest story task that the player could begin; 0 if locked, -1 before the login
};
XW_EARLY(TaskNews)

}  // namespace
