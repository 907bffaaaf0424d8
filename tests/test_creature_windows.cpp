#include "Game.h"
#include "Messenger.h"
#include "SampleCreatures.h"
#include "XwCharacterDataMgr.h"
#include "XwGetCharacterWindow.h"
#include "XwPlayer.h"
#include "creature_growth.h"

namespace {

constexpr int LEAFWRAP = 170101011;

// The player owns it, and it has just come.
CardPtr Come(Game& game, const Callback<>& kept, const Callback<>& gone) {
    Card card = SampleCreature(LEAFWRAP, 5);
    card.id = 7001;
    game.server.player.cards.push_back(card);
    XwCharacterDataMgr::SetPbCharacterList({card});
    XwGetCharacterWindow::Create(card, "", kept, gone);
    game.Wait(3.5f);
    game.TapAt("Story");
    return XwCharacterDataMgr::GetPbCard(7001);
}

}  // namespace

TEST("Who has come stays with a name, or goes once the server agrees") {
    Game game;
    int kept = 0, gone = 0;
    const Callback<> keep([&] { ++kept; }), leave([&] { ++gone; });

    Come(game, keep, leave);  // a beginner's stays
    CHECK(!game.ShowsText("GETPET_FREE"));
    game.TapText("GETPET_KEEP");
    CHECK_EQ(kept, 1);

    XwPlayer::Instance->m_lv = 11;
    Come(game, keep, leave);
    game.TapText("GETPET_KEEP");
    CHECK_EQ(kept, 2);
    game.Type("Name", "");
    game.TapText("CONFIRM");
    game.SeeText("PET_NAME_NULL");
    game.Type("Name", "饭团");
    game.TapText("CONFIRM");
    CHECK_EQ(XwCharacterDataMgr::GetPbCard(7001)->name, "饭团");
    CHECK(!game.ShowsText("SYS_CON15"));

    game.server.player.FindCard(7001)->locked = true;
    Come(game, keep, leave);
    game.server.player.cards.pop_back();
    game.TapText("GETPET_FREE");
    game.TapText("CONFIRM");
    CHECK_EQ(gone, 0);
    CHECK(game.ShowsText("GETPET_FREE"));
    game.server.player.FindCard(7001)->locked = false;
    game.TapText("GETPET_FREE");
    game.TapText("CONFIRM");
    CHECK_EQ(gone, 1);
    CHECK(!XwCharacterDataMgr::GetPbCard(7001));
}
