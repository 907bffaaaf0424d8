// What comes round by itself, letters, and news that nobody has asked for.
#include "Clock.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Letters.h"
#include "Messenger.h"
#include "XwFetterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwLocalActivityDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwProtocol.h"
#include "XwSetRedPoint.h"
#include "first_pay_cumulative_pay_daily_packs.h"
#include "player_account.h"
#include "seven_day_targets.h"
#include "sign_in_online_gifts_notices.h"

namespace {

constexpr int COPPER = 100200003, SPECIES = 170100000;

struct At {  // local time stands still there
    explicit At(DateTime time) { Clock::Set(time.ToUtc()); }
    ~At() { Clock::Release(); }
    static void Set(DateTime time) { Clock::Set(time.ToUtc()); }
};

struct Heard {  // how often the client gets a record
    int msgId, count = 0;
    explicit Heard(int id) : msgId(id) { Messenger::AddListener(XwMacro::CST_NETWORK_CMD, this, &Heard::Hear); }
    ~Heard() { Messenger::RemoveListener(XwMacro::CST_NETWORK_CMD, this, &Heard::Hear); }
    void Hear(const RspMsgCntx& reply) { count += reply.msgType == msgId; }
};

}  // namespace

TEST("Who plays through midnight has his new day with the next request") {
    const At evening(DateTime(2026, 3, 3, 23, 59));
    Game game;
    Player& player = game.server.player;
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 1000});
    const auto rest = [&] {
        const int before = player.CountItem(Player::TIRED);
        HttpMgr::HttpCmdRequest(ProtocolId::E_BUY_TIRED_INFO_9104, 0);
        game.Settle();
        return player.CountItem(Player::TIRED) > before;
    };
    int bought = 0;
    while (rest()) ++bought;
    CHECK_EQ(bought, 5);
    game.Open("XwRegn");
    game.Tap(Text("REGN_DAY_TIP", 1));
    game.TapText("CONFIRM");

    At::Set(DateTime(2026, 3, 4, 0, 0, 5));
    CHECK(rest());  // the first request counts for the new day already
    game.Tap(Text("REGN_DAY_TIP", 2));
    game.TapText("CONFIRM");
    CHECK_EQ(XwLocalActivityDataMgr::Instance->m_signIn.loginCount, 2);
    CHECK_EQ(game.server.Count(ProtocolId::E_RECHARGE_REGN_MSG_6302), 2);
}

TEST("A week away counts once, and what was paid for and not taken comes by letter") {
    const At sunday(DateTime(2026, 3, 8, 12));
    Game game;
    Player& player = game.server.player;
    player.info.level = 10;
    game.Poll();
    player.Get<AccPaGetEventSC>().accpay.at(0) = 0;  // reached
    SendMail(game.server, player, "慢慢看", "不急。");

    At::Set(DateTime(2026, 3, 17, 12));
    game.LogIn();
    CHECK_EQ(XwLocalActivityDataMgr::Instance->m_signIn.loginCount, 2);
    CHECK_EQ(player.Get<TargetActivityInfoSC>().date, 10);
    game.Open("XwMailbox");
    CHECK_EQ(game.Texts("Grid/*/Tip/Name"), (Strings{"慢慢看", "上周落下的"}));
    CHECK_EQ(game.Texts("Title/Date"), (Strings{Text("MAILBOX_TITLE_18", 21), Text("MAILBOX_TITLE_18", 30)}));
    game.TapText("MAILBOX_TITLE_5");
    CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(COPPER), 3);

    At::Set(DateTime(2026, 4, 10, 12));
    game.Poll();
    CHECK(player.mails.empty());
}

TEST("The mailbox holds fifty letters and lights up for a new one") {
    Game game;
    XwSetRedPoint::CloseCityRedPoint(RenPointStyle::E_REDPOINT_MAILBOX);
    for (int i = 0; i < 51; ++i) SendMail(game.server, game.server.player, std::to_string(i), "");
    CHECK(game.server.player.mails.size() == 50 && game.server.player.mails[0].title == "1");
    game.Poll();
    CHECK(XwSetRedPoint::IsWaiting(RenPointStyle::E_REDPOINT_MAILBOX));
}

TEST("News go out when they change, once, whoever changes them") {
    Game game;
    Player& player = game.server.player;
    const Heard titles(ProtocolId::E_CHARACTER_TITLE_INFO);
    game.Poll();
    const size_t before = XwPersonalityDataMgr::Instance->m_titles.titleInfo.size();
    CHECK(titles.count == 0 && XwFetterDataMgr::Instance->m_FettersData.empty());
    for (const int species : {1011, 1021, 1041}) player.cards.push_back({.id = species, .cardId = SPECIES + species});
    player.info.level = 20;
    player.AddItem({.itemId = 100000016, .itemCount = 20});  // what a mount likes
    for (int i = 0; i < 3; ++i) game.Poll();
    CHECK_EQ(titles.count, 1);
    CHECK_EQ(XwPersonalityDataMgr::Instance->m_titles.titleInfo.size(), before + 1);
    CHECK(!XwFetterDataMgr::Instance->m_FettersData.empty());
    CHECK(XwPersonalityDataMgr::MountRedContainId(2));
}
