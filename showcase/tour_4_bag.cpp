// The bag, opened from the main screen.
#include "Tour.h"
#include "Walks.h"

STATION("the bag") {
    Unfold(game);
    game.TapText("HUD_BAG");
    game.Wait(0.3f);
    game.ExpectTextShown("BACKPACK_TITLE");
}
STATION("selling a bell") {
    game.TapText("BACKPACK_TAB_BELLS");
    game.TapText("BACKPACK_SELL");
    game.TapAt("Confirm");
    game.Wait(0.3f);
}
STATION("back on the map") {
    game.TapAt("CloseButton");
    game.Wait(0.3f);
    game.ExpectTextShown("HUD_BAG");
}
