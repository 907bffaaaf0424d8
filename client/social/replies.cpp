#include "Replies.h"

#include "Messenger.h"
#include "ProtocolId.h"
#include "Settings.h"
#include "XwChattingDataMgr.h"
#include "XwFriendDataManager.h"
#include "XwFriendListWindow.h"
#include "XwGlobalConst.h"
#include "XwMarqueeWindow.h"
#include "XwSetRedPoint.h"
#include "XwUISystem.h"
#include "chat.h"
#include "friends.h"
#include "mail.h"

constexpr int MAIL_UNLISTED = 8;

// clang-format off
REPLIES(social) {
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
        const int state = XwFriendListWindow::GetInstance() ? 0 : push.pushState;  // else he sees it already
        Settings::SetInt(XwPerferKeys::SocalKeyRedPoint, state);
        Messenger::Broadcast(XwMacro::SOCIAL_RED_POINT, state);
    });

    OnReply(ProtocolId::E_RECHARGE_MAILBOX_MSG_5101, [](const GetMailSC& reply) {
        if (std::exchange(XwUISystem::Instance->m_isRedTip, false) &&
            std::ranges::any_of(reply.mailList, [](const MailMsg& mail) { return mail.mailType != MAIL_UNLISTED; }))
            XwSetRedPoint::ShowCityRedPoint(RenPointStyle::E_REDPOINT_MAILBOX);
    });
    OnReply(ProtocolId::E_RECHARGE_MAILBOX_MSG_5106, [](const NewMailSC& reply) {
        if (reply.mail && reply.mail->mailType != MAIL_UNLISTED)
            XwSetRedPoint::ShowCityRedPoint(RenPointStyle::E_REDPOINT_MAILBOX);
    });
}
// clang-format on
