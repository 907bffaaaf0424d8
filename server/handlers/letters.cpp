// The mailbox: mails, their rewards, and how long they are kept.
#include "Letters.h"

#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "Limits.h"
#include "Log.h"
#include "MailType.h"
#include "PlayTime.h"
#include "Router.h"
#include "Server.h"

namespace {

constexpr int MAIL_LIFETIME = 30 * int(Days::LENGTH);  // seconds

bool HasNoReward(const MailMsg& mail) { return mail.award_list.empty() && !mail.card; }
void Deliver(Session& session, const MailMsg& mail) {
    session.Give(mail.award_list);
    if (mail.card) GiveCreature(session, *mail.card);
}

bool Fits(const Player& player, const MailMsg& mail) {
    return std::ranges::all_of(mail.award_list, [&](const ItemMsg& item) {
        return item.id || player.CountRoom(item.itemId) >= item.itemCount;
    });
}

// Whether the client doesn't know the mail yet, since it only hears of it with the next reply.
bool IsNews(const Player& player, const MailMsg& mail) {
    return std::ranges::any_of(player.outbox, [&](const Frames::Record& record) {
        return record.msgId == NewMailSC::MESSAGE && rec::Decode<NewMailSC>(record.body).mail->msgId == mail.msgId;
    });
}

// Shortens the remaining lifetime of all mails from earlier days. Those that arrived while the player was away start
// theirs now. Those with rewards only lose one day, however long the player was away, so that no reward is gone on
// their return.
void AgeMails(Session& session, int days) {
    days = std::min(days, MAIL_LIFETIME / int(Days::LENGTH));
    auto& mails = session.player.mails;
    for (MailMsg& mail : mails)
        if (mail.msgTime <= session.player.Get<PlayTime>().seen &&
            Days::ToSeconds(mail.msgTime) / Days::LENGTH < Days::Today())
            mail.liveTime -= (HasNoReward(mail) ? days : 1) * int(Days::LENGTH);
    std::erase_if(mails.Own(), [](const MailMsg& mail) { return mail.liveTime <= 0; });
}

struct RankRewards {  // rewards for ranks, mailed after the request
    std::string ranks;
    rec::List<ItemMsg> items;
    SAVED("rankPay", ranks, items)
};

}  // namespace

void SendMail(Server& server, Player& player, const std::string& title, const std::string& text,
              const rec::List<ItemMsg>& items, const PlayerInfo& sender) {
    const auto isListed = [](const MailMsg& mail) { return mail.mailType != MailType::UNLISTED; };
    if (std::ranges::count_if(player.mails, isListed) >= Limits::MAILS) {  // make room; rewards are never dropped
        const auto oldest = std::ranges::find_if(
            player.mails, [&](const MailMsg& mail) { return isListed(mail) && HasNoReward(mail); });
        if (oldest != player.mails.end()) player.mails.erase(oldest);
    }
    rec::List<ItemMsg> stacks;
    for (const ItemMsg& item : items) {
        const auto same = std::ranges::find(stacks, item.itemId, &ItemMsg::itemId);
        if (item.id || same == stacks.end()) stacks.push_back(item);
        else same->itemCount += item.itemCount;
    }
    player.mails.push_back({.msgId = int(server.NewId()),
                            .msgTime = Clock::UnixMs(),
                            .msgStr = text,
                            .sendID = sender.id,
                            .recvID = player.info.id,
                            .playerInfo = sender,
                            .liveTime = MAIL_LIFETIME,
                            .award_list = stacks,
                            .title = title});
    player.Push(NewMailSC{.mail = player.mails.back()});
}

void LogForOperator(const Player& from, const std::string& text) {
    Log::Info(std::string(from.info.name) + " (" + std::to_string(from.info.id) + "): " + text);
}

void MailRankReward(Server& server, Player& player, const std::string& rank, int dropId, int times) {
    RankRewards& pay = player.Get<RankRewards>();
    const std::string line = "\n" + rank;  // listed once, even if the rank pays for the day and the week
    if ((pay.ranks + "\n").find(line + "\n") == std::string::npos) pay.ranks += line;
    for (ItemMsg item : RollDrop(server, dropId)) {
        item.itemCount *= times;
        pay.items.push_back(item);
    }
}

SERVER_HANDLERS(letters) {
    router.AfterRequest([](Session& session) {
        const RankRewards pay = std::exchange(session.player.Get<RankRewards>(), {});
        if (!pay.items.empty())
            SendMail(session.server, session.player, "名次的份", "站在哪儿，就有哪儿的份：" + pay.ranks, pay.items);
    });
    router.OnNewDay(&AgeMails);
    router.OnEnter([](Session& session) {  // lets the main screen mark the mailbox if mails are waiting
        session.Push(GetMailSC{.mailList = session.player.mails});
    });
    router.On<GetMailCS>([](Session& session) { session.Reply(GetMailSC{.mailList = session.player.mails}); });
    router.On<CloseMsgCS>([](Session& session, const CloseMsgCS& request) {
        std::erase_if(session.player.mails.Own(), [&](const MailMsg& mail) { return mail.msgId == request.msgId; });
        session.Reply();
    });
    router.On<GetMailExtCS>([](Session& session, const GetMailExtCS& request) {
        auto& mails = session.player.mails;
        const auto mail = std::ranges::find(mails, request.msgId, &MailMsg::msgId);
        if (mail == mails.end()) return session.Reply(GetMailExtSC{.code = 1, .error = MailRefusal::GONE});
        if (!Fits(session.player, *mail)) return session.Reply(GetMailExtSC{.code = 1, .error = MailRefusal::NO_ROOM});
        Deliver(session, *mail);
        mails.erase(mail);
        session.Reply(GetMailExtSC{});
    });
    router.On<GetAllMainExtCS>([](Session& session) {
        rec::List<MailMsg> mails = session.player.mails;
        session.player.mails.clear();
        const auto isKnown = [&](const MailMsg& mail) { return !IsNews(session.player, mail); };
        // Mails stay without their rewards, since the player may not have read them. Taking all again removes them.
        bool isTaken =
            std::ranges::none_of(mails, [&](const auto& mail) { return isKnown(mail) && !HasNoReward(mail); });
        if (isTaken) std::erase_if(mails, isKnown);
        for (MailMsg& mail : mails) {
            if (!HasNoReward(mail) && Fits(session.player, mail)) {
                Deliver(session, mail);
                mail.award_list.clear();
                mail.card = {};
                isTaken = true;
            }
            session.player.mails.push_back(mail);
        }
        if (!isTaken) return session.Error("包里塞不下了，先用掉些。");
        session.Reply();
    });
}
