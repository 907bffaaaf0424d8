// The windows for fights between players.
#include "Tour.h"
#include "Walks.h"

STATION("the kinds of fights between players") {
    Unfold(game);
    game.TapText("HUD_BATTLE");
    game.Wait(0.5f);
    game.ExpectTextShown("PVP_TITLE");
}
STATION("the arena with three opponents") {
    game.TapText("ARENA_TITLE");
    game.Wait(0.5f);
    game.ExpectTextShown("ARENA_CHALLENGE");
}
STATION("back on the map") {
    game.TapAway("CloseButton");
    game.ExpectTextShown("HUD_BATTLE");
}
