// The map of the world, and what it shows about the creatures of an area.
#include "FindBeast.h"
#include "Named.h"
#include "ProtocolId.h"
#include "Show.h"
#include "Showcase.h"
#include "Tasks.h"
#include "World.h"
#include "WorldMapWindow.h"
#include "XwMapWindow.h"
#include "guild_war.h"

static void Enter(Show& show, int area) {
    show.player.Get<World>() = {area};
    EndStory(show.player);
    show.LogIn();
    show.Wait(3);
}
SHOWCASE("world-map-window", "the map of the world, with an area's creatures and rooms") {
    Enter(show, Named::SOFT_SLOPE);
    WorldMapWindow::Create(Named::SOFT_SLOPE);
    show.Settle();
}
SHOWCASE("world-map-rare", "a creature that lives in one area alone, seen from near") {
    Enter(show, Named::MIRROR_LAKE);
    WorldMapWindow::Create(Named::MIRROR_LAKE);
    show.Settle();
    show.TapAt("110600009/Stats");
}
SHOWCASE("map-handbook", "what lives in the area, and what was met of it") {
    Enter(show, Named::SOFT_SLOPE);
    XwMapWindow::GuildWarCreate()->OpenMapCity();
    show.Settle();
}
SHOWCASE("map-special-here", "one of them lives in this very area") {
    Enter(show, Named::MIRROR_LAKE);
    XwMapWindow::GuildWarCreate()->OpenMapCity();
    show.Settle();
}
SHOWCASE("map-special", "the special ones of the whole valley") {
    Enter(show, Named::SOFT_SLOPE);
    XwMapWindow::GuildWarCreate();
    show.Settle();
}
SHOWCASE("map-tip", "what an area of the map is like") {
    Enter(show, Named::SOFT_SLOPE);
    XwMapWindow::GuildWarCreate();
    show.Settle();
    show.Tap("响麦地");
}
SHOWCASE("war-defender", "who defends a place that guilds fight for") {
    Enter(show, Named::SOFT_SLOPE);
    // Pushed by hand, since the server's war only runs for two thirds of each hour.
    GuildWarPointInfoSC war{.surplusTime = 600, .isOpen = 1};
    war.info = {
        {.checkPointId = Named::SOFT_SLOPE,
         .enemy = {
             {.id = 1, .enemyId = 130104249, .petId = Named::IRON_CHESTNUT, .level = 20, .x = 31.5f, .y = -33.5f}}}};
    show.player.Push(ProtocolId::E_GULID_WAR_251110, war);
    show.Poll();
    show.Wait(1);
}
SHOWCASE("dug-up", "somebody who slept in the ground") { FindBeast::Create(Named::BURRBALL, {}); }
