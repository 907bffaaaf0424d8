#include "Replies.h"

#include "HttpMgr.h"
#include "XwActivityMgr.h"
#include "XwInstanceItem.h"
#include "XwJdlsWindow.h"
#include "XwRealPvpDataMgr.h"
#include "XwSingleton.h"
#include "XwUISystem.h"
#include "friend_fight_rings.h"
#include "realtime_pvp_matching.h"

static bool s_openBalanceBattle = false;  // the window opens when its data arrive
static const Singletons::ResetAtLogin s_reset(s_openBalanceBattle);

// clang-format off
REPLIES(pvp) {
    OnReplyFirst([](const PVPMatchResultSC& match) {
        XwInstanceItem::m_matchSeed = match.randomSeed;
    }, QUIET);
    OnReplyFirst([](PVPBattleSC info) {
        XwRealPvpDataMgr::Instance->m_infos = std::move(info);
    });
    OnReplyFirst([](const PVPRingServerAddressSC& address) {
        HttpMgr::m_pvpRingServerInfo = address;
    }, QUIET);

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
