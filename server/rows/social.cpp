// Mail.
#include "Clock.h"
#include "Creatures.h"
#include "Letters.h"
#include "Server.h"
#include "Table.h"

namespace {

constexpr int MOST = 50, UNLISTED = 8, LASTS = 30 * int(Days::LENGTH);  // seconds

void Deliver(Session& session, const MailMsg& mail) {
    session.Give(mail.award_list);
    if (mail.card) GiveCreature(session, *mail.card);
}

// Their time runs out.
void AgeMails(Session& session, int) {
    auto& mails = session.player.mails;
    for (MailMsg& mail : mails) mail.liveTime = LASTS - int((Clock::UnixMs() - mail.msgTime) / 1000);
    std::erase_if(mails, [](const MailMsg& mail) { return mail.liveTime <= 0; });
}

}  // namespace

void SendMail(Server& server, Player& player, const std::string& title, const std::string& text,
              const rec::List<ItemMsg>& items, const PlayerInfo& sender) {
    const auto isListed = [](const MailMsg& mail) { return mail.mailType != UNLISTED; };
    if (std::ranges::count_if(player.mails, isListed) >= MOST)
        player.mails.erase(std::ranges::find_if(player.mails, isListed));
    player.mails.push_back({.msgId = int(server.NewId()),
                            .msgTime = Clock::UnixMs(),
                            .msgStr = text,
                            .sendID = sender.id,
                            .recvID = player.info.id,
                            .playerInfo = sender,
                            .liveTime = LASTS,
                            .award_list = items,
                            .title = title});
    player.Push(ProtocolId::E_RECHARGE_MAILBOX_MSG_5106, NewMailSC{.mail = player.mails.back()});
}

SERVER_ROWS(social) {
    table.OnNewDay(&AgeMails);
    table.OnEnter([](Session& session) {  // those that wait light the mailbox
        session.Push(ProtocolId::E_RECHARGE_MAILBOX_MSG_5101, GetMailSC{.mailList = session.player.mails});
    });
    table.On<GetMailCS>(ProtocolId::E_RECHARGE_MAILBOX_MSG_5101, [](Session& session, const GetMailCS&) {
        session.Reply(GetMailSC{.mailList = session.player.mails});
    });
    table.On<CloseMsgCS>(ProtocolId::E_RECHARGE_MAILBOX_MSG_5103, [](Session& session, const CloseMsgCS& request) {
        std::erase_if(session.player.mails, [&](const MailMsg& mail) { return mail.msgId == request.msgId; });
        session.Reply();
    });
    table.On<GetMailExtCS>(ProtocolId::E_RECHARGE_MAILBOX_MSG_5104, [](Session& session, const GetMailExtCS& request) {
        auto& mails = session.player.mails;
        const auto mail = std::ranges::find(mails, request.msgId, &MailMsg::msgId);
        if (mail == mails.end()) return session.Reply(GetMailExtSC{.code = 1, .error = 2});
        Deliver(session, *mail);
        mails.erase(mail);
        session.Reply(GetMailExtSC{});
    });
    table.On<GetAllMainExtCS>(ProtocolId::E_RECHARGE_MAILBOX_MSG_5105, [](Session& session, const GetAllMainExtCS&) {
        for (const MailMsg& mail : session.player.mails) Deliver(session, mail);
        session.player.mails.clear();
        session.Reply();
    });
}
