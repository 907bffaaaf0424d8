// The mailbox.
#include "Clock.h"
#include "MailType.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"

namespace {

constexpr int DAY = 86400;

MailMsg Mail(const char* title, const char* sender, const char* portrait, const char* text,
             const rec::List<ItemMsg>& awards) {
    return {.msgStr = text,
            .playerInfo = PlayerInfo{.name = sender, .iconUrl = portrait},
            .award_list = awards,
            .title = title};
}

MailMsg FromGranny() {
    return Mail("起风了", "许婆婆", "Npc_Xu",
                "锅里还有汤，我给你留着，汤没法寄，先寄点果汁。\n路上别喝太急。铃兽也别喝太急。",
                {{.itemId = Named::DEWBERRY_JUICE, .itemCount = 3}, {.itemId = Named::GOLD, .itemCount = 1200}});
}

void Open(Show& show, rec::List<MailMsg> mails) {
    int id = 0;
    for (MailMsg& mail : mails) {
        mail.msgId = ++id;
        mail.msgTime = Clock::UnixMs() - (std::ssize(mails) - id) * 1000 * DAY;  // one a day, the last one now
        mail.liveTime = (4 + id * 3 % 11) * DAY;
    }
    show.player.mails = mails;
    show.Open("XwMailbox");
}

}  // namespace

SHOWCASE("mailbox", "the mailbox with four mails") {
    Open(show, {Mail("你落下的铃", "老纪", "Npc_Ji", "柜台底下扫出来的，应该是你的。不是你的也归你了。",
                     {{.itemId = Named::GRASS_BELL, .itemCount = 5}}),
                Mail("这个月的房租", "门房", "0", "不是要你交。是行会交给你的，墙根底下那块地算你的。",
                     {{.itemId = Named::GOLD, .itemCount = 30000}}),
                Mail("比赛没去成", "沈渡", "Npc_Shen", "那天起雾，我在桥上等到晚饭。\n票还能用，下回你请。",
                     {{.itemId = Named::SUMMON_TICKET, .itemCount = 1}, {.itemId = Named::DEW, .itemCount = 50}}),
                FromGranny()});
}

SHOWCASE("mailbox-empty", "the empty mailbox") { Open(show, {}); }

SHOWCASE("mailbox-long", "the mailbox with more mails than fit, and a long mail with many items") {
    rec::List<MailMsg> mails(7, FromGranny());
    std::string text;
    for (int i = 0; i < 6; ++i)
        text += "磨坊的轮子又卡住了，云嫂说是风的错，风说是轮子的错。我们请了三只石圈獾来评理，它们睡着了。\n";
    MailMsg last =
        Mail("云磨坊一整个春天的流水账，请慢慢看，不急着回信", "云磨坊的云嫂", "Npc_AuntCloud", text.c_str(), {});
    for (int item : {Named::GOLD, Named::DEW, Named::GRASS_BELL, Named::DEWBERRY_JUICE, Named::SUMMON_TICKET,
                     Named::HEART_BELL, Named::OSMANTHUS_HONEY, Named::STAMINA})
        last.award_list.push_back({.itemId = item, .itemCount = 123456});
    mails.push_back(last);
    Open(show, mails);
}

SHOWCASE("mailbox-creature", "a mail with a creature") {
    MailMsg mail =
        Mail("它说想跟你走", "眠眠", "Npc_Mianmian", "在午睡亭睡了三天，醒来就往你家的方向看。\n我给它包了块饼。", {});
    mail.mailType = MailType::CREATURE;
    mail.card = SampleCreature(Named::LEAFWRAP, 5);
    Open(show, {FromGranny(), mail});
}
