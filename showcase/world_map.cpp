// The map of the world, and what it shows about the creatures of an area.
#include "FindBeast.h"
#include "Show.h"
#include "Showcase.h"
#include "Tasks.h"
#include "World.h"
#include "WorldMapWindow.h"
#include "XwMapWindow.h"
#include "enemy_tables.h"
#include "guild_war.h"
#include "named_creatures.h"
#include "named_places.h"

static void Enter(Show& show, int area) {
    show.player.Get<World>() = {area};
    EndStory(show.player);
    show.LogIn();
    show.Wait(3);
}
SHOWCASE("world-map-window", "the map of the valley, with the creatures and rooms of an area") {
    Enter(show, Named::SOFT_SLOPE);
    WorldMapWindow::Create(Named::SOFT_SLOPE);
    show.Settle();
}
SHOWCASE("world-map-rare", "the map of the valley: details of a creature that lives in only one area") {
    Enter(show, Named::MIRROR_LAKE);
    WorldMapWindow::Create(Named::MIRROR_LAKE);
    show.Settle();
    show.TapAt("110600009/Stats");
}
SHOWCASE("map-handbook", "the map of an area: its creatures, and which of them the player has met") {
    Enter(show, Named::SOFT_SLOPE);
    XwMapWindow::GuildWarCreate()->OpenMapCity();
    show.Settle();
}
SHOWCASE("map-special-here", "the map of an area with a special creature") {
    Enter(show, Named::MIRROR_LAKE);
    XwMapWindow::GuildWarCreate()->OpenMapCity();
    show.Settle();
}
SHOWCASE("map-special", "the map of the world: all special creatures") {
    Enter(show, Named::SOFT_SLOPE);
    XwMapWindow::GuildWarCreate();
    show.Settle();
}
SHOWCASE("map-tip", "the map of the world: the description of an area") {
    Enter(show, Named::SOFT_SLOPE);
    XwMapWindow::GuildWarCreate();
    show.Settle();
    show.Tap("响麦地");
}
SHOWCASE("war-defender", "the defender of a place in the guild war") {
    Enter(show, Named::SOFT_SLOPE);
    // Pushed by hand, since the server's war only runs for two thirds of each hour.
    GuildWarPointInfoSC war{.surplusTime = 600, .isOpen = 1};
    war.info = {{.checkPointId = Named::SOFT_SLOPE,
                 .enemy = {{.id = 1, .petId = Named::IRON_CHESTNUT, .level = 20, .x = 31.5f, .y = -33.5f}}}};
    show.player.Push(GuildWarPointInfoSC::MESSAGE, war);
    show.Poll();
    show.Wait(1);
}
SHOWCASE("dug-up", "a creature that was dug up") { FindBeast::Create({.m_lv = 69, .m_petId = Named::BONFIRE_FOX}, {}); }
