// What opens without being asked for.
#include "Game.h"
#include "XwQueryWindow.h"
#include "XwUnasked.h"

TEST("What opens by itself waits until no window is open and comes one at a time, offers last") {
    Game game;
    game.Open("XwMailbox");
    const auto put = [](XwUnasked::Turn turn, const std::string& what) {
        XwUnasked::Open(turn, Callback<>([what] { XwQueryWindow::ShowQueryWindow("", what, "yes", "no", {}, {}); }));
    };
    put(XwUnasked::OFFER, "a gift for money");
    put(XwUnasked::FEATURE, "a guild");
    put(XwUnasked::BADGE, "a badge");
    put(XwUnasked::FEATURE, "friends");
    const auto wait = [&] {
        for (int i = 0; i < 30; ++i) XwUnasked::OpenNext(), game.Frames();
    };
    wait();
    CHECK(!game.Shows("yes") && !XwUnasked::IsIdle());
    game.TapAt("CloseButton");
    for (const char* what : {"a badge", "a guild", "friends", "a gift for money"}) {
        wait();
        CHECK_EQ(game.Shows(what), true, what);
        game.Tap("yes");
    }
    wait();
    CHECK(XwUnasked::IsIdle());
}
