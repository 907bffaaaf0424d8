// Windows that open by themselves.
#include "FakeClock.h"
#include "Fighter.h"
#include "Payments.h"
#include "Tasks.h"
#include "World.h"
#include "XwBattleManager.h"
#include "XwFirstRechargeWindow.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUnasked.h"
#include "named_people.h"
#include "named_places.h"

TEST("Windows that open by themselves wait until no other one is open, and offers come last") {
    Game game;
    game.Open("XwMailbox");
    const auto put = [](XwUnasked::Priority turn, const std::string& what) {
        XwUnasked::Open(turn, Callback<>([what] { XwQueryWindow::ShowQueryWindow("", what, "yes", "no", {}, {}); }));
    };
    put(XwUnasked::OFFER, "a gift for money");
    put(XwUnasked::FEATURE, "a guild");
    put(XwUnasked::STORY, "the next story");
    put(XwUnasked::BADGE, "a badge");
    put(XwUnasked::FEATURE, "friends");
    const auto wait = [&] {
        for (int i = 0; i < 30; ++i) {
            XwUnasked::OpenNext();
            game.Frames();
        }
    };
    wait();
    CHECK(!game.Shows("yes") && !XwUnasked::IsIdle());
    game.TapAt("CloseButton");
    for (const char* what : {"a badge", "the next story", "a guild", "friends", "a gift for money"}) {
        wait();
        CHECK_EQ(game.Shows(what), true, what);
        game.Tap("yes");
    }
    wait();
    CHECK(XwUnasked::IsIdle());
}

TEST("A purchase or the pedlar's arrival during a fight is shown after it and doesn't end it") {
    constexpr int DEW = 200100012, MONTH_CARD = 200100021;
    const FakeClock evening(DateTime(2026, 5, 1, 17, 59));
    Fighter game({1});
    game.player.Get<World>() = {.area = Named::TOWN};
    EndStory(game.player);
    RunPaymentCommand(game.server, "payments on");
    game.LogIn();
    game.Wait(3);
    game.Settle();
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    CHECK(!game.Visible("MysticalShopBtn"));
    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
    game.WaitFor([] { return Fighter::InBattle(); });
    XwQueryWindow::ShowQueryWindow("", "another one?", "yes", "no", {}, {});
    for (const int goods : {DEW, MONTH_CARD}) {
        const int64_t order = game.server.NewId();
        game.server.Get<Payments>().orders[order] = {game.player.info.id, goods};
        RunPaymentCommand(game.server, "paid " + std::to_string(order));
    }
    FakeClock::Set(DateTime(2026, 5, 1, 18));
    game.Poll();
    for (int thanks = 0; thanks < 2; ++thanks) game.TapText("CONFIRM");
    game.Tap("no");
    CHECK(XwUIWindowMgr::m_self->IsEmpty());
    game.FightToTheEnd();
    game.WaitFor(&XwFirstRechargeWindow::IsOpen, 10);
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    CHECK(game.Visible("MysticalShopBtn"));
}
