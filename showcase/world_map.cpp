// The map of the world as a window of its own, and what it tells about an area's creatures.
#include "Show.h"
#include "Showcase.h"
#include "Tasks.h"
#include "World.h"
#include "WorldMapWindow.h"
#include "XwMapWindow.h"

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
SHOWCASE("map-handbook", "what lives in the area, and what was met of it") {
    Enter(show, 110600003);
    XwMapWindow::GulidWarCreate()->OpenMapCity();
    show.Settle();
    show.TapText("MAP_HANDBOOK");
}
SHOWCASE("map-special", "the special ones of the whole valley") {
    Enter(show, 110600003);
    XwMapWindow::GulidWarCreate();
    show.Settle();
}
