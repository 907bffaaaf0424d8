#include "Replies.h"

#include "ProtocolId.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwQueryWindow.h"
#include "realtime_pvp_fight.h"
#include "story_levels_sweeps.h"
#include "two_player_team_pvp.h"

static void TellFightersWhy(const std::string& content) {
    XwQueryWindow::ShowQueryWindow(Text("TIP"), content, Text("CONFIRM"), "", {}, {}, true);
}

REPLIES(battle) {
    OnReplyFirst(ProtocolId::E_START_BATTLE_1202,
                 [](const StartLevelSC& reply) { XwBattleDataMgr::m_battleRewardList = reply.reward; });
    OnReplyFirst(ProtocolId::E_BATTLE_ERROR_EXIT_22008,
                 [](const FightError& error) { TellFightersWhy(error.content); });
    OnReplyFirst(ProtocolId::E_BATTLE_EXIT_251049, [](const FightAlterSC& alert) { TellFightersWhy(alert.content); });
}
