// Offers that cost dew or gold lead players who haven't enough to where they get more.
#include "Game.h"
#include "Guilds.h"
#include "Keys.h"
#include "SampleHousehold.h"
#include "Tasks.h"
#include "Template.h"
#include "Trips.h"
#include "UnionHallWindow.h"
#include "XwCreateTeamPanel.h"
#include "XwJdlsWindow.h"
#include "XwPhantomTowerWindow.h"
#include "XwPlayer.h"
#include "XwRiskerShopWindow.h"
#include "XwTaskController.h"
#include "XwTaskWindow.h"
#include "XwTreasure.h"
#include "arena.h"
#include "encounter_tables.h"
#include "named_places.h"
#include "npc_tables.h"

namespace {

constexpr struct Offer {
    const char* name;
    const char* button;
    void (*open)(Game& game);
    const char* more = nullptr;  // text that appears without enough money; null: the dew shop, after a question
    bool isFreeYet = false;      // on the server; only the client has been told a price
} OFFERS[] = {
    {"new notices on the board", "TASK_REFRESH",
     [](Game&) {
         XwTaskWindow::Open(XwTaskWindow::REWARD_TASK_TAB);
         XwTaskController::Instance->refreshCount = 9;
     },
     nullptr, true},
    {"finishing a notice at once", "TASK_QUICK_FINISH",
     [](Game& game) {
         XwTaskWindow::Open(XwTaskWindow::REWARD_TASK_TAB);
         game.TapText("TASK_REWARD_RECEIVE");
     }},
    {"another fight against a guild boss", "GUILD_BOSS_MORE",
     [](Game& game) {
         game.Open("XwGuild");
         game.TapText("GUILD_BOSSES");
         game.TapText("GUILD_BOSS_GO");
     }},
    {"starting the valley for two again", "DUNGEON_AGAIN", [](Game&) { XwCreateTeamPanel::CreateWin(); }},
    {"new goods in the arena's shop", "SHOP_REFRESH", [](Game&) { XwRiskerShopWindow::CreateArenaShop(); }},
    {"a sweep through the phantom tower", "CHAMPION_SWEEP", [](Game&) { XwPhantomTowerWindow::Create(); }},
    {"finding a treasure at once", "TREASURE_QUICK",
     [](Game& game) {
         XwTreasure::CreatWindow();
         game.Settle();
         game.TapText("TREASURE_BEGIN");
     }},
    {"other borrowed creatures", "JDLS_REDRAW",
     [](Game& game) {
         XwJdlsWindow::CreatWindow();
         game.TapText("CONFIRM");
     }},
    {"new goods in the guild's shop", "GUILD_SHOP_REFRESH", [](Game&) { UnionHallWindow::CreateShop(); }},
    {"a lantern of the guild", "GUILD_LIGHT",
     [](Game& game) {
         game.Open("XwGuild");
         game.TapText("GUILD_LANTERNS");
     },
     "BUY_GOLD_TITLE"},
    {"watering the guild's tree", "GUILD_TREE_WATER", [](Game& game) { game.Open("XwGuildFruittree"); },
     "BUY_GOLD_TITLE"},
    {"the next arena fight without waiting", "ARENA_NO_WAIT",
     [](Game& game) {
         game.server.NextReply(ArenaInfoSC{.remainingChallengeTimes = 1, .remainingChallengeTime = 60},
                               ArenaInfoCS::MESSAGE);
         game.Open("XwArena");
     },
     nullptr, true},
    {"another place on the workbench", "STUDY_UNLOCK", [](Game&) { Make("Windows/XwPropertyStudy"); }},
};

}  // namespace

static void Open(Game& game, const Offer& offer) {
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    player.vipLv = 5;
    JoinGuild(game.server, GetGuilds(game.server).front(), player.info.id);
    EndStory(player);
    MakeAdvancedPlayer(game);
    player.Get<Valley>().beaten = {XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).back()->m_id};
    player.Get<Valley>().refreshed = 1;
    offer.open(game);
    game.Settle();
}

TEST_MANY("A player without enough dew or gold for an offer is led to more", OFFERS, const Offer& offer) {
    Game game;
    Open(game, offer);
    XwPlayer::Instance->m_crystal = XwPlayer::Instance->m_gold = 0;
    game.TapText(offer.button);
    if (offer.more) return game.ExpectTextShown(offer.more);
    game.TapText("CONFIRM");
    CHECK(game.Visible("XwShop"));
}

TEST_MANY("A player who confirms an offer pays for it", OFFERS, const Offer& offer) {
    if (offer.isFreeYet) return;
    Game game;
    Open(game, offer);
    const int money = offer.more ? Player::GOLD : Player::CRYSTAL, before = game.server.player.CountItem(money);
    game.TapText(offer.button);
    game.TapText("CONFIRM");
    game.Settle();
    CHECK(game.server.player.CountItem(money) < before, before);
}

TEST_MANY("Pressing Enter doesn't confirm an offer that costs dew", OFFERS, const Offer& offer) {
    if (offer.more) return;  // it costs gold
    Game game;
    Open(game, offer);
    game.TapText(offer.button);
    game.Wait(1);
    Keys::Press("Enter");
    game.Settle();
    game.ExpectTextShown("CONFIRM");
}

TEST("Borrowing a team states its price before it leads to the dew shop") {
    Game game;
    game.skipsSyncCheck = true;
    XwPlayer::Instance->m_crystal = 0;
    XwJdlsWindow::CreatWindow();
    game.ExpectShown(Text("JDLS_PICK_ASK", 10, 3, "10:00-22:00"));
    game.TapText("CONFIRM");
    game.ExpectShown(Text("DEW_GET_MORE_ASK", 10));
}
