// Incense, and the creatures that it attracts.
#include "Lures.h"

#include "Creatures.h"
#include "Show.h"
#include "Showcase.h"
#include "Tasks.h"
#include "World.h"
#include "XwInscenseWin.h"
#include "XwMainPlayerController.h"
#include "named_items.h"
#include "named_places.h"

static void Enter(Show& show, const World& place = {Named::SOFT_SLOPE, 30, 24}, int grass = 301) {
    show.player.Get<World>() = place;
    EndStory(show.player);
    for (const int thing : {Named::LURE_INCENSE, Named::GRASS_BELL, Named::COPPER_BELL})
        show.player.AddItem({.itemId = thing, .itemCount = 3});
    show.LogIn();
    show.Wait(3);
    XwInscenseWin::Create({{.grassId = grass}});
    show.Settle();
}
SHOWCASE("incense", "the incense window before the incense is burnt, with the creatures of the area") { Enter(show); }
SHOWCASE("incense-lured", "the incense has attracted six creatures; one is beaten, one is caught") {
    Enter(show, {Named::MIST_FIRS, 16, 40}, 701);
    show.TapText("INCENSE_BURN");
    show.TapText("CONFIRM");
    show.Wait(2);
    show.player.Get<Lure>().enemies[1].state = Lure::BEATEN;
    show.player.Get<Lure>().enemies[3].state = Lure::CAUGHT;
    XwInscenseWin::instance->GetObject().SetActive(false);
    XwInscenseWin::instance->GetObject().SetActive(true);
    show.Settle();
}
SHOWCASE("incense-none", "the incense window in an area without tall grass") {
    Enter(show);
    XwInscenseWin::CloseTrue();
    XwInscenseWin::Create({});
    show.Settle();
}
