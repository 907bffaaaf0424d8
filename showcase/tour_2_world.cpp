// Out of the town on foot, and into a house.
#include "PixelSceneDataMgr.h"
#include "Tour.h"
#include "XwSceneMgr.h"
#include "named_places.h"

static void WalkTo(Driver& game, int area) {
    XwSceneMgr::SeekTransmitPos(area);
    const auto here = [] { return PixelSceneDataMgr::Instance->GetCurrMapContext()->m_id; };
    for (int i = 0; i < 60 && here() != area; ++i) {
        game.Wait(0.5f);
        game.Settle();
    }
    game.Wait(2);
    if (here() != area) Driver::fail("the player has arrived on map " + std::to_string(here()));
}

STATION("walking to the slope") { WalkTo(game, Named::SOFT_SLOPE); }
STATION("walking back to the town") { WalkTo(game, Named::TOWN); }
STATION("in Granny Xu's house") { WalkTo(game, Named::GRANNYS_HOUSE); }
