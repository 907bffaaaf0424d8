#include "Replies.h"

#include "DialogueMgr.h"
#include "Errands.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwLockScreenWindow.h"
#include "XwPopupWindow.h"
#include "XwTutorialDataMgr.h"
#include "XwTutorialMgr.h"
#include "XwWeakTutorialMgr.h"
#include "areas.h"
#include "creature.h"
#include "errand.h"
#include "task.h"
#include "tutorials.h"
#include "xwSendTaskMain.h"

REPLIES(quests) {
    OnReplyFirst([](const UnlockSceneDialogSC& reply) { DialogueMgr::F_SetHaveUnlockId(reply.ids); }, QUIET);
    OnReplyFirst(&XwTutorialDataMgr::UpdateFinishedList, QUIET);
    Messenger::AddListener(XwMacro::CST_BATTLE_READY_START, Callback<int>(this, [](int levelId) {
                               if (XwAppManager::m_staIsFirstBattle) return;
                               XwTutorialMgr::CheckAndDoBattleStartTutorial(levelId);
                               XwWeakTutorialMgr::CheckAndDoBattleStartTutorial(levelId);
                           }));
    Messenger::AddListener(XwMacro::CST_BATTLE_FINISHED_IS_RECORD,
                           Callback<>(this, &XwTutorialMgr::CheckAndDoBattleEndTutorial));
    OnReply(CompleteOptionalTaskCS::MESSAGE, &XwLockScreenWindow::Hide);
    OnReply(FastFinishOptionalTaskCS::MESSAGE, &XwLockScreenWindow::Hide);
    OnReply([](const GetTaskTotalAwardSC&) { XwPopupWindow::ShowPopupWindow(Text("TASK_DAY_TAKEN")); });
    OnReply([](const GetAchTotalAwardSC&) { XwPopupWindow::ShowPopupWindow(Text("TASK_ACH_TAKEN")); });
    OnReply([](const requestSendTaskInfoSC& reply) {
        auto& away = Errands::Instance->m_sendCards;
        auto& ends = Errands::Instance->m_ends;
        away.clear();
        ends.clear();
        for (const SendTaskInfo& errand : reply.sendTaskInfos) {
            const double end = Time::Real() + double(errand.remainTime);
            for (const Card& card : errand.cards) away[card.id] = end;
            if (errand.state == xwSendTaskMain::AWAY || errand.state == xwSendTaskMain::BACK) ends.push_back(end);
        }
    });
}
