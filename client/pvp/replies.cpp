#include "Replies.h"

#include "HttpMgr.h"
#include "XwActivityMgr.h"
#include "XwBattleDataMgr.h"
#include "XwFriendFightWaiting.h"
#include "XwFriendFightWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwJdlsWindow.h"
#include "XwMatchWindow.h"
#include "XwPrivatePvpWindow.h"
#include "XwRealPvpDataMgr.h"
#include "XwSingleton.h"
#include "XwUISystem.h"
#include "friend_fight_rings.h"
#include "live_fight_matching.h"

static bool s_openBalanceBattle = false;  // the window opens when its data arrive
static const Singletons::ResetAtLogin s_reset(s_openBalanceBattle);

// XwInteractionDataMgr has remembered the new state already.
static void ShowFriendFight(const FriendFightMsg& fight) {
    using Mgr = XwInteractionDataMgr;
    const bool begins = fight.status == Mgr::ReplyType::EnterBattle;
    if (!Mgr::IsOwn(fight)) {
        if (begins) XwFriendFightWindow::CloseWindow();
    } else if (fight.status == Mgr::ReplyType::WaittingReply) XwFriendFightWaiting::Create(fight);
    else XwFriendFightWaiting::CloseWindow();
    if (!begins || !fight.pvpInfo) return;
    if (XwBattleDataMgr::IsInBattleScene())
        Mgr::Answer(fight, Mgr::ReplyType::QuitFight);  // the player has been called to another fight
    else XwPrivatePvpWindow::Create(fight);
}

// clang-format off
REPLIES(pvp) {
    OnReplyFirst([](const PVPMatchResultSC& match) {
        XwMatchWindow::m_matchSeed = match.randomSeed;
    }, QUIET);
    OnReplyFirst([](PVPBattleSC info) {
        XwRealPvpDataMgr::Instance->m_infos = std::move(info);
    });
    OnReplyFirst([](const PVPRingServerAddressSC& address) {
        HttpMgr::m_pvpRingServerInfo = address;
    }, QUIET);

    OnReply([](const FriendFightStatusSC& states) {
        for (const FriendFightMsg& fight : states.askMsg) ShowFriendFight(fight);
    });
    OnReply([](const GetQuadrelRaidInfoSC& raid) {
        XwUISystem::Mgr<XwActivityMgr>().m_DragonDate1 = raid;
    });
    OnReply([](const BalanceBattleInfoSC& reply) {
        XwRealPvpDataMgr::Instance->m_jdlsData = reply.info ? *reply.info : BalanceBattleInfo();
        if (std::exchange(s_openBalanceBattle, false)) XwJdlsWindow::CreatWindow();
    });
    OnReply(BuyBalanceBattleCS::MESSAGE, [] {
        s_openBalanceBattle = true;
        HttpMgr::HttpCmdWaitingRequest(BalanceBattleInfoCS{});
    });
}
// clang-format on
