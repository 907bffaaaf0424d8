#include "FakeClock.h"
#include "Game.h"
#include "HttpMgr.h"
#include "KitScroll.h"
#include "Letters.h"
#include "TestClient.h"
#include "Touch.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwSetRedPoint.h"
#include "game_session.h"
#include "named_creatures.h"
#include "named_items.h"

namespace {

MailMsg Mail(int id, const std::string& title, int awards = 1, int type = 1) {
    MailMsg mail{.msgId = id, .playerInfo = PlayerInfo{.name = "Xu"}, .mailType = type, .liveTime = 2 * 86400 - 1};
    mail.title = title;
    for (int i = 0; i < awards; ++i) mail.award_list.push_back({.itemId = Named::COLD_TEA + i, .itemCount = 2});
    return mail;
}

}  // namespace

TEST("The mailbox lists mails, takes the selected one, and offers to remove a refused one") {
    Game game;
    game.server.player.mails = {Mail(11, "four", 4), Mail(12, "unlisted", 1, 8), Mail(13, "one")};
    game.server.player.mails.back().liveTime = 3600;
    game.Open("XwMailbox");
    CHECK_EQ(game.Texts("Grid/*/Tip/Name"), (Strings{"four", "one"}));
    CHECK_EQ(game.Texts("Title/Date"), (Strings{Text("MAILBOX_DAYS_LEFT", 1), Text("MAILBOX_LAST_DAY")}));
    CHECK_EQ(game.Text("Show/Num"), Text("MAILBOX_LETTERS") + "(2/50)");
    CHECK_EQ(game.Text("Show/Tip1"), "one");

    game.Tap("four");
    CHECK_EQ(game.Count("ItemPos/*"), 4);
    game.Tap("one");
    CHECK_EQ(game.Count("ItemPos/*"), 1);

    game.Tap("four");
    game.server.NextReply(GetMailExtSC{.code = 1, .error = 2});
    game.TapText("TAKE_IT");
    game.ExpectTextShown("MAILBOX_SPOILT_ASK");
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.Last<CloseMsgCS>().msgId, 11);
    CHECK_EQ(game.Texts("Grid/*/Tip/Name"), Strings{"one"});

    game.TapText("TAKE_IT");
    CHECK_EQ(game.server.Last<GetMailExtCS>().msgId, 13);
    CHECK_EQ(game.server.player.CountItem(Named::COLD_TEA), 2);
    CHECK(game.Visible("NoMail") && !game.Visible("HaveMail"));
    game.TapAt("CloseButton");
    CHECK(!game.Visible("NoMail"));
}

TEST("Waiting mails are marked after the login, even if the server lists them only when asked") {
    Game game;
    game.server.player.mails = {Mail(1, "waiting")};
    std::atomic<int> lists = 0;
    game.server.edit = [&](Frames::Record& record) {
        if (record.msgId == GetMailSC::MESSAGE && lists++ == 0) record = {HeartBeatCS::MESSAGE};
    };
    game.StartAgain(Game::IN_THE_GAME);
    game.Settle();
    game.server.edit = {};
    CHECK_EQ(lists.load(), 2);
    CHECK(XwSetRedPoint::IsOn("MailboxBtn"));
}

TEST("A taken mail stays away, even if an older list of mails arrives late") {
    Game game;
    game.server.player.mails = {Mail(1, "one"), Mail(2, "two")};
    game.server.Next(TestServer::HANGING, GetMailCS::MESSAGE);
    HttpMgr::HttpCmdRequest(GetMailCS{});  // as after the login
    game.Wait(0.2f);
    game.Open("XwMailbox");
    game.TapText("TAKE_IT");
    CHECK_EQ(game.Texts("Grid/*/Tip/Name"), Strings{"one"});
    game.server.Release();
    game.Settle();
    game.Poll();
    CHECK_EQ(game.Texts("Grid/*/Tip/Name"), Strings{"one"});
}

TEST("A new mail stays marked, even if an older list of mails arrives late") {
    Game game;
    game.server.player.mails.clear();
    game.server.Next(TestServer::HANGING, GetMailCS::MESSAGE);
    HttpMgr::HttpCmdRequest(GetMailCS{});  // as after the login
    game.Wait(0.2f);
    SendMail(game.server, game.server.player, "new", "", {{.itemId = Named::COLD_TEA, .itemCount = 1}});
    game.Poll();
    game.server.Release();
    game.Settle();
    game.Poll();
    CHECK(XwSetRedPoint::IsOn("MailboxBtn"));
}

TEST("After taking an older mail, the next newer one is shown, even if a new mail arrives") {
    Game game;
    for (int i = 1; i <= 9; ++i) game.server.player.mails.push_back(Mail(i, "letter " + std::to_string(i), i != 8));
    game.Open("XwMailbox");
    CHECK_EQ(game.Text("Show/Tip1"), "letter 9");
    game.Tap("letter 7");
    game.TapText("TAKE_IT");
    game.Wait(0.3f);
    Touch::Down(Touch::GetPosition());  // a double click doesn't discard the next letter
    Touch::Up(Touch::GetPosition());
    game.Settle();
    CHECK_EQ(game.Text("Show/Tip1"), "letter 8");
    SendMail(game.server, game.server.player, "new", "");
    game.Poll();
    CHECK_EQ(game.Texts("Grid/*/Tip/Name").back(), "new");
    CHECK_EQ(game.Text("Show/Tip1"), "letter 8");
}

TEST("An open mailbox scrolls to a new mail, unless the player has scrolled up") {
    Game game;
    for (int i = 1; i <= 4; ++i) game.server.player.mails.push_back(Mail(i, "old"));  // as many as fit
    game.Open("XwMailbox");
    KitScroll& list = *game.Find("XwScrollViewVertical").at(0)->Get<KitScroll>();
    const auto receiveMail = [&] {
        SendMail(game.server, game.server.player, "new", "");
        game.Poll();
        game.Settle();
        game.Frames(3);
    };
    receiveMail();
    CHECK(list.GetShare() < 1);
    CHECK_EQ(list.GetProgress(), 1.0f);
    list.ResetPosition();
    game.Frames();
    receiveMail();
    CHECK_EQ(list.GetProgress(), 0.0f);
}

TEST("Taking all mails brings their items and creatures but keeps the letters; taking all again removes them") {
    Game game;
    game.skipsSyncCheck = true;
    MailMsg friendly = Mail(21, "friend", 0, 9);
    friendly.card = Card{.id = 9001, .cardId = Named::LEAFWRAP, .level = 5};
    game.server.player.mails = {Mail(20, "gold"), friendly, Mail(22, "words", 0)};
    const auto listed = [&] { return game.Texts("Grid/*/Tip/Name"); };
    game.Open("XwMailbox");
    game.Tap("friend");
    CHECK_EQ(game.Count("ItemPos/*"), 1);
    game.TapText("MAILBOX_TAKE_ALL");
    CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(Named::COLD_TEA), 2);
    CHECK(XwCharacterDataMgr::GetPbCard(9001));
    CHECK_EQ(listed(), (Strings{"gold", "friend", "words"}));
    CHECK_EQ(game.Count("ItemPos/*"), 0);

    game.TapText("MAILBOX_DISCARD_ALL");  // "gold" wasn't read
    game.ExpectTextShown("MAILBOX_UNREAD_ASK");
    game.TapText("CANCEL");
    CHECK_EQ(listed().size(), 3u);
    CHECK(XwSetRedPoint::IsOn("MailboxBtn"));
    CHECK_EQ(game.Count("Title/Unread"), 1);
    game.Tap("gold");
    CHECK_EQ(game.Count("Title/Unread"), 0);
    game.StartAgain(Game::IN_THE_GAME);
    CHECK(!XwSetRedPoint::IsOn("MailboxBtn"));  // all letters were read
    game.Open("XwMailbox");
    SendMail(game.server, game.server.player, "late", "");  // the client doesn't know it yet
    game.TapText("MAILBOX_DISCARD_ALL");
    CHECK_EQ(listed(), Strings{"late"});
    game.TapText("MAILBOX_DISCARD_ALL");
    CHECK(game.Visible("NoMail"));
    CHECK_EQ(game.server.player.CountItem(Named::COLD_TEA), 2);

    MailMsg other = Mail(20, "from another server with the same number", 0);
    other.msgTime = 1;
    game.server.player.mails = {other, Mail(23, "the selected one", 0)};
    game.StartAgain(Game::IN_THE_GAME);
    game.Open("XwMailbox");
    game.TapText("MAILBOX_DISCARD_ALL");
    game.ExpectTextShown("MAILBOX_UNREAD_ASK");
}

TEST("Taking all mails is refused if the bag has no room for any of them, and they stay") {
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    Player& player = server.player;
    player.AddItem({.itemId = Named::COLD_TEA, .itemCount = player.CountRoom(Named::COLD_TEA)});
    const rec::List<MailMsg> waiting(3, Mail(31, "a title that is too long to be stored inside of the string"));
    player.mails = waiting;
    client.Ask(GetAllMainExtCS{});
    CHECK(player.mails == waiting);
}

TEST("Mails with items last for thirty days on which the player comes, however long they are away between them") {
    constexpr int DAYS = 30, ABSENCE = 60;
    DateTime now(2026, 6, 29, 9);
    const FakeClock clock(now);
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    SendMail(server, server.player, "gold", "", {{.itemId = Player::GOLD, .itemCount = 1}});
    for (int day = 1; day <= DAYS + 1; ++day) {
        client.Ask(HeartBeatCS{});
        CHECK_EQ(std::ranges::count(server.player.mails, "gold", &MailMsg::title), day <= DAYS, day);
        FakeClock::Set(now = now.AddDays(ABSENCE));
    }
}
