// Chat, friends, notices, the guild war.
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Settings.h"
#include "UnionDataLogic.h"
#include "XwAppManager.h"
#include "XwChattingDataMgr.h"
#include "XwFriendDataManager.h"
#include "XwGlobalConst.h"
#include "XwMarqueeWindow.h"

namespace {

void OnGuildWar(GuildWarPointInfoSC war) {
    GuildWarPointInfoSC& known = UnionDataLogic::Instance->m_war;
    const bool ended = known.isOpen == 1 && war.isOpen == 0;
    known = std::move(war);
    if (ended) Messenger::Broadcast(XwMacro::E_GULID_WAR_OPEN, 0);
    Messenger::Broadcast(XwMacro::E_GULID_WAR_TIME, known.surplusTime);
    HttpMgr::HttpCmdRequest(ProtocolId::E_GULID_WAR_251111, 0);
}

void OnGuildWarRewards(const GetGuildWarRemainSC& reply) {
    UnionDataLogic& guild = *UnionDataLogic::Instance;
    guild.m_warFightsLeft = reply.remain;
    guild.m_warRewards = reply.infos;
    if (std::ranges::none_of(reply.infos, [](const auto& info) { return info.canGetReward == 1; })) return;
    guild.m_isWarRed = true;
    Messenger::Broadcast(XwMacro::Msg_Update_RedPoint);
    Messenger::Broadcast(XwMacro::CAST_GOGAME_GULIDWAR_RED, true);
}

}  // namespace

// clang-format off
void XwAppManager::ListenSocial() {
    OnReplyFirst(ProtocolId::E_GET_CHATTING_MSG_5001, &XwChattingDataMgr::UpdateChattingMsgList);
    OnReplyFirst(ProtocolId::E_GET_ALL_CHAT_DATA_MSG_5010, [](const SendWordChatSC& lines) {
        XwChattingDataMgr::LastReadForServe = lines.lastRead;
        XwChattingDataMgr::UpdateAllChattingMsgList(lines);
    }, QUIET);  // nobody asked for it: the next poll will do
    OnReplyFirst(ProtocolId::E_GET_ALL_CHAT_FREE_TIMES_5013, [](const SendWordChatSurplusSC& reply) {
        XwChattingDataMgr::m_allSrvChattingFreeTimes = reply.allSrvChatSurplus;
    });
    OnReplyFirst(ProtocolId::E_MARQUEE_CONTENT_MSG_5006, [](const GetNoticeSC& reply) {
        for (const NoticeMsg& notice : reply.noticeMsgs) XwMarqueeWindow::Create(notice.msg, notice.loopCount);
    });

    OnReplyFirst(ProtocolId::E_WAIT_FRIEND_MSG_5204, [](const GetFriendMsgSC& reply) {
        XwFriendDataManager::Instance->m_waitReceiveFriendList = reply.msgList;
        XwFriendDataManager::AddFriendBtnRedPoint();
    });
    OnReplyFirst(ProtocolId::E_GET_RECVFRIEND_MSG_5210, [](const RecvFriendMsgSC& reply) {
        XwFriendDataManager::AddMidWayReceiveFriend(*reply.friendMsg);
        XwFriendDataManager::AddFriendBtnRedPoint();
    });
    OnReplyFirst(ProtocolId::E_FRIEND_REDPOINT_MSG_5213, [](const FriendPush& push) {
        Settings::SetInt(XwPerferKeys::SocalKeyRedPoint, push.pushState);
        Messenger::Broadcast(XwMacro::SOCIAL_RED_POINT, push.pushState);
    });

    OnReplyFirst(ProtocolId::E_GULID_WAR_251110, &OnGuildWar);
    OnReplyFirst(ProtocolId::E_GULID_WAR_251111, &OnGuildWarRewards);
}
// clang-format on
