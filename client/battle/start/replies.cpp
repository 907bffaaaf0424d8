#include "Replies.h"

#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwQueryWindow.h"
#include "live_fight.h"
#include "masters.h"

static void ShowFightServerMessage(const std::string& content) {
    XwQueryWindow::ShowQueryWindow(Text("TIP"), content, Text("CONFIRM"), "", {}, {}, true);
}

REPLIES(battle) {
    OnReplyFirst([](const StartLevelSC& reply) { XwBattleDataMgr::m_battleRewardList = reply.reward; });
    OnReplyFirst([](const FightError& error) { ShowFightServerMessage(error.content); });
    OnReplyFirst([](const FightAlterSC& alert) { ShowFightServerMessage(alert.content); });
}
