// Mail.
#include "Creatures.h"
#include "Table.h"

namespace {

void Deliver(Session& session, const MailMsg& mail) {
    session.Give(mail.award_list);
    if (mail.card) GiveCreature(session, *mail.card);
}

}  // namespace

SERVER_ROWS(social) {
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
