#include "Replies.h"

#include "DialogueMgr.h"
#include "Errands.h"
#include "XwTutorialDataMgr.h"
#include "creature.h"
#include "dispatch_tasks.h"
#include "tutorial_guide.h"
#include "world_encounters.h"
#include "xwSendTaskMain.h"

REPLIES(quests) {
    OnReplyFirst([](const UnlockSceneDialogSC& reply) { DialogueMgr::F_SetHaveUnlockId(reply.ids); }, QUIET);
    OnReplyFirst(&XwTutorialDataMgr::UpdateFinishedList, QUIET);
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
