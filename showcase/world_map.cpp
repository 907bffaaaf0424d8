// The map of the world as a window of its own, and what it tells about an area's creatures.
#include "FindBeast.h"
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
    Enter(show, 110600003);
    WorldMapWindow::Create(110600003);
    show.Settle();
}
SHOWCASE("world-map-rare", "a creature that lives in one area alone, seen from near") {
    Enter(show, 110600009);
    WorldMapWindow::Create(110600009);
    show.Settle();
    show.TapAt("110600009/Stats");
}
SHOWCASE("map-handbook", "what lives in the area, and what was met of it") {
    Enter(show, 110600003);
    XwMapWindow::GuildWarCreate()->OpenMapCity();
    show.Settle();
}
SHOWCASE("map-special-here", "one of them lives in this very area") {
    Enter(show, 110600009);
    XwMapWindow::GuildWarCreate()->OpenMapCity();
    show.Settle();
}
SHOWCASE("map-special", "the special ones of the whole valley") {
    Enter(show, 110600003);
    XwMapWindow::GuildWarCreate();
    show.Settle();
}
SHOWCASE("map-tip", "what an area of the map is like") {
    Enter(show, 110600003);
    XwMapWindow::GuildWarCreate();
    show.Settle();
    show.Tap("响麦地");
}
SHOWCASE("war-defender", "who defends a place that guilds fight for") {
    Enter(show, 110600003);
    // The war is on for two thirds of each hour.
    GuildWarPointInfoSC war{.surplusTime = 600, .isOpen = 1};
    war.info = {{.checkPointId = 110600003,
                 .enemy = {{.id = 1, .enemyId = 130104249, .petId = 170101042, .level = 20, .x = 31.5f, .y = -33.5f}}}};
    show.player.Push(ProtocolId::E_GULID_WAR_251110, war);
    show.Poll();
    show.Wait(1);
}
SHOWCASE("dug-up", "somebody who slept in the ground") { FindBeast::Create(170101041, {}); }
