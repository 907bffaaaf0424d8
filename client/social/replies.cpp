#include "Replies.h"

#include "HttpMgr.h"
#include "Messenger.h"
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
    OnReplyFirst(&XwChattingDataMgr::UpdateChattingMsgList);
    OnReplyFirst([](const SendWordChatSC& lines) {
        XwChattingDataMgr::LastReadForServe = lines.lastRead;
        XwChattingDataMgr::UpdateAllChattingMsgList(lines);
    }, QUIET);  // nobody asked for it: the next poll will do
    OnReplyFirst([](const SendWordChatSurplusSC& reply) {
        XwChattingDataMgr::m_allSrvChattingFreeTimes = reply.allSrvChatSurplus;
    });
    OnReplyFirst([](const GetNoticeSC& reply) {
        for (const NoticeMsg& notice : reply.noticeMsgs) XwMarqueeWindow::Create(notice.msg, notice.loopCount);
    });

    OnReply(
        ProtocolId::E_SEND_BLACKLIST_MSG_5003,
        [] { HttpMgr::HttpCmdRequest(ProtocolId::E_BLACK_LIST_MSG_5005, 0); }, QUIET);
    OnReplyFirst(&XwChattingDataMgr::Unhear, QUIET);
    OnReplyFirst([](const GetFriendMsgSC& reply) {
        XwFriendDataManager::Instance->m_waitReceiveFriendList = reply.msgList;
        XwFriendDataManager::AddFriendBtnRedPoint();
    });
    OnReplyFirst([](const RecvFriendMsgSC& reply) {
        XwFriendDataManager::AddMidWayReceiveFriend(*reply.friendMsg);
        XwFriendDataManager::AddFriendBtnRedPoint();
    });
    OnReplyFirst([](const FriendPush& push) {
        const int state = XwFriendListWindow::GetInstance() ? 0 : push.pushState;  // else he sees it already
        Settings::SetInt(XwPerferKeys::SocalKeyRedPoint, state);
        Messenger::Broadcast(XwMacro::SOCIAL_RED_POINT, state);
    });

    OnReply([](const GetMailSC& reply) {
        if (std::exchange(XwUISystem::Instance->m_isRedTip, false) &&
            std::ranges::any_of(reply.mailList, [](const MailMsg& mail) { return mail.mailType != MAIL_UNLISTED; }))
            XwSetRedPoint::ShowCityRedPoint(RenPointStyle::E_REDPOINT_MAILBOX);
    });
    OnReply([](const NewMailSC& reply) {
        if (reply.mail && reply.mail->mailType != MAIL_UNLISTED)
            XwSetRedPoint::ShowCityRedPoint(RenPointStyle::E_REDPOINT_MAILBOX);
    });
}
// clang-format on
