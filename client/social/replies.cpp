#include "Replies.h"

#include "HttpMgr.h"
#include "MailType.h"
#include "Settings.h"
#include "XwChattingDataMgr.h"
#include "XwFriendDataManager.h"
#include "XwFriendListWindow.h"
#include "XwFunctionOpen.h"
#include "XwGlobalConst.h"
#include "XwMailbox.h"
#include "XwMarqueeWindow.h"
#include "XwProtocol.h"
#include "XwSetRedPoint.h"
#include "XwSingleton.h"
#include "chat.h"
#include "friends.h"
#include "mail.h"

static rec::List<MailMsg> s_mails;  // in the mailbox when it was last listed
static bool s_hasNewMail = false;   // one has arrived since then
static const Singletons::ResetAtLogin s_reset(s_mails, s_hasNewMail);

RED_POINT(MailboxBtn) {
    return s_hasNewMail || std::ranges::any_of(s_mails, [](const MailMsg& mail) {
               return mail.mailType != MailType::UNLISTED && XwMailbox::IsWaiting(mail);
           });
}
static bool AreFriendsOpen() { return XwFunctionOpen::Instance->IsFunctionOpen(XwFunctionOpen::E_VNFRIEND); }
RED_POINT(FriendBtn) { return AreFriendsOpen() && XwFriendDataManager::Instance->m_hasStamina; }
RED_POINT_UNTIL_SEEN(FriendBtn) {
    if (!AreFriendsOpen()) return 0;
    return int(XwFriendDataManager::Instance->m_waitReceiveFriendList.size()) +
           (Settings::GetInt(XwPerferKeys::SocalKeyRedPoint) > 0);
}

// Removes the friend request that the player has accepted or refused. Other servers don't send the list again.
template <rec::Message Request>
static void RemoveAnswered(const RspMsgCntx& answer) {
    if (answer.requestBody.empty()) return;
    const int id = rec::Decode<Request>(answer.requestBody).msgId;
    std::erase_if(XwFriendDataManager::Instance->m_waitReceiveFriendList,
                  [=](const FriendMsg& message) { return message.msgId == id; });
}

// clang-format off
REPLIES(social) {
    OnReplyFirst(&XwChattingDataMgr::UpdateChattingMsgList);
    OnReplyFirst([](const SendWordChatSC& lines) {
        XwChattingDataMgr::LastReadForServe = lines.lastRead;
        XwChattingDataMgr::UpdateAllChattingMsgList(lines);
    }, QUIET);  // it is polled, so a failure doesn't matter
    OnReplyFirst([](const SendWordChatSurplusSC& reply) {
        XwChattingDataMgr::m_allSrvChattingFreeTimes = reply.allSrvChatSurplus;
    });
    OnReplyFirst([](const GetNoticeSC& reply) {
        for (const NoticeMsg& notice : reply.noticeMsgs) XwMarqueeWindow::Create(notice.msg, notice.loopCount);
    });

    OnReply(
        SetBlacklistCS::MESSAGE,
        [] { HttpMgr::HttpCmdRequest(GetBlacklistListCS{}); }, QUIET);
    OnReplyFirst(&XwChattingDataMgr::RemoveLinesOf, QUIET);
    OnReplyFirst([](const GetFriendMsgSC& reply) {
        XwFriendDataManager::Instance->m_waitReceiveFriendList = reply.msgList;
    });
    OnReplyFirst([](const RecvFriendMsgSC& reply) {
        XwFriendDataManager::AddMidWayReceiveFriend(*reply.friendMsg);
    });
    OnReplyFirst(ConfirmFriendMsgCS::MESSAGE, [](const RspMsgCntx& answer) {
        if (!answer.code) RemoveAnswered<ConfirmFriendMsgCS>(answer);
    });
    // Even if the server refuses: the sender may have withdrawn the request.
    OnReplyFirst(RejectFriendMsgCS::MESSAGE, &RemoveAnswered<RejectFriendMsgCS>);
    OnReplyFirst([](const GetFriendListSC& reply) {
        XwFriendDataManager& friends = *XwFriendDataManager::Instance;
        friends.m_friends.clear();
        for (const FriendData& one : reply.friendList) friends.m_friends.insert(one.friendId);
        friends.m_hasStamina = XwFriendListWindow::F_CheckHaveGive(reply.friendList, reply.vitGainCount);
    });
    OnReply(RemoveFriendCS::MESSAGE, [] { HttpMgr::HttpCmdRequest(GetFriendListCS{}); });
    OnReplyFirst([](const FriendPush& push) {
        const bool seesIt = XwFriendListWindow::GetInstance() != nullptr;
        Settings::SetInt(XwPerferKeys::SocalKeyRedPoint, seesIt ? 0 : push.pushState);
    });

    OnReply([](const GetMailSC& reply) {
        s_mails = reply.mailList;
        s_hasNewMail = false;
    });
    OnReply([](const NewMailSC& reply) {
        s_hasNewMail |= reply.mail && reply.mail->mailType != MailType::UNLISTED;
    });
}
// clang-format on
