// The first battle of a new player, before avatar creation.
#include "AsyncLoadingScene.h"
#include "FightKind.h"
#include "Messenger.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleNpcIllustration.h"
#include "XwLoginWindow.h"
#include "XwStoryChatDataMgr.h"

// Avatar creation comes next, whatever the result.
static Routine EndFirstBattle(XwBattleEntityManager& flow) {
    Messenger::Broadcast(XwMacro::CST_HIDE_BATTLE_UI, true, false);
    const Ref<XwBattleNpcIllustration> teacher = flow.GetObject().GetBelow<XwBattleNpcIllustration>(true);
    teacher->DoBattleEndDialog(XwStoryChatDataMgr::GetContentList(XwBattleDataMgr::m_currInstanceInfo.m_endDialog));
    while (!teacher->IsDialogEnd()) co_await NextFrame();
    flow.CloseScene();
    XwLoginWindow::m_staIsBackFromFirstBattle = true;
    AsyncLoadingScene::LoadingScene(XwAppManager::GetLoginWindowSceneName(), false);
}

FIGHT(
    E_FIRST_BATTLE, .npcTalks = true, .throwsBell = true,
    .report = [](XwBattleEntityManager& flow, bool) { flow.StartRoutine(EndFirstBattle(flow)); })
